#pragma once

#include "core/NotBuiltYet.h"

/// The weapon centre.
class WeaponCenterSystem {
public:
    static void tick() { notBuiltYet("WeaponCenterSystem::tick"); }
};
