#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Json.h"

/// Push messages.
class NotificationControl {
public:
    static void initToken() { notBuiltYet("NotificationControl::initToken"); }
    /// Has the operator send one to another player.
    static void sendMessage(const platform::Json&) { notBuiltYet("NotificationControl::sendMessage"); }
};
