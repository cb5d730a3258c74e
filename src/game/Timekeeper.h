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
    /// Sets it to the device's clock, which is no tick.
    void setRealTimeValue() {
        _time = std::chrono::duration_cast<platform::Duration>(platform::Clock::date().time_since_epoch());
    }

    /// What each beat adds to the time.
    platform::Duration getTickDuration() const { return _tickDuration; }
    void setTickDuration(platform::Duration duration) { _tickDuration = duration; }
    /// From one beat to the next. The timer that runs keeps its own.
    platform::Duration getTickFrequency() const { return _tickFrequency; }
    void setTickFrequency(platform::Duration frequency) { _tickFrequency = frequency; }
    void setRealTimeTick() { _tickDuration = _tickFrequency = std::chrono::seconds(1); }

private:
    Timekeeper();

    platform::Timer _regulator;
    platform::Duration _time{};
    platform::Duration _tickDuration = std::chrono::seconds(1), _tickFrequency = std::chrono::seconds(1);
    bool _isTicking = false;
};
