#pragma once

#include "battle/paths/GridPoints.h"

#include <array>
#include <optional>

class BuildingBase;

struct LineResult {
    bool block = false;
    /// The last free point: short of what blocks, where the line meets the target building, or its end.
    platform::Point target;
    /// The corners of the second and the last cell that the line passed, if they were asked for and it passed two.
    std::optional<std::array<platform::Point, 2>> wayPoints;
};

/// Straight lines over the path grid.
namespace PATHING {

enum class WayPoints { No, Yes };
/// The cells of `target` end the line without blocking it.
LineResult LineOfSight(Point from, Point to, const BuildingBase* target = nullptr, WayPoints wayPoints = WayPoints::No);

} // namespace PATHING
