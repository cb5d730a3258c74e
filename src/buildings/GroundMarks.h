#pragma once

#include "platform/foundation/Geometry.h"

#include <memory>

namespace platform {
class SceneNode;
}

/// What lies on the ground under a building: its footprint, green or red, and a tower's range. Both start hidden, and
/// are in the scene only while they show.
class GroundMarks {
public:
    explicit GroundMarks(platform::Size footprint) : _size(footprint) {}
    GroundMarks(const GroundMarks&) = delete;
    GroundMarks& operator=(const GroundMarks&) = delete;
    ~GroundMarks();

    void moveTo(platform::Point centre);

    void showFootprint();
    void hideFootprint();
    void setBlocked(bool blocked);

    /// A range of 0 has no circle.
    void setRange(int range);
    void showRange();
    void hideRange();

private:
    void GetFootprintMC(platform::SceneNode& node) const;
    platform::Point rangeScale() const;

    platform::Size _size;
    platform::Point _centre;
    bool _blocked = false;
    int _range = 0;
    std::shared_ptr<platform::SceneNode> _mcFootprint, _mcRange;
};
