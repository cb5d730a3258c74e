#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

namespace platform {
class SceneNode;
}

/// Leads a new player through the first minutes.
class TUTORIAL {
public:
    static void Tick() { notBuiltYet("TUTORIAL::Tick"); }
    /// Whether the target zone covers a point of the map, moved by the ground's position.
    static bool ZoneCollides(platform::Point) {
        notBuiltYet("TUTORIAL::ZoneCollides");
        return false;
    }

    static inline bool _completed = false;
    static inline platform::Weak<platform::SceneNode> _mcZone; ///< the target zone on the map
};
