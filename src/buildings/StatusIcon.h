#pragma once

#include "platform/foundation/Geometry.h"

#include <memory>
#include <string_view>

namespace platform {
class SceneNode;
}

/// A small sign over a building: that it is full, short of power, or in overdrive. It starts hidden.
class StatusIcon {
public:
    /// `texture` names a picture of the map's main atlas, and must be a constant.
    StatusIcon(platform::SceneNode& building, std::string_view texture, platform::Point offset = {})
        : _building(building), _texture(texture), _offset(offset) {}

    void show(bool shown);
    bool isShown() const;
    /// One frame of a slow throb.
    void pulse();

private:
    platform::SceneNode& _building;
    std::string_view _texture;
    platform::Point _offset;
    std::shared_ptr<platform::SceneNode> _node; ///< made when it first shows
};
