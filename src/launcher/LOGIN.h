#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Json.h"

/// The player who is logged in.
class LOGIN {
public:
    static void loginsuccess(const platform::Json& /*record*/) { notBuiltYet("LOGIN::loginsuccess"); }
};
