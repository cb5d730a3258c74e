#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>

struct WaitIndicator;

/// What the sender of a request wants done when it ends. All parts are optional.
struct Afterwards {
    /// Once it is gone, the two calls are left out; what the server accepted is applied all the same.
    platform::Owner owner = platform::Owner::none();
    /// Shown until the request ends, however it ends.
    const WaitIndicator* wait = nullptr;
    /// After what was ordered has been completed and the server's totals have been taken.
    std::function<void()> accepted;
    /// Refused or never answered: the place to take back what was done ahead of the answer.
    std::function<void()> failed;

    void tellAccepted() const {
        if (accepted && owner.isAlive())
            accepted();
    }
    void tellFailed() const {
        if (failed && owner.isAlive())
            failed();
    }
};
