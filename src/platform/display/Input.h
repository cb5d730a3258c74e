#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"
#include "platform/time/Clock.h"

#include <vector>

namespace platform {

/// Turns what the player's fingers do into events of the display list. The runtime and the tests feed it.
class Input {
public:
    explicit Input(Stage& stage) : _stage(stage) {}

    /// Finger 0 is also the mouse.
    void press(Point position, int finger = 0);
    void move(Point position, int finger = 0);
    void release(Point position, int finger = 0);
    void turnWheel(double steps);
    /// The mouse has left the window.
    void leave();

    /// The back key presses the foremost button that closes something, and goes no further even if that refuses. Where
    /// there is none it goes to the listeners, as all keys do; unless one of them prevents it, it leaves the text
    /// field, or else ends the program, and the tab key moves the focus.
    void pressKey(const KeyboardEvent& key);
    void releaseKey(const KeyboardEvent& key);
    void typeText(const std::string& text);

    Point pointer() const { return _pointer; }
    /// The press under way has become a drag: it ends in no click, and its button comes up.
    void cancelClick();
    /// Something else has come under the pointer. If a click did that, it ends there: whoever clicks twice does not
    /// mean what has come.
    void endClick();
    /// Whether a press there would be taken for the second half of a click that has ended.
    bool ignoresPress(Point position) const;

    /// Null also while something lies over it.
    DisplayObject* focus() const;
    void setFocus(DisplayObject* object);
    /// Whether what is typed has somewhere to go.
    bool wantsText() const;

    void startDrag(DisplayObject& object, std::optional<Rect> limits);
    void stopDrag() { _drag = {}; }

private:
    static constexpr Duration doubleClickTime = std::chrono::milliseconds(400);
    static constexpr double doubleClickDistance = 12;

    struct Drag {
        Weak<DisplayObject> object;
        Point grip; ///< from the pointer to the object's position, in its parent's coordinates
        std::optional<Rect> limits;
    };
    struct Click {
        Weak<DisplayObject> target;
        Point position;
        Duration time{};
    };

    void send(EventType<MouseEvent> type, DisplayObject& target, double wheelSteps = 0);
    void sendTouch(EventType<TouchEvent> type, Point position, int finger);
    DisplayObjectPtr pointAt(Point position);
    void hover(DisplayObject* target);
    void showPointerOn(DisplayObject* object);
    void click(DisplayObject& target);
    void followDrag();
    void focusNext(int step);
    bool closeForemost();

    Stage& _stage;
    Point _pointer;
    bool _buttonDown = false;
    std::vector<Weak<DisplayObject>> _hovered; ///< the target under the pointer, then all around it
    Weak<DisplayObject> _pressed;
    Weak<DisplayObject> _focus;
    Click _lastClick;
    Duration _lastTouch = -doubleClickTime;           ///< a press or a release
    std::optional<std::pair<Point, Duration>> _ended; ///< where and when a click has ended with what it met
    Drag _drag;
};

} // namespace platform
