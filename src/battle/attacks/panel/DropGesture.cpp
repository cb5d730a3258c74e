/*
 * Turns presses on the map into drops. A press notes its point and starts a timer whose ticks tell
 * a tap from a hold; a short press drops once on release, a long one drops from the timer. Moving
 * too far, a refused drop, a release or a switch of setEnabled() ends the press. The noted point
 * and the timer are cleared together, so no tick finds the point missing.
 */
#include "battle/attacks/panel/DropGesture.h"

#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Stage.h"

using namespace platform;

namespace {
constexpr Duration pressTick = 100ms;
constexpr int StandardTime = 4;   ///< ticks before a press is a hold
constexpr int PutUnitDerTime = 2; ///< ticks between the drops of a hold
constexpr double steadyFinger = 15;
} // namespace

DropGesture::DropGesture(Drop drop) : _drop(std::move(drop)) {
    if (GmouseComponent* map = GMainDisplay::mouseNode.get()) {
        map->addEventListener(MouseEvent::mouseDown, this, &DropGesture::onPress);
        map->addEventListener(MouseEvent::mouseMove, this, &DropGesture::onMove);
        map->addEventListener(MouseEvent::mouseUp, this, &DropGesture::onRelease);
    }
    // The map does not hear of a finger that is lifted over a panel.
    const auto onAnyRelease = [this](const MouseEvent& event) {
        // A release aimed at the stage itself is left alone here, since ending the press could rob
        // onRelease() of the point that a tap needs.
        if (&event.targetObject() != &Stage::current())
            end();
    };
    Stage::current().addEventListener(MouseEvent::mouseUp, this, onAnyRelease, {.phase = Phase::Capture});
}

void DropGesture::setEnabled(bool enabled) {
    _isEnabled = enabled;
    end();
}

void DropGesture::onPress(const MouseEvent& event) {
    if (!_isEnabled)
        return;
    // Kept for the whole press: every drop goes to this point, not to where the finger has drifted
    // since.
    _pressedAt = event.position;
    _ticks = 0;
    _timer.every(pressTick, [this] { onTick(); });
}

void DropGesture::onTick() {
    // The count is read before it goes up, so the first drop of a hold comes on the fifth tick,
    // and the next ones on the seventh and ninth.
    const int held = _ticks++ - StandardTime;
    if (held >= 0 && held % PutUnitDerTime == 0)
        dropOne();
}

void DropGesture::onMove(const MouseEvent& event) {
    if (_pressedAt && (event.position - *_pressedAt).length() > steadyFinger)
        end();
}

void DropGesture::onRelease() {
    // After a pan the point is gone, and after a hold the ticks are too many: neither drops one
    // more on release.
    if (_pressedAt && _ticks < StandardTime)
        dropOne();
    end();
}

void DropGesture::dropOne() {
    if (!_drop(GMainDisplay::stageToMap(*_pressedAt)))
        end();
}

void DropGesture::end() {
    _pressedAt.reset();
    _timer.stop();
}
