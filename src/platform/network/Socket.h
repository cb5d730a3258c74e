#pragma once

#include "platform/events/EventDispatcher.h"

#include <memory>
#include <string>
#include <string_view>

namespace platform {

/// One end of a TCP connection. A handler may send, close, connect anew or destroy the socket.
/// It has no time-out of its own: who waits for it sets a `Timer`.
class Socket : public EventDispatcher {
public:
    static constexpr EventType<> connected{"connected"};
    /// More bytes wait in `received()`.
    static constexpr EventType<> data{"data"};
    /// The other end has hung up.
    static constexpr EventType<> closed{"closed"};
    /// The connection could not be made, or it broke. Carries the reason, for developers.
    static constexpr EventType<ValueEvent<std::string>> failed{"failed"};

    /// The connection itself, known only inside this room.
    class Line;

    Socket();
    /// For a `Listener`: a socket that is connected already.
    explicit Socket(std::shared_ptr<Line> line);
    ~Socket() override;

    /// Leaves an earlier connection, with its unread bytes.
    void connect(const std::string& host, int port);
    /// What was sent still goes out. No event follows.
    void close();
    bool isConnected() const;

    /// Never waits. Bytes for a socket that is still connecting go out once it is; those for a closed one are lost.
    void send(std::string_view bytes);
    /// How many bytes the other end has not taken yet.
    std::size_t unsent() const;

    /// What has arrived and not been taken; valid until the next `take` or event.
    std::string_view received() const { return std::string_view(_received).substr(_taken); }
    /// Takes the first `count` bytes, or as many as there are.
    std::string take(std::size_t count = std::string::npos);

private:
    std::shared_ptr<Line> _line;
    std::string _received;
    std::size_t _taken = 0;
};

} // namespace platform
