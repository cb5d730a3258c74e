#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

/// The gems that are mounted.
class JewelSystemManager {
public:
    /// The value with its bonus.
    static double getAddAblityResult(const BonusQuery&, double value) {
        notBuiltYet("JewelSystemManager::getAddAblityResult");
        return value;
    }
};
