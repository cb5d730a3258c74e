#pragma once

#include "platform/time/Clock.h"

namespace platform {

/// Moves sockets and HTTP along. Their handlers are called from here, never from the call that started the work.
class Network {
public:
    /// Handles what has arrived and never waits. The runtime calls it on every turn.
    static void poll();

    /// Sleeps until something arrives on a socket, and no longer than this. For a program that does nothing but serve.
    static void wait(Duration longest);

    /// Returns when all that was sent inside this process has arrived and been handled, and so has all that was sent
    /// in answer. It does not wait for an answer that nobody has sent. `Clock::advance` calls it before every turn.
    /// Throws `std::logic_error` if two ends keep answering each other without a pause.
    static void settle();

    /// Calls once the others who have something to do have had their turn. `settle` waits for it.
    static void afterOthers(Owner owner, std::function<void()> call);

    /// For sockets and HTTP, when they are first used: `step` does a little of their work and says if there was any.
    static void drive(bool (*step)());
};

} // namespace platform
