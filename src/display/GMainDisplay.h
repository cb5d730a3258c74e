#pragma once

#include "core/NotBuiltYet.h"

/// The scene of the map.
class GMainDisplay {
public:
    static void SpriteCull() { notBuiltYet("GMainDisplay::SpriteCull"); }
    static void SortDepth() { notBuiltYet("GMainDisplay::SortDepth"); }

    static inline bool _spriteCullDirty = false;
    static inline bool dragMode = false; ///< the player is panning
};
