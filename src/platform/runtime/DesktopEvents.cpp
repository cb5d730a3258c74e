/*
 * Empties SDL's event queue and passes each event on to the stage's input, the stage, the device
 * or the renderer. Mouse and touch both end up as numbered fingers: the mouse may bring a mirrored
 * second one, whose centre lasts from press to release, and each touch is numbered by its place in
 * a list. Between events the text input of SDL is brought in line with what the input wants.
 */
#include "platform/runtime/DesktopEvents.h"

#include "platform/device/Device.h"

#include <algorithm>

namespace platform {
namespace {

constexpr int mirroredFinger = 1;
// From the press to the centre of the mirror. A press at (300, 200) puts the centre at (200, 200)
// and the second finger at (100, 200), twice the offset away.
constexpr Point mirrorOffset{-100, 0};

constexpr std::pair<SDL_Keycode, Key> namedKeys[] = {
    {SDLK_ESCAPE, Key::Back},    {SDLK_AC_BACK, Key::Back}, {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_TAB, Key::Tab},      {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},  {SDLK_LEFT, Key::Left},    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},          {SDLK_DOWN, Key::Down},    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
};

KeyboardEvent translate(const SDL_Keysym& symbol) {
    KeyboardEvent event;
    event.shift = symbol.mod & KMOD_SHIFT;
    event.control = symbol.mod & KMOD_CTRL;
    // SDL names a printable key by its character without shift, so shift and A give 'a' with
    // `shift` set. The named keys all lie outside this range, and a key in neither group keeps the
    // event's default.
    if (symbol.sym >= ' ' && symbol.sym <= '~') {
        event.key = Key::Character;
        event.character = static_cast<char>(symbol.sym);
    }
    for (const auto& [code, key] : namedKeys)
        if (code == symbol.sym)
            event.key = key;
    return event;
}

} // namespace

void DesktopEvents::deliver() {
    followFocus();
    // `followFocus` runs after every handled event too, so a click that enters a text field takes
    // effect before the next key is fetched from the queue.
    for (SDL_Event event; SDL_PollEvent(&event); followFocus())
        handle(event);
}

/// SDL makes text of a key only if it was asked to before the key went down.
void DesktopEvents::followFocus() {
    if (_input.wantsText() != bool(SDL_IsTextInputActive()))
        _input.wantsText() ? SDL_StartTextInput() : SDL_StopTextInput();
}

void DesktopEvents::handle(const SDL_Event& event) {
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return onMouseButton(event.button);
    case SDL_MOUSEMOTION:
        // SDL also makes mouse events out of touches. They are dropped here and in
        // `onMouseButton`, since the finger events already tell of them.
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            onMouseMove({double(event.motion.x), double(event.motion.y)});
        return;
    case SDL_MOUSEWHEEL:
        return _input.turnWheel(event.wheel.preciseY);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return onFinger(event.tfinger);
    case SDL_KEYDOWN:
        return onKeyDown(event.key);
    case SDL_KEYUP:
        return _input.releaseKey(translate(event.key.keysym));
    case SDL_TEXTINPUT:
        return _input.typeText(event.text.text);
    case SDL_WINDOWEVENT:
        return onWindow(event.window);
    case SDL_RENDER_DEVICE_RESET:
        return Renderer::current().loseContext();
    case SDL_QUIT:
        return _stage.close();
    }
}

void DesktopEvents::onWindow(const SDL_WindowEvent& event) {
    // A glance at another window must not pause a battle; putting the game away does.
    if (event.event == SDL_WINDOWEVENT_MINIMIZED)
        Device::setActive(false);
    else if (event.event == SDL_WINDOWEVENT_RESTORED || event.event == SDL_WINDOWEVENT_FOCUS_GAINED)
        Device::setActive(true);
    else if (event.event == SDL_WINDOWEVENT_LEAVE)
        _input.leave();
}

void DesktopEvents::onMouseButton(const SDL_MouseButtonEvent& event) {
    if (event.button != SDL_BUTTON_LEFT || event.which == SDL_TOUCH_MOUSEID)
        return;
    const Point position{double(event.x), double(event.y)};
    // Whether the control key is still down does not matter here: the second finger goes up if it
    // was put down. The mirror is reset only afterwards, because `mirrored` reads it.
    if (event.state == SDL_RELEASED) {
        if (_mirror)
            _input.release(mirrored(position), mirroredFinger);
        _mirror.reset();
        _input.release(position);
        return;
    }
    _input.press(position);
    if (SDL_GetModState() & KMOD_CTRL) {
        _mirror = position + mirrorOffset;
        _input.press(mirrored(position), mirroredFinger);
    }
}

void DesktopEvents::onMouseMove(Point position) {
    _input.move(position);
    if (_mirror)
        _input.move(mirrored(position), mirroredFinger);
}

void DesktopEvents::onFinger(const SDL_TouchFingerEvent& event) {
    // SDL gives touch positions as shares of the window, so 0.5 on a stage 960 wide is 480.
    const Point position{event.x * _stage.size().width, event.y * _stage.size().height};
    if (event.type == SDL_FINGERDOWN)
        _fingers.emplace_back(event.fingerId);
    // A motion or release of a finger whose press was never seen here finds no place and is
    // ignored.
    const auto place = std::ranges::find(_fingers, std::optional(event.fingerId));
    if (place == _fingers.end())
        return;
    const int finger = static_cast<int>(place - _fingers.begin());

    if (event.type == SDL_FINGERDOWN)
        return _input.press(position, finger);
    if (event.type == SDL_FINGERMOTION)
        return _input.move(position, finger);
    // The place is emptied, not erased, so that the fingers after it keep their numbers. With 0
    // and 1 down, lifting 0 leaves a gap and the next touch is 2. Only empty places at the end are
    // dropped, so once all are lifted, counting starts at 0 again.
    place->reset();
    while (!_fingers.empty() && !_fingers.back())
        _fingers.pop_back();
    // `place` may no longer be valid after the removal, which is why the number was worked out
    // before.
    _input.release(position, finger);
}

void DesktopEvents::onKeyDown(const SDL_KeyboardEvent& event) {
    const KeyboardEvent key = translate(event.keysym);
    if (key.key == Key::Back && event.repeat) // held down, it would leave the text field, then the game
        return;
    _input.pressKey(key);
}

} // namespace platform
