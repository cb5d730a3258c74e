#pragma once

#include "platform/time/Clock.h"

/// The regulator behind the second tick. Each beat of its timer yields one `GLOBAL::Tick` and then one
/// `MyEvent::TICKEVENT`; seconds that the program slept through are not made up for.
class Timekeeper {
public:
    /// The first call starts the timer.
    static Timekeeper& getInstance();

    void startTicking() { _isTicking = true; }
    void stopTicking() { _isTicking = false; }
    /// The time that it has ticked away.
    platform::Duration getValue() const { return _time; }
    /// Any change of it is one tick, however large.
    void setValue(platform::Duration time);

private:
    Timekeeper();

    platform::Timer _regulator;
    platform::Duration _time{};
    bool _isTicking = false;
};
