#pragma once

#include "platform/time/Clock.h"

namespace platform {

/// The share of one frame that a long piece of work may take; the `Clock` cannot tell, since it stands still within a
/// frame. In play the budget reads real time. On the hand-turned clock it counts steps, so that a test repeats exactly.
///
///     for (Budget budget(10ms, 500us); isWorkLeft() && budget.allowsStep();)
///         doOneStep();
class Budget {
public:
    enum class Measure { Steps, RealTime };

    /// `step` is what one step of the work counts for where steps are counted.
    Budget(Duration allowance, Duration step);

    /// To be asked before each step. The first is always allowed, so that the work gets on.
    bool allowsStep();

    /// Steps, until the runtime begins to follow real time.
    static void measure(Measure measure) { _measure = measure; }

private:
    static inline Measure _measure = Measure::Steps;

    Duration _allowance;
    Duration _step;
    std::int64_t _stepsTaken = 0;
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

} // namespace platform
