#pragma once

#include "display/BuildingDisplay.h"

class BuildingBase;

/// Gives buildings the art of their type, level and state.
class BuildingDisplayManager {
public:
    /// Reads which pixels of the art take taps, if that has not been done.
    static void createBuilding();

    /// Draws the building or its rubble, with the sound of the change, unless that is what it shows already.
    static void addBuildingItem(BuildingBase& building, BuildingState state);
    /// Whether this pixel of the unit atlas is part of a building.
    static bool getEffectClickOnPoint(int x, int y);
};
