#pragma once

#include "battle/rules/Bonus.h"

#include <string>

namespace wire {
class RseWPCEmblemLst;
class RseWPCEmblemOpen;
class RseWPCEmblemOpt;
class WeaponEmblemInuse;
} // namespace wire

/// What signets do for the buildings of the base on the map. Those of an attacker never count.
class SignetSystem {
public:
    enum SignetAbility {
        ABILITY_HP = 1,
        ABILITY_BUILDATKRANGE,
        ABILITY_TOARMY_DMG,
        ABILITY_TOAIR_DMG,
        ABILITY_TOTANK_DMG,
        ABILITY_TOAIR_DEF,
        ABILITY_TOARMY_DEF,
        ABILITY_TOTANK_DEF,
        ABILITY_PARTICLESPD,
        ABILITY_ADDMETAL,
        ABILITY_ADDOIL
    };

    static void processEmblemInUse(const wire::WeaponEmblemInuse& lineUp, const std::string& playerId);
    /// Its tab has been chosen.
    static void openSignet();
    static void processSignetOpen(const wire::RseWPCEmblemOpen& answer);
    static void processEmblemBagList(const wire::RseWPCEmblemLst& bag);
    static void processEmblemOpt(const wire::RseWPCEmblemOpt& answer);

    /// What they add to a building's health or range.
    static int calculateAddNum(const BonusQuery& query, int value);

    /// 1 guns, 2 mortars, 3 all other buildings; 0 for walls, which have none.
    static int getPostionByBuildType(int buildingType);
    /// The sum of that player's signets on the position: an amount of range or of shell speed, else a fraction.
    static double calcuEmblemInUse(const std::string& playerId, int position, SignetAbility ability, double fallback);
};
