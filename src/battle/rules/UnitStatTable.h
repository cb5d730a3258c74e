#pragma once

#include "battle/rules/UnitCatalogue.h"

#include <cmath>

// The tables from which `UnitCatalogue` is built. Nobody else needs them.

using UnitKinds = std::array<UnitKind, UnitTypes::MAX_UNITID_NUM>;

/// Health, weapons and movement.
void addCombatStats(UnitKinds& kinds);
/// Housing, and the costs and times of production and research.
void addTrainingStats(UnitKinds& kinds);

/// Whole numbers from `first` to `last`. Each level has gone its share of `progress` of the way, counted in factors.
inline UnitLevels growing(double first, double last, UnitLevels::List progress) {
    for (double& value : progress)
        value = std::round(first * std::pow(last / first, value));
    return progress;
}
