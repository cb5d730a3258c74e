#pragma once

#include "platform/foundation/Geometry.h"

#include <cmath>
#include <numbers>

/// So far from the origin, at an angle that turns from x towards y.
inline platform::Point pointAtAngle(double degrees, double distance) {
    const double radians = degrees * std::numbers::pi / 180;
    return {std::cos(radians) * distance, std::sin(radians) * distance};
}

/// A point of the map so far from its middle. The angle turns from the right of the screen towards its top.
inline platform::Point mapPointAtAngle(double degrees, double distance) {
    const platform::Point round = pointAtAngle(degrees, distance);
    return {round.x, -round.y / std::numbers::sqrt2};
}
