// Invitation codes, the VIP club's form, and a page in place of the outside platform's.

#include "features/social/rules/FriendRules.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/players/Goods.h"
#include "server/prepared/Commanders.h"

using namespace platform;

namespace server {
namespace {

/// For so long after the first day, a player may name who invited them.
constexpr std::int64_t timeToEnterCode = 7 * secondsInADay;

/// Null unless the account, whose id only its owner knows, has a player logged in on the realm.
Session* sessionOfAccount(Server& server, const Account* account, std::int64_t realm) {
    if (!account || !account->players.contains(static_cast<int>(realm)))
        return nullptr;
    return server.sessionOf(account->players.at(static_cast<int>(realm)));
}

// For writing only: the `mutable_` calls create the messages where they are missing. Readers go
// through `social().invitations()`, which gives default values and leaves the player as it was.
Invitations& invitationsOf(Player& player) {
    return *player.mutable_social()->mutable_invitations();
}

// Counted in seconds from `created()`. A code that comes in the very last second of the seven days
// is still accepted.
bool isTooLateForCode(const Player& player) {
    return unixTime() > player.created() + timeToEnterCode;
}

// Four numbers with commas between them: "1,3,2,0" is a player who has named an inviter, has
// invited three, was paid for two, and may still enter a code as far as time goes.
std::string invitationStatusOf(const Player& player) {
    const Invitations& invitations = player.social().invitations();
    return std::to_string(invitations.has_invited_by()) + ',' + std::to_string(invitations.invited()) + ',' +
           std::to_string(invitations.rewarded()) + ',' + std::to_string(isTooLateForCode(player));
}

std::string payForInvitations(Session& session) {
    Invitations& invitations = invitationsOf(session.player());
    // With 5 invited and 3 rewarded, two rewards are paid and `rewarded` becomes 5, so asking
    // again finds nothing unpaid.
    const int unpaid = invitations.invited() - invitations.rewarded();
    if (unpaid <= 0)
        return "error on no reward";
    invitations.set_rewarded(invitations.invited());
    grant(session, {.credits = std::int64_t{unpaid} * INVITATION_REWARD});
    return "ok";
}

// Writes to two players, and so runs inside `session->change`. All checks come before the first
// write, so a refusal leaves both as they were.
std::string enterInvitationCode(Session& session, std::int64_t inviterId) {
    Player& player = session.player();
    if (player.social().invitations().has_invited_by())
        return "error on exist invited";
    // Nobody can invite themselves, and a prepared commander cannot be named. A missing code
    // arrives here as 0.
    Player* inviter = inviterId == player.id() || isCommander(inviterId) ? nullptr : session.otherPlayer(inviterId);
    if (!inviter || isTooLateForCode(player))
        return "error on invited";
    invitationsOf(player).set_invited_by(inviterId);
    invitationsOf(*inviter).set_invited(invitationsOf(*inviter).invited() + 1);
    return "ok";
}

HttpServer::Answer answerInvitation(Server& server, const HttpServer::Request& request) {
    Session* session = sessionOfAccount(server, server.accounts().withId(request.field("openid")),
                                        parseInteger(request.field("serverid")).value_or(-1));
    if (!session)
        return {.body = "error on login"};
    // The status only reads, so it is answered without a change to be stored.
    if (request.field("action") == "status")
        return {.body = invitationStatusOf(session->player())};

    std::string reply;
    // The reply is set inside the change but sent only if that was kept; otherwise an "ok" would
    // promise a reward or an invitation that was not stored.
    const bool isKept = session->change([&] {
        // Every action other than "status" and "getreward" is taken as entering a code.
        reply = request.field("action") == "getreward"
                    ? payForInvitations(*session)
                    : enterInvitationCode(*session, parseInteger(request.field("invited")).value_or(0));
    });
    return {.body = isKept ? reply : "error on storage"};
}

HttpServer::Answer keepClubContact(Server& server, const HttpServer::Request& request) {
    constexpr std::size_t longestContact = 100;
    const Account* account = server.accounts().withId(request.field("uid"));
    // The form names no realm, so the account's last one is used. Its "uid" is the account's id,
    // not a player's as in other requests. `account` is tested here because `lastRealm` is read
    // before `sessionOfAccount` can check for null.
    Session* session = sessionOfAccount(server, account, account ? account->lastRealm : -1);
    const std::string contact = request.field("account");
    // The length is in bytes, not characters: 100 are accepted, 101 refused.
    if (!session || contact.empty() || contact.size() > longestContact)
        return {.body = "error on account"};
    const bool isKept =
        session->change([&] { session->player().mutable_social()->mutable_membership()->set_club_contact(contact); });
    return {.body = isKept ? "ok" : "error on storage"};
}

HttpServer::Answer membershipPage(Server&, const HttpServer::Request&) {
    // If the page cannot be read, the body is empty; `notFound()` is not used here.
    return {.contentType = "text/html", .body = Folders::readInstalled("assets/operator/membership.html").value_or("")};
}

} // namespace

void addSocialEndpoints(Endpoints& endpoints) {
    endpoints.set("/invite.php", answerInvitation);
    endpoints.set("/update_account.php", keepClubContact);
    endpoints.set("/appproxy/jump", membershipPage);
}

} // namespace server
