#pragma once

#include <optional>
#include <string>

namespace platform {

/// Inside this room: what is special about connections that stay on this machine.
///
/// The kernel may hold TCP packets back for a moment, even on loopback, but what is written to a local socket can be
/// read as soon as the write returns. So a `Listener` also answers on a local socket, and callers in the same process
/// take that short cut. This is how `Network::settle` knows, without waiting, that nothing is under way.
class Loopback {
public:
    static bool isThisMachine(const std::string& host);

    /// Gives the abstract name of the local socket that stands in for the port until it is closed.
    static std::string openShortCut(int port);
    static void closeShortCut(int port);
    /// Nothing unless the address is that of a listener in this process.
    static std::optional<std::string> shortCutTo(const std::string& host, int port);

    /// Whether a program of this one's user is at the other end of a connection that a listener has just accepted.
    /// False if that has hung up: then nobody knows any more whose it was. Where the kernel does not tell, as in some
    /// containers, everybody passes, and a warning says so.
    static bool isFromOwnUser(int connection);

    /// Held while a connection to this machine is being made. Its verdict is about to come and worth waiting for.
    class Call {
    public:
        Call();
        ~Call();
        Call(const Call&) = delete;
    };
    static bool isAnyoneCalling();
};

} // namespace platform
