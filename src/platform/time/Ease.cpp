/*
 * Turns a share of the time into a share of the way. Each curve is written once, in `easeIn`;
 * `operator()` turns it about for an ease out and joins a half of each for both sides.
 */
#include "platform/time/Ease.h"

#include <cmath>
#include <numbers>

namespace platform {
namespace {

/// Falls, and then hops three times, each hop half as long as the one before.
double dropAndBounce(double time) {
    struct Arc {
        double end;
        double summit;
    };
    // Apart from the first, each arc starts and ends at 1 and dips between: at moment 1.5 the
    // second gives 1 - 0.25 = 0.75.
    constexpr Arc arcs[] = {{1, 0}, {2, 1.5}, {2.5, 2.25}, {2.75, 2.625}};
    const double moment = time * 2.75;
    for (const auto [end, summit] : arcs)
        if (moment < end)
            return 1 - std::pow(end - summit, 2) + std::pow(moment - summit, 2);
    return 1;
}

double easeIn(Ease::Curve curve, double time) {
    constexpr double overshoot = 1.70158; // a tenth of the way
    constexpr double swingPeriod = 0.3;
    switch (curve) {
    case Ease::Linear:
        break;
    case Ease::Quadratic:
        return std::pow(time, 2);
    case Ease::Cubic:
        return std::pow(time, 3);
    case Ease::Strong:
        return std::pow(time, 5);
    case Ease::Exponential:
        return std::exp2(10 * (time - 1));
    case Ease::Back:
        // Negative until about 0.63 of the time, which is the swing backwards.
        return time * time * ((overshoot + 1) * time - overshoot);
    case Ease::Elastic:
        return easeIn(Ease::Exponential, time) * std::cos((time - 1) * 2 * std::numbers::pi / swingPeriod);
    case Ease::Bounce:
        return 1 - dropAndBounce(1 - time);
    }
    return time;
}

} // namespace

double Ease::operator()(double time) const {
    // The exponential curve starts at 1/1024 rather than 0, so the ends are answered here.
    if (time <= 0 || time >= 1)
        return time <= 0 ? 0 : 1;
    if (_side == Side::In)
        return easeIn(_curve, time);
    if (_side == Side::Out)
        return 1 - easeIn(_curve, 1 - time);
    // Quadratic at 0.25: 0.5 squared is 0.25, halved 0.125. At 0.75 the ease out gives 0.75, which
    // becomes 0.875.
    return time < 0.5 ? in(_curve)(2 * time) / 2 : (1 + out(_curve)(2 * time - 1)) / 2;
}

} // namespace platform
