/*
 * Lets list code serve both directions by splitting points and sizes into a part along the axis
 * and a part across it.
 */
#pragma once

#include "platform/foundation/Geometry.h"

/// The direction in which a list moves.
enum class Axis { Horizontal, Vertical };

inline double along(Axis axis, platform::Point point) {
    return axis == Axis::Horizontal ? point.x : point.y;
}

inline double along(Axis axis, platform::Size size) {
    return axis == Axis::Horizontal ? size.width : size.height;
}

// For a horizontal axis and a size of 300 by 40 this gives 40.
inline double across(Axis axis, const auto& pointOrSize) {
    return along(axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal, pointOrSize);
}

inline platform::Point pointAt(Axis axis, double along, double across) {
    return axis == Axis::Horizontal ? platform::Point{along, across} : platform::Point{across, along};
}
