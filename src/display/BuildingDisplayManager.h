#pragma once

#include "core/NotBuiltYet.h"

/// Gives buildings their art.
class BuildingDisplayManager {
public:
    static BuildingDisplayManager& getInstance() {
        static BuildingDisplayManager instance;
        return instance;
    }

private:
    BuildingDisplayManager() { notBuiltYet("BuildingDisplayManager::BuildingDisplayManager"); }
};
