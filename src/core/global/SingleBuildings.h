#pragma once

#include "platform/foundation/Lifetime.h"

class BuildingBase;

/// The buildings of which the loaded base has one at most.
namespace GLOBAL {

using BuildingRef = platform::Weak<BuildingBase>;

inline BuildingRef _bTownhall, _bAcademy, _bTechCenter, _bBarracks, _bWarFactory, _bAirfield, _bMap, _bWeaponCenter,
    _bJunkyard, _bMineFactory, _bBar, _bPowerFactory;
/// Forgets the buildings of which a base has one, all but the power plant.
void Clear();

} // namespace GLOBAL
