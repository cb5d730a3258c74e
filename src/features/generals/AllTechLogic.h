#pragma once

#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"

/// For every feature whose bonuses have changed while the base stands.
struct AllTechLogic {
    /// Has all units and buildings on the map read their stats again.
    static void updateBufProperties() {
        Units::processAllUnitsData();
        Buildings::updateBuildEffect();
    }
};
