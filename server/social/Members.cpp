/*
 * Someone is a member as soon as the stored level is above 0, and the push carries that same level
 * beside the user id as text.
 */
#include "server/social/Members.h"

#include "player.pb.h"
#include "server/line/Session.h"
#include "social.pb.h"

namespace server {

bool isMember(const Player& player) {
    return player.social().membership().level() > 0;
}

void pushMembership(Session& session, const Player& whose) {
    wire::RseDrelkMagic push;
    push.set_userid(std::to_string(whose.id()));
    push.set_magiclv(whose.social().membership().level());
    session.send(push);
}

} // namespace server
