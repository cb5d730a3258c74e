#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <utility>

/// The two callbacks of a request. One of them runs, once, unless their owner is gone by then.
template <class... Reason>
class Outcome {
public:
    using Success = std::function<void()>;
    using Failure = std::function<void(Reason...)>;

    Outcome() = default;
    Outcome(platform::Owner owner, Success onSuccess, Failure onFailure)
        : _owner(owner), _onSuccess(std::move(onSuccess)), _onFailure(std::move(onFailure)) {}

    void succeed() { end(&Outcome::_onSuccess); }
    void fail(Reason... reason) { end(&Outcome::_onFailure, reason...); }

private:
    /// The callback may well make the next request, so this one is over before it runs.
    void end(auto callback, auto... arguments) {
        const Outcome ended = std::exchange(*this, {});
        if (ended.*callback && ended._owner.isAlive())
            (ended.*callback)(arguments...);
    }

    platform::Owner _owner = platform::Owner::none();
    Success _onSuccess;
    Failure _onFailure;
};
