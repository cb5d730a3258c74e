#pragma once

#include "display/GmouseComponent.h"

/// Panning the map, zooming it with the wheel, and tapping it.
namespace GMainDisplay {

/// Ends a pan that is under way. If it was a drag already, its release still orders nothing.
void StopMoving();

/// The ground's pointer events. The release of a drag does not reach listeners that others add.
inline platform::Weak<GmouseComponent> mouseNode;
inline bool dragMode = false; ///< the player is panning

} // namespace GMainDisplay
