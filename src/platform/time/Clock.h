#pragma once

#include "platform/events/EventDispatcher.h"

#include <chrono>
#include <functional>

namespace platform {

using namespace std::chrono_literals;

using Duration = std::chrono::microseconds;

inline double toSeconds(Duration time) {
    return std::chrono::duration<double>(time).count();
}
inline double toMilliseconds(Duration time) {
    return toSeconds(time) * 1000;
}
Duration fromSeconds(double seconds);

/// The program's only clock: frames, timers, tweens and time-outs all run from it.
/// It stands still until it is turned: by the runtime to follow real time, or by a test's hand.
class Clock {
public:
    /// Dispatched on `events()` once for every frame.
    static constexpr EventType<> frame{"frame"};
    static EventDispatcher& events();

    /// Time since the start.
    static Duration now();
    /// The date and time of day; it moves with `now()`.
    static std::chrono::system_clock::time_point date();
    static void setDate(std::chrono::system_clock::time_point date);

    static double frameRate();
    static void setFrameRate(double framesPerSecond);

    /// Calls once after `delay`, unless the owner is gone by then. A `Timer` can also be called off.
    static void after(Duration delay, Owner owner, std::function<void()> call);
    /// Calls as soon as the present handler and all that led to it have returned.
    static void soon(Owner owner, std::function<void()> call) { after(Duration::zero(), owner, std::move(call)); }

    /// Lives through `time` without waiting for it: each frame and call happens at its own moment.
    static void advance(Duration time);
    /// Leaps to `moment` and runs, once each, what has become due; missed periods are not replayed.
    static void jumpTo(Duration moment);
    /// The moment of the next frame or call.
    static Duration nextDue();

    /// `advance` calls `settle` before every turn and at its end, so that what is under way can arrive.
    static void beforeEachTurn(std::function<void()> settle);
};

/// A call that waits or repeats, for as long as the timer exists. It may stop, restart or destroy its own timer.
class Timer {
public:
    Timer() = default;
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;

    /// Each of the two replaces what the timer did before.
    void once(Duration delay, std::function<void()> call);
    void every(Duration period, std::function<void()> call);

    void stop();
    bool isRunning() const { return _running; }

private:
    void repeatAt(Duration due, Duration period, std::shared_ptr<std::function<void()>> call);

    Tracked _run;
    bool _running = false;
};

} // namespace platform
