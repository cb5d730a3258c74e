#pragma once

#include "platform/network/Socket.h"

namespace platform {

/// Accepts TCP connections from programs of the same user on this machine only, for as long as it exists.
class Listener {
public:
    using Handler = std::function<void(std::unique_ptr<Socket>)>;

    static constexpr int anyFreePort = 0;

    /// Throws `std::runtime_error` if the port cannot be had.
    Listener(int port, Handler onConnection);
    ~Listener();
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;

    int port() const { return _port; }

private:
    class Door;

    int _port = 0;
    std::vector<std::shared_ptr<Door>> _doors;
};

} // namespace platform
