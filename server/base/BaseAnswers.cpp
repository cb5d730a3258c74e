// A base on its way to and from the client: the load, the save, the periodic update and the report of changes.

#include "base.pb.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "server/social/Members.h"
#include "session.pb.h"

using namespace platform;

namespace server {
namespace {

// answerLoad turns this id into the player's own before the lookup. The answer still carries the
// id as it was asked for.
constexpr const char* ownBaseId = "0";
constexpr int noSuchBase = 2; ///< `errorID` of `RseError`

void describeOwner(const Player& owner, wire::RseLoad& answer) {
    constexpr std::int64_t mostPoints = std::numeric_limits<std::int32_t>::max();
    constexpr int seeds = 1'000'000;
    answer.set_userid(std::to_string(owner.id()));
    answer.set_name(owner.name());
    answer.set_firstname(owner.name());
    answer.set_basename(owner.name() + "'s base");
    answer.set_picsquare(owner.picture());
    // The seed is the remainder of the id by a million, so one owner gets the same seed at each
    // load. Id 3000017 gives 17.
    answer.set_baseseed(std::to_string(owner.id() % seeds));
    answer.mutable_record()->set_value1(owner.stance());

    answer.set_level(std::to_string(owner.level()));
    answer.set_basevalue(std::to_string(owner.base_value()));
    answer.set_basepoints(std::to_string(owner.points()));
    // The points go out twice: as text in full, and in this 32-bit field, where a larger count is
    // cut to the highest value it holds instead of wrapping round to a negative one.
    answer.set_points(static_cast<std::int32_t>(std::min(owner.points(), mostPoints)));
}

void describeGround(const Player& owner, wire::RseLoad& answer) {
    const Base& base = owner.base();
    for (const Building& building : base.buildings())
        *answer.add_buildingdata() = describe(owner, building);
    *answer.mutable_storedata() = base.owned_goods();
    *answer.mutable_availablebuff() = base.buffs();
    *answer.mutable_extrabld() = base.extra_limits();
}

/// The credits are the viewer's on any base: they are what can be spent there.
void describeViewer(const Player& viewer, wire::RseLoad& answer) {
    answer.set_credits(std::to_string(viewer.credits()));
    answer.set_tutorialstage(std::to_string(viewer.tutorial_stage()));
    answer.set_lastlogintime(static_cast<std::int32_t>(viewer.login_before()));
    // Asking for the mutable field would create it, so without this test a player without settings
    // would be sent an empty message instead of none.
    if (viewer.base().has_settings())
        *answer.mutable_stats() = viewer.base().settings();
    if (viewer.base().has_raids())
        *answer.mutable_aiattacks() = viewer.base().raids();
}

// Metal comes before oil in both lists, and a client can tell them apart by position only. The
// values are appended, so a second call on the same answer would add two more entries to each
// list.
void setStock(auto& answer, const Player& player) {
    const Goods caps = storageCaps(player);
    answer.add_rescur(std::to_string(player.metal()));
    answer.add_rescur(std::to_string(player.oil()));
    answer.add_resmax(std::to_string(caps.metal));
    answer.add_resmax(std::to_string(caps.oil));
}

void setProtection(auto& answer, const Player& player) {
    answer.set_protected_(std::to_string(player.base().protected_until()));
}

void answerLoad(Session& session, const wire::RceLoad& request) {
    Server& server = session.server();
    // An id that cannot be read as a number is looked up as 0. Whatever goTo does not find comes
    // back as null and ends in the refusal below.
    const Player* owner = session.goTo(request.baseid() == ownBaseId ? session.player().id()
                                                                     : parseInteger(request.baseid()).value_or(0));
    if (!owner) {
        wire::RseError refusal;
        refusal.set_errorid(noSuchBase);
        session.send(refusal);
        return;
    }
    // The membership of a foreign owner is pushed before the base itself is sent.
    if (!session.isAtHome() && isMember(*owner))
        pushMembership(session, *owner);

    wire::RseLoad answer;
    answer.set_baseid(request.baseid());
    answer.set_currenttime(static_cast<std::int32_t>(unixTime()));
    describeOwner(*owner, answer);
    describeGround(*owner, answer);
    setStock(answer, *owner);
    setProtection(answer, *owner);
    // The viewer and not the owner is passed here, so on a foreign base the tutorial stage, the
    // settings and the raids are the visitor's own too.
    describeViewer(session.player(), answer);
    // The hooks run last, on an answer that is already filled, so they can add to it or change
    // what stands there.
    server.answers().run(&Hooks::load, Load{*owner, session.player()}, answer);
    session.send(answer);
}

/// Points and base value come with a save too, but the server keeps its own count of them.
void answerSave(Session& session, const wire::RceSave& request) {
    Player& player = session.player();
    Base& base = *player.mutable_base();
    // A save that brings no settings leaves the stored ones alone; one that does replaces them as
    // a whole. The raids below follow the same rule.
    if (request.selfinfo().has_stats())
        *base.mutable_settings() = request.selfinfo().stats();
    if (request.selfinfo().has_aiattacks())
        *base.mutable_raids() = request.selfinfo().aiattacks();
    base.set_saves(base.saves() + 1);
    // The hooks may change the player, so they run before the answer is put together. Credits and
    // protection are read from the record afterwards.
    session.server().answers().run(&Hooks::save, player, request);

    wire::RseSave answer;
    answer.set_baseid(std::to_string(player.id()));
    // The number of this save, already counted: the first save on a fresh record answers 1.
    answer.set_basesaveid(std::to_string(base.saves()));
    answer.set_currenttime(static_cast<std::int32_t>(unixTime()));
    answer.set_credits(std::to_string(player.credits()));
    setProtection(answer, player);
    session.send(answer);
}

void answerUpdateSave(Session& session, const wire::RceUpdateSave&) {
    wire::RseUpdateSave answer;
    answer.set_currenttime(static_cast<std::int32_t>(unixTime()));
    answer.set_credits(std::to_string(session.player().credits()));
    setStock(answer, session.player());
    setProtection(answer, session.player());
    session.send(answer);
}

/// What a client says while it shows another base is not about its own.
void takeBaseReport(Session& session, const wire::RceBaseBattleModify& report) {
    if (session.isAtHome())
        session.server().answers().run(&Hooks::report, session.player(), report);
}

/// The server works the productivity out by itself.
void hearProductivity(Session&, const wire::RceElectricPct&) {}

} // namespace

// No message names are given here: the request type in each handler's signature tells which
// message it takes.
void addBaseAnswers(Answers& answers) {
    answers.add(answerLoad, answerSave, answerUpdateSave, takeBaseReport, hearProductivity);
}

} // namespace server
