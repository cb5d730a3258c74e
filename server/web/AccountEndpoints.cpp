// The account server: login, the list of realms, the way to the game line, registration and head pictures.

#include "launcher/rules/LocalToken.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/graphics/Image.h"
#include "platform/graphics/ImageFiles.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/PreparedGuilds.h"
#include "server/prepared/Veteran.h"
#include "server/tutorial/Tutorial.h"

using namespace platform;

namespace server {
namespace {

using Request = HttpServer::Request;
using Answer = HttpServer::Answer;

constexpr int longestName = 64;
constexpr int headPictureSide = 100;
constexpr std::size_t largestHeadPicture = 64 << 10; ///< packed as well as unpacked; the client's take 40 KB at most

/// Names travel in replies that commas divide, and are stored as UTF-8.
bool isUsableName(const std::string& name) {
    // The byte must be unsigned: as a signed char, each byte of a letter beyond ASCII would be
    // negative, count as less than a space and be refused.
    const auto isOdd = [](unsigned char byte) { return byte < ' ' || byte == ','; };
    // The length is in UTF-16 units, not bytes. The way to code points and back changes malformed
    // UTF-8, so only a name that comes out the same is accepted.
    return !name.empty() && utf16Length(name) <= longestName && std::ranges::none_of(name, isOdd) &&
           toUtf8(toCodePoints(name)) == name;
}

// A guest has no password. His token is worked out again from the openid that he sends and must
// match.
bool isGuest(const Request& request) {
    const std::string openid = request.field("openid");
    return request.field("source") == "local" && !openid.empty() &&
           isSameSecret(request.field("token"), localToken(openid));
}

bool isOfSocialNetwork(const Server& server, const Request& request) {
    return server.offersSocialNetwork && request.field("source") == "facebook" &&
           isUsableName(request.field("openid")) && !request.field("token").empty();
}

// The source field says how the caller proves who he is: by the social network, by name and
// password, or as a guest. Null means that none of them holds, and login answers with an error.
Account* whoAsks(Server& server, const Request& request) {
    if (isOfSocialNetwork(server, request))
        return server.accounts().logInSocially(request.field("openid"), request.field("token"));
    if (request.field("source") == "regist")
        return server.accounts().logIn(request.field("openid"), request.field("token"));
    return isGuest(request) ? &server.accounts().ofGuest(request.field("openid")) : nullptr;
}

int realmToOffer(const Server& server, const Account& account) {
    // The last realm is offered as long as it exists. Without any realms it is returned as well,
    // since max must not be given an empty range.
    if (std::ranges::count(server.realms, account.lastRealm, &Realm::id) > 0 || server.realms.empty())
        return account.lastRealm;
    // Compares a yes or no, and the first of equals wins: this is the first recommended realm, or
    // simply the first if none is recommended.
    return std::ranges::max(server.realms, {}, &Realm::isRecommended).id;
}

Answer listRealms(Server& server, const Account& account, const Request& request) {
    std::string list;
    for (const Realm& realm : server.realms) {
        const std::string state = std::to_string(static_cast<int>(realm.state));
        // Colons divide the parts of a realm and a comma ends each realm, such as "3:North:1:0,"
        // for realm 3 in state 1 that is not recommended.
        list += join({std::to_string(realm.id), realm.name, state, realm.isRecommended ? "1" : "0"}, ":") + ",";
    }
    const int offered = realmToOffer(server, account);
    // The plain reply puts the offered realm in front of the list; the other one gives it a field
    // of its own.
    if (request.field("json") != "true")
        return {.body = std::to_string(offered) + "," + list};

    // An account that has not played on the offered realm has no player there, and its uid is left
    // empty.
    const auto player = account.players.find(offered);
    const Json reply{
        {"serverlist", list},
        {"lastserverid", offered},
        {"u", account.id},
        {"uid", player == account.players.end() ? "" : std::to_string(player->second)},
        {"email", account.name},
        {"local", request.field("source") == "local" ? request.field("openid") : ""},
        {"platid", account.socialId},
    };
    // Replacing malformed UTF-8 matters here, because by default the library throws when it meets
    // some.
    return {.contentType = "application/json", .body = reply.dump(-1, ' ', false, Json::error_handler_t::replace)};
}

// An account has one player on each realm. The first visit makes him, as a veteran or with the
// tutorial, as the server is set; later visits find him by the id stored in the account.
Player& playerOn(Server& server, Account& account, const Realm& realm) {
    if (const auto known = account.players.find(realm.id); known != account.players.end())
        return server.change(known->second);
    Player& player = server.players().create();
    if (server.makesVeterans) {
        const std::string firstName = player.name();
        makeVeteran(player);
        // Becoming a veteran may change the name. If a search for the new name leads to another
        // player, the first name comes back, so that a name still finds its own bearer.
        if (server.players().named(player.name()) != &player)
            player.set_name(firstName);
        giveVeteranGuild(server.guilds(), player);
    } else if (!server.skipsTutorial) {
        beginTutorial(player);
    }
    player.set_realm(realm.id);
    // Without this entry the next visit would make yet another player.
    account.players[realm.id] = player.id();
    return player;
}

/// Account, host, port, player, secret, first login, platform friends, VIP club, nothing, account name.
Answer wayToLine(Server& server, const Account& account, const Player& player) {
    // The reply is read by position, so the empty items must stay in their places.
    const bool hasJoinedClub = player.social().membership().has_club_contact();
    return {.body = join({account.id, Server::host, std::to_string(server.gamePort()), std::to_string(player.id()),
                          server.issueSecret(player), player.logins() == 0 ? "1" : "0", "", hasJoinedClub ? "1" : "0",
                          "", account.name},
                         ",")};
}

Answer enterRealm(Server& server, Account& account, const Realm& realm) {
    const Player& player = playerOn(server, account, realm);
    // realmToOffer reads this at the next login.
    server.accounts().change(account).lastRealm = realm.id;
    server.keep({&player}); // if it fails, the login on the game line tries again, and says so
    return wayToLine(server, account, player);
}

/// To the client, any reply of three items or more is a yes.
Answer renamePlayer(Server& server, Player& player, const std::string& name) {
    if (!isUsableName(name))
        return {.body = "error on nickname"};
    // A player who asks for the name that he already bears is not in his own way.
    if (const Player* bearer = server.players().named(name); bearer && bearer != &player)
        return {.body = "error on nickname exist"};
    const std::string oldName = player.name();
    player.set_name(name);
    // If storing fails, the old name is put back, so that the player in memory does not bear a
    // name that the client was told is refused. The error texts have no comma and so count as a
    // single item.
    if (!server.keep({&player})) {
        player.set_name(oldName);
        return {.body = "error on storage"};
    }
    return {.body = join({"ok", std::to_string(player.id()), name}, ",")};
}

/// To the client, any reply without "error" is a yes.
Answer bindSocialAccount(Server& server, const Request& request) {
    const std::string socialId = request.field("openid"), token = request.field("token");
    Accounts& accounts = server.accounts();
    Account* account = accounts.withId(request.field("bind"));
    const Account* holder = accounts.withSocialId(socialId);
    // If the social account is already known here, its token must also log in. Without a holder
    // this step is skipped, and the token goes to bind below.
    if (!account || !isOfSocialNetwork(server, request) || (holder && !accounts.logInSocially(socialId, token)))
        return {.body = "error on login"};
    // Binding the same pair again is answered as a success and changes nothing; a social account
    // that belongs to another is refused.
    if (holder)
        return {.body = holder == account ? "ok" : "error on account is bound"};
    // An account keeps the first social account that it was bound to.
    if (!account->socialId.empty())
        return {.body = "error account already bind"};
    return {.body = accounts.bind(*account, socialId, token) ? "ok" : "error on storage"};
}

/// One script for four requests, told apart by their fields.
Answer login(Server& server, const Request& request) {
    // Comes before whoAsks because this request names its account by id and is checked in its own
    // way.
    if (request.fields.contains("bind"))
        return bindSocialAccount(server, request);
    Account* account = whoAsks(server, request);
    if (!account)
        return {.body = "error on login"};
    if (!request.fields.contains("serverid"))
        return listRealms(server, *account, request);

    // Text that is no number gives an empty value, which equals no realm's id, and so ends as an
    // error on the server.
    const auto realm = std::ranges::find(server.realms, parseInteger(request.field("serverid")), &Realm::id);
    if (realm == server.realms.end() || realm->state == Realm::State::Maintenance)
        return {.body = "error on server"};
    // The player is made here if the account has none on this realm yet, so a name can be chosen
    // before the first entry.
    if (request.fields.contains("nickname"))
        return renamePlayer(server, playerOn(server, *account, *realm), request.field("nickname"));
    return enterRealm(server, *account, *realm);
}

/// Gives a guest's account a name and a password.
Answer enrol(Server& server, const Request& request) {
    const std::string name = request.field("name"), password = request.field("pass");
    Account* account = server.accounts().withId(request.field("bind"));
    if (!account)
        return {.body = "error on account bind"};
    // An account that has a name already keeps it, with its password.
    if (!account->name.empty())
        return {.body = "error on user already regist"};
    if (server.accounts().named(name))
        return {.body = "error on mail exist"};
    // The tests stand before the call, so enrol runs only with a usable name and a password. A
    // failure of any of the three gives the same reply.
    if (!isUsableName(name) || password.empty() || !server.accounts().enrol(*account, name, password))
        return {.body = "error on accout create"};
    return {.body = "ok"};
}

// Named after the player's id, so that the picture stays with him when he changes his name.
std::filesystem::path headPictureFile(const Server& server, const Player& player) {
    return server.options().folder / "headpics" / (std::to_string(player.id()) + ".png");
}

/// The client has scaled it.
Answer keepHeadPicture(Server& server, const Request& request) {
    // The picture goes to the player of the caller's session; no field of the request can choose
    // another.
    const Session* session = sessionOfCaller(server, request);
    if (!session)
        return {.body = "error on login"};
    // Text that is not Base64 becomes an empty picture.
    const std::string bytes = fromBase64(request.field("image")).value_or("");
    // The order saves work: the packed length is tested first, then the unpacked one, then the
    // sides, and only what passes all three is decoded.
    const bool isAcceptable = bytes.size() <= largestHeadPicture && unpacksWithin(bytes, largestHeadPicture) &&
                              sizeOfPicture(bytes) == Size{headPictureSide, headPictureSide};
    const ImagePtr picture = isAcceptable ? Image::decode(bytes) : nullptr;
    if (!picture)
        return {.body = "error on picture"};
    // The picture is encoded anew as PNG, whatever format came in, so the content fits the file's
    // name and the type that headPicture sends.
    const bool isKept = Files::write(headPictureFile(server, session->player()), picture->encodePng());
    return {.body = isKept ? "ok" : "error on storage"};
}

// If the picture is not installed, the body is empty.
Answer preparedHead(const std::string& name) {
    return {.contentType = "image/jpeg",
            .body = Folders::readInstalled("assets/pictures/heads/" + name + ".jpg").value_or("")};
}

// The id is the file's name without its ending: 123 from "/headpics/123.png". A name that is no
// number becomes 0.
Answer headPicture(Server& server, const Request& request) {
    const std::int64_t id = parseInteger(std::filesystem::path(request.path).stem().string()).value_or(0);
    // Commanders have installed pictures, numbered by their distance from the first commander's
    // id: the one 7 beyond it gets 7.jpg. They are tested before the players are searched.
    if (isCommander(id))
        return preparedHead(std::to_string(id - commanderId(0)));
    const Player* player = server.players().find(id);
    if (!player)
        return Endpoints::notFound();
    if (auto png = Files::read(headPictureFile(server, *player)))
        return {.contentType = "image/png", .body = std::move(*png)};
    // A player who has sent no picture gets a common one if the server makes veterans.
    return server.makesVeterans ? preparedHead("veteran") : Endpoints::notFound();
}

} // namespace

void addAccountEndpoints(Endpoints& endpoints) {
    endpoints.set("/login_server.php", login);
    endpoints.set("/regist.php", enrol);
    endpoints.set("/headpic.php", keepHeadPicture);
    // This entry names a folder instead of one script, as headPicture takes the id from the path.
    endpoints.set("/headpics/", headPicture);
}

} // namespace server
