#pragma once

#include "battle/rules/UnitTypes.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class AdmiralInuse;
}

/// The generals of both sides.
class AdmiralSystem {
public:
    enum BattleAbility { ABILITY_ATK, ABILITY_CRT, ABILITY_DEF, ABILITY_HP };

    /// The share by which that side's posted generals outdo the other's; 0 or more.
    static double calcuAdmiralAbilityAdd(BattleAbility, TargetKind, Side) {
        notBuiltYet("AdmiralSystem::calcuAdmiralAbilityAdd");
        return 0;
    }
    static void processAdmiralData(const std::string& /*baseId*/, const wire::AdmiralInuse&) {
        notBuiltYet("AdmiralSystem::processAdmiralData");
    }
    static void openAttackPanel() { notBuiltYet("AdmiralSystem::openAttackPanel"); }
    static void openAdmiralCenterWindow() { notBuiltYet("AdmiralSystem::openAdmiralCenterWindow"); }
    static void opeAdmiralWindow() { notBuiltYet("AdmiralSystem::opeAdmiralWindow"); }
};
