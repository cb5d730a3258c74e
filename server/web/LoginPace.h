#pragma once

#include "platform/time/Clock.h"

#include <algorithm>
#include <optional>

namespace server {

/// Whoever guesses passwords, or makes accounts, gets few answers: some may come in a row, and then one every ten
/// seconds.
class LoginPace {
public:
    /// How long the next one has to wait. Nothing if too many wait already.
    std::optional<platform::Duration> takeTurn() {
        const platform::Duration now = platform::Clock::now();
        const platform::Duration start = std::max(now, _paidUntil);
        const platform::Duration wait = std::max(start - now - (inARow - 1) * pause, platform::Duration::zero());
        if (wait > longestWait)
            return std::nullopt;
        _paidUntil = start + pause;
        return wait;
    }

private:
    static constexpr platform::Duration pause = std::chrono::seconds(10);
    static constexpr platform::Duration longestWait = 3 * pause; ///< clients wait for a minute
    static constexpr int inARow = 5;

    platform::Duration _paidUntil{};
};

} // namespace server
