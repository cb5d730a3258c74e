#pragma once

#include "platform/foundation/Geometry.h"

/// The view of the map.
namespace GMainDisplay {

/// Sets the scale, and keeps the middle of the screen in its place.
void zoomOut(double scale);
/// Keeps the ground over the whole screen.
void edgeReset();
/// The nearest position of the ground at which it covers the screen.
platform::Point withinEdges(platform::Point groundPosition);
/// Without a ground, both leave the point as it is.
platform::Point stageToMap(platform::Point point);
platform::Point mapToStage(platform::Point point);

} // namespace GMainDisplay
