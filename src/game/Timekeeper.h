#pragma once

#include "platform/time/Clock.h"

/// The regulator behind the second tick. Each beat of its timer yields one `GLOBAL::Tick` and then one
/// `MyEvent::TICKEVENT`; seconds that the program slept through are not made up for.
class Timekeeper {
public:
    /// The first call starts the timer.
    static Timekeeper& getInstance();

    void startTicking() { _isTicking = true; }

private:
    Timekeeper();

    platform::Timer _regulator;
    bool _isTicking = false;
};
