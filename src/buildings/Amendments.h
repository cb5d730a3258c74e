#pragma once

#include "buildings/rules/BuildingType.h"
#include "features/ranks/JewelBattleNpcData.h"
#include "features/world/WorldBossAmendmentData.h"

/// The defences of a world boss and of a gem trial are stronger or weaker than the catalogue says.
namespace Amendments {

/// Both are null on any other base, and for a type that the table leaves alone.
const WorldBossAmendmentData::Row* ofWorldBoss(BuildingType type);
const JewelBattleNpcData::Row* ofGemTrial(BuildingType type);

int hpFactor(BuildingType type);

} // namespace Amendments
