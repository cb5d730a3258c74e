#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

/// The stages of the NPC groups.
class NPCGroupSystem {
public:
    /// What the stage adds to this value of its defenders.
    static double getAddNpcGroupValueTwo(const BonusQuery&, double /*value*/) {
        notBuiltYet("NPCGroupSystem::getAddNpcGroupValueTwo");
        return 0;
    }
    static void open() { notBuiltYet("NPCGroupSystem::open"); }

    static inline bool InNPCGroup = false; ///< the player has left the base from its screen
};
