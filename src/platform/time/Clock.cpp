/*
 * Keeps a time that stands still until `advance` or `jumpTo` moves it, and runs what has become
 * due. `advance` goes from one due moment to the next through `jumpTo`, which runs the diary's
 * calls first and then dispatches the frame if its moment has come. A `Timer` books its calls
 * through `Clock::after` with `_run` as their owner, so that `stop` can call them off. All of it
 * works on the one `State`.
 */
#include "platform/time/Clock.h"

#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <map>

namespace platform {
namespace {

struct Appointment {
    Owner owner;
    std::function<void()> call;
};

struct State {
    Duration now{};
    std::chrono::system_clock::time_point startDate = std::chrono::system_clock::now();
    /// By the moment due, then by the order in which they were made.
    std::map<std::pair<Duration, std::uint64_t>, Appointment> diary;
    std::uint64_t appointmentsMade = 0;
    double frameRate = 60;
    Duration nextFrame = 1'000'000us / 60;
    EventDispatcher events;
    std::vector<std::function<void()>> settlers;
};

/// Never destroyed: static managers may still stop their timers while the program ends.
State& state() {
    static State& instance = *new State;
    return instance;
}

/// The beat after `due` keeps to the rhythm, unless that one has been missed too.
Duration nextBeat(Duration due, Duration period) {
    // Due at 10 ms with a period of 10 ms: at 15 ms the next beat is 20 ms, but at 35 ms it is 45
    // ms, not 40.
    return due + period > state().now ? due + period : state().now + period;
}

Duration framePeriod() {
    return Duration(wholePart(1e6 / state().frameRate));
}

/// What these calls themselves ask for waits for the next turn, so that a turn always ends.
void keepAppointments() {
    auto& diary = state().diary;
    // Numbers from here on belong to calls booked during this turn. `after` books nothing before
    // the present, so they sort behind the older calls that are due.
    const std::uint64_t madeBefore = state().appointmentsMade;
    while (!diary.empty()) {
        const auto [due, number] = diary.begin()->first;
        if (due > state().now || number >= madeBefore)
            return;
        // Taken out before it is called, since the call may itself write into the diary.
        const Appointment appointment = std::move(diary.extract(diary.begin()).mapped());
        if (appointment.owner.isAlive())
            guarded(appointment.call);
    }
}

void settle() {
    // Goes through a copy, so that a settler may register another one without upsetting the loop.
    for (const auto& settler : std::vector(state().settlers))
        settler();
}

} // namespace

Duration fromSeconds(double seconds) {
    return Duration(wholePart(std::round(seconds * 1e6)));
}

EventDispatcher& Clock::events() {
    return state().events;
}

Duration Clock::now() {
    return state().now;
}

std::chrono::system_clock::time_point Clock::date() {
    return state().startDate + now();
}

void Clock::setDate(std::chrono::system_clock::time_point date) {
    // The start is set back by the time already passed, so that `date()` gives the new date at
    // once.
    state().startDate = date - now();
}

double Clock::frameRate() {
    return state().frameRate;
}

void Clock::setFrameRate(double framesPerSecond) {
    // These limits keep the frame period between 1 ms and 1 s, and a rate of zero out of the
    // division.
    state().frameRate = std::clamp(framesPerSecond, 1.0, 1000.0);
    state().nextFrame = now() + framePeriod();
}

void Clock::after(Duration delay, Owner owner, std::function<void()> call) {
    const Duration due = now() + std::max(delay, Duration::zero());
    // The running number keeps calls due at the same moment in the order they were made, and makes
    // each key unique, so that `emplace` drops none.
    state().diary.emplace(std::pair(due, state().appointmentsMade++), Appointment{owner, std::move(call)});
}

void Clock::advance(Duration time) {
    const Duration end = now() + time;
    // What is due exactly at `end` still happens. A call booked with `soon` during a turn is due
    // at the same moment and gets a further turn before time moves on.
    for (settle(); nextDue() <= end; settle())
        jumpTo(nextDue());
    state().now = std::max(end, now());
}

void Clock::jumpTo(Duration moment) {
    state().now = std::max(moment, now());
    keepAppointments();
    if (state().nextFrame > now())
        return;
    // Set before the dispatch, so that a listener that calls `setFrameRate` has the last word on
    // the next frame.
    state().nextFrame = nextBeat(state().nextFrame, framePeriod());
    events().dispatchEvent(frame);
}

Duration Clock::nextDue() {
    const auto& diary = state().diary;
    return diary.empty() ? state().nextFrame : std::min(state().nextFrame, diary.begin()->first.first);
}

void Clock::beforeEachTurn(std::function<void()> settle) {
    state().settlers.push_back(std::move(settle));
}

void Timer::once(Duration delay, std::function<void()> call) {
    stop();
    _running = true;
    Clock::after(delay, &_run, [this, call = std::move(call)] {
        // Cleared first, because the call may start this timer again or destroy it; nothing here
        // touches the timer afterwards.
        _running = false;
        call();
    });
}

void Timer::every(Duration period, std::function<void()> call) {
    stop();
    _running = true;
    // With a period of zero the next beat would be due at the same moment again, and `advance`
    // would not get past it.
    period = std::max<Duration>(period, 1ms);
    repeatAt(Clock::now() + period, period, std::make_shared<std::function<void()>>(std::move(call)));
}

void Timer::stop() {
    // A call that is called off stays in the diary until its moment and is passed over there, so
    // `nextDue` may still name it.
    _run.endLifetime();
    _running = false;
}

void Timer::repeatAt(Duration due, Duration period, std::shared_ptr<std::function<void()>> call) {
    Clock::after(due - Clock::now(), &_run, [this, due, period, call = std::move(call)] {
        // The next beat is booked before the call, so that a `stop` within the call also ends the
        // repetition.
        repeatAt(nextBeat(due, period), period, call);
        (*call)();
    });
}

} // namespace platform
