#pragma once

#include "platform/time/Clock.h"

namespace platform {

/// Tries again after a pause that doubles with every failure. Chance shortens each pause by up to a quarter, so that
/// clients that failed together do not come back together.
class Backoff {
public:
    explicit Backoff(Duration first = 1s, Duration longest = 30s) : _first(first), _longest(longest), _next(first) {}

    /// Calls after the next pause, in place of a try that still waits, unless this object is gone by then.
    void retry(std::function<void()> call) { _timer.once(nextPause(), std::move(call)); }
    /// After a success: calls off a try that waits, and the next pause is the first again.
    void reset();

    Duration nextPause();

private:
    Duration _first;
    Duration _longest;
    Duration _next;
    Timer _timer;
};

} // namespace platform
