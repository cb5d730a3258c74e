#pragma once

#include "net/PendingRequests.h"
#include "net/Transport.h"

#include <optional>

/// What is asked behind the player's back. It leaves no record, so that the answer for which the player waits is never
/// taken for this one.
class QuietQuestion {
public:
    void ask(const wire::Message& request) {
        Transport::Send(request);
        _askedAt = platform::Clock::now();
    }
    /// For a handler: whether its message may be the answer, with which no window opens.
    bool mayBeAnswered() const { return _askedAt && platform::Clock::now() - *_askedAt < PendingRequests::patience; }

private:
    std::optional<platform::Duration> _askedAt;
};
