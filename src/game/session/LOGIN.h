#pragma once

#include "core/global/LoggedIn.h"
#include "platform/foundation/Json.h"

/// The step from the init answer to the load of the own base.
namespace LOGIN {

/// Takes the dispatcher's summary of an init answer; numbers may come as texts, and a missing key counts as 0.
/// Keys: error, userid, username, pic_square, friendcount, lvl, basevalue, basepoints, newTaskOver, creatTime, and
/// those of the social platform's membership.
void loginsuccess(const platform::Json& summary);
void Process(const platform::Json& summary);
void Done();

} // namespace LOGIN
