/*
 * Derives one look from the enabled, over and pressed flags and makes only that look's picture
 * visible. Changes to the flags lead to a redraw only if the look differs afterwards: a press away
 * from the button still shows Up.
 */
#include "platform/display/Button.h"

namespace platform {

Button::Button() {
    setMouseChildren(false);
}

void Button::setLook(Look look, DisplayObjectPtr picture) {
    if (const DisplayObjectPtr old = std::exchange(_pictures[look], picture))
        removeChild(*old);
    // Index 0 places the picture beneath captions and icons that were added earlier.
    addChildAt(std::move(picture), 0);
    showLook();
}

Button::Look Button::look() const {
    if (!_enabled)
        return Look::Disabled;
    if (!_over)
        return Look::Up;
    return _pressed ? Look::Down : Look::Over;
}

void Button::setEnabled(bool enabled) {
    if (std::exchange(_enabled, enabled) != enabled)
        showLook();
}

void Button::setPointer(bool over, bool pressed) {
    const Look before = look();
    _over = over;
    _pressed = pressed;
    if (look() != before)
        showLook();
}

void Button::showLook() {
    const Look shown = _pictures.contains(look()) ? look() : Look::Up;
    for (const auto& [each, picture] : _pictures)
        picture->setVisible(each == shown);
    onLookChanged();
}

} // namespace platform
