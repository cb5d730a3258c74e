#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class GemOp_MountGemDetail;
}

/// The gems that are mounted.
class JewelSystemManager {
public:
    /// The value with its bonus.
    static double getAddAblityResult(const BonusQuery&, double value) {
        notBuiltYet("JewelSystemManager::getAddAblityResult");
        return value;
    }
    static void setJewelInlayData(const std::string& /*baseId*/, const wire::GemOp_MountGemDetail&) {
        notBuiltYet("JewelSystemManager::setJewelInlayData");
    }
};
