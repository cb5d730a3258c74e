#pragma once

#include "launcher/rules/ReconnectSecrets.h"
#include "net/LoginLine.h"
#include "net/ProtocolMgr.h"
#include "server/Mischief.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/Realm.h"
#include "server/answers/Answers.h"
#include "server/guilds/Guilds.h"
#include "server/line/Session.h"
#include "server/players/Players.h"
#include "server/web/Endpoints.h"

namespace server {

/// The game's own server: web endpoints and static files on one port, the game line on another, both on loopback.
/// It runs from the moment it is made, in its maker's thread, whenever `platform::Network` is moved along.
///
///     Server server({.folder = Folders::storage() / "server"});
///     Player& player = server.players().create("Monty");
///     const std::string secret = server.issueSecret(player); // with the id and `gamePort()`, all a client needs
class Server : public platform::Tracked {
public:
    static constexpr const char* host = "127.0.0.1";

    struct Options {
        std::filesystem::path folder; ///< for all that outlasts a run
        int webPort = platform::Listener::anyFreePort;
        int gamePort = platform::Listener::anyFreePort;
        /// The data tables that clients download at their login; those of `assets/tables/` if empty.
        std::filesystem::path tables;
    };

    /// Throws `RecordsUnavailable`, and another `std::runtime_error` if a port cannot be had.
    explicit Server(Options options);
    Server(const Server&) = delete;
    Server& operator=(const Server&) = delete;

    const Options& options() const { return _options; }
    /// "http://127.0.0.1:PORT/"
    std::string webAddress() const { return _web.address(); }
    /// Below it lie the files of `assets/`.
    std::string assetAddress() const { return webAddress() + "assets/"; }
    int webPort() const { return _web.port(); }
    int gamePort() const { return _options.gamePort; }
    /// What its own client has to know of this operator, by the names in `Deployment`. The secrets among them are new
    /// in every run, and nobody else is told.
    std::map<std::string, std::string> settingsForClient() const;

    /// With only one, clients offer no choice.
    std::vector<Realm> realms = usualRealms;
    /// Whoever enters a realm for the first time gets the veteran's record in place of a newcomer's.
    bool makesVeterans = false;
    /// Such a player finds the starter base, and the tutorial behind them.
    bool skipsTutorial = false;
    /// How paid draws are offered to those who log in from now on.
    struct Offers {
        bool takeAlternativeForm = false; ///< as the second layout of the weapon centre's explore tab
        bool bringExtras = true;          ///< an item on top of each draw
    } offers;
    /// Clients without a social network may play with the stand-in, whose tokens are kept like passwords.
    bool offersSocialNetwork = true;
    const Records& records() const { return _records; }
    Accounts& accounts() { return _accounts; }
    Players& players() { return _players; }
    const Players& players() const { return _players; }
    Guilds& guilds() { return _guilds; }
    /// The only way to a player who can be changed, but for a session's own. If it is the work of a session that does
    /// so, he is written or taken back together with the rest.
    Player& change(std::int64_t playerId);
    /// Brings one up to this moment who is only looked at. If the work of the session fails, that is taken back too.
    const Player& catchUp(std::int64_t playerId);
    /// Writes these players, and what has changed of guilds and accounts: all or, with false, none of it.
    bool keep(const std::vector<const Player*>& players);
    /// What a login on the web hands out for the game line. It replaces the player's earlier one and ends with the run.
    std::string issueSecret(const Player& player);
    struct Admission {
        const Player* player = nullptr; ///< null if the secret is wrong
        /// He has only lost his line, for he shows his own secret once more, or one of those that the operator's
        /// clients share for this. These bring back only players who have shown their own in this run.
        bool isReconnect = false;
    };
    Admission admit(const LoginLine& login);
    /// Null unless the player is logged in.
    Session* sessionOf(std::int64_t playerId);
    /// Without a line for less than a minute. A client that loses it at home takes it up again by itself, and has to
    /// hear of all that happens meanwhile.
    bool isExpectedBack(std::int64_t playerId) const;
    /// Logged in, or expected back.
    bool isPresent(std::int64_t playerId) { return sessionOf(playerId) || isExpectedBack(playerId); }
    /// To a player who is logged in; one who is away misses it. During a request it is held back with the answer.
    void push(std::int64_t playerId, const wire::Message& message);
    /// To this player and all whom he can meet.
    void pushAround(const Player& player, const wire::Message& message);

    const PkgMap& registry() const { return _protocol.GetPkgMap(); }
    Answers& answers() { return _answers; }
    Endpoints& endpoints() { return _endpoints; }

    // For tests.

    Mischief mischief;
    /// Hear what arrives, before it is answered.
    std::function<void(const HttpServer::Request&)> onWebRequest;
    std::function<void(const LoginLine&)> onLogin;
    std::function<void(const wire::Message&)> onRequest;

    void dropLines();
    /// Connections are refused until the port is opened again; those that exist stay.
    void closeGamePort();
    void openGamePort();

private:
    friend class Session;

    void serveWeb(const HttpServer::Request& request, HttpServer::Reply reply);

    Options _options;
    ProtocolMgr _protocol;
    Records _records;
    Accounts _accounts;
    Players _players;
    Guilds _guilds;
    const ReconnectSecrets _reconnectSecrets;
    std::map<std::int64_t, std::string> _issuedSecrets, _shownSecrets; ///< by player
    Answers _answers;
    Endpoints _endpoints;
    std::list<Session> _sessions;
    std::map<std::int64_t, std::int64_t> _linesLost; ///< the moments when players lost theirs at home
    Session* _sessionAtWork = nullptr;               ///< it holds back all that is sent meanwhile, to whomever
    platform::Timer _copying;
    HttpServer _web;
    std::optional<platform::Listener> _gameDoor;
};

} // namespace server
