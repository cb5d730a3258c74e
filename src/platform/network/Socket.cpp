/*
 * Passes calls on to the line behind the socket, if there is one, and hands out the received
 * bytes, which the line appends. Without a line, sending does nothing.
 */
#include "platform/network/Socket.h"

#include "platform/network/Line.h"

namespace platform {

Socket::Socket() = default;

Socket::Socket(std::shared_ptr<Line> line) : _line(std::move(line)) {
    _line->answer(this);
}

Socket::~Socket() {
    close();
}

void Socket::connect(const std::string& host, int port) {
    close();
    // With no count given, this marks what is left of the earlier connection as taken.
    take();
    _line = std::make_shared<Line>();
    _line->dial(this, host, port);
}

void Socket::close() {
    if (const auto line = std::exchange(_line, nullptr))
        line->leave();
}

bool Socket::isConnected() const {
    return _line && _line->isConnected();
}

void Socket::send(std::string_view bytes) {
    if (_line)
        _line->send(bytes);
}

std::size_t Socket::unsent() const {
    return _line ? _line->unsent() : 0;
}

std::string Socket::take(std::size_t count) {
    std::string bytes(received().substr(0, count));
    // Only moves the mark; the line erases taken bytes when new ones arrive.
    _taken += bytes.size();
    return bytes;
}

} // namespace platform
