#pragma once

#include "platform/network/Loopback.h"
#include "platform/network/Socket.h"
#include "platform/time/Clock.h"

#include <array>
#include <asio/generic/stream_protocol.hpp>
#include <asio/io_context.hpp>

namespace platform {

/// Inside this room: the connection behind a `Socket`. Its pending reads and writes keep it alive, so it can outlive
/// the socket and deliver the last bytes.
class Socket::Line : public std::enable_shared_from_this<Line> {
public:
    using Protocol = asio::generic::stream_protocol;

    /// Driven by `Network`.
    static asio::io_context& context();
    static Protocol::endpoint shortCutEndpoint(const std::string& name);

    Line() : _stream(context()) {}
    explicit Line(Protocol::socket stream) : _stream(std::move(stream)) {}

    /// A line begins with one of these two.
    void dial(Socket* socket, const std::string& host, int port);
    void answer(Socket* socket);

    void send(std::string_view bytes);
    std::size_t unsent() const { return _unsent.size() - _sent; }
    bool isConnected() const { return _connected; }
    /// The socket hears no more.
    void leave();

private:
    void resolve(const std::string& host, int port);
    void connect(const std::vector<Protocol::endpoint>& endpoints);
    void begin();
    void read();
    void write();
    void bidFarewell();
    void end(const std::error_code& reason);

    Protocol::socket _stream;
    Socket* _socket = nullptr;
    bool _connected = false;
    bool _waitsToWrite = false;
    std::optional<Loopback::Call> _call;
    bool _hasSpoken = false;
    std::string _unsent;
    std::size_t _sent = 0; ///< of these bytes
    std::array<char, 64 << 10> _inbox;
    Timer _farewell;
};

} // namespace platform
