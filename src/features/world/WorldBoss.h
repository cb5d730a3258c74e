#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// The two bosses whom all players fight.
class WorldBoss {
public:
    static void open(const std::string& /*baseId*/) { notBuiltYet("WorldBoss::open"); }

    static inline bool inWorldBossState = false; ///< the player has left the base from their screen
};
