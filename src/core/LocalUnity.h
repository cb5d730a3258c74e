#pragma once

#include "platform/foundation/Geometry.h"

namespace platform {
class DisplayObject;
}

/// The device's screen in landscape, and how far the design screen is stretched to fill it.
class LocalUnity {
public:
    static LocalUnity instance;
    static constexpr platform::Rect AssetsRect{0, 0, 960, 640};

    /// The launcher calls it once, long side first.
    void setSize(int screenWidth, int screenHeight);
    /// The whole screen in the object's coordinates.
    platform::Rect getStageRectToTarget(const platform::DisplayObject& target) const;
    static platform::Point getDisplayToDisplayPosition(const platform::DisplayObject& source,
                                                       const platform::DisplayObject& target, platform::Point point);

    int width = 0;
    int height = 0;
    double scaleX = 1;
    double scaleY = 1;
    double minScale = 1; ///< at which the design screen fits without being distorted
};
