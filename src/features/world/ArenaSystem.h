#pragma once

#include "core/NotBuiltYet.h"

/// The arena.
class ArenaSystem {
public:
    static ArenaSystem& getInstance() {
        static ArenaSystem instance;
        return instance;
    }

    void setSwitch(bool isOffered) { arenaLock = isOffered; }
    /// Whether the arena is offered.
    bool lockState() const { return arenaLock; }

    struct MainInfo {
        int damage = 100; ///< the percent of destruction that wins a fight
    };
    MainInfo getMainInfo() const {
        notBuiltYet("ArenaSystem::getMainInfo");
        return {};
    }
    void openMainWindow() { notBuiltYet("ArenaSystem::openMainWindow"); }

    int needLevel = 1; ///< the lowest base level that may enter

private:
    bool arenaLock = false;
};
