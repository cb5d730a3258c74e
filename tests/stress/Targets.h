#pragma once

#include "harness/Player.h"

namespace platform {
class SceneNode;
}

struct Target {
    std::string path; ///< "map.Oil Pump" if it lies there
    platform::Point position;
};

/// What answers to a finger, on the glass and on the map.
std::vector<Target> targetsOnScreen(harness::Player& player);
/// All that can be swiped.
std::vector<platform::Rect> listsOnScreen();
/// Whether a finger gets through to the map there.
bool isBare(platform::Point position);
/// Where a finger meets the first picture that shows in it.
std::optional<platform::Point> middleOf(const platform::SceneNode& node);
