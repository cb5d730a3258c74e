#pragma once

#include "core/GLOBAL.h"

/// How far the game, drawn for its design size, is stretched to fill the screen.
class ScaleManager {
public:
    static ScaleManager& getInstance() {
        static ScaleManager instance;
        return instance;
    }

    double scaleX() const { return GLOBAL::_gameTargetSize.width / GLOBAL::_gameOriSize.width; }
    double scaleY() const { return GLOBAL::_gameTargetSize.height / GLOBAL::_gameOriSize.height; }
    platform::Point toDesign(platform::Point onScreen) const { return {onScreen.x / scaleX(), onScreen.y / scaleY()}; }
};
