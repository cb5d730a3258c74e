#pragma once

#include "core/NotBuiltYet.h"

/// The pop-up with the details of a construction or an upgrade.
class BuildingOptions {
public:
    static void Hide() { notBuiltYet("BuildingOptions::Hide"); }
};
