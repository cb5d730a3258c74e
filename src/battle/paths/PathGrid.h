#pragma once

#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

/// A column and a row of the path grid, or of the plane around it.
struct Cell {
    int x = 0;
    int y = 0;

    static constexpr int count = PATHING::columns * PATHING::rows;
    /// `point` is in cells.
    static Cell at(platform::Point point) { return {int(point.x), int(point.y)}; }
    static Cell under(platform::Point screen) { return at(PATHING::GlobalLocal(PATHING::FromISO(screen))); }

    bool exists() const { return x >= 0 && x < PATHING::columns && y >= 0 && y < PATHING::rows; }
    /// From 0 to `count` - 1, for a cell that exists.
    int index() const { return x * PATHING::rows + y; }
    platform::Point point() const { return {double(x), double(y)}; }
    /// As a screen point.
    platform::Point corner() const { return PATHING::ToISO(PATHING::LocalGlobal(point())); }

    Cell operator+(Cell step) const { return {x + step.x, y + step.y}; }
    bool operator==(const Cell&) const = default;
};

/// Calls for each existing cell of an area whose size is in grid pixels.
void forEachCell(Cell corner, platform::Size size, auto visit) {
    for (int column = 0; column < int(size.width) / PATHING::cellSide; ++column)
        for (int row = 0; row < int(size.height) / PATHING::cellSide; ++row)
            if (const Cell cell = corner + Cell{column, row}; cell.exists())
                visit(cell);
}

/// What the cells hold. The costs lie apart from the buildings, since a flood reads tens of thousands of them in a go.
class PathGrid {
public:
    int& cost(Cell cell) { return _costs[cell.index()]; }
    void resetCosts() { _costs.assign(Cell::count, PATHING::BASECOST); }

    BuildingBase* building(Cell cell) const { return _buildings[_links[cell.index()]].get(); }
    void link(Cell corner, platform::Size size, BuildingBase& building);
    void unlink(Cell cell) { _links[cell.index()] = noBuilding; }

private:
    static constexpr int noBuilding = 0;

    std::vector<int> _costs = std::vector(Cell::count, PATHING::BASECOST);
    std::vector<int> _links = std::vector(Cell::count, noBuilding); ///< places in `_buildings`
    std::vector<platform::Weak<BuildingBase>> _buildings{1};
};

/// That of the loaded base.
inline PathGrid pathGrid;
