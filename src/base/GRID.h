#pragma once

#include "base/rules/Area.h"

class BuildingBase;

/// Which tiles of the loaded base are taken by buildings, within the area of `GLOBAL::_mapWidth` and `_mapHeight`.
class GRID {
public:
    using Tile = Occupancy::Tile;
    using Obstacle = Occupancy::Obstacle;

    /// Frees every tile.
    static void CreateGrid();
    /// The rectangle's corner is a screen point, its width and height are map units.
    static void Block(const platform::Rect& rect, Tile tile);
    static bool FootprintBlocked(Footprint footprint, platform::Point screenAnchor, GroundTest test = {});
    static bool FootprintBlocked(const BuildingBase& building, GroundTest test = {});
    static Obstacle Blocked(platform::Point mapPoint, GroundTest test = {});
    /// Moves the building to the first free place. False, and it stays, if there is none.
    static bool FindSpace(BuildingBase& building);

    static platform::Point ToISO(platform::Point mapPoint, double height = 0) { return toIso(mapPoint, height); }
    static platform::Point FromISO(platform::Point screenPoint) { return fromIso(screenPoint); }
};

namespace GLOBAL {

inline int _mapWidth = 0;
inline int _mapHeight = 0;

} // namespace GLOBAL
