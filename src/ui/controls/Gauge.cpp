/*
 * Runs figures and bars towards new amounts. Gauge::show hands the amount to its Counter and moves
 * the bar over the same time, so that both arrive together.
 */
#include "ui/controls/Gauge.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"

#include <algorithm>

using namespace platform;

namespace {
constexpr Tween::Seconds countingTime{1};
}

Counter::Counter(TextField& field) : _field(field) {
    show(0);
}

bool Counter::countTo(std::int64_t amount) {
    // Compares with the target and not with the figure shown, so repeating an amount does not
    // restart the count.
    if (std::exchange(_target, amount) == amount)
        return false;
    Tween::to(this, this, countingTime)
        .value(
            "shown", [this] { return _shown; }, [this](double shown) { show(shown); }, static_cast<double>(amount));
    return true;
}

void Counter::reset() {
    // A tween still running would write over the 0.
    Tween::cancelAll(this);
    _target = 0;
    show(0);
}

void Counter::show(double amount) {
    _shown = amount;
    _field.setText(GLOBAL::FormatNumber(amount));
}

Gauge::Gauge(Sprite& artwork, std::string_view capKey)
    : _artwork(artwork), _capKey(capKey), _amount(artwork.get<TextField>("num")) {}

bool Gauge::show(std::int64_t amount, std::int64_t cap) {
    // Called ahead of the test, since inside it a changed cap would skip the call. A new cap alone
    // redraws the gauge but returns false.
    const bool isNewAmount = _amount.countTo(amount);
    if (std::exchange(_cap, cap) == cap && !isNewAmount)
        return false;
    GlobalFunction::setTextByKey(&_artwork.get<TextField>("max"), _capKey, cap);
    fillBar(_artwork.get<Bar>("bar"), amount, cap, countingTime.count());
    return isNewAmount;
}

void Gauge::reset() {
    _amount.reset();
    fillBar(_artwork.get<Bar>("bar"), 0, 0);
}

void fillBar(Bar& bar, std::int64_t part, std::int64_t whole, double seconds) {
    // 150 of 200 gives 0.75, and 250 of 200 is held at 1.
    const double share = whole > 0 ? std::clamp(static_cast<double>(part) / whole, 0.0, 1.0) : 0;
    Tween::cancelAll(&bar);
    if (seconds == 0)
        bar.setValue(share);
    else
        Tween::to(&bar, &bar, Tween::Seconds(seconds)).property("value", &Bar::value, &Bar::setValue, share);
}
