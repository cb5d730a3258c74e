#include "platform/network/Line.h"

#include "platform/foundation/Log.h"
#include "platform/network/Network.h"
#include "platform/time/Budget.h"

#include <asio/connect.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/local/stream_protocol.hpp>
#include <asio/post.hpp>
#include <deque>

namespace platform {
namespace {

using asio::ip::tcp;

/// How long a line that was left waits for the other end to take the last bytes and hang up.
constexpr Duration longestFarewell = 10s;
/// Others may never hang up, and each line takes up one of the files that a process may have open.
constexpr std::size_t mostFarewells = 100;
/// However much there is to send, the frames go on in between.
constexpr std::size_t largestPiece = 64 << 10;

/// Oldest first. Never destroyed, as the context.
std::deque<Socket::Line*>& farewells() {
    static auto& lines = *new std::deque<Socket::Line*>;
    return lines;
}

bool runSomeHandlers() {
    asio::io_context& context = Socket::Line::context();
    context.restart();
    bool worked = false;
    for (Budget budget(4ms, 250us); budget.allowsStep() && context.poll_one();)
        worked = true;
    return worked;
}

} // namespace

void Network::wait(Duration longest) {
    asio::io_context& context = Socket::Line::context();
    context.restart();
    context.run_one_for(longest);
}

void Network::afterOthers(Owner owner, std::function<void()> call) {
    asio::post(Socket::Line::context(), [owner, call = std::move(call)] {
        if (owner.isAlive())
            guarded(call);
    });
}

asio::io_context& Socket::Line::context() {
    // Never destroyed: that would wait for name look-ups, and static sockets may still close while the program ends.
    static asio::io_context* const instance = [] {
        Network::drive(runSomeHandlers);
        return new asio::io_context;
    }();
    return *instance;
}

Socket::Line::Protocol::endpoint Socket::Line::shortCutEndpoint(const std::string& name) {
    return asio::local::stream_protocol::endpoint('\0' + name);
}

void Socket::Line::dial(Socket* socket, const std::string& host, int port) {
    _socket = socket;
    if (port < 1 || port > 65535)
        return connect({}); // which fails, later, like any other address that leads nowhere
    if (!Loopback::isThisMachine(host))
        return resolve(host, port);

    _call.emplace();
    const auto shortCut = Loopback::shortCutTo(host, port);
    connect({shortCut ? shortCutEndpoint(*shortCut) : tcp::endpoint(asio::ip::address_v4::loopback(), port)});
}

void Socket::Line::answer(Socket* socket) {
    _socket = socket;
    begin();
}

void Socket::Line::send(std::string_view bytes) {
    _hasSpoken = true;
    _unsent += bytes;
    if (_connected)
        write();
}

void Socket::Line::leave() {
    _socket = nullptr;
    if (!_connected || !_hasSpoken)
        return end({});
    bidFarewell();
}

/// Closing at once, with bytes still unread, would reset the connection and could cost the other end our last words.
void Socket::Line::bidFarewell() {
    farewells().push_back(this);
    if (farewells().size() > mostFarewells)
        farewells().front()->end({});
    _farewell.once(longestFarewell, [this] { end({}); });
    write();
}

void Socket::Line::resolve(const std::string& host, int port) {
    const auto resolver = std::make_shared<tcp::resolver>(context());
    const auto onResolved = [this, self = shared_from_this(), resolver](std::error_code error, const auto& entries) {
        if (error || !_socket)
            return end(error);
        std::vector<Protocol::endpoint> endpoints;
        for (const auto& entry : entries)
            endpoints.emplace_back(entry.endpoint());
        connect(endpoints);
    };
    resolver->async_resolve(host, std::to_string(port), tcp::resolver::numeric_service, onResolved);
}

void Socket::Line::connect(const std::vector<Protocol::endpoint>& endpoints) {
    asio::async_connect(_stream, endpoints, [this, self = shared_from_this()](std::error_code error, const auto&) {
        if (error || !_socket)
            return end(error);
        begin();
        _socket->dispatchEvent(Socket::connected);
    });
}

void Socket::Line::begin() {
    _call.reset();
    _connected = true;
    std::error_code notTcp;
    _stream.set_option(tcp::no_delay(true), notTcp);
    _stream.non_blocking(true);
    read();
    write();
}

void Socket::Line::read() {
    _stream.async_read_some(asio::buffer(_inbox), [this, self = shared_from_this()](std::error_code error, auto count) {
        if (error)
            return end(error);
        if (_socket) {
            _socket->_received.erase(0, std::exchange(_socket->_taken, 0)).append(_inbox.data(), count);
            _socket->dispatchEvent(Socket::data);
        }
        read();
    });
}

void Socket::Line::write() {
    if (_waitsToWrite)
        return;
    std::error_code error;
    if (!_unsent.empty())
        _sent += _stream.write_some(asio::buffer(asio::buffer(_unsent) + _sent, largestPiece), error);

    if (error == asio::error::would_block || (!error && _sent < _unsent.size())) {
        _waitsToWrite = true;
        return _stream.async_wait(Protocol::socket::wait_write, [this, self = shared_from_this()](std::error_code) {
            _waitsToWrite = false;
            write();
        });
    }
    // A broken line is reported by the reading side, after what had still arrived.
    _unsent.clear();
    _sent = 0;
    if (!_socket)
        _stream.shutdown(Protocol::socket::shutdown_send, error);
}

void Socket::Line::end(const std::error_code& reason) {
    _call.reset();
    _connected = false;
    std::erase(farewells(), this);
    std::error_code ignored;
    _stream.close(ignored);

    Socket* socket = std::exchange(_socket, nullptr);
    if (!socket)
        return;
    socket->_line.reset();
    if (reason == asio::error::eof)
        socket->dispatchEvent(Socket::closed);
    else
        socket->dispatchEvent(Socket::failed, ValueEvent(reason.message()));
}

} // namespace platform
