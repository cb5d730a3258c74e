/*
 * Opens two acceptors for one listener, on a loopback TCP port and on a local socket, and feeds
 * both into the same handler. Each door asks for the next caller before it serves the present one.
 * A pending accept keeps its door alive, so a door can outlast its `Listener` until the closing
 * has been noticed.
 */
#include "platform/network/Listener.h"

#include "platform/foundation/Log.h"
#include "platform/network/Line.h"

#include <asio/basic_socket_acceptor.hpp>
#include <asio/ip/tcp.hpp>

namespace platform {

using Protocol = Socket::Line::Protocol;

/// A listener has two: its TCP port, and the short cut for callers in this process.
class Listener::Door : public std::enable_shared_from_this<Door> {
public:
    Door(const Protocol::endpoint& endpoint, std::shared_ptr<Handler> onConnection)
        : _acceptor(Socket::Line::context(), endpoint), _onConnection(std::move(onConnection)) {}

    int tcpPort() const {
        return ntohs(reinterpret_cast<const sockaddr_in*>(_acceptor.local_endpoint().data())->sin_port);
    }

    void awaitCaller() {
        _acceptor.async_accept([this, self = shared_from_this()](std::error_code error, Protocol::socket stream) {
            // Closing cancels the pending accept, which arrives here as an error. It has to end
            // the loop and not lead to a pause.
            if (!_acceptor.is_open())
                return;
            if (error)
                return rest(error);
            awaitCaller();
            if (!Loopback::isFromOwnUser(stream.native_handle()))
                return;
            guarded(
                [&] { (*_onConnection)(std::make_unique<Socket>(std::make_shared<Socket::Line>(std::move(stream)))); });
        });
    }

    void close() {
        std::error_code ignored;
        _acceptor.close(ignored);
        // During a pause no accept holds the door, and the timer's call has only a bare `this`.
        _pause.stop();
    }

private:
    /// The process has most likely run out of files; trying again at once would fail the same way.
    void rest(const std::error_code& error) {
        warn("cannot accept a connection: " + error.message());
        _pause.once(1s, [this] { awaitCaller(); });
    }

    asio::basic_socket_acceptor<Protocol> _acceptor;
    std::shared_ptr<Handler> _onConnection;
    Timer _pause;
};

Listener::Listener(int port, Handler onConnection) {
    // As a 16-bit number 65536 would become 0 and mean any free port.
    if (port < 0 || port > 65535)
        throw std::runtime_error("there is no port " + std::to_string(port));
    const auto handler = std::make_shared<Handler>(std::move(onConnection));
    // The TCP door goes first: for port 0 the system picks a free one, and the short cut is filed
    // under the number read back.
    _doors.push_back(std::make_shared<Door>(asio::ip::tcp::endpoint(asio::ip::address_v4::loopback(), port), handler));
    _port = _doors.front()->tcpPort();
    _doors.push_back(std::make_shared<Door>(Socket::Line::shortCutEndpoint(Loopback::openShortCut(_port)), handler));
    for (const auto& door : _doors)
        door->awaitCaller();
}

Listener::~Listener() {
    Loopback::closeShortCut(_port);
    for (const auto& door : _doors)
        door->close();
}

} // namespace platform
