#pragma once

#include "core/NotBuiltYet.h"

/// Keeps the open production window up to date.
class PRODUCTION {
public:
    static void Tick() { notBuiltYet("PRODUCTION::Tick"); }
};
