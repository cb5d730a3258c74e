#pragma once

#include "core/NotBuiltYet.h"

/// The arena.
class ArenaSystem {
public:
    static ArenaSystem& getInstance() {
        static ArenaSystem instance;
        return instance;
    }

    void setSwitch(bool /*isOffered*/) { notBuiltYet("ArenaSystem::setSwitch"); }

    int needLevel = 1; ///< the lowest base level that may enter
};
