#pragma once

#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/RankRecords.h"

/// The part of the stat chain that units and buildings have in common, behind the weapons.
inline double withRankAndGems(const BonusQuery& query, double value) {
    value = MilitaryRankManager::getAddAblityResult(query, value);
    value = MilitaryRankManager::computeMarshalResult(query, value);
    return JewelSystemManager::getAddAblityResult(query, value);
}
