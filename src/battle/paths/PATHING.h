#pragma once

#include "core/NotBuiltYet.h"

/// The path grid and the searches that run on it.
class PATHING {
public:
    static void Tick() { notBuiltYet("PATHING::Tick"); }
};
