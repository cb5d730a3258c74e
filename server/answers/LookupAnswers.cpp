// Other players' bases: the lists of the map room, and the one base that is to be visited.

#include "base.pb.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Time.h"

using namespace platform;

namespace server {
namespace {

enum LookupType { Everyone = 1, OnePlayer = 2, Rivals = 3 };
enum AttackPermission { MayBeAttacked = 1, UnderProtection = 5 };

constexpr std::size_t longestTargetList = 50;

// The base goes by its owner's id, so both ids are the same number as text. It counts as protected
// only while protected_until lies ahead of the server's time; in the very second in which that
// ends, the base is listed as open to attack.
wire::PlayerBase asTarget(Server& server, const Player& owner) {
    const bool isProtected = owner.base().protected_until() > unixTime();
    wire::PlayerBase target;
    target.set_baseid(std::to_string(owner.id()));
    target.set_userid(std::to_string(owner.id()));
    target.set_basename(owner.name() + "'s base");
    target.set_pic(owner.picture());
    target.set_level(owner.level());
    target.set_online(server.sessionOf(owner.id()) != nullptr);
    target.set_safetime(static_cast<std::int32_t>(owner.base().protected_until()));
    target.set_attackpermitted(isProtected ? UnderProtection : MayBeAttacked);
    return target;
}

/// Those who are nearest to the viewer's level come first.
std::vector<wire::PlayerBase> targetsFor(Server& server, const Player& viewer) {
    std::vector<wire::PlayerBase> targets;
    for (const auto& [id, owner] : server.players().all()) {
        if (id != viewer.id())
            targets.push_back(asTarget(server, owner));
    }
    // Sorts by the distance in levels: for a viewer of level 10, a base of level 12 comes before
    // one of level 7. The sort is stable, so equal distances keep the order of the player list.
    std::ranges::stable_sort(targets, {}, [&](const auto& target) { return std::abs(target.level() - viewer.level()); });
    return targets;
}

std::vector<wire::PlayerBase> lookUp(Session& session, const wire::RceGet& request) {
    Server& server = session.server();
    if (request.type() == OnePlayer) {
        // An id that is no number is looked up as 0. An unknown player gives an empty list, which
        // is still sent, and the viewer's own id is not left out here.
        const Player* owner = server.players().find(parseInteger(request.getid()).value_or(0));
        return owner ? std::vector{asTarget(server, *owner)} : std::vector<wire::PlayerBase>();
    }
    std::vector<wire::PlayerBase> targets = targetsFor(server, session.player());
    if (request.type() == Rivals)
        std::erase_if(targets, [](const wire::PlayerBase& target) { return !target.isenemy(); });
    // Cut only after the sorting, so that the nearest levels stay. The min is needed because
    // resize would fill up a shorter list with blank records.
    targets.resize(std::min(targets.size(), longestTargetList));
    return targets;
}

void answerLookup(Session& session, const wire::RceGet& request) {
    wire::RseGet answer;
    answer.set_type(request.type());
    answer.set_currenttime(static_cast<std::int32_t>(unixTime()));
    if (request.has_getid())
        answer.set_getid(request.getid());
    for (wire::PlayerBase& target : lookUp(session, request))
        *answer.add_bases() = std::move(target);
    session.send(answer);
}

} // namespace

void addLookupAnswers(Answers& answers) {
    answers.add(answerLookup);
}

} // namespace server
