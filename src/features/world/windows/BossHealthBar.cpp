/*
 * Draws a boss's health as stacked layers, each spanning a part of the whole, and lets the lost
 * amount float upwards. Each new value is compared with the one shown before, then written as a
 * share of the total and spread over the layers. The total has to be set first, or the share
 * counts as 0 and the layers stay hidden.
 */
#include "features/world/windows/BossHealthBar.h"

#include "core/global/Formats.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

/// From the top down, each with the shares of the health that it spans.
constexpr struct HealthLayer {
    const char* name;
    double from, to;
    const char* counter; ///< how many lie beneath it
} healthLayers[] = {{"bossHpMc3", 0.5, 1, "x2"}, {"bossHpMc2", 0.2, 0.5, "x1"}, {"bossHpMc1", 0, 0.2, ""}};

} // namespace

BossHealthBar::BossHealthBar(Sprite& artwork) : _artwork(artwork), _restOfLoss(artwork.get("totelHpNumTx").y()) {}

// The first value only fills the bar, as there is nothing to compare it with. The loss must be
// worked out before `_shown` is overwritten, because it is the difference between the two.
void BossHealthBar::setBossHp(double hp) {
    if (_shown && hp < *_shown)
        setBossReduceHp(hp);
    _shown = hp;
    _artwork.get<TextField>("bossHpPerNums").setText(GLOBAL::FormatShare(hp, _totalHp));
    if (const double share = _totalHp > 0 ? hp / _totalHp : 0; share >= 0)
        showLayers(share);
}

void BossHealthBar::setBossReduceHp(double hp) {
    constexpr double rise = 50;
    TextField& figure = _artwork.get<TextField>("totelHpNumTx");
    if (hp > 0)
        figure.setText(GLOBAL::FormatNumber(hp - *_shown));
    figure.setVisible(true);
    // An earlier loss may still be floating, so the figure starts again from its resting place.
    figure.setY(_restOfLoss);
    Tween::to(this, &figure, 1.5s)
        .y(_restOfLoss - rise)
        .ease(Ease::inOut(Ease::Exponential))
        .onComplete([this, &figure] {
            figure.setVisible(false);
            figure.setY(_restOfLoss);
        });
}

// At a share of 0.6 the top layer is scaled to (0.6 - 0.5) / 0.5 = 0.2. The middle one would get
// 0.4 / 0.3, about 1.33, and is capped at 1, as is the lowest. The counter reads "x2".
void BossHealthBar::showLayers(double share) {
    const char* counter = nullptr;
    for (const HealthLayer& layer : healthLayers) {
        DisplayObject& fill = _artwork.get(layer.name);
        // The lower bound is exclusive: at exactly 0.5 the top layer is hidden and the middle one
        // is full.
        fill.setVisible(share > layer.from);
        if (!fill.visible())
            continue;
        fill.setScaleX(std::min((share - layer.from) / (layer.to - layer.from), 1.0));
        // The topmost visible layer sets the counter, and those beneath it leave it alone.
        counter = counter ? counter : layer.counter;
    }
    _artwork.get<TextField>("hpBarNums").setText(counter ? counter : "");
}
