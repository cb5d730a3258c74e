/*
 * Logs a second player in over a bare socket and sorts what the server sends by message class. The
 * constructor and send() turn the clock by nothing, which lets the traffic arrive and read() fill
 * _heard; heard() then empties it class by class.
 */
#include "support/BareLine.h"

#include "session.pb.h"

using namespace platform;

BareLine::BareLine(server::Server& server, const std::string& name) : BareLine(server, server.players().create(name)) {}

BareLine::BareLine(server::Server& server, server::Player& existing) : player(existing), _registry(server.registry()) {
    _socket.addEventListener(Socket::data, this, &BareLine::read);
    _socket.connect(server::Server::host, server.gamePort());
    _socket.send(LoginLine::preamble(server::Server::host, server.gamePort()));
    _socket.send(LoginLine{id(), server.issueSecret(player)}.bytes());
    Clock::advance({});
    send(wire::RceInit());
}

void BareLine::send(const wire::Message& request) {
    _socket.send(_frames.pack(_registry.frameOf(request)).value());
    Clock::advance({});
}

void BareLine::pour(const wire::Message& request, int count) {
    for (int sent = 0; sent < count; ++sent)
        _socket.send(_frames.pack(_registry.frameOf(request)).value());
}

void BareLine::read() {
    _frames.append(_socket.take());
    while (const auto frame = _frames.next()) {
        std::unique_ptr<wire::Message> message = _registry.messageOf(*frame);
        if (!message)
            continue;
        // Has to happen inside the loop: later frames may already wait in _frames, and next()
        // would take them without the cipher.
        if (frame->id == FrameStream::cipherSwitchId)
            _frames.startCipher(id(), static_cast<const wire::RseDummy&>(*message).some());
        _heard[message->GetDescriptor()].push_back(std::move(message));
    }
}
