#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <functional>
#include <optional>
#include <vector>

class BuildingBase;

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
    /// Where the path leads in place of `to`, at which it still ends if that is no building.
    std::optional<platform::Point> altCorner;
    bool defender = false;                   ///< defenders and healers pass through walls
    bool heals = false;
    const platform::Tracked* unit = nullptr; ///< who asks; one that is gone gets no answer
    std::function<void(PathAnswer)> callback;
};

/// Finding a path.
namespace PATHING {

/// The answer comes in a later `Tick`, once. Gives the key by which the request can be withdrawn; none, and no
/// answer, if start or destination cannot be brought onto the grid.
std::optional<int> GetPath(PathRequest request);
void removeTask(int key, const platform::Tracked* unit);
/// Every request that waits fails.
void Clear();

void ProcessFlood();

} // namespace PATHING
