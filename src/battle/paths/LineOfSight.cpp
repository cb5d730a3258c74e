/*
 * Walks from cell to cell in steps of one cell length until something blocks, the target building
 * is met or the line ends. `PassedCells` notes the free cells on the way for the waypoints.
 */
#include "battle/paths/LineOfSight.h"

#include "battle/paths/PathGrid.h"
#include "buildings/BuildingBase.h"

namespace {

/// What blocks so soon leaves the start's own cell as the last free point.
constexpr int stepsBesideStart = 3;

/// Of the cells that a line passes, the two that become its waypoints.
class PassedCells {
public:
    void add(Cell cell) {
        if (_count > 0 && cell == _last)
            return;
        _last = cell;
        if (++_count == 2)
            _second = cell;
    }

    std::optional<std::array<platform::Point, 2>> wayPoints() const {
        if (_count < 2)
            return std::nullopt;
        return std::array{_second.corner(), _last.corner()};
    }

private:
    int _count = 0;
    Cell _second, _last;
};

// A cell above `LOS_COST` still lets sight through if its building has no health left; without a
// building it blocks.
bool blocksSight(Cell cell) {
    if (pathGrid.cost(cell) <= PATHING::LOS_COST)
        return false;
    const BuildingBase* building = pathGrid.building(cell);
    return !building || building->_hp > 0;
}

} // namespace

LineResult PATHING::LineOfSight(Point from, Point to, const BuildingBase* target, WayPoints wayPoints) {
    const Point start = Cell::under(from).point();
    const Point line = Cell::under(to).point() - start;
    const double length = line.length();
    // If both ends share a cell, the length is 0 and the direction is not a number, but the loop
    // then takes no step and nothing reads it.
    const Point direction{line.x / length, line.y / length};

    LineResult result{.target = to};
    PassedCells passed;
    Point probe = start;
    for (int step = 0; step < length; ++step) {
        probe = probe + direction;
        const Cell cell = Cell::at(probe);
        if (!cell.exists())
            continue;
        const bool meetsTarget = target && pathGrid.building(cell) == target;
        if (!meetsTarget && blocksSight(cell)) {
            // A block at step 3 is four cell lengths out, so the result lies three out; at steps 0
            // to 2 it is the start.
            result = {.block = true, .target = ToISO(LocalGlobal(step < stepsBesideStart ? start : probe - direction))};
            break;
        }
        passed.add(cell);
        if (meetsTarget) {
            result.target = ToISO(LocalGlobal(probe));
            break;
        }
    }
    if (wayPoints == WayPoints::Yes)
        result.wayPoints = passed.wayPoints();
    return result;
}
