#pragma once

namespace platform {
class SceneNode;
}

/// Lets a node swell from its own size to `peak` and back, a second each way, until it is stopped or gone.
void startSwing(platform::SceneNode& node, double peak);
void stopSwing(platform::SceneNode& node);
