#pragma once

#include "core/NotBuiltYet.h"

/// All that flies from a gun to its target.
class Projectiles {
public:
    static void Setup() { notBuiltYet("Projectiles::Setup"); }
    static void Tick() { notBuiltYet("Projectiles::Tick"); }

    static inline bool _activity = false; ///< something is in the air
};
