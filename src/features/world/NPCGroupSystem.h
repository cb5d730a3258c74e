#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"
#include "base/rules/Resource.h"

#include <optional>

/// The stages of the NPC groups.
class NPCGroupSystem {
public:
    /// What the stage adds to this value of its defenders.
    static double getAddNpcGroupValueTwo(const BonusQuery&, double /*value*/) {
        notBuiltYet("NPCGroupSystem::getAddNpcGroupValueTwo");
        return 0;
    }
    static void open() { notBuiltYet("NPCGroupSystem::open"); }

    /// The fixed prize of the stage that was chosen.
    static std::optional<MetalAndOil> getNpcAwardData() {
        notBuiltYet("NPCGroupSystem::getNpcAwardData");
        return {};
    }

    static inline int groupID = 0; ///< the group of this period
    static inline int custom = 0; ///< how many of its stages are cleared
    static inline bool InNPCGroup = false; ///< the player has left the base from its screen
};
