#pragma once

#include "core/tables/AssetManager.h"
#include "features/weapons/rules/CombatPowerRow.h"

/// Turns attributes into fight points.
class CombatPowerSetData {
public:
    /// 0 for an attribute that the table lacks.
    static int getFightPointAdd(CombatPowerRow::Attribute attribute, int amount) {
        const CombatPowerRow* row = AssetManager::table<CombatPowerRow>().find(&CombatPowerRow::id, attribute);
        return row ? row->pointsFor(amount) : 0;
    }
};
