#pragma once

#include "core/NotBuiltYet.h"

/// The player's military rank.
class MilitaryRankManager {
public:
    static void tick() { notBuiltYet("MilitaryRankManager::tick"); }

    static inline int exploit = 0;
    static inline int reputation = 0;
};
