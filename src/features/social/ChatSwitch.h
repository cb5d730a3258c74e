/*
 * Hands out one shared instance, which is made on the first call and lives until the program ends.
 */
#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class ChatMainCtlCfg;
}

/// Which chat channels are open.
class ChatSwitch {
public:
    static ChatSwitch& getInstace() {
        static ChatSwitch instance;
        return instance;
    }

    void setMainSwitch(const wire::ChatMainCtlCfg&) { notBuiltYet("ChatSwitch::setMainSwitch"); }
};
