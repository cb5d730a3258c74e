#pragma once

#include "core/NotBuiltYet.h"

/// The way to the world map.
class MAPROOM {
public:
    static void Show() { notBuiltYet("MAPROOM::Show"); }
};
