#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class WeaponEmblemInuse;
}

/// The signets that are fitted to a player's buildings.
class SignetSystem {
public:
    enum SignetAbility { ABILITY_BUILDATKRANGE = 2, ABILITY_TOARMY_DMG, ABILITY_TOAIR_DMG, ABILITY_TOTANK_DMG, ABILITY_TOAIR_DEF, ABILITY_TOARMY_DEF, ABILITY_TOTANK_DEF, ABILITY_PARTICLESPD, ABILITY_ADDMETAL, ABILITY_ADDOIL };

    /// What the signets of the loaded base's owner add to a building's value.
    static int calculateAddNum(const BonusQuery&, int /*value*/) {
        notBuiltYet("SignetSystem::calculateAddNum");
        return 0;
    }

    /// 1 guns, 2 missiles, 3 all other buildings; 0 for walls, which have none.
    static int getPostionByBuildType(int /*buildingType*/) {
        notBuiltYet("SignetSystem::getPostionByBuildType");
        return 0;
    }
    /// The sum of that player's signets on the position.
    static double calcuEmblemInUse(const std::string& /*uid*/, int /*position*/, SignetAbility, double fallback) {
        notBuiltYet("SignetSystem::calcuEmblemInUse");
        return fallback;
    }
    static void processEmblemInUse(const wire::WeaponEmblemInuse&, const std::string& /*baseId*/) {
        notBuiltYet("SignetSystem::processEmblemInUse");
    }
};
