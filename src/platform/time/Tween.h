#pragma once

#include "platform/time/Clock.h"
#include "platform/time/Ease.h"

#include <memory>
#include <string>

namespace platform {

template <class Target>
class TweenOf;

/// Moves numbers to new values, a step on every frame.
///
///     Tween::to(this, panel, 0.3s).y(0).alpha(1).ease(Ease::out(Ease::Back)).onComplete([this] { showTip(); });
///     Tween::to(Owner::none(), 1.2s).value("zoom", &zoom, &setZoom, 1).delay(1.5s);
///
/// A tween runs whether or not this handle is kept, and ends without a word when its owner or its target goes.
/// It reads where its values stand when it begins, after its delay, and takes them away from other tweens of the same
/// target that have begun. A tween that loses all its values is cancelled.
class Tween {
public:
    using Seconds = std::chrono::duration<double>;
    using Getter = std::function<double()>;
    using Setter = std::function<void(double)>;

    /// `target` is a plain or smart pointer to something `Tracked`.
    template <class Pointer>
    static auto to(Owner owner, const Pointer& target, Seconds duration) {
        return TweenOf(owner, std::to_address(target), duration);
    }
    /// For values that belong to no object; they are told apart by their names alone.
    static TweenOf<Tracked> to(Owner owner, Seconds duration);

    /// These three mean all tweens that have the thing as their target or owner, also those that still wait.
    static void cancelAll(const Tracked* thing);
    static void finishAll(const Tracked* thing);
    static bool isMoving(const Tracked* thing);

    /// A handle of no tween.
    Tween() = default;

    bool isRunning() const;
    /// Leaves the values where they are and calls nobody.
    void cancel();
    /// Leaps to the end, with a last step and the completion.
    void finish();

protected:
    struct Value {
        std::string name;
        Getter get;
        Setter set;
        double end = 0;
        double start = 0;
        bool isTaken = false; ///< by a newer tween
    };

    struct Plan {
        std::vector<Value> values;
        Ease ease = Ease::out(Ease::Quadratic);
        Duration delay{};
        std::function<void()> onStep;
        std::function<void()> onComplete;
    };

    Tween(Owner owner, const Tracked* target, Seconds duration);
    Plan& plan();

private:
    class Run;

    std::weak_ptr<Run> _run;
};

/// A tween that is being told what to do.
template <class Target>
class TweenOf : public Tween {
public:
    TweenOf(Owner owner, Target* target, Seconds duration) : Tween(owner, target, duration), _target(target) {}

    TweenOf& x(double end) { return property("x", &Target::x, &Target::setX, end); }
    TweenOf& y(double end) { return property("y", &Target::y, &Target::setY, end); }
    TweenOf& scaleX(double end) { return property("scaleX", &Target::scaleX, &Target::setScaleX, end); }
    TweenOf& scaleY(double end) { return property("scaleY", &Target::scaleY, &Target::setScaleY, end); }
    TweenOf& scale(double end) { return scaleX(end).scaleY(end); }
    TweenOf& alpha(double end) { return property("alpha", &Target::alpha, &Target::setAlpha, end); }
    TweenOf& rotation(double end) { return property("rotation", &Target::rotation, &Target::setRotation, end); }

    /// Any other number of the target that has a pair of methods.
    template <class Get, class Set>
    TweenOf& property(std::string name, Get get, Set set, double end) {
        return value(std::move(name), std::bind_front(get, _target), std::bind_front(set, _target), end);
    }

    /// Any number at all.
    TweenOf& value(std::string name, Getter get, Setter set, double end) {
        plan().values.push_back({std::move(name), std::move(get), std::move(set), end});
        return *this;
    }

    /// Without it, a quadratic ease out.
    TweenOf& ease(Ease ease) { return with(&Plan::ease, ease); }
    TweenOf& delay(Seconds delay) { return with(&Plan::delay, fromSeconds(delay.count())); }
    /// Called after the values were set, also for the last time.
    TweenOf& onStep(std::function<void()> call) { return with(&Plan::onStep, std::move(call)); }
    TweenOf& onComplete(std::function<void()> call) { return with(&Plan::onComplete, std::move(call)); }

private:
    template <class Setting>
    TweenOf& with(Setting Plan::*setting, Setting choice) {
        plan().*setting = std::move(choice);
        return *this;
    }

    Target* _target;
};

} // namespace platform
