#include "ui/controls/ThrowMeter.h"

#include <algorithm>
#include <cmath>
#include <utility>

using namespace platform;

namespace {

/// A list leaves the finger at half the finger's speed.
constexpr double shareOfFinger = 0.5;
constexpr double fastest = 800;
constexpr double slowestStep = 100;
constexpr double shortestStroke = 20;
/// A finger at rest reports nothing, so its stop shows only in the time that has passed.
constexpr Duration longestPause = 100ms;

} // namespace

void ThrowMeter::follow(double travel) {
    const Mark now{travel};
    const Mark before = std::exchange(_last, now);
    const bool hasTurnedBack = (travel - _strokeStart.travel) * (travel - before.travel) < 0;
    if (hasTurnedBack)
        _strokeStart = now;

    const double overall = speedBetween(_strokeStart, now);
    const bool isCreeping = now.time > before.time && std::abs(speedBetween(before, now)) < slowestStep;
    _speed = isCreeping && std::abs(overall) <= fastest ? 0 : std::clamp(overall, -fastest, fastest);
}

double ThrowMeter::speed() const {
    const bool isShort = std::abs(_last.travel - _strokeStart.travel) <= shortestStroke;
    return isShort || Clock::now() - _last.time > longestPause ? 0 : _speed;
}

double ThrowMeter::speedBetween(const Mark& from, const Mark& to) {
    return to.time == from.time ? 0 : shareOfFinger * (to.travel - from.travel) / toSeconds(to.time - from.time);
}
