#include "server/line/Session.h"

#include "net/PkgHead.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Network.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/line/Refusal.h"
#include "server/world/Neighbours.h"

using namespace platform;

namespace server {
namespace {

constexpr std::string_view endOfPreamble = "\r\n\r\n";
constexpr std::size_t longestGreeting = 1024; ///< preamble and login line
constexpr Duration patience = 30s;
constexpr int framesATurn = 5;
constexpr int mostUnderWay = 50; ///< requests that a game has sent and not had answered
constexpr std::size_t mostUnread = 1 << 20, mostUnheard = 4 << 20; ///< bytes; a game leaves far fewer, either way
constexpr int unknownId = 556;

/// As far as it has come. A web page can have the browser send almost anything to this port, but no such first line.
bool isForGateway(std::string_view greeting) {
    return LoginLine::gatewayLine.starts_with(greeting.substr(0, LoginLine::gatewayLine.size()));
}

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
    _socket->addEventListener(Socket::closed, this, &Session::finish);
    _socket->addEventListener(Socket::failed, this, &Session::finish);
    _patience.once(patience, [this] { close(); });
}

void Session::read() {
    if (!_hasLoginLine)
        readLogin();
    if (!_hasLoginLine)
        return;
    if (!_awaitsTurn)
        takeTurn();
}

/// A few frames, and then the other lines come first.
void Session::takeTurn() {
    _awaitsTurn = false;
    if (_socket->received().size() > mostUnread || _socket->unsent() > mostUnheard)
        return close();
    if (!carryOutNext(framesATurn))
        return;
    _awaitsTurn = true;
    Network::afterOthers(this, [this] { takeTurn(); });
}

/// The line has ended. What a game has asked for until then still counts; of a flood, the rest does not.
void Session::finish() {
    carryOutNext(mostUnderWay);
    close();
}

/// False if fewer have come.
bool Session::carryOutNext(int frames) {
    for (int count = 0; count < frames; ++count) {
        const auto frame = _isOpen ? nextFrame() : std::nullopt;
        if (!frame)
            return false;
        const auto request = _server.registry().messageOf(*frame);
        if (request && isLoggedIn())
            carryOut(*request);
    }
    return true;
}

std::optional<Frame> Session::nextFrame() {
    if (auto frame = _line.next())
        return frame;
    _line.append(_socket->take());
    auto frame = _line.next();
    if (_line.isBroken())
        close();
    return frame;
}

void Session::readLogin() {
    if (!isForGateway(_socket->received()))
        return close();
    const auto text = takeLoginText(*_socket);
    if (!text && _socket->received().size() <= longestGreeting)
        return;
    const auto login = parseLogin(text.value_or(""));
    if (!login)
        return close();
    _hasLoginLine = true;
    _patience.stop();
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

    const Server::Admission admission = _server.admit(login);
    wire::RseAuthState verdict;
    verdict.set_pass(admission.player != nullptr);
    if (!admission.player) {
        send(verdict);
        return;
    }
    _isReconnect = admission.isReconnect;
    if (Session* earlier = _server.sessionOf(admission.player->id()))
        earlier->handOver();
    holdBack([&] {
        letIn(admission.player->id());
        send(verdict);
    });
    if (isLoggedIn())
        keepAndConfirm(OwnRecord::Changed);
}

void Session::letIn(std::int64_t playerId) {
    Player& player = _server.change(playerId);
    if (const auto lineLost = _server._linesLost.extract(player.id()))
        _hasMissedNews = _isReconnect && player.clock() > lineLost.mapped();
    // Who was away loads his base, which tells what has happened. Who has only lost the line still has it on the
    // screen: for him that time passes with the session's first second, and so with its pushes.
    if (!_isReconnect)
        catchUp(_server, player);
    _player = &player;
    _hostId = player.id();
    player.set_logins(player.logins() + 1);
    player.set_login_before(player.last_login());
    player.set_last_login(unixTime());
    _nextSecond.every(1s, [this] { passSecond(); });
}

/// The player goes on with another line, in most cases from another window.
void Session::handOver() {
    carryOutNext(mostUnderWay);
    if (isLoggedIn())
        leave();
    if (isLoggedIn())
        turnAway(Verdict::LoggedInElsewhere);
}

/// The line stays open, so that the client shows the reason and does not reconnect.
void Session::turnAway(Verdict reason) {
    _player = nullptr;
    wire::RseAuthState verdict;
    verdict.set_type(static_cast<int>(reason));
    send(verdict);
}

Player* Session::otherPlayer(std::int64_t id) {
    const Player* known = _server.players().find(id);
    if (!known || !canMeet(*_player, *known))
        return nullptr;
    Player& other = _server.change(id);
    catchUp(_server, other);
    return &other;
}

bool Session::isAtHome() const {
    return _hostId == _player->id();
}

const Player* Session::host() const {
    return _computerHost ? _computerHost.get() : _server.players().find(_hostId);
}

Player& Session::hostToChange() {
    return _computerHost ? *_computerHost : _server.change(_hostId);
}

const Player* Session::goTo(std::int64_t baseId) {
    _server.answers().run(&Hooks::leave, *this);
    std::shared_ptr<Player> computerHost = makeComputerHost(baseId);
    const Player* owner = _server.players().find(baseId);
    if (!computerHost && !(owner && canMeet(*_player, *owner)))
        return nullptr;
    if (computerHost)
        catchUp(_server, *computerHost);
    else
        _server.catchUp(baseId);
    _hostId = baseId;
    _computerHost = std::move(computerHost);
    return host();
}

std::shared_ptr<Player> Session::makeComputerHost(std::int64_t baseId) const {
    for (const Hooks& hooks : _server.answers().hooks()) {
        if (auto owner = hooks.computerBase ? hooks.computerBase(_server, *_player, baseId) : std::nullopt) {
            owner->set_id(baseId);
            return std::make_shared<Player>(std::move(*owner));
        }
    }
    return nullptr;
}

void Session::carryOut(const wire::Message& request) {
    if (_server.onRequest)
        _server.onRequest(request);
    if (_server.mischief.dropsLineAt.contains(request.GetDescriptor()))
        return close();
    if (_server.mischief.ignored.contains(request.GetDescriptor()))
        return;
    bool bringsNews = false;
    std::string before;
    const bool isDone = holdBack([&] {
        catchUp(_server, *_player);
        bringsNews = !_heldBack.empty();
        before = _player->SerializeAsString();
        _server.answers().answer(*this, request);
    });
    if (!isDone || (_server.mischief.refusal && refuse(request, *_server.mischief.refusal)))
        return;
    const bool hasChanged = bringsNews || _player->SerializeAsString() != before;
    if (_server.mischief.dropsLineAfter.contains(request.GetDescriptor()))
        close();
    keepAndConfirm(hasChanged ? OwnRecord::Changed : OwnRecord::OnlyOlder);
}

/// Takes back what was done and says no. False, and no change, if no answer to the request can say so.
bool Session::refuse(const wire::Message& request, int code) {
    for (const HeldFrame& held : _heldBack | std::views::reverse) {
        const auto answer = held.to == this ? _server.registry().messageOf(held.frame) : nullptr;
        const auto refusal = answer ? refusalOf(request, *answer, code) : nullptr;
        if (!refusal)
            continue;
        takeBack();
        return send(*refusal);
    }
    return false;
}

bool Session::change(const std::function<void()>& work) {
    if (!holdBack(work))
        return false;
    keepAndConfirm(OwnRecord::Changed);
    return isLoggedIn();
}

void Session::passSecond() {
    if (!isLoggedIn())
        return _nextSecond.stop();
    const bool isDone = holdBack([&] { catchUp(_server, *_player); });
    if (isDone && !_heldBack.empty())
        keepAndConfirm(OwnRecord::Changed);
}

/// False if the work has failed halfway. Nothing of it is left then.
bool Session::holdBack(const std::function<void()>& work) {
    bool isDone = false;
    Session* const outer = std::exchange(_server._sessionAtWork, this);
    guarded([&] {
        work();
        isDone = true;
    });
    _server._sessionAtWork = outer;
    if (!isDone)
        takeBack();
    return isDone;
}

/// Time that only counts down is not worth a write, which takes a frame: the record on the disk leads to the same.
void Session::keepAndConfirm(OwnRecord own) {
    std::vector<const Player*> players(_othersChanged.begin(), _othersChanged.end());
    if (own == OwnRecord::Changed) {
        _player->set_last_seen(unixTime());
        players.push_back(_player);
    }
    if (!_server.keep(players)) {
        takeBack();
        return turnAway(Verdict::RecordNotKept);
    }
    _othersChanged.clear();
    _othersOlder.clear();
    for (auto& [to, frame] : std::exchange(_heldBack, {})) {
        if (to)
            to->sendFrame(std::move(frame));
    }
}

void Session::takeBack() {
    _heldBack.clear();
    if (_player)
        _server.players().revert(*_player);
    for (std::set<Player*>* others : {&_othersChanged, &_othersOlder}) {
        for (Player* other : std::exchange(*others, {}))
            _server.players().revert(*other);
    }
    _server.guilds().revertChanges();
}

void Session::switchCipher(const std::string& loginId) {
    wire::RseDummy cipher;
    cipher.set_enable(true);
    cipher.set_some(toHex(secureRandomBytes(8)));
    send(cipher);
    _line.startCipher(loginId, cipher.some());
}

bool Session::send(const wire::Message& message) {
    std::unique_ptr<wire::Message> spoiled;
    if (_server.mischief.spoils) {
        spoiled.reset(message.New());
        spoiled->CopyFrom(message);
        _server.mischief.spoils(*spoiled);
    }
    Frame frame = _server.registry().frameOf(spoiled ? *spoiled : message);
    if (frame.body.size() > PkgHead::longestBody) {
        warn("server: " + message.GetTypeName() + " is too long for a frame");
        return false;
    }
    if (_server.mischief.sendsUnknownIds)
        sendFrame({.id = unknownId, .body = "no such message"});
    sendFrame(std::move(frame));
    return true;
}

void Session::sendFrame(Frame frame) {
    if (Session* atWork = _server._sessionAtWork)
        return atWork->_heldBack.push_back({this, std::move(frame)});
    frame.index = ++_framesSent;
    sendBytes(_line.pack(std::move(frame)).value());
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
    const bool wasLoggedIn = isLoggedIn();
    if (wasLoggedIn && isAtHome())
        _server._linesLost[_player->id()] = unixTime();
    _isOpen = false;
    _socket->close();
    if (wasLoggedIn)
        leave();
}

void Session::leave() {
    change([this] { _server.answers().run(&Hooks::leave, *this); });
}

} // namespace server
