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

// They keep taps on buildings, drags of units, panning and pinching out of each other's way.
inline bool _clickBuild = false;      ///< a finger drags a building
inline bool movingBuild = false;      ///< the same, until the ground has swallowed the release
inline bool _stopDrag = false;        ///< a rally point is being chosen, and buildings take no taps
inline bool nextMoveDisable = false;  ///< a unit has taken this press: its release orders no move
inline bool nextClickDisable = false; ///< the next tap on a building is dropped

} // namespace GLOBAL
