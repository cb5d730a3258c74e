#pragma once

#include "battle/rules/UnitTypes.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class Tech;
}

/// The levels of the techs, and what they do.
class TechSystem {
public:
    enum Tech { TECH_UNIT_ATTACK = 1, TECH_GUN_TURRENT_ATTACK, TECH_AIGO_ATTACK, TECH_MINE_ATTACK };

    static TechSystem& getInstance() {
        static TechSystem instance;
        return instance;
    }

    /// An amount to add to the value.
    double getAddAblityResult(Tech, double /*value*/, Side) {
        notBuiltYet("TechSystem::getAddAblityResult");
        return 0;
    }

    // The production tech makes a unit type dearer and quicker.
    int getProduceUnitExtraMedal(int /*unitType*/) {
        notBuiltYet("TechSystem::getProduceUnitExtraMedal");
        return 0;
    }
    int getProduceUnitExtraOil(int /*unitType*/) {
        notBuiltYet("TechSystem::getProduceUnitExtraOil");
        return 0;
    }
    int getProduceUnitTimeLess(int /*unitType*/) {
        notBuiltYet("TechSystem::getProduceUnitTimeLess");
        return 0;
    }
    void processTechData(const std::string& /*baseId*/, const wire::Tech&) {
        notBuiltYet("TechSystem::processTechData");
    }
    void showTechWindow() { notBuiltYet("TechSystem::showTechWindow"); }
};
