/*
 * Decides whether work may go on; `_stepsTaken` includes the step being asked about, so 10 ms at
 * 500 us allows 20 steps.
 */
#include "platform/time/Budget.h"

namespace platform {

Budget::Budget(Duration allowance, Duration step) : _allowance(allowance), _step(step) {}

bool Budget::allowsStep() {
    if (_stepsTaken++ == 0)
        return true;
    if (_measure == Measure::Steps)
        return _stepsTaken * _step <= _allowance;
    return std::chrono::steady_clock::now() - _start < _allowance;
}

} // namespace platform
