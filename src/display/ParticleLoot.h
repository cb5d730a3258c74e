#pragma once

#include "platform/foundation/Geometry.h"

/// A piece of loot that drops where it was taken, bounces and is gone after a second.
class ParticleLoot {
public:
    /// `resource` is 1 for metal and 2 for oil. Nothing shows during a catch-up.
    static void drop(platform::Point place, int resource);
};
