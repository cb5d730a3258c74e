#pragma once

#include "platform/display/InputEvents.h"
#include "platform/foundation/Lifetime.h"
#include "ui/controls/Axis.h"

#include <functional>

/// Follows a finger from its press inside an area to its release anywhere, and sees to it that a drag ends in no tap:
/// the pressed button comes up, and neither the release nor a click reaches anything.
///
/// Distances are in the area's own units, however it is scaled. Of two areas inside each other, the one along whose
/// axis the finger first travels gets the drag.
class DragGesture : public platform::Tracked {
public:
    /// A finger that strays no further than this is tapping.
    static constexpr double slack = 10;

    struct Handlers {
        std::function<void()> pressed;
        std::function<void()> moved;
        /// Also when the press is called off.
        std::function<void()> released;
    };

    DragGesture(platform::DisplayObject& area, Handlers handlers);

    Axis axis() const { return _axis; }
    void setAxis(Axis axis) { _axis = axis; }
    void setEnabled(bool enabled);

    bool isPressed() const { return _isPressed; }
    /// Whether the latest press has gone beyond the slack along the axis.
    bool isDrag() const { return _isDrag; }
    /// From the press to the finger, along the axis.
    double travel() const { return along(_axis, _offset); }

    /// Makes the press under way no tap, however little it moves.
    void withholdTap();

private:
    void onPress(platform::MouseEvent& press);
    void onMove(platform::MouseEvent& move);
    void onRelease(platform::MouseEvent& release);
    void follow(platform::Point finger);
    void end();

    platform::DisplayObject& _area;
    Handlers _handlers;
    Axis _axis = Axis::Vertical;
    platform::Point _pressedAt; ///< on the stage
    platform::Point _offset;
    bool _isEnabled = true;
    bool _isPressed = false;
    bool _isDrag = false;
    bool _isTap = false;
};
