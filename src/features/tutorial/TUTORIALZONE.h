#pragma once

#include "features/tutorial/Lesson.h"
#include "platform/foundation/Lifetime.h"

#include <memory>

namespace platform {
class SceneNode;
}

/// The pulsing ring that shows where to tap on the map. It lies there for as long as it exists.
class TUTORIALZONE : public platform::Tracked {
public:
    explicit TUTORIALZONE(const TargetZone& zone);
    TUTORIALZONE(const TUTORIALZONE&) = delete;
    TUTORIALZONE& operator=(const TUTORIALZONE&) = delete;
    ~TUTORIALZONE();

    platform::SceneNode& mc() const { return *_node; }
    /// Whether a point of the map, moved by the ground's position, lies in the rectangle around the ring.
    bool covers(platform::Point point) const;

private:
    void takeTexture();
    void pulse();

    const std::shared_ptr<platform::SceneNode> _node;
    const double _width;
    platform::Size _artSize;
};
