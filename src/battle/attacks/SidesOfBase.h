#pragma once

#include "platform/foundation/Geometry.h"

#include <array>

/// Towers and guards cover some sides of a base. Where they do not, its works lie open.
namespace ATTACK {

/// The middles of the sides at the border, clockwise: map points.
std::array<platform::Point, 4> sidesOfBase();
/// The side before which that map point lies.
platform::Point sideNearest(platform::Point place);
/// Where a look at the base tells to land.
platform::Point openSideOfBase();

} // namespace ATTACK
