#pragma once

#include "battle/paths/QuadMap.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Numbers.h"

#include <array>
#include <functional>
#include <optional>
#include <vector>

/// What one cell of the path grid holds.
struct PATHINGobject {
    int cost = 0; ///< of walking into it
    BuildingBase* building = nullptr;
};

struct PathAnswer {
    enum class Outcome {
        Found,
        AlreadyThere, ///< the start lies within the destination
        Failed        ///< there is no way, or the buildings have changed since the request
    };

    Outcome outcome = Outcome::Failed;
    /// The corners of the cells from the start to the edge of a building, or to the cell of a point.
    std::vector<platform::Point> path;
    /// Set if the path ends before a wall, which is then the target in place of the one that was asked for.
    BuildingBase* wall = nullptr;
};

struct PathRequest {
    platform::Point from;
    platform::Point to;                      ///< the position of a building or a unit, or any point
    std::optional<platform::Size> footprint; ///< only a building has one, in grid pixels
    bool defender = false;                   ///< defenders and healers pass through walls
    bool heals = false;
    const platform::Tracked* unit = nullptr; ///< who asks; one that is gone gets no answer
    std::function<void(PathAnswer)> callback;
};

struct LineResult {
    bool block = false;
    /// The last free point: short of what blocks, where the line meets the target building, or its end.
    platform::Point target;
    /// The corners of the second and the last cell that the line passed, if they were asked for and it passed two.
    std::optional<std::array<platform::Point, 2>> wayPoints;
};

/// The path grid of the loaded base, and the searches that run on it.
///
/// A *screen point* lies on the isometric map as it is drawn. Its *grid point* is the same place on the square ground.
/// The ground is cut into *cells* of 10 grid pixels, each with a cost and perhaps a building.
class PATHING {
public:
    using Point = platform::Point;

    static constexpr int BASECOST = 10;  ///< of an empty cell
    static constexpr int LOS_COST = 50;  ///< a dearer cell blocks the line of sight
    static constexpr int BLD_COST = 200; ///< a cell as dear as this lies inside a building
    static constexpr int cellSide = 10;
    static constexpr int columns = 328;
    static constexpr int rows = 264;

    // ---- Coordinates. All but `LocalGlobal` and the distances cut their results toward zero. ----

    static Point FromISO(Point screen) { return cut({screen.x * 0.5 + screen.y, screen.y - screen.x * 0.5}); }
    static Point FromISOB(int x, int y) { return FromISO({double(x), double(y)}); }
    static Point ToISO(Point grid, int height = 0) { return cut({grid.x - grid.y, (grid.x + grid.y) * 0.5 - height}); }
    /// From a grid point to the column and row of its cell, and back to the cell's corner.
    static Point GlobalLocal(Point grid) {
        return cut({grid.x / cellSide + columns / 2, grid.y / cellSide + rows / 2});
    }
    static Point LocalGlobal(Point cell) { return {(cell.x - columns / 2) * cellSide, (cell.y - rows / 2) * cellSide}; }
    static Point cut(Point point) {
        return {double(platform::wholePartInt(point.x)), double(platform::wholePartInt(point.y))};
    }

    /// How far two screen points are apart on the ground: the measure of all ranges.
    static double QuickDistance(Point one, Point other) { return std::sqrt(squaredDistance(one, other)); }
    static double squaredDistance(Point one, Point other) {
        const Point apart = one - other;
        return apart.x * apart.x / 2 + 2 * apart.y * apart.y;
    }

    // ---- Costs (PATHING.cpp) ----

    /// An empty grid and an empty spatial hash, for the base that is being built.
    static void Setup();
    /// One frame: the rebuild, if one was asked for, then the searches.
    static void Tick();

    /// Adds to the cost of the cells under `area`, which is in grid pixels and counts from the screen point.
    static void Cost(Point screen, const platform::Rect& area, int added);
    /// `footprint` has the screen point of its corner and its size in grid pixels. Putting a building on changes no
    /// cost: that takes a rebuild. Taking it off frees its footprint at once.
    static void RegisterBuilding(const platform::Rect& footprint, BuildingBase& building, bool on);
    /// Asks for a rebuild at the next tick.
    static void ResetCosts() { _resetRequested = true; }
    /// Lays the costs of all buildings anew. Every request that waits fails.
    static void ResetBuildingCost();
    /// None off the grid.
    static std::optional<PATHINGobject> cellUnder(Point screen);

    static inline QuadMap quadMap;

    // ---- Paths (Floods.cpp) ----

    /// The answer comes in a later `Tick`, once. Gives the key by which the request can be withdrawn; none, and no
    /// answer, if start or destination cannot be brought onto the grid.
    static std::optional<int> GetPath(PathRequest request);
    static void removeTask(int key, const platform::Tracked* unit);
    /// Every request that waits fails.
    static void Clear();

    // ---- Straight lines (LineOfSight.cpp) ----

    enum class WayPoints { No, Yes };
    /// The cells of `target` end the line without blocking it.
    static LineResult LineOfSight(Point from, Point to, const BuildingBase* target = nullptr,
                                  WayPoints wayPoints = WayPoints::No);

private:
    static void ProcessFlood();

    static inline bool _resetRequested = false;
};
