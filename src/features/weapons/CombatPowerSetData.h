#pragma once

#include "core/tables/AssetManager.h"
#include "features/weapons/rules/CombatPowerRow.h"

/// The fight points that a window shows for a unit.
class CombatPowerSetData {
public:
    /// One that is not yet researched counts at level 1.
    static int getFightPointsNum(const UnitKind& unit, int level) {
        return fightPointsOf(unit, std::max(level, 1), AssetManager::table<CombatPowerRow>());
    }
};
