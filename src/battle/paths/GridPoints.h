#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Numbers.h"

/// The ground as paths see it.
///
/// A *screen point* lies on the isometric map as it is drawn. Its *grid point* is the same place on the square ground.
/// The ground is cut into *cells* of 10 grid pixels, each with a cost and perhaps a building.
namespace PATHING {

using Point = platform::Point;
inline constexpr int cellSide = 10;
inline constexpr int columns = 328;
inline constexpr int rows = 264;
inline Point cut(Point point) {
    return {double(platform::wholePartInt(point.x)), double(platform::wholePartInt(point.y))};
}

inline Point FromISO(Point screen) {
    return cut({screen.x * 0.5 + screen.y, screen.y - screen.x * 0.5});
}
inline Point FromISOB(int x, int y) {
    return FromISO({double(x), double(y)});
}
inline Point ToISO(Point grid, int height = 0) {
    return cut({grid.x - grid.y, (grid.x + grid.y) * 0.5 - height});
}
/// From a grid point to the column and row of its cell, and back to the cell's corner.
inline Point GlobalLocal(Point grid) {
    return cut({grid.x / cellSide + columns / 2, grid.y / cellSide + rows / 2});
}
inline Point LocalGlobal(Point cell) {
    return {(cell.x - columns / 2) * cellSide, (cell.y - rows / 2) * cellSide};
}
inline double squaredDistance(Point one, Point other) {
    const Point apart = one - other;
    return apart.x * apart.x / 2 + 2 * apart.y * apart.y;
}

/// How far two screen points are apart on the ground: the measure of all ranges.
inline double QuickDistance(Point one, Point other) {
    return std::sqrt(squaredDistance(one, other));
}

} // namespace PATHING
