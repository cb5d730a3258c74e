#pragma once

#include "platform/time/Clock.h"

/// For what ends by itself, when only the server knows how it goes on. The server is asked at once, and then again and
/// again until an answer has set things right: one that is lost costs a moment.
///
///     _prices.follow(secondsLeft() <= 0, [] { CommunicateWatcher::requestPrices(); }); // each second
class Renewal {
public:
    template <class Ask>
    void follow(bool hasEnded, const Ask& ask) {
        if (hasEnded && platform::Clock::now() < _nextAsk)
            return;
        _nextAsk = hasEnded ? platform::Clock::now() + betweenAsks : platform::Duration::zero();
        if (hasEnded)
            ask();
    }

private:
    static constexpr platform::Duration betweenAsks = std::chrono::seconds(5);

    platform::Duration _nextAsk{};
};
