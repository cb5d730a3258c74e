#pragma once

#include "core/NotBuiltYet.h"

/// The map of the loaded base.
class MAP {
public:
    static void Tick() { notBuiltYet("MAP::Tick"); }
};
