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
};
