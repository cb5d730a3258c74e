#pragma once

#include "core/NotBuiltYet.h"

/// The pop-up of the selected building.
class BuildingInfo {
public:
    static void Tick() { notBuiltYet("BuildingInfo::Tick"); }
};
