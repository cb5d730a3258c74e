/*
 * Joins the web endpoints, the game line and the stored records. A secret from issueSecret is
 * checked by admit when a login line arrives, and sessionOf then finds the player's open line for
 * push. While a session is at work, change and catchUp note in it which other players they touch,
 * so that it can write or restore them. Lasting changes go through keep, which gathers players,
 * guilds and accounts into one write and confirms them only if that succeeds.
 */
#include "server/Server.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Folders.h"
#include "server/Time.h"
#include "server/records/OpenRecords.h"
#include "server/world/Neighbours.h"
#include "server/world/PartedRealms.h"

using namespace platform;

namespace server {
namespace {

constexpr std::size_t mostLines = 200;

std::string newSecret() {
    std::string secret = secureRandomBytes(13);
    // A byte of 203 gives 203 % 10 = 3. Without the inner cast, bytes from 128 up would be
    // negative where char is signed, and the result might be no digit.
    for (char& digit : secret)
        digit = static_cast<char>('0' + static_cast<unsigned char>(digit) % 10);
    return secret;
}

} // namespace

Server::Server(Options options)
    : _options(std::move(options)), _records(openRecords(_options.folder)), _accounts(_records), _players(_records),
      _guilds(_records), _reconnectSecrets{.usual = newSecret(), .byHand = newSecret()},
      _web(_options.webPort, std::bind_front(&Server::serveWeb, this)) {
    if (_options.tables.empty())
        _options.tables = Folders::application() / "assets/tables";
    partRealms(*this);
    _copying.every(1h, [this] { copyDaily(_records, _options.folder); });
    openGamePort();
}

std::map<std::string, std::string> Server::settingsForClient() const {
    return {{Deployment::operatorAddress, webAddress()},
            {Deployment::hasPlayers, _players.all().empty() ? "" : "yes"},
            {ReconnectSecrets::usualSetting, _reconnectSecrets.usual},
            {ReconnectSecrets::byHandSetting, _reconnectSecrets.byHand}};
}

std::string Server::issueSecret(const Player& player) {
    return _issuedSecrets[player.id()] = newSecret();
}

Server::Admission Server::admit(const LoginLine& login) {
    const Player* player = _players.find(parseInteger(login.userId).value_or(0));
    const auto issued = player ? _issuedSecrets.find(player->id()) : _issuedSecrets.end();
    if (issued == _issuedSecrets.end())
        return {};
    if (isSameSecret(login.secret, issued->second)) {
        // The first showing of a newly issued secret replaces whatever was noted before and counts
        // as a fresh login; showing the same one again counts as a reconnect.
        const std::string before = std::exchange(_shownSecrets[player->id()], login.secret);
        return {.player = player, .isReconnect = before == login.secret};
    }
    const bool isShared =
        isSameSecret(login.secret, _reconnectSecrets.usual) || isSameSecret(login.secret, _reconnectSecrets.byHand);
    return isShared && _shownSecrets.contains(player->id()) ? Admission{player, true} : Admission{};
}

Session* Server::sessionOf(std::int64_t playerId) {
    for (Session& session : _sessions) {
        if (session.isLoggedIn() && session.player().id() == playerId)
            return &session;
    }
    return nullptr;
}

bool Server::isExpectedBack(std::int64_t playerId) const {
    constexpr std::int64_t patience = 60;
    const auto lost = _linesLost.find(playerId);
    // A line lost at second 1000 is awaited from 1000 to 1059. The lower bound ends the wait if
    // the clock has been set back to before the loss.
    return lost != _linesLost.end() && unixTime() >= lost->second && unixTime() < lost->second + patience;
}

Player& Server::change(std::int64_t playerId) {
    Player& player = _players.record(playerId);
    if (_sessionAtWork)
        _sessionAtWork->_othersChanged.insert(&player);
    return player;
}

const Player& Server::catchUp(std::int64_t playerId) {
    Player& player = _players.record(playerId);
    if (_sessionAtWork)
        _sessionAtWork->_othersOlder.insert(&player);
    // Inside this member the bare name would find only the member itself, so the free function
    // needs its qualifier.
    server::catchUp(*this, player);
    return player;
}

bool Server::keep(const std::vector<const Player*>& players) {
    Records::Rows rows = _guilds.changes();
    rows.merge(_accounts.changes());
    rows.merge(_players.newcomers());
    // Assigned after the merges, so that a player's present state replaces a newcomer's row of the
    // same name.
    for (const Player* player : players)
        rows[Players::recordName(player->id())] = player->SerializePartialAsString();
    if (mischief.cannotKeep || !_records.write(rows))
        return false;
    // Reached only after a successful write; a failed one leaves all three unconfirmed.
    _guilds.confirmChanges();
    _accounts.confirmChanges();
    _players.confirmNewcomers();
    return true;
}

void Server::push(std::int64_t playerId, const wire::Message& message) {
    if (Session* session = sessionOf(playerId))
        session->send(message);
}

void Server::pushAround(const Player& player, const wire::Message& message) {
    for (Session& session : _sessions) {
        if (session.isLoggedIn() && canMeet(player, session.player()))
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
        // Closed sessions stay in the list until the next connection clears them out here.
        _sessions.remove_if([](const Session& session) { return !session.isOpen(); });
        _sessions.emplace_back(*this, std::move(socket));
        if (_sessions.size() > mostLines) // all others may be logged in: then this one has to go
            std::ranges::find_if_not(_sessions, &Session::isLoggedIn)->close();
    });
    // Keeps the port actually obtained, so that opening again after closeGamePort asks for the
    // same number and not for any free one.
    _options.gamePort = _gameDoor->port();
}

void Server::serveWeb(const HttpServer::Request& request, HttpServer::Reply reply) {
    if (onWebRequest)
        onWebRequest(request);
    if (mischief.deadPaths.contains(request.path))
        return reply.hangUp();
    // The request is carried out before any delay, so webDelay holds back only the reply and not
    // its effects.
    HttpServer::Answer answer = _endpoints.answer(*this, request);
    if (mischief.webDelay == Duration::zero())
        return reply.send(answer);
    Clock::after(mischief.webDelay, this, [reply, answer = std::move(answer)] { reply.send(answer); });
}

} // namespace server
