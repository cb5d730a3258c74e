#pragma once

#include "battle/rules/UnitTypes.h"
#include "core/NotBuiltYet.h"

#include <string>
#include <vector>

namespace wire {
class AdmiralInuse;
}

/// One of the player's generals, as last received.
struct AdmiralOptData {
    int id = 0;
    std::string url; ///< the file of the portrait
    int quality = 0; ///< of its frame
    int level = 0;
    int exp = 0;
};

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
    static void closeAttackPanel() { notBuiltYet("AdmiralSystem::closeAttackPanel"); }
    /// From this level of the player on, generals take part.
    static constexpr int LEVEL_LIMIT = 5;
    /// Those who are posted, in the order of the line-up.
    static std::vector<AdmiralOptData> getPosAdmiralList() {
        notBuiltYet("AdmiralSystem::getPosAdmiralList");
        return {};
    }
    static void openAdmiralCenterWindow() { notBuiltYet("AdmiralSystem::openAdmiralCenterWindow"); }
    static void opeAdmiralWindow() { notBuiltYet("AdmiralSystem::opeAdmiralWindow"); }
};
