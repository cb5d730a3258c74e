#pragma once

#include "core/NotBuiltYet.h"

/// The ground of the map.
class GMapSprite {
public:
    /// Redraws it as snow or desert when the player owns such a ground.
    static void checkMaptype() { notBuiltYet("GMapSprite::checkMaptype"); }
};
