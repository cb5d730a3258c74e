#pragma once

#include "platform/foundation/Lifetime.h"

class BuildingBase;

/// What the player's fingers hold: the building that is selected or moved, and whose turn the next tap is.
namespace GLOBAL {

/// While a building is being moved, the HUD is hidden.
void setMovingMode(bool moving);
bool movingMode();

inline platform::Weak<BuildingBase> _selectedBuilding;
inline platform::Weak<BuildingBase> _rallyPointSelectedBuilding;
/// Keep taps on buildings, drags of units, panning and pinching out of each other's way.
inline bool _clickBuild = false, movingBuild = false, _stopDrag = false, nextMoveDisable = false,
            nextClickDisable = false;

} // namespace GLOBAL
