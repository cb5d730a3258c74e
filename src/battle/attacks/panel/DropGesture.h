#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/time/Clock.h"

#include <functional>
#include <optional>

namespace platform {
struct MouseEvent;
}

/// The finger that drops troops on the map: one for a tap, a stream while it is held still, none once it pans.
class DropGesture : public platform::Tracked {
public:
    /// Gets the point of the map that was pressed. False ends the press: nothing can be dropped there.
    using Drop = std::function<bool(platform::Point)>;

    explicit DropGesture(Drop drop);
    /// Switched off, presses mean nothing, and one that is under way ends.
    void setEnabled(bool enabled);

private:
    void onPress(const platform::MouseEvent& event);
    void onTick();
    void onMove(const platform::MouseEvent& event);
    void onRelease();
    void dropOne();
    void end();

    const Drop _drop;
    bool _isEnabled = true;
    std::optional<platform::Point> _pressedAt; ///< on the stage
    int _ticks = 0;
    platform::Timer _timer;
};
