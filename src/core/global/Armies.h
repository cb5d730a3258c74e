#pragma once

#include "core/Records.h"

/// The army that the player takes along on leaving the own base. The two "Map" fields serve on the advanced world map.
namespace GLOBAL {

/// Units that are deployed do not count.
ByUnitType TallyCreaturesAssoc(const Armies& armies);

inline Armies _attackerCreatures, _attackerMapCreatures;
inline ByUnitType _attackerCreaturesTally, _attackerMapCreaturesTally;
inline ByUnitType _attackerCreatureUpgrades;
inline int _attackerMaxCapacity = 0;

} // namespace GLOBAL
