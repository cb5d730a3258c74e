#pragma once

#include "platform/foundation/Geometry.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

// The ground of a base. Map points count from its centre; screen points are where they show on the 2:1 diamond.

/// Both conversions give whole numbers, cut toward zero.
platform::Point toIso(platform::Point mapPoint, double height = 0);
platform::Point fromIso(platform::Point screenPoint);

/// The rectangle around the centre in which the player may build, after so many border expansions.
platform::Size buildableArea(int expansions);

/// Rectangles in map units, counted from a building's corner of smallest x and y.
using Footprint = std::span<const platform::Rect>;

/// What a test of the ground looks at.
struct GroundTest {
    bool countDoodads = false; ///< decorations are in the way too
    bool skipBounds = false;   ///< what lies outside the buildable area is not
    bool ignoreTiles = false;  ///< nor are other buildings
};

/// Which tiles of 10 by 10 map units are taken. All points are map points.
class Occupancy {
public:
    static constexpr int TILE_FACTOR = 10;
    static constexpr int MAP_WIDTH = 3000, MAP_HEIGHT = 3000;

    enum class Tile : std::uint8_t { Free, Building, Doodad };
    enum class Obstacle { None, Building, OutsideArea, OutsideGrid };

    void mark(const platform::Rect& rect, Tile tile);
    void mark(Footprint footprint, platform::Point anchor, Tile tile);

    Obstacle obstacleAt(platform::Point point, platform::Size area, GroundTest test = {}) const;
    bool isBlocked(Footprint footprint, platform::Point anchor, platform::Size area, GroundTest test = {}) const;
    /// The first anchor at which the footprint lies free inside the area, column by column from its smallest x and y.
    std::optional<platform::Point> firstFreePlace(Footprint footprint, platform::Size area) const;

private:
    static constexpr int columns = MAP_WIDTH / TILE_FACTOR;
    static constexpr int FOOTPRINT_TILES = columns * (MAP_HEIGHT / TILE_FACTOR);

    static std::optional<std::size_t> indexOf(platform::Point point);

    std::vector<Tile> _tiles = std::vector<Tile>(FOOTPRINT_TILES); ///< row by row
};
