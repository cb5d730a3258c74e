/*
 * Keeps cell costs, building links and the spatial hash in step with the buildings. The costs of
 * overlapping areas add up, so a rebuild first levels the grid and then lays the areas of the
 * standing buildings again, while the links stay as they are. The searches run after it in the
 * same tick and so read the finished costs.
 */
#include "battle/paths/PathCosts.h"

#include "base/yard/Buildings.h"
#include "battle/paths/Floods.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathGrid.h"
#include "buildings/BuildingBase.h"

#include <algorithm>
#include <utility>

void PATHING::Setup() {
    Clear();
    pathGrid = {};
    quadMap.clear();
}

void PATHING::Tick() {
    // The flag falls before the rebuild starts, so a request raised meanwhile holds for the next
    // tick.
    if (std::exchange(_resetRequested, false))
        ResetBuildingCost();
    ProcessFlood();
}

void PATHING::Cost(Point screen, const platform::Rect& area, int added) {
    // A negative `added` stops here: 10 - 20 gives 2. Adding the 20 back then gives 22, not 10.
    constexpr int leastCost = 2;
    forEachCell(Cell::at(GlobalLocal(FromISO(screen) + area.topLeft())), area.size(),
                [&](Cell cell) { pathGrid.cost(cell) = std::max(pathGrid.cost(cell) + added, leastCost); });
}

void PATHING::RegisterBuilding(const platform::Rect& footprint, BuildingBase& building, bool on) {
    const Cell corner = Cell::under(footprint.topLeft());
    if (on) {
        pathGrid.link(corner, footprint.size(), building);
        quadMap.addNode(building, building.footprintCentre());
        return;
    }
    forEachCell(corner, footprint.size(), [](Cell cell) {
        pathGrid.cost(cell) = BASECOST;
        pathGrid.unlink(cell);
    });
    quadMap.delNode(building, building.footprintCentre());
}

void PATHING::ResetBuildingCost() {
    Clear();
    pathGrid.resetCosts();
    quadMap.clearBuilding();
    for (const auto& [id, building] : BASE::_buildingsAll) {
        const bool stands = building->_hp > 0 || building->_repairing;
        const std::vector<PathCost>& costs = building->_buildingProps.ground.pathCosts;
        if (!stands || costs.empty())
            continue;
        for (const auto& [area, added] : costs)
            Cost(building->position(), area, added);
        quadMap.addNode(*building, building->footprintCentre());
    }
}

std::optional<PATHINGobject> PATHING::cellUnder(Point screen) {
    const Cell cell = Cell::under(screen);
    if (!cell.exists())
        return std::nullopt;
    return PATHINGobject{pathGrid.cost(cell), pathGrid.building(cell)};
}

void PathGrid::link(Cell corner, platform::Size size, BuildingBase& building) {
    const auto known = std::ranges::find(_buildings, &building, &platform::Weak<BuildingBase>::get);
    // Place 0 is the empty entry for cells without a building. For an unknown building this is the
    // list's end, read before the list grows.
    const int place = int(known - _buildings.begin());
    if (known == _buildings.end())
        _buildings.emplace_back(&building);
    forEachCell(corner, size, [&](Cell cell) { _links[cell.index()] = place; });
}
