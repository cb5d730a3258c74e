#pragma once

#include "platform/time/Clock.h"

/// Tells from a finger's travel how fast it throws a list. Only the last stroke counts: what it did since it last
/// turned back.
class ThrowMeter {
public:
    /// `travel` counts from the press, at which the meter is made.
    void follow(double travel);
    /// In units a second, if the finger lets go now; 0 after a stroke that was short or has come to a stop.
    double speed() const;

private:
    struct Mark {
        double travel = 0;
        platform::Duration time = platform::Clock::now();
    };

    static double speedBetween(const Mark& from, const Mark& to);

    Mark _strokeStart;
    Mark _last;
    double _speed = 0;
};
