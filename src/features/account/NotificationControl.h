#pragma once

#include "core/NotBuiltYet.h"

/// Push messages.
class NotificationControl {
public:
    static void initToken() { notBuiltYet("NotificationControl::initToken"); }
};
