/*
 * Moves values towards their ends on the frames of the `Clock`. The constructor puts a `Run` into
 * a shared list that keeps it alive, while the handle holds only a weak pointer, through which the
 * plan is filled in. On a frame, `stepAll` drops the runs that are over, begins those whose delay
 * has passed and steps those that have begun.
 */
#include "platform/time/Tween.h"

#include "platform/foundation/Containers.h"
#include "platform/foundation/Log.h"

#include <algorithm>
#include <cmath>

namespace platform {

class Tween::Run {
public:
    Plan plan;

    /// Oldest first. Never destroyed: callbacks may hold things that are gone by the time the program ends.
    static std::vector<std::shared_ptr<Run>>& all() {
        static auto& runs = *new std::vector<std::shared_ptr<Run>>;
        return runs;
    }

    /// All that are due begin before any steps, so that a replaced tween does not move its value once more.
    static void stepAll() {
        takeOut(all(), [](const auto& run) { return !run->isRunning(); });
        // A copy that shares ownership: callbacks may make new tweens, which would move the list
        // under the loops. Those wait for the next frame.
        const auto runs = all();
        for (const auto& run : runs)
            if (run->elapsed() >= Duration::zero())
                run->begin();
        for (const auto& run : runs)
            if (run->_begun)
                run->stepTo(run->elapsed());
    }

    Run(Owner owner, const Tracked* target, Duration duration)
        : _owner(owner), _target(target), _duration(std::max(duration, Duration::zero())) {}

    bool isRunning() const { return !_ended && isWanted(); }
    // A null `thing` concerns no tween, even though a target that is gone may compare equal to
    // null.
    bool concerns(const Tracked* thing) const { return thing && isRunning() && (_owner.is(thing) || _target == thing); }

    void cancel() { _ended = true; }

    // A tween that still waits out its delay begins first, so that it reads its start values and
    // takes them from other tweens.
    void finish() {
        begin();
        stepTo(_duration);
    }

private:
    bool isWanted() const { return _owner.isAlive() && _target; }
    // The delay counts from the making: made at 2 s with a delay of 1.5 s, the tween begins on the
    // first frame from 3.5 s on.
    Duration elapsed() const { return Clock::now() - _made - plan.delay; }

    void begin() {
        if (_begun || !isRunning())
            return;
        for (const auto& other : all())
            if (other->_begun && other->isRunning() && other->_target == _target.get())
                other->giveUp(plan.values);
        // Set only after the loop above, or this tween would find itself among the others and give
        // up all its own values.
        _begun = true;
        for (Value& value : plan.values)
            guarded([&] { value.start = value.get(); });
    }

    void giveUp(const std::vector<Value>& taken) {
        for (Value& value : plan.values)
            value.isTaken |= std::ranges::find(taken, value.name, &Value::name) != taken.end();
        // A tween without values is spared: `all_of` holds for an empty list and would cancel one
        // that is there for its callbacks alone.
        if (!plan.values.empty() && std::ranges::all_of(plan.values, &Value::isTaken))
            cancel();
    }

    /// Each setter and callback may cancel or finish this tween, or destroy its owner or its target.
    void stepTo(Duration time) {
        if (!isRunning())
            return;
        const bool isLast = time >= _duration;
        // With a duration of zero the first step is the last, and the division is not reached.
        const double share = isLast ? 1 : plan.ease(toSeconds(time) / toSeconds(_duration));
        // Set before any callback, so that a `finish` from within does not run the end twice. In
        // an earlier step, a `cancel` makes `_ended` differ from `isLast` and holds back the
        // remaining calls; in the last step it changes nothing.
        _ended = isLast;
        const auto call = [&](const std::function<void()>& code) {
            if (code && isWanted() && _ended == isLast)
                guarded(code);
        };
        for (const Value& value : plan.values)
            if (!value.isTaken)
                call([&] { value.set(std::lerp(value.start, value.end, share)); });
        call(plan.onStep);
        if (isLast)
            call(plan.onComplete);
    }

    Owner _owner;
    Weak<const Tracked> _target;
    Duration _made = Clock::now();
    Duration _duration;
    bool _begun = false;
    bool _ended = false;
};

TweenOf<Tracked> Tween::to(Owner owner, Seconds duration) {
    // One common target, so that these tweens can take values from each other by name. It is never
    // destroyed, as a tween ends with its target.
    static auto* const noObject = new Tracked;
    return {owner, noObject, duration};
}

void Tween::cancelAll(const Tracked* thing) {
    for (const auto& run : Run::all())
        if (run->concerns(thing))
            run->cancel();
}

void Tween::finishAll(const Tracked* thing) {
    // Works on a copy, since `finish` runs callbacks that may add tweens; `cancelAll` needs none,
    // as it only sets flags.
    for (const auto& run : std::vector(Run::all()))
        if (run->concerns(thing))
            run->finish();
}

bool Tween::isMoving(const Tracked* thing) {
    return std::ranges::any_of(Run::all(), [&](const auto& run) { return run->concerns(thing); });
}

Tween::Tween(Owner owner, const Tracked* target, Seconds duration)
    : _run(Run::all().emplace_back(std::make_shared<Run>(owner, target, fromSeconds(duration.count())))) {
    Clock::events().addEventListener(Clock::frame, &Run::stepAll);
}

bool Tween::isRunning() const {
    const auto run = _run.lock();
    return run && run->isRunning();
}

void Tween::cancel() {
    if (const auto run = _run.lock())
        run->cancel();
}

void Tween::finish() {
    if (const auto run = _run.lock())
        run->finish();
}

Tween::Plan& Tween::plan() {
    // Throws `std::bad_weak_ptr` once the run is gone. The reference stays good after the
    // temporary pointer because the list holds the run.
    return std::shared_ptr(_run)->plan;
}

} // namespace platform
