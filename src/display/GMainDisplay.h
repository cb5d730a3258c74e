#pragma once

#include "core/NotBuiltYet.h"

namespace platform {
class SceneNode;
}

/// The scene of the map.
class GMainDisplay {
public:
    /// `root` is the node that the map is drawn into.
    explicit GMainDisplay(platform::SceneNode& /*root*/) { notBuiltYet("GMainDisplay::GMainDisplay"); }

    static void SpriteCull() { notBuiltYet("GMainDisplay::SpriteCull"); }
    static void SortDepth() { notBuiltYet("GMainDisplay::SortDepth"); }

    static inline bool _spriteCullDirty = false;
    static inline bool dragMode = false; ///< the player is panning
};
