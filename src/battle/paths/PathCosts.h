#pragma once

#include "battle/paths/GridPoints.h"
#include "battle/paths/QuadMap.h"

#include <optional>

/// What one cell of the path grid holds.
struct PATHINGobject {
    int cost = 0; ///< of walking into it
    BuildingBase* building = nullptr;
};

/// The path grid of the loaded base: what each cell costs.
namespace PATHING {

inline constexpr int BASECOST = 10;  ///< of an empty cell
inline constexpr int LOS_COST = 50;  ///< a dearer cell blocks the line of sight
inline constexpr int BLD_COST = 200; ///< a cell as dear as this lies inside a building

/// An empty grid and an empty spatial hash, for the base that is being built.
void Setup();
/// One frame: the rebuild, if one was asked for, then the searches.
void Tick();

/// Adds to the cost of the cells under `area`, which is in grid pixels and counts from the screen point.
void Cost(Point screen, const platform::Rect& area, int added);
/// `footprint` has the screen point of its corner and its size in grid pixels. Putting a building on changes no
/// cost: that takes a rebuild. Taking it off frees its footprint at once.
void RegisterBuilding(const platform::Rect& footprint, BuildingBase& building, bool on);
/// Lays the costs of all buildings anew. Every request that waits fails.
void ResetBuildingCost();
/// None off the grid.
std::optional<PATHINGobject> cellUnder(Point screen);

inline QuadMap quadMap;

inline bool _resetRequested = false;
/// Asks for a rebuild at the next tick.
inline void ResetCosts() {
    _resetRequested = true;
}

} // namespace PATHING
