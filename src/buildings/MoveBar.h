#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Geometry.h"

/// The two buttons over a building that is being placed.
class MoveBar {
public:
    void setVisible(bool) { notBuiltYet("MoveBar::setVisible"); }
    void moveBy(platform::Point) { notBuiltYet("MoveBar::moveBy"); }
    void showOk(bool /*enabled*/) { notBuiltYet("MoveBar::showOk"); }
};
