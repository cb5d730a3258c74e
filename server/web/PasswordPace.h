#pragma once

#include "platform/time/Clock.h"

#include <algorithm>
#include <optional>

namespace server {

/// Checking a password takes some frames, so that guessing is no use, and keeping a new one takes as long. Nobody is to
/// hold the game up with that: a few may come in a row, and then one every ten seconds.
class PasswordPace {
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
