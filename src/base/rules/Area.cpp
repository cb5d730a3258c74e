/*
 * Converts between map and screen points, sizes the buildable ground and keeps a grid of taken
 * tiles to test footprints against. mark writes the grid and obstacleAt reads it, both through
 * indexOf, so they agree on the tile of a point. isBlocked samples a footprint moved to an anchor,
 * and firstFreePlace tries it on a raster of anchors. The grid does not record who took a tile, so
 * a building's own tiles block it until they are marked Free.
 */
#include "base/rules/Area.h"

#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

constexpr int firstWidth = 1100, firstHeight = 880;
constexpr double growthPerExpansion = 1.08;
constexpr int borderStep = 20;
constexpr int searchedColumns = 120, searchedRows = 100;

Point cutToWhole(Point point) {
    return {double(wholePart(point.x)), double(wholePart(point.y))};
}

double expandedSide(int side, int expansions) {
    // Growth works on the unrounded side and is rounded up to a multiple of 20 only at the end:
    // 1100 becomes 1188 and gives 1200, then 1283 and gives 1300. No step is added once the side
    // has reached MAP_WIDTH.
    for (int i = 0; i < expansions && side < Occupancy::MAP_WIDTH; ++i)
        side = wholePartInt(side * growthPerExpansion);
    return (side + borderStep - 1) / borderStep * borderStep;
}

Rect aroundCentre(Size area) {
    const Point half = cutToWhole({area.width / 2, area.height / 2});
    return {-half.x, -half.y, 2 * half.x, 2 * half.y};
}

Rect movedBy(const Rect& rect, Point anchor) {
    return {anchor.x + rect.x, anchor.y + rect.y, rect.width, rect.height};
}

/// Visits one point in each tile's width and height of the rectangle, until the visitor says true.
bool anySample(const Rect& rect, const auto& visit) {
    // A width of 25 is sampled at 0, 10 and 20. A rectangle without width or height has no samples
    // and so never blocks.
    for (int down = 0; down < rect.height; down += Occupancy::TILE_FACTOR)
        for (int across = 0; across < rect.width; across += Occupancy::TILE_FACTOR)
            if (visit(Point{rect.x + across, rect.y + down}))
                return true;
    return false;
}

} // namespace

Point toIso(Point mapPoint, double height) {
    // Map point (100, 40) at height 0 shows at (60, 70), and fromIso leads back. The cut can lose
    // a unit on the way: (1, 0) returns as (0, 0).
    return cutToWhole({mapPoint.x - mapPoint.y, (mapPoint.x + mapPoint.y) / 2 - height});
}

Point fromIso(Point screenPoint) {
    const Point whole = cutToWhole(screenPoint);
    return cutToWhole({whole.x / 2 + whole.y, whole.y - whole.x / 2});
}

Size buildableArea(int expansions) {
    return {expandedSide(firstWidth, expansions), expandedSide(firstHeight, expansions)};
}

void Occupancy::mark(const Rect& rect, Tile tile) {
    anySample(rect, [&](Point point) {
        if (const auto index = indexOf(point))
            _tiles[*index] = tile;
        // False keeps the walk going, so that every sample is marked; points outside the grid are
        // passed over.
        return false;
    });
}

void Occupancy::mark(Footprint footprint, Point anchor, Tile tile) {
    for (const Rect& rect : footprint)
        mark(movedBy(rect, anchor), tile);
}

Occupancy::Obstacle Occupancy::obstacleAt(Point point, Size area, GroundTest test) const {
    const auto index = indexOf(point);
    // Comes first because the index must be valid for the read below; no option in the test lifts
    // this limit.
    if (!index)
        return Obstacle::OutsideGrid;
    if (!test.skipBounds && !aroundCentre(area).contains(point))
        return Obstacle::OutsideArea;
    const Tile tile = _tiles[*index];
    // A counted decoration is reported as Obstacle::Building too.
    const bool isInTheWay = tile == Tile::Building || (tile == Tile::Doodad && test.countDoodads);
    return isInTheWay && !test.ignoreTiles ? Obstacle::Building : Obstacle::None;
}

bool Occupancy::isBlocked(Footprint footprint, Point anchor, Size area, GroundTest test) const {
    const auto hasObstacle = [&](Point point) { return obstacleAt(point, area, test) != Obstacle::None; };
    for (const Rect& rect : footprint)
        if (anySample(movedBy(rect, anchor), hasObstacle))
            return true;
    return false;
}

std::optional<Point> Occupancy::firstFreePlace(Footprint footprint, Size area) const {
    const Point corner = aroundCentre(area).topLeft();
    for (int column = 0; column < searchedColumns; ++column)
        for (int row = 0; row < searchedRows; ++row) {
            // Anchors lie 10 units apart and reach 1190 across and 990 down from the corner,
            // however large the area is.
            const Point anchor = corner + Point{double(column), double(row)} * TILE_FACTOR;
            if (!isBlocked(footprint, anchor, area, {.countDoodads = true}))
                return anchor;
        }
    return std::nullopt;
}

/// Only the index as a whole is tested: a point beyond the grid's side edge reads the neighbouring row.
std::optional<std::size_t> Occupancy::indexOf(Point point) {
    // Adding half the map moves the origin from the centre to the corner: point (0, 0) is column
    // 150 of row 150, index 45150.
    const std::int64_t column = wholePartInt((point.x + MAP_WIDTH / 2) / TILE_FACTOR);
    const std::int64_t row = wholePartInt((point.y + MAP_HEIGHT / 2) / TILE_FACTOR);
    const std::int64_t index = column + row * columns;
    if (index < 0 || index >= FOOTPRINT_TILES)
        return std::nullopt;
    return index;
}
