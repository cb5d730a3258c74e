#pragma once

#include "core/NotBuiltYet.h"

class BuildingCatalogue;

/// The building catalogues.
class Buildings {
public:
    static void setup() { notBuiltYet("Buildings::setup"); }

    static inline const BuildingCatalogue* _yardProps = nullptr;
    static inline const BuildingCatalogue* _outpostProps = nullptr;
};
