/*
 * Posts the player's invitation requests to invite.php and turns the plain text replies into a
 * status or an outcome. The three calls share postToInvitations, which sends one varying field
 * along with the player's id and the current server. The owner goes with the request to
 * HttpRequest.
 */
#include "features/social/Invitations.h"

#include "core/global/Player.h"
#include "core/rules/Values.h"
#include "features/social/rules/FriendRules.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/account/ServerInfo.h"
#include "platform/foundation/Strings.h"

using namespace platform;

namespace {

void postToInvitations(const std::string& field, const std::string& value, Owner owner, HttpRequest::Callback then) {
    HttpRequest::postRequest(EnvironmentParameter::gamePreUrl() + "invite.php",
                             {{"openid", BASE::_myOnlyUid}, {field, value}, {"serverid", ServerInfo::getNowServerId()}},
                             owner, std::move(then));
}

HttpRequest::Callback hearingOutcome(std::function<void(Invitations::Outcome)> then) {
    using enum Invitations::Outcome;
    return [then = std::move(then)](const std::string& reply) {
        // The texts are compared whole, so a reply other than these two, an empty one included,
        // counts as Failed.
        then(reply == "ok" ? Done : reply == "error on exist invited" ? EnteredBefore : Failed);
    };
}

} // namespace

std::optional<InvitationStatus> InvitationStatus::parse(const std::string& reply) {
    std::vector<std::string> fields = split(reply, ",");
    if (fields.size() < 3)
        return std::nullopt;
    // The fourth figure is optional: resizing adds an empty text for it, or drops what goes beyond
    // it. So "3,2,1" gives 3 codes entered, 2 players invited, 1 paid for and no timeout.
    fields.resize(4);
    const auto figure = [&](int place) { return soundCount(toInt32(toNumber(fields[place]))); };
    return InvitationStatus{figure(0), figure(1), figure(2), figure(3) == 1};
}

bool InvitationStatus::mayEnterCode() const {
    return inviteCt < mostInvitationCodes && !invitetimeOut;
}

void Invitations::askStatus(Owner owner, std::function<void(std::optional<InvitationStatus>)> then) {
    postToInvitations("action", "status", owner,
                      [then = std::move(then)](const std::string& reply) { then(InvitationStatus::parse(reply)); });
}

void Invitations::takeReward(Owner owner, std::function<void(Outcome)> then) {
    postToInvitations("action", "getreward", owner, hearingOutcome(std::move(then)));
}

void Invitations::enterCode(const std::string& code, Owner owner, std::function<void(Outcome)> then) {
    postToInvitations("invited", code, owner, hearingOutcome(std::move(then)));
}
