#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class WeaponComInUse;
}

/// The weapon centre.
class WeaponCenterSystem {
public:
    static void tick() { notBuiltYet("WeaponCenterSystem::tick"); }
    /// The name of a component, plain and in the colour of its quality. Empty for an id that the table lacks.
    static std::string getComponentName(int /*id*/) { notBuiltYet("WeaponCenterSystem::getComponentName"); return {}; }
    static std::string getCardNameAll(int /*id*/) { notBuiltYet("WeaponCenterSystem::getCardNameAll"); return {}; }
    /// The value with the bonus of the equipped components.
    static double getAddAblityResult(const BonusQuery&, double value) {
        notBuiltYet("WeaponCenterSystem::getAddAblityResult");
        return value;
    }
    static void setUserInUse(const std::string& /*baseId*/, const wire::WeaponComInUse&) {
        notBuiltYet("WeaponCenterSystem::setUserInUse");
    }
    static void openWeaponCenter() { notBuiltYet("WeaponCenterSystem::openWeaponCenter"); }
};
