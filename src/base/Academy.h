#pragma once

#include "core/NotBuiltYet.h"

/// Research on units.
class Academy {
public:
    static void Tick() { notBuiltYet("Academy::Tick"); }
};
