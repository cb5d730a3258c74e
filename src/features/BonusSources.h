#pragma once

#include "battle/rules/BonusChain.h"

class BuildingBase;

// Who improves what stands on the base on the map. Whose bonuses count there, each source asks `BonusOwner.h`.

const BonusSources& bonusesOfUnits();
/// Drawings are fitted to a single building; for a mere type there are none.
BonusSources bonusesOfBuildings(const BuildingBase* building = nullptr);
