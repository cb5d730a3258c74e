#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <functional>
#include <memory>
#include <string>

namespace platform {
class SceneNode;
}

/// The two buttons over a building that is being placed. They are on the map for as long as this exists.
class MoveBar : public platform::Tracked {
public:
    /// Either may destroy the bar.
    struct Actions {
        std::function<void()> ok, cancel;
    };
    enum class Ok { Enabled, Disabled };

    explicit MoveBar(Actions actions);
    MoveBar(const MoveBar&) = delete;
    MoveBar& operator=(const MoveBar&) = delete;
    ~MoveBar();

    /// Stands above that point of the map.
    void follow(platform::Point building, Ok ok);
    void setVisible(bool visible);

    /// Where the buttons are, on the map.
    platform::Rect okBounds() const;
    platform::Rect cancelBounds() const;

private:
    void onPress(platform::Point stagePoint);

    const Actions _actions;
    const std::shared_ptr<platform::SceneNode> _node, okBtn, cancelBtn;
    Ok _ok = Ok::Disabled;
};
