#pragma once

#include "platform/time/Clock.h"

namespace platform {

/// What the `Clock` is to show in a program that is played, from now on. It runs on while the machine sleeps.
class RealTime {
public:
    Duration now() const { return sinceBoot() - _start; }

private:
    static Duration sinceBoot();

    Duration _start = sinceBoot() - Clock::now();
};

} // namespace platform
