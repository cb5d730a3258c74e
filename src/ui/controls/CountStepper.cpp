/*
 * Changes a count by clicks and, while a button is held, by frames. Both go through setCount,
 * which clamps the count, writes it and calls back even if it stayed the same; start stores the
 * range first, because setCount clamps against it.
 */
#include "ui/controls/CountStepper.h"

#include "platform/display/Button.h"
#include "platform/text/TextField.h"
#include "platform/time/Clock.h"

using namespace platform;

CountStepper::CountStepper(Sprite& layout, std::function<void(int)> onChange)
    : _field(layout.get<TextField>("count")), _onChange(std::move(onChange)) {
    listenTo(layout.get<Button>("lessBtn"), -1);
    listenTo(layout.get<Button>("moreBtn"), 1);
    Clock::events().addEventListener(Clock::frame, this, &CountStepper::onFrame);
}

void CountStepper::start(const Range& range) {
    _range = range;
    setCount(range.min);
}

void CountStepper::setCount(int count) {
    // The minimum is applied last and wins: with min 1 and max 0, a 5 becomes 0, then 1.
    _count = std::max(std::min(count, _range.max), _range.min);
    _field.setText(std::to_string(_count));
    if (_onChange)
        _onChange(_count);
}

void CountStepper::listenTo(Button& button, int step) {
    button.addEventListener(MouseEvent::click, this, [this, step] { setCount(_count + step); });
    button.addEventListener(MouseEvent::mouseDown, this, [this, &button, step] {
        _heldStep = button.enabled() ? step : 0;
        _heldFrames = 0;
    });
    for (const auto letGo : {MouseEvent::mouseUp, MouseEvent::rollOut})
        button.addEventListener(letGo, this, [this] { _heldStep = 0; });
}

void CountStepper::onFrame() {
    // With repeatsAfter at 60, the 61st held frame is the first to step.
    if (_heldStep != 0 && _range.repeatsAfter && ++_heldFrames > *_range.repeatsAfter)
        setCount(_count + _heldStep);
}
