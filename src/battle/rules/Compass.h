#pragma once

#include "platform/foundation/Geometry.h"

#include <cmath>

/// The directions in which a point of the map can lie from the middle of the base: from the north, clockwise.
/// Messages count them from 3 on.
inline constexpr int compassPoints = 8, northInMessages = 3;

// The map is drawn at half its height.

inline int compassPointOf(platform::Point place) {
    const double degrees = platform::toDegrees(std::atan2(place.x, -2 * place.y));
    return (static_cast<int>(std::lround(degrees * compassPoints / 360)) + compassPoints) % compassPoints;
}

/// How far the place lies in that direction; below 0 on the other side.
inline double distanceTowards(int compassPoint, platform::Point place) {
    const double angle = platform::toRadians(360.0 * compassPoint / compassPoints);
    return place.x * std::sin(angle) - 2 * place.y * std::cos(angle);
}
