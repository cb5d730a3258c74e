#pragma once

#include "core/NotBuiltYet.h"

/// The fires of burning buildings.
class Fire {
public:
    static void Tick() { notBuiltYet("Fire::Tick"); }
};
