#pragma once

#include "core/NotBuiltYet.h"

class BuildingProducer;

/// Keeps the open production window up to date.
class PRODUCTION {
public:
    static void Tick() { notBuiltYet("PRODUCTION::Tick"); }
    static void Show(BuildingProducer&) { notBuiltYet("PRODUCTION::Show"); }
};
