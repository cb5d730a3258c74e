#pragma once

namespace platform {

/// How what is drawn meets what is already there.
enum class BlendMode {
    Normal,
    Add,
    Multiply,
    Screen,
    Erase,  ///< takes the target away where the source is opaque
    Mask,   ///< keeps the target only where the source is opaque
    Opaque, ///< replaces the target without looking at it, which is the fastest
};

struct Paint {
    double alpha = 1;
    BlendMode blend = BlendMode::Normal;
    bool smooth = true; ///< whether scaled pixels run into each other or stay squares
};

} // namespace platform
