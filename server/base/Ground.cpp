/*
 * Marks the tiles of a player's buildings once, when a Ground is made, and answers from those
 * marks whether another building fits. Later changes to the base do not show in it, so they call
 * for a new Ground.
 */
#include "server/base/Ground.h"

#include "server/base/Buildings.h"

using namespace platform;

namespace server {
namespace {

Footprint footprintOf(BuildingType type) {
    return {&BuildingCatalogue::of(type).ground.footprint, 1};
}

} // namespace

Ground::Ground(const Player& player, const std::function<bool(const Building&)>& isLeftOut) {
    const StoreEffects effects = storeEffects(player);
    _area = {static_cast<double>(effects.mapWidth), static_cast<double>(effects.mapHeight)};
    for (const Building& building : player.base().buildings()) {
        // An empty function leaves nothing out, and must not be called.
        if (!isLeftOut || !isLeftOut(building))
            _tiles.mark(footprintOf(typeOf(building)), placeOf(building), Occupancy::Tile::Building);
    }
}

bool Ground::hasRoomFor(BuildingType type, Point place) const {
    return !_tiles.isBlocked(footprintOf(type), place, _area, {.skipBounds = type == BuildingType::Mine});
}

Point placeOf(const Building& building) {
    return {static_cast<double>(building.x()), static_cast<double>(building.y())};
}

} // namespace server
