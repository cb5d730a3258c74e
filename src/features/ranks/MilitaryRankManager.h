#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

/// The player's military rank.
class MilitaryRankManager {
public:
    static void tick() { notBuiltYet("MilitaryRankManager::tick"); }
    /// The value with the bonus of the rank skills, and with that of the marshal skill.
    static double getAddAblityResult(const BonusQuery&, double value) {
        notBuiltYet("MilitaryRankManager::getAddAblityResult");
        return value;
    }
    static double computeMarshalResult(const BonusQuery&, double value) {
        notBuiltYet("MilitaryRankManager::computeMarshalResult");
        return value;
    }

    static inline int exploit = 0;
    static inline int reputation = 0;
};
