/*
 * Doubles the pause up to the longest: 1 s and 30 s give 1, 2, 4, 8, 16, 30, before chance
 * shortens each.
 */
#include "platform/time/Backoff.h"

#include "platform/foundation/Random.h"

#include <algorithm>
#include <utility>

namespace platform {

void Backoff::reset() {
    _timer.stop();
    _next = _first;
}

Duration Backoff::nextPause() {
    const Duration full = std::exchange(_next, std::min(_next * 2, _longest));
    return fromSeconds(toSeconds(full) * Random::shared().between(0.75, 1));
}

} // namespace platform
