/*
 * Turns wheel steps and drags into one number, the top of the text, which is 0 at the start and
 * negative further down. It changes only through setTop, which moves the text and the scroll bar
 * together. Wheel input is clamped at once, while a drag may run past an end until the release
 * tweens it back.
 */
#include "ui/dialogs/DraggedText.h"

#include "platform/time/Tween.h"

#include <algorithm>

using namespace platform;

DraggedText::DraggedText(Sprite& artwork)
    : _view(artwork.get<Sprite>("textContainer")), _field(_view.get<TextField>("content_tf")),
      _bar(_view.add<ScrollBar>(_view.bounds().size(), ScrollBar::Tint::Blue)),
      _gesture(_view, {.pressed = [] {}, .moved = [this] { onMove(); }, .released = [this] { onRelease(); }}) {
    _view.addEventListener(MouseEvent::mouseWheel, this, &DraggedText::onWheel);
    _bar.fadeIn();
    rewind();
}

void DraggedText::setText(std::string_view text) {
    _field.setText(text);
    rewind();
}

void DraggedText::setHtmlText(std::string_view markup) {
    _field.setHtmlText(markup);
    rewind();
}

void DraggedText::rewind() {
    _gesture.setEnabled(_field.maxScrollY() > 0);
    setTop(0);
}

void DraggedText::onMove() {
    if (!_gesture.isDrag())
        return;
    if (!_grip) {
        Tween::cancelAll(this);
        // Keeps the text from jumping when the drag is recognised: with the top at -100 and 8
        // already travelled the grip is -108, so this move sets -100 again.
        _grip = _top - _gesture.travel();
    }
    setTop(*_grip + _gesture.travel());
}

void DraggedText::onRelease() {
    if (std::exchange(_grip, {}) && _top != nearestResting(_top))
        Tween::to(this, this, 0.5s).property("top", &DraggedText::top, &DraggedText::setTop, nearestResting(_top));
}

void DraggedText::onWheel(MouseEvent& wheel) {
    constexpr double step = 64;
    Tween::cancelAll(this);
    setTop(nearestResting(_top + wheel.wheelSteps * step));
}

/// Between its ends the text scrolls in its field; beyond them the field itself moves.
void DraggedText::setTop(double top) {
    _top = top;
    _field.setScrollY(-top);
    // With a scroll range of 300, a top of -320 puts the field at -20.
    _field.setY(top - nearestResting(top));
    _bar.update(top, _field.textHeight(), _field.maxScrollY());
}

double DraggedText::nearestResting(double top) const {
    return std::clamp(top, -_field.maxScrollY(), 0.0);
}
