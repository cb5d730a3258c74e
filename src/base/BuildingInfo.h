#pragma once

#include "core/NotBuiltYet.h"

class BuildingBase;

/// The pop-up of the selected building.
class BuildingInfo {
public:
    static void Tick() { notBuiltYet("BuildingInfo::Tick"); }
    static void Show(BuildingBase&) { notBuiltYet("BuildingInfo::Show"); }
    static void Hide() { notBuiltYet("BuildingInfo::Hide"); }
};
