#pragma once

#include "core/NotBuiltYet.h"

/// The names and lines of the six computer factions.
class Factions {
public:
    static void Setup() { notBuiltYet("Factions::Setup"); }
};
