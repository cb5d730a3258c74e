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
