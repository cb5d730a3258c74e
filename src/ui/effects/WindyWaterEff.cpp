/*
 * A transition is a single number, the share, that a tween moves between 0 and 1 and that becomes
 * an alpha, a displacement and a blur on the target at each step. Appearing and dissolving differ
 * just in the direction of that number. Completion and an early stop end in the same cleanup.
 */
#include "ui/effects/WindyWaterEff.h"

#include "platform/graphics/Noise.h"

#include <algorithm>

using namespace platform;

namespace {

// Lower bound for the tween's duration, so that an option of zero or less still gives it a
// positive length.
constexpr Tween::Seconds shortestTransition{0.001};
constexpr double largestMap = 2880;

/// Clouds that drift aslant as the ripples grow, and push the picture's pixels about.
DisplacementFilter wavesOver(Size size, double length, double strength) {
    // The cap comes first, then the fraction is cut off, then 2 is added: 100.5 gives 102 and 5000
    // gives 2882.
    const auto side = [](double extent) { return static_cast<int>(std::min(extent, largestMap)) + 2; };
    const auto map = std::make_shared<Image>(side(size.width), side(size.height));
    // The seed stays fixed because a new map is painted at each step: a changing one would make
    // the clouds jump instead of drift.
    Noise{.cell = {length, length}, .seed = 100, .offsets = {{strength, strength}}}.paint(*map);
    return {map, strength / 3, strength / 3};
}

} // namespace

WindyWaterEff::WindyWaterEff(DisplayObject& target, const RippleOptions& options)
    : _target(&target), _options(options) {}

void WindyWaterEff::remove() {
    // Reads and clears the flag in one go, so a second call, such as the destructor's after a
    // finished transition, does not touch filters or alpha that others have set since.
    if (!std::exchange(_isRunning, false))
        return;
    Tween::cancelAll(this);
    if (!_target)
        return;
    _target->setFilters({});
    _target->setAlpha(1);
}

void WindyWaterEff::run(double from, double to) {
    if (!_target)
        return;
    _isRunning = true;
    _target->setVisible(true);
    // Sets the starting state before the tween's first step, so a picture that is to appear does
    // not flash up in full.
    dissolve(from);
    Tween::to(this, _target.get(), std::max(_options.tweenDuration, shortestTransition))
        .value(
            "dissolved", [from] { return from; }, [this](double share) { dissolve(share); }, to)
        .ease(_options.ease)
        .onComplete([this] { remove(); });
}

// Halfway with the default options, alpha is 0.5, blur is 1.5 and the ripples have strength 60, of
// which the filter gets 60 / 3 = 20 along both axes.
void WindyWaterEff::dissolve(double share) {
    const double blur = _options.blurAmount * share;
    _target->setAlpha(1 - share);
    _target->setFilters({wavesOver(_target->bounds().size(), _options.wavesIntensity, std::max(_options.waveSize, 0.0) * share),
                         BlurFilter{blur, blur, std::max(_options.blurQuality, 0)}});
}
