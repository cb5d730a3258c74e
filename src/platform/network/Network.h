#pragma once

namespace platform {

/// Moves sockets and HTTP along. Their handlers are called from here, never from the call that started the work.
class Network {
public:
    /// Handles what has arrived and never waits. The runtime calls it on every turn.
    static void poll();

    /// Returns when all that was sent inside this process has arrived and been handled, and so has all that was sent
    /// in answer. It does not wait for an answer that nobody has sent. `Clock::advance` calls it before every turn.
    static void settle();
};

} // namespace platform
