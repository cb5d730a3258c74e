#pragma once

#include "platform/foundation/Geometry.h"

namespace platform {
class DisplayObject;
}

/// The game is drawn for 960 × 640 and stretched to the screen. What must keep its shape undoes the stretch.
class ScaleManager {
public:
    static const ScaleManager& getInstance();

    /// Pixels of the screen for one unit of the design.
    double scaleX() const;
    double scaleY() const;
    platform::Point toDesign(platform::Point onScreen) const { return {onScreen.x / scaleX(), onScreen.y / scaleY()}; }
    /// The smaller factor: the scale at which everything fits.
    double uniformScale() const;

    /// Stretches the root of the game to the screen.
    void engineScale(platform::DisplayObject& root) const;
    /// Makes something that has its parent show at the uniform scale.
    void keepShape(platform::DisplayObject& object) const;
    /// The same, and in the middle of the screen; `size` is in its own units, counted from its origin.
    void centre(platform::DisplayObject& object, platform::Size size) const;
};
