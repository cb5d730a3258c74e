/*
 * Presses, moves, wheel steps and keys come in here and leave as events dispatched on display
 * objects. For finger 0 and the wheel, `pointAt` finds the target and lets `hover` report what was
 * left and entered before the mouse event goes out; touch events look up their own target. What is
 * hovered, pressed, focused or dragged is held weakly, because listeners may destroy objects
 * midway, while `pointAt` returns an owning pointer so that the target outlives the events sent to
 * it.
 */
#include "platform/display/Input.h"

#include "platform/display/Button.h"
#include "platform/display/Stage.h"

#include <algorithm>
#include <ranges>

namespace platform {
namespace {

TextReceiver* receiverIn(DisplayObject* object) {
    auto* receiver = dynamic_cast<TextReceiver*>(object);
    return receiver && receiver->takesText() ? receiver : nullptr;
}

// Only the centre of the bounds is probed: an object overlapped merely at an edge still counts as
// reachable.
DisplayObject& metAt(const DisplayObject& object) {
    Stage& stage = Stage::current();
    return stage.targetAt(object.boundsIn(stage).center());
}

/// Whether the pointer would meet it: nothing behind a dialog.
bool isInReach(const DisplayObject& object) {
    return &metAt(object) == &object;
}

/// Whether nothing lies over it, though all around it may take no input for a while.
bool isUncovered(const DisplayObject& object) {
    const DisplayObject& met = metAt(object);
    // Meeting the object itself or something around it means that nothing foreign lies on top.
    // Anything else runs the walk up to null, and meeting the bare stage does not count.
    const DisplayObject* outer = &object;
    while (outer && outer != &met)
        outer = outer->parent();
    return object.visible() && outer && outer != &Stage::current();
}

void collectFields(DisplayObject& object, std::vector<DisplayObject*>& fields) {
    if (receiverIn(&object) && isInReach(object))
        fields.push_back(&object);
    if (const auto* sprite = dynamic_cast<Sprite*>(&object))
        for (const auto& child : sprite->children())
            collectFields(*child, fields);
}

Button* foremostCloser(DisplayObject& object) {
    if (auto* button = dynamic_cast<Button*>(&object))
        return button->closes() && button->enabled() && isUncovered(*button) ? button : nullptr;
    // Later children lie on top, so the reverse order finds the foremost button first; a hidden
    // sprite cuts off its whole branch.
    if (const auto* sprite = dynamic_cast<Sprite*>(&object); sprite && sprite->visible())
        for (const auto& child : sprite->children() | std::views::reverse)
            if (Button* closer = foremostCloser(*child))
                return closer;
    return nullptr;
}

bool isAmong(const Weak<DisplayObject>& object, const std::vector<Weak<DisplayObject>>& others) {
    return std::ranges::any_of(others, [&](const auto& other) { return other == object.get(); });
}

} // namespace

DisplayObject& MouseEvent::targetObject() const {
    return static_cast<DisplayObject&>(*target());
}

// The pointer

void Input::press(Point position, int finger) {
    // A press dropped here leaves `_buttonDown` false, so the matching release is dropped too, and
    // neither touch nor mouse events come of it.
    if (finger == 0 && ignoresPress(position))
        return;
    sendTouch(TouchEvent::touchBegin, position, finger);
    if (finger != 0)
        return;
    _lastTouch = Clock::now();
    const DisplayObjectPtr target = pointAt(position);
    _buttonDown = true;
    _pressed = target;
    showPointerOn(target.get());
    if (!dynamic_cast<Button*>(target.get())) // whose refusal the player answers by typing on
        setFocus(receiverIn(target.get()) ? target.get() : nullptr);
    send(MouseEvent::mouseDown, *target);
}

void Input::move(Point position, int finger) {
    if (finger != 0 || _buttonDown)
        sendTouch(TouchEvent::touchMove, position, finger);
    if (finger != 0)
        return;
    _pointer = position;
    followDrag();
    send(MouseEvent::mouseMove, *pointAt(position));
}

void Input::release(Point position, int finger) {
    if (finger == 0 && !_buttonDown)
        return;
    sendTouch(TouchEvent::touchEnd, position, finger);
    if (finger != 0)
        return;
    _lastTouch = Clock::now();
    const DisplayObjectPtr target = pointAt(position);
    _buttonDown = false;
    send(MouseEvent::mouseUp, *target);

    // Judged after `mouseUp`, whose listeners may have cancelled the click or taken the target off
    // the stage, and before `cancelClick` forgets what was pressed.
    const bool isClick = _pressed == target.get() && target->stage();
    cancelClick();
    if (isClick)
        click(*target);
}

void Input::turnWheel(double steps) {
    send(MouseEvent::mouseWheel, *pointAt(_pointer), steps);
}

void Input::leave() {
    hover(nullptr);
}

void Input::cancelClick() {
    // `_pressed` is emptied before the button is told, since `showPointerOn` compares against it;
    // the other way round the button would stay down.
    showPointerOn(std::exchange(_pressed, nullptr).get());
}

void Input::endClick() {
    if (Clock::now() - _lastTouch <= doubleClickTime)
        _ended = {_pointer, Clock::now()};
}

bool Input::ignoresPress(Point position) const {
    // After a click ended at (100, 100), a press at (105, 100) 300 ms later is ignored; one at
    // (120, 100) is 20 away and goes through, as does one that comes after 400 ms.
    return _ended && (position - _ended->first).length() <= doubleClickDistance &&
           Clock::now() - _ended->second <= doubleClickTime;
}

void Input::click(DisplayObject& target) {
    if (const auto* button = dynamic_cast<Button*>(&target); button && !button->enabled())
        return;
    const bool isSecond = _lastClick.target == &target && Clock::now() - _lastClick.time <= doubleClickTime &&
                          (_pointer - _lastClick.position).length() <= doubleClickDistance;
    // A completed pair is forgotten, so four quick clicks give two double clicks, at the second
    // and the fourth, not three.
    _lastClick = isSecond ? Click{} : Click{&target, _pointer, Clock::now()};
    send(MouseEvent::click, target);
    if (isSecond)
        send(MouseEvent::doubleClick, target);
}

DisplayObjectPtr Input::pointAt(Point position) {
    _pointer = position;
    const DisplayObjectPtr target = _stage.targetAt(position).shared_from_this();
    hover(target.get());
    return target;
}

void Input::hover(DisplayObject* target) {
    std::vector<Weak<DisplayObject>> after;
    for (DisplayObject* object = target; object; object = object->parent())
        after.emplace_back(object);
    // Renewed even when the target stays the same, since the objects around it may have changed,
    // and before `showPointerOn`, which reads it.
    const auto before = std::exchange(_hovered, after);
    const Weak<DisplayObject> left = before.empty() ? nullptr : before.front();
    if (left == target)
        return;

    showPointerOn(left.get());
    showPointerOn(target);
    if (left)
        send(MouseEvent::mouseOut, *left);
    // Objects in both chains hear nothing: going from a child to its parent rolls out of the child
    // only. Leaving runs from the inside out, entering from the outside in.
    for (const auto& object : before)
        if (object && !isAmong(object, after))
            send(MouseEvent::rollOut, *object);
    for (const auto& object : after | std::views::reverse)
        if (object && !isAmong(object, before))
            send(MouseEvent::rollOver, *object);
    if (target)
        send(MouseEvent::mouseOver, *target);
}

void Input::showPointerOn(DisplayObject* object) {
    if (auto* button = dynamic_cast<Button*>(object))
        button->setPointer(isAmong(object, _hovered), _pressed == object);
}

void Input::send(EventType<MouseEvent> type, DisplayObject& target, double wheelSteps) {
    MouseEvent event;
    event.position = _pointer;
    event.buttonDown = _buttonDown;
    event.wheelSteps = wheelSteps;
    target.dispatchEvent(type, event);
}

void Input::sendTouch(EventType<TouchEvent> type, Point position, int finger) {
    TouchEvent event;
    event.position = position;
    event.touchPointID = finger;
    _stage.targetAt(position).dispatchEvent(type, event);
}

// Drags

void Input::startDrag(DisplayObject& object, std::optional<Rect> limits) {
    // With the object at (50, 20) and the pointer at (60, 25) in the parent, the grip is (-10,
    // -5); moving the pointer to (100, 40) then puts the object at (90, 35).
    if (object.parent())
        _drag = {&object, object.position() - object.parent()->globalToLocal(_pointer), limits};
}

void Input::followDrag() {
    if (!_drag.object || !_drag.object->parent())
        return;
    Point position = _drag.object->parent()->globalToLocal(_pointer) + _drag.grip;
    if (_drag.limits) {
        const Rect limits = _drag.limits->normalized(); // lists give theirs with a negative height
        position = {std::clamp(position.x, limits.x, limits.right()),
                    std::clamp(position.y, limits.y, limits.bottom())};
    }
    _drag.object->setPosition(position);
}

// Keys and the focus

void Input::pressKey(const KeyboardEvent& key) {
    if (key.key == Key::Back && closeForemost())
        return;
    if (!(focus() ? *focus() : _stage).dispatchEvent(KeyboardEvent::keyDown, key))
        return;
    if (key.key == Key::Back)
        wantsText() ? setFocus(nullptr) : _stage.close();
    else if (key.key == Key::Tab)
        focusNext(key.shift ? -1 : 1);
    else if (TextReceiver* receiver = receiverIn(focus()))
        receiver->pressKey(key);
}

/// False if nothing is there to be closed.
bool Input::closeForemost() {
    Button* closer = foremostCloser(_stage);
    if (!closer)
        return false;
    const DisplayObjectPtr keptAlive = closer->shared_from_this();
    // A whole press is played to the button without touching `_pressed` or the click history. Each
    // step checks again, because the listeners of the one before may have removed or covered the
    // button.
    for (const auto type : {MouseEvent::mouseDown, MouseEvent::mouseUp, MouseEvent::click})
        if (closer->stage() && isInReach(*closer))
            send(type, *closer);
    return true;
}

void Input::releaseKey(const KeyboardEvent& key) {
    (focus() ? *focus() : _stage).dispatchEvent(KeyboardEvent::keyUp, key);
}

void Input::typeText(const std::string& text) {
    if (TextReceiver* receiver = receiverIn(focus()))
        receiver->typeText(text);
}

DisplayObject* Input::focus() const {
    // `_focus` itself stays set while something covers it, so a field has its focus back, without
    // events, once a dialog is gone.
    return _focus && _focus->isShowing() && isInReach(*_focus) ? _focus.get() : nullptr;
}

void Input::setFocus(DisplayObject* object) {
    if (_focus == object)
        return;
    const Weak<DisplayObject> wanted = object;
    // The new focus is in place before `focusOut` goes out. A listener may then choose another or
    // destroy this one, and `focusIn` is sent only if neither happened.
    if (const auto before = std::exchange(_focus, wanted))
        before->dispatchEvent(FocusEvent::focusOut);
    if (wanted && _focus == wanted.get())
        wanted->dispatchEvent(FocusEvent::focusIn);
}

bool Input::wantsText() const {
    return receiverIn(focus()) != nullptr;
}

void Input::focusNext(int step) {
    std::vector<DisplayObject*> fields;
    collectFields(_stage, fields);
    if (fields.empty())
        return;
    const auto count = std::ssize(fields);
    const auto present = std::ranges::find(fields, focus()) - fields.begin();
    // Remainders keep their sign, hence the added count: with three fields, stepping back from the
    // first gives (0 - 1 + 3) % 3 = 2, the last. With no field focused, either direction starts at
    // the first.
    setFocus(fields[present == count ? 0 : (present + step + count) % count]);
}

} // namespace platform
