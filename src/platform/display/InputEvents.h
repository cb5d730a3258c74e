#pragma once

#include "platform/events/Event.h"
#include "platform/foundation/Geometry.h"

#include <string>

namespace platform {

class DisplayObject;

/// What the mouse, or the first finger, does.
struct MouseEvent : Event {
    static constexpr EventType<MouseEvent> mouseDown{"mouseDown", Bubbles::Yes};
    static constexpr EventType<MouseEvent> mouseMove{"mouseMove", Bubbles::Yes};
    static constexpr EventType<MouseEvent> mouseUp{"mouseUp", Bubbles::Yes};
    /// After a release on the object that was pressed.
    static constexpr EventType<MouseEvent> click{"click", Bubbles::Yes};
    /// After the second of two quick clicks.
    static constexpr EventType<MouseEvent> doubleClick{"doubleClick", Bubbles::Yes};
    static constexpr EventType<MouseEvent> mouseWheel{"mouseWheel", Bubbles::Yes};
    /// The pointer's target has changed.
    static constexpr EventType<MouseEvent> mouseOver{"mouseOver", Bubbles::Yes};
    static constexpr EventType<MouseEvent> mouseOut{"mouseOut", Bubbles::Yes};
    /// The pointer has entered or left an object, its children counted as part of it.
    static constexpr EventType<MouseEvent> rollOver{"rollOver"};
    static constexpr EventType<MouseEvent> rollOut{"rollOut"};

    Point position; ///< on the stage
    bool buttonDown = false;
    double wheelSteps = 0; ///< positive away from the player

    DisplayObject& targetObject() const;
};

/// What each finger does; the mouse counts as one while its button is down. Comes before the mouse event.
struct TouchEvent : Event {
    static constexpr EventType<TouchEvent> touchBegin{"touchBegin", Bubbles::Yes};
    static constexpr EventType<TouchEvent> touchMove{"touchMove", Bubbles::Yes};
    static constexpr EventType<TouchEvent> touchEnd{"touchEnd", Bubbles::Yes};

    Point position; ///< on the stage
    int touchPointID = 0;
};

enum class Key { Other, Back, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, Character };

/// Goes to the object that has the focus, or to the stage. What is typed comes apart from it, as text.
struct KeyboardEvent : Event {
    static constexpr EventType<KeyboardEvent> keyDown{"keyDown", Bubbles::Yes};
    static constexpr EventType<KeyboardEvent> keyUp{"keyUp", Bubbles::Yes};

    Key key = Key::Other;
    char character = 0; ///< for `Key::Character`: the letter (small), digit or sign on the key
    bool shift = false;
    bool control = false;
};

struct FocusEvent {
    static constexpr EventType<> focusIn{"focusIn", Bubbles::Yes};
    static constexpr EventType<> focusOut{"focusOut", Bubbles::Yes};
};

/// A display object that can be typed into. It gets the focus when it is pressed, and by the tab key.
class TextReceiver {
public:
    virtual bool takesText() const = 0;
    virtual void typeText(const std::string& text) = 0;
    /// A key whose default no listener has prevented.
    virtual void pressKey(const KeyboardEvent& key) = 0;

protected:
    ~TextReceiver() = default;
};

} // namespace platform
