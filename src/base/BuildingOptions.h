#pragma once

#include "core/NotBuiltYet.h"

class BuildingBase;

/// The pop-up with the details of a construction or an upgrade.
class BuildingOptions {
public:
    static void Show(BuildingBase&) { notBuiltYet("BuildingOptions::Show"); }
    static void Hide() { notBuiltYet("BuildingOptions::Hide"); }
};
