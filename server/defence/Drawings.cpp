/*
 * Everything here is derived from the single list of fitted drawings in the player's record: the
 * distinct towers come first, then one tower's drawings as a set, then the sum of the sets' combat
 * power.
 */
#include "server/defence/Drawings.h"

#include "player.pb.h"
#include "server/Tables.h"

namespace server {

DrawingTables drawingTables() {
    return {table<DefenceDrawingCfg>(), table<SuitDrawingCfg>(), table<LevelupCostCfg>(),
            table<BuildingDefDrawingCapacityCfg>()};
}

std::set<int> towersWithDrawings(const Player& player) {
    std::set<int> towers;
    for (const TowerDrawing& drawing : player.drawings().fitted())
        towers.insert(drawing.building());
    return towers;
}

DrawingSet drawingSetOf(const Player& player, int towerId) {
    std::vector<int> items;
    for (const TowerDrawing& drawing : player.drawings().fitted()) {
        if (drawing.building() == towerId)
            items.push_back(drawing.item());
    }
    return {drawingTables(), items};
}

int pointsOfDrawings(const Player& player) {
    int points = 0;
    // A set already covers its whole tower, so a tower with three drawings must be visited once,
    // not three times.
    for (const int tower : towersWithDrawings(player))
        points += drawingSetOf(player, tower).combatPower();
    return points;
}

} // namespace server
