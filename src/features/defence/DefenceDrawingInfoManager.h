#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

#include <string>

class BuildingBase;

/// What the drawings do that are fitted to a building.
class DefenceDrawingInfoManager {
public:
    static DefenceDrawingInfoManager& getInstance() {
        static DefenceDrawingInfoManager instance;
        return instance;
    }

    /// An amount to add to the value.
    int calculateAddNum(Ability, int /*value*/, BuildingBase&) {
        notBuiltYet("DefenceDrawingInfoManager::calculateAddNum");
        return 0;
    }
    /// Its slots that are in use, and all of them: "1/3".
    std::string getBuildingGridUseInfoString(const BuildingBase&) const {
        notBuiltYet("DefenceDrawingInfoManager::getBuildingGridUseInfoString");
        return {};
    }
    /// The same for one shot at a kind of target.
    int calcuDrawingInUse(TargetKind, int /*damage*/, BuildingBase&) {
        notBuiltYet("DefenceDrawingInfoManager::calcuDrawingInUse");
        return 0;
    }
    /// The quality of its best drawing, from 1 to 5; 0 without any.
    int getColorNum(int /*buildingId*/) const {
        notBuiltYet("DefenceDrawingInfoManager::getColorNum");
        return 0;
    }
};
