// Other players' bases: the lists of the map room, and the one base that is to be visited.

#include "base.pb.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Battles.h"
#include "server/attacks/Permission.h"
#include "server/social/Friends.h"
#include "server/world/Neighbours.h"
#include "server/world/Standing.h"

using namespace platform;

namespace server {
namespace {

enum LookupType { Everyone = 1, OnePlayer = 2, Rivals = 3 };

// Limits the lists; a lookup of one player does not pass through it.
constexpr std::size_t longestTargetList = 50;

wire::PlayerBase asTarget(Server& server, const Player& viewer, const Player& listed) {
    // A player with a recovery time is brought up to date first. All fields below must read
    // `owner`, not `listed`, or they could tell of an outdated state.
    const Player& owner = listed.war().has_recovers_at() ? server.catchUp(listed.id()) : listed;
    wire::PlayerBase target = asListedBase(server, owner);
    target.set_online(server.isPresent(owner.id()));
    target.set_safetime(static_cast<std::int32_t>(owner.base().protected_until()));
    target.set_attackpermitted(static_cast<int>(permissionFor(server, viewer, owner)));
    target.set_attacktime(battlesWith(viewer, owner.id()));
    target.set_retaliatecount(vengeanceLeft(viewer, owner.id()));
    target.set_friend_(isFriendOf(viewer, owner.id()));
    target.set_isenemy(isRival(viewer, owner.id()));
    return target;
}

/// Those who are nearest to the viewer's level come first.
std::vector<const Player*> lookUp(Session& session, const wire::RceGet& request) {
    Server& server = session.server();
    const Player& viewer = session.player();
    if (request.type() == OnePlayer) {
        // An id that cannot be parsed is looked up as 0. Unlike the lists, this way does not leave
        // out the viewer himself.
        const Player* owner = server.players().find(parseInteger(request.getid()).value_or(0));
        return owner && canMeet(viewer, *owner) ? std::vector{owner} : std::vector<const Player*>();
    }
    std::vector<const Player*> owners = neighboursOf(server, viewer);
    // Any type other than OnePlayer and Rivals is answered like Everyone.
    if (request.type() == Rivals)
        std::erase_if(owners, [&](const Player* owner) { return !isRival(viewer, owner->id()); });
    // Levels above and below count alike: for a viewer of level 30, 28 and 32 are equally near and
    // keep their former order.
    std::ranges::stable_sort(owners, {},
                             [&](const Player* owner) { return std::abs(owner->level() - viewer.level()); });
    // Must follow the sorting, so that the cut drops those farthest in level. The minimum keeps a
    // short list from being filled up with null pointers.
    owners.resize(std::min(owners.size(), longestTargetList));
    return owners;
}

void answerLookup(Session& session, const wire::RceGet& request) {
    wire::RseGet answer;
    answer.set_type(request.type());
    answer.set_currenttime(static_cast<std::int32_t>(unixTime()));
    // The id is sent back just as it came, even if nobody was found.
    if (request.has_getid())
        answer.set_getid(request.getid());
    for (const Player* owner : lookUp(session, request))
        *answer.add_bases() = asTarget(session.server(), session.player(), *owner);
    session.send(answer);
}

} // namespace

void addLookupAnswers(Answers& answers) {
    answers.add(answerLookup);
}

} // namespace server
