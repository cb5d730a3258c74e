#pragma once

#include "platform/foundation/Geometry.h"

#include <optional>

/// The view of the map.
namespace GMainDisplay {

/// Sets the scale. What lies at that point of the screen, or in its middle, keeps its place.
void zoomOut(double scale, std::optional<platform::Point> fixed = {});
/// The two steps of the player's zoom. While the game itself zooms, that goes on.
void useBinoculars(bool use, std::optional<platform::Point> fixed = {});
bool usesBinoculars();
/// Keeps the ground over the whole screen.
void edgeReset();
/// The nearest position of the ground at which it covers the screen.
platform::Point withinEdges(platform::Point groundPosition);
/// Without a ground, both leave the point as it is.
platform::Point stageToMap(platform::Point point);
platform::Point mapToStage(platform::Point point);

} // namespace GMainDisplay
