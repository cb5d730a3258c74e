#include "server/Server.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Folders.h"
#include "server/records/OpenRecords.h"

using namespace platform;

namespace server {

Server::Server(Options options)
    : _options(std::move(options)), _records(openRecords(_options.folder)), _accounts(_records), _players(_records),
      _guilds(_records), _web(_options.webPort, std::bind_front(&Server::serveWeb, this)) {
    if (_options.tables.empty())
        _options.tables = Folders::application() / "assets/tables";
    openGamePort();
}

std::string Server::issueSecret(const Player& player) {
    constexpr int digits = 13;
    std::string secret = secureRandomBytes(digits);
    for (char& digit : secret)
        digit = static_cast<char>('0' + static_cast<unsigned char>(digit) % 10);
    return _secrets[player.id()] = secret;
}

Player* Server::admit(const LoginLine& login) {
    Player* player = _players.find(parseInteger(login.userId).value_or(0));
    if (!player)
        return nullptr;
    const auto own = _secrets.find(player->id());
    if (own != _secrets.end() && isSameSecret(login.secret, own->second))
        return player;
    // The protocol has all clients reconnect with the same two secrets. They open no account that was never entered.
    const ReconnectSecrets& shared = _options.reconnectSecrets;
    const bool isReconnect = isSameSecret(login.secret, shared.usual) || isSameSecret(login.secret, shared.byHand);
    return isReconnect && !login.secret.empty() && player->logins() > 0 ? player : nullptr;
}

Session* Server::sessionOf(std::int64_t playerId) {
    for (Session& session : _sessions) {
        if (session.isLoggedIn() && session.player().id() == playerId)
            return &session;
    }
    return nullptr;
}

void Server::alsoKeep(Player& player) {
    _sessionAtWork->_othersChanged.insert(&player);
}

bool Server::keep(const std::vector<const Player*>& players) {
    Records::Rows rows = _guilds.changes();
    rows.merge(_accounts.changes());
    for (const Player* player : players)
        rows[Players::recordName(player->id())] = player->SerializePartialAsString();
    if (mischief.cannotKeep || !_records.write(rows))
        return false;
    _guilds.confirmChanges();
    _accounts.confirmChanges();
    return true;
}

void Server::push(std::int64_t playerId, const wire::Message& message) {
    if (Session* session = sessionOf(playerId))
        session->send(message);
}

void Server::pushToAll(const wire::Message& message) {
    for (Session& session : _sessions) {
        if (session.isLoggedIn())
            session.send(message);
    }
}

void Server::dropLines() {
    for (Session& session : _sessions)
        session.close();
}

void Server::closeGamePort() {
    _gameDoor.reset();
}

void Server::openGamePort() {
    _gameDoor.emplace(_options.gamePort, [this](std::unique_ptr<Socket> socket) {
        _sessions.remove_if([](const Session& session) { return !session.isOpen(); });
        _sessions.emplace_back(*this, std::move(socket));
    });
    _options.gamePort = _gameDoor->port();
}

void Server::serveWeb(const HttpServer::Request& request, HttpServer::Reply reply) {
    if (onWebRequest)
        onWebRequest(request);
    if (mischief.deadPaths.contains(request.path))
        return reply.hangUp();
    HttpServer::Answer answer = _endpoints.answer(*this, request);
    if (mischief.webDelay == Duration::zero())
        return reply.send(answer);
    Clock::after(mischief.webDelay, this, [reply, answer = std::move(answer)] { reply.send(answer); });
}

} // namespace server
