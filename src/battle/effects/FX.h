#pragma once

#include "core/NotBuiltYet.h"

/// Particles and their emitters.
class FX {
public:
    static void Setup() { notBuiltYet("FX::Setup"); }
    static void Tick() { notBuiltYet("FX::Tick"); }
};
