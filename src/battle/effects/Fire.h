#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/graphics/Image.h"

namespace platform {
class Sprite;
}

/// Flames that rise from the outline of a picture: each ignites, burns and dies down.
class Fire {
public:
    static constexpr int mostFlames = 5;

    /// Sets fire to `picture`, which shows at `place` in the container. Does nothing while the most flames burn.
    static void Add(platform::Sprite& container, platform::ImagePtr picture, platform::Point place);
    /// Every second call is a step.
    static void Tick();
    static void Remove(int index);
    static void Clear();
    static int count();
};
