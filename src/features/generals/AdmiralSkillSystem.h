#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

/// The skills of the posted generals.
class AdmiralSkillSystem {
public:
    /// An amount to add.
    static double getSkillAdd(const BonusQuery&) {
        notBuiltYet("AdmiralSkillSystem::getSkillAdd");
        return 0;
    }
};
