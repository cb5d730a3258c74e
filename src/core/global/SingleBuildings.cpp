/*
 * Empties shared weak references through a list of their addresses; a further variable is cleared
 * only once it is added to that list.
 */
#include "core/global/SingleBuildings.h"

#include <utility>

void GLOBAL::Clear() {
    for (BuildingRef* building : {&_bBar, &_bAcademy, &_bTechCenter, &_bBarracks, &_bMineFactory, &_bWarFactory,
                                  &_bAirfield, &_bJunkyard, &_bMap, &_bTownhall, &_bWeaponCenter})
        *building = {};
}
