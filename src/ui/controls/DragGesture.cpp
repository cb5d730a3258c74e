/*
 * Follows one press through listeners on the stage, which are added at the press and removed in
 * end. Gestures share a leader: the first to pass the slack along its own axis takes it, and
 * another one ends at its next move or release.
 */
#include "ui/controls/DragGesture.h"

#include "platform/device/Device.h"
#include "platform/display/Stage.h"

using namespace platform;

namespace {

/// The gesture that the finger belongs to, once it drags.
Weak<DragGesture> leader;

} // namespace

DragGesture::DragGesture(DisplayObject& area, Handlers handlers) : _area(area), _handlers(std::move(handlers)) {
    // In the capture phase the area hears of the press before the buttons inside it do.
    area.addEventListener(MouseEvent::mouseDown, this, &DragGesture::onPress, {.phase = Phase::Capture});
    area.addEventListener(DisplayObject::removedFromStage, this, &DragGesture::end);
}

void DragGesture::setEnabled(bool enabled) {
    _isEnabled = enabled;
    if (!enabled)
        end();
}

void DragGesture::withholdTap() {
    _isTap = false;
    Stage::current().input().cancelClick();
}

void DragGesture::onPress(MouseEvent& press) {
    // A press still under way is finished first, so its released handler runs before the next
    // pressed.
    end();
    if (!_isEnabled)
        return;
    _pressedAt = press.position;
    _offset = {};
    _isPressed = _isTap = true;
    _isDrag = false;

    // Over the bare stage an event has no capture phase.
    for (const Phase phase : {Phase::Capture, Phase::TargetAndBubble}) {
        Stage::current().addEventListener(MouseEvent::mouseMove, this, &DragGesture::onMove, {.phase = phase});
        Stage::current().addEventListener(MouseEvent::mouseUp, this, &DragGesture::onRelease, {.phase = phase});
    }
    Device::events().addEventListener(Device::deactivate, this, &DragGesture::end);
    _handlers.pressed();
}

void DragGesture::onMove(MouseEvent& move) {
    if (move.buttonDown)
        follow(move.position);
    else
        end();
}

void DragGesture::onRelease(MouseEvent& release) {
    // The last stretch counts too, so a quick flick without a move event can still become a drag.
    follow(release.position);
    if (!_isTap)
        release.stopPropagation();
    end();
}

void DragGesture::follow(Point finger) {
    if (leader && leader != this)
        return end();
    // Both points are converted with the area's present transform; at half scale, 30 units on the
    // stage are 60 here.
    const Point offset = _area.globalToLocal(finger) - _area.globalToLocal(_pressedAt);
    if (std::exchange(_offset, offset) == offset)
        return;
    // Any direction spoils the tap, but only the axis makes a drag: on a vertical axis an offset
    // of (12, 3) is neither.
    if (offset.length() > slack)
        withholdTap();
    if (std::abs(travel()) > slack) {
        _isDrag = true;
        leader = this;
    }
    _handlers.moved();
}

void DragGesture::end() {
    if (!std::exchange(_isPressed, false))
        return;
    if (leader == this)
        leader = nullptr;
    Stage::current().removeEventListeners(this);
    Device::events().removeEventListeners(this);
    _handlers.released();
}
