#pragma once

#include "core/NotBuiltYet.h"

/// The level of the mines, and the rebuilding of those that went off.
class MineFactory {
public:
    static void initialize() { notBuiltYet("MineFactory::initialize"); }
    static void Tick() { notBuiltYet("MineFactory::Tick"); }
};
