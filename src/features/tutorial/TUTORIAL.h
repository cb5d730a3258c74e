#pragma once

#include "core/NotBuiltYet.h"

/// Leads a new player through the first minutes.
class TUTORIAL {
public:
    static void Tick() { notBuiltYet("TUTORIAL::Tick"); }

    static inline bool _completed = false;
};
