#include "server/line/Session.h"

#include "net/PkgHead.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "server/Server.h"

using namespace platform;

namespace server {
namespace {

constexpr std::string_view endOfPreamble = "\r\n\r\n";
constexpr std::size_t longestGreeting = 1024; ///< preamble and login line
constexpr int unknownId = 556;

/// The text of the login line, once it has arrived whole. It is taken from the socket, and the preamble with it.
std::optional<std::string> takeLoginText(Socket& socket) {
    const std::string_view bytes = socket.received();
    const std::size_t preambleEnd = bytes.find(endOfPreamble);
    if (preambleEnd == std::string_view::npos)
        return std::nullopt;
    const std::size_t textStart = preambleEnd + endOfPreamble.size() + 2;
    if (bytes.size() < textStart)
        return std::nullopt;
    const std::size_t length = fromBigEndian(bytes.substr(textStart - 2, 2));
    if (bytes.size() < textStart + length)
        return std::nullopt;
    socket.take(textStart);
    return socket.take(length);
}

std::optional<LoginLine> parseLogin(std::string_view text) {
    const std::vector<std::string> items = split(text, ",");
    if (items.size() != 4 || items[0] != "a")
        return std::nullopt;
    return LoginLine{items[1], items[2], static_cast<int>(parseInteger(items[3]).value_or(0))};
}

} // namespace

Session::Session(Server& server, std::unique_ptr<Socket> socket) : _server(server), _socket(std::move(socket)) {
    _socket->addEventListener(Socket::data, this, &Session::read);
    _socket->addEventListener(Socket::closed, this, &Session::close);
    _socket->addEventListener(Socket::failed, this, &Session::close);
}

void Session::read() {
    if (!_hasLoginLine)
        readLogin();
    if (!_hasLoginLine)
        return;
    _line.append(_socket->take());
    while (const auto frame = _line.next()) {
        const auto request = _server.registry().messageOf(*frame);
        if (request && isLoggedIn())
            carryOut(*request);
    }
    if (_line.isBroken())
        close();
}

void Session::readLogin() {
    const auto text = takeLoginText(*_socket);
    if (!text && _socket->received().size() <= longestGreeting)
        return;
    const auto login = parseLogin(text.value_or(""));
    if (!login)
        return close();
    _hasLoginLine = true;
    if (_server.onLogin)
        _server.onLogin(*login);
    if (!_server.mischief.ignoresLogins)
        judge(*login);
}

void Session::judge(const LoginLine& login) {
    switchCipher(login.userId); // also for a refusal: a client that reconnects still runs its old cipher
    if (_server.mischief.verdict) {
        send(*_server.mischief.verdict);
        return;
    }

    if (Player* player = _server.admit(login)) {
        if (Session* earlier = _server.sessionOf(player->id()))
            earlier->close();
        _player = player;
        player->set_logins(player->logins() + 1);
        _server.players().save(*player);
    }
    wire::RseAuthState verdict;
    verdict.set_pass(isLoggedIn());
    send(verdict);
}

void Session::carryOut(const wire::Message& request) {
    if (_server.onRequest)
        _server.onRequest(request);
    if (_server.mischief.dropsLineAt.contains(request.GetDescriptor()))
        return close();
    if (_server.mischief.ignored.contains(request.GetDescriptor()))
        return;
    guarded([&] { _server.answers().answer(*this, request); });
    _server.players().save(*_player);
}

void Session::switchCipher(const std::string& loginId) {
    wire::RseDummy cipher;
    cipher.set_enable(true);
    cipher.set_some(toHex(secureRandomBytes(8)));
    send(cipher);
    _line.startCipher(loginId, cipher.some());
}

bool Session::send(const wire::Message& message) {
    if (_server.mischief.sendsUnknownIds)
        sendFrame({.id = unknownId, .body = "no such message"});
    if (sendFrame(_server.registry().frameOf(message)))
        return true;
    warn("server: " + message.GetTypeName() + " is too long for a frame");
    return false;
}

bool Session::sendFrame(Frame frame) {
    frame.index = _framesSent + 1;
    auto bytes = _line.pack(std::move(frame));
    if (!bytes)
        return false;
    ++_framesSent;
    sendBytes(std::move(*bytes));
    return true;
}

void Session::sendBytes(std::string bytes) {
    _outbox.push_back({Clock::now() + _server.mischief.delay, std::move(bytes)});
    if (!_nextParcel.isRunning())
        flush();
}

void Session::flush() {
    const std::size_t pieceSize = _server.mischief.pieceSize;
    while (!_outbox.empty()) {
        Parcel& parcel = _outbox.front();
        if (parcel.due > Clock::now())
            return _nextParcel.once(parcel.due - Clock::now(), [this] { flush(); });
        const std::size_t size = pieceSize > 0 ? pieceSize : parcel.bytes.size();
        _socket->send(std::string_view(parcel.bytes).substr(0, size));
        if (parcel.bytes.erase(0, size).empty())
            _outbox.pop_front();
        if (pieceSize > 0)
            return _nextParcel.once(1us, [this] { flush(); });
    }
}

void Session::close() {
    _isOpen = false;
    _socket->close();
}

} // namespace server
