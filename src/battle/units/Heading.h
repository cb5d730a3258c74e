#pragma once

#include "platform/foundation/Geometry.h"

/// In degrees, clockwise from the right of the screen.
inline double headingOf(platform::Point direction) {
    return platform::toDegrees(std::atan2(direction.y, direction.x));
}

/// One pixel along that heading.
inline platform::Point stepAlong(double heading) {
    const double radians = platform::toRadians(heading);
    return {std::cos(radians), std::sin(radians)};
}

namespace GLOBAL {

/// From 0 up to, but not including, 360.
inline double NormalizeAngle(double degrees) {
    const double rest = std::fmod(degrees, 360);
    // A hair below 0 would round up to 360 itself, and pick a frame that no sprite has.
    return rest < 0 ? std::fmod(rest + 360, 360) : rest;
}

} // namespace GLOBAL
