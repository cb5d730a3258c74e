/*
 * Answers which ground is taken by passing questions to one shared Occupancy, together with the
 * current map size. CreateGrid empties it, Block marks it, and the queries read it.
 */
#include "base/GRID.h"

#include "buildings/BuildingBase.h"

using namespace platform;

namespace {

Occupancy _gridBuildingsBlocked;

Size areaOfBase() {
    return {double(GLOBAL::_mapWidth), double(GLOBAL::_mapHeight)};
}

} // namespace

void GRID::CreateGrid() {
    _gridBuildingsBlocked = {};
}

// The screen corner becomes a map corner, while width and height pass unchanged. A corner at x =
// 1, y = 10 gives 10.5 and 9.5, cut to 10 and 9.
void GRID::Block(const Rect& rect, Tile tile) {
    // Not by `FromISO`, which would first cut off the half pixel that the corner of a building can have.
    _gridBuildingsBlocked.mark(
        {std::trunc(rect.y + rect.x / 2), std::trunc(rect.y - rect.x / 2), rect.width, rect.height}, tile);
}

bool GRID::FootprintBlocked(Footprint footprint, Point screenAnchor, GroundTest test) {
    return _gridBuildingsBlocked.isBlocked(footprint, FromISO(screenAnchor), areaOfBase(), test);
}

bool GRID::FootprintBlocked(const BuildingBase& building, GroundTest test) {
    return _gridBuildingsBlocked.isBlocked({&building.footprint(), 1}, building.gridPoint(), areaOfBase(), test);
}

GRID::Obstacle GRID::Blocked(Point mapPoint, GroundTest test) {
    return _gridBuildingsBlocked.obstacleAt(mapPoint, areaOfBase(), test);
}

bool GRID::FindSpace(BuildingBase& building) {
    // Its own tiles must be free first, or the building would stand in its own way.
    building.GridCost(BuildingBase::Ground::Free);
    const std::optional<Point> place = _gridBuildingsBlocked.firstFreePlace({&building.footprint(), 1}, areaOfBase());
    if (place)
        building.setGridPoint(*place);
    // Blocks the new place, or the old one again if none was found.
    building.GridCost(BuildingBase::Ground::Block);
    return place.has_value();
}
