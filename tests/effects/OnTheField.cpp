/*
 * Sets up a veteran's game, empties its field of units and buildings, and lets tests place their
 * own. The paths are set up last, on the empty field.
 */
#include "base/yard/Buildings.h"
#include "battle/effects/EffectsAtlas.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "core/global/Modes.h"
#include "display/PreparedBase.h"
#include "effects/OnTheField.h"

void OnTheField::SetUp() {
    startAsVeteran();
    ASSERT_TRUE(player.waitUntil([] { return GLOBAL::_render && effectsAtlas(); }));
    Units::Clear();
    Buildings::Clear();
    // Runs over a copy of the map, so that cleaning a building may remove it from the original.
    for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsAll))
        building->Clean();
    PATHING::Setup();
}

BuildingBase& OnTheField::build(BuildingType type, Point grid, int level) {
    BuildingBase& building = putBuilding({.t = type, .X = int(grid.x), .Y = int(grid.y), .l = level});
    PATHING::Tick();
    return building;
}

void OnTheField::buildWall(Point from, Point to) {
    // Both ends are included: -100 to 100 gives 11 walls.
    for (double x = from.x; x <= to.x; x += 20)
        for (double y = from.y; y <= to.y; y += 20)
            build(BuildingType::Wall, {x, y});
}

Unit& OnTheField::spawn(int type, Point screen, Side side) {
    return *Units::Spawn(screen, type, ++_lastId, {.side = side});
}
