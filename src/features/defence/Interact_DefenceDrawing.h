#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class AllBuildingDefDrawingInfo;
}

/// The drawings that are fitted to defensive buildings.
class Interact_DefenceDrawing {
public:
    static void loadBuildingDefInfo(const wire::AllBuildingDefDrawingInfo&) {
        notBuiltYet("Interact_DefenceDrawing::loadBuildingDefInfo");
    }
};
