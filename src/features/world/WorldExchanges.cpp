/*
 * Sends the world map's, PvE hub's, army groups' and arena's requests, and passes each answer on
 * to the window or system that deals with it. A request returns nothing to its caller: the result
 * arrives later in one of the handlers below, which are reached through the registration at the
 * end. By then the window that asked may be closed or the player may be in a battle, so handlers
 * that depend on this check it first.
 */
#include "features/world/WorldExchanges.h"

#include "base/yard/RecordConverters.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "core/global/Modes.h"
#include "features/world/ArenaSystem.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/windows/Wnd_PVE.h"
#include "features/world/windows/Wnd_Spy.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "world.pb.h"

// The spinner covers the two kinds that fetch a list; the lookup of one player goes without it.
// The player's id is left unset when empty.
void CommunicateWatcher::requestNeighbousGet(Lookup kind, const std::string& userId, const std::string& baseId) {
    wire::RceGet request;
    request.set_baseid(baseId);
    request.set_type(static_cast<int>(kind));
    if (!userId.empty())
        request.set_getid(userId);
    PendingRequests::send<wire::RseGet>(request, {.wait = kind == Lookup::OnePlayer ? nullptr : &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestBattleRecord() {
    PendingRequests::send<wire::RseFightReprot>(wire::RceFightReprot());
}

// A battle has no id of its own here: its time of attack and the ids of both sides identify it
// together.
void CommunicateWatcher::requestBattleInfo(const wire::FightReport& battle) {
    wire::RceFightEquipReprot request;
    request.set_begintime(battle.attacktime());
    request.set_attackid(battle.attackid());
    request.set_recoveryid(battle.recoveryid());
    PendingRequests::send<wire::RseFightEquipReprot>(request);
}

void CommunicateWatcher::requestPVEInfo() {
    PendingRequests::send<wire::RseGetPVEInfo>(wire::RceGetPVEInfo());
}

void CommunicateWatcher::requestNpcStage(const NPCGroupCustomData& stage) {
    wire::RceNPCActive request;
    request.set_type(attackNpcStage);
    request.set_npcid(stage.npcID);
    request.set_armygroup(stage.groupID);
    request.set_armystep(stage.customOrder);
    PendingRequests::order<wire::RseNPCActive>(request);
}

// Optional fields are set only if they hold something, so a credit of 0, an empty opponent or a
// rank of 0 is not sent. The confirmation is sent with each operation.
void CommunicateWatcher::requestArenaOp(ArenaOp operation, const ArenaArguments& arguments, const WaitIndicator* wait) {
    using enum ArenaOp;
    wire::RceArenaOp request;
    request.set_optype(static_cast<int>(operation));
    if (arguments.credit > 0)
        request.set_credit(arguments.credit);
    if (!arguments.uid2Challenge.empty())
        request.set_uid2challenge(arguments.uid2Challenge);
    if (arguments.rank2Challenge != 0)
        request.set_rank2challenge(arguments.rank2Challenge);
    request.set_challengeconfirmed(arguments.challengeConfirmed);
    // All arena operations share one type of answer, so the type alone cannot tell which request
    // is being answered. The operation number that the answer carries decides it.
    const auto fits = [operation](const wire::RseArenaOp& answer) { return ArenaOp{answer.optype()} == operation; };
    // These four go out as orders, and `wait` is ignored for them. An operation added to ArenaOp
    // is sent as a question unless it is named here.
    if (operation == ClaimReward || operation == LiftFreeze || operation == BuyChallenge || operation == Challenge)
        return PendingRequests::order<wire::RseArenaOp>(request, {.fits = fits});
    PendingRequests::send<wire::RseArenaOp>(request, {.wait = wait, .fits = fits});
}

namespace {

// The player's own base is left out, so the result can be empty even if the answer was not.
std::vector<BaseObject> otherPlayersIn(const wire::RseGet& answer) {
    std::vector<BaseObject> players;
    for (const wire::PlayerBase& base : answer.bases()) {
        if (!BASE::isOwnId(base.userid()))
            players.push_back(playerBase_ProtoToJson(base));
    }
    return players;
}

/// An answer that comes late must not carry the player out of a battle.
void rseGet_hd(const wire::RseGet& answer) {
    // An answer without a player's id, or with "0", is a list. It is dropped if the map room has
    // been closed meanwhile.
    const bool isList = answer.getid().empty() || answer.getid() == "0";
    if (isList && Wnd_Spy::ifOpen())
        Wnd_Spy::ifOpen()->handleLoadSuccessful(answer.type(), otherPlayersIn(answer));
    // Of several bases the last one is visited. An answer without bases changes nothing.
    if (!isList && !answer.bases().empty() && !isAttack(GLOBAL::_mode))
        BASE::friendVisitedSucc(playerBase_ProtoToJson(*answer.bases().rbegin()));
}

// The window is looked up anew when the answer arrives, since it may have been closed after the
// request.
void rseFightReport_hd(const wire::RseFightReprot& answer) {
    if (Wnd_Spy* mapRoom = Wnd_Spy::ifOpen())
        mapRoom->reports().createDetail(answer);
}

void rseBattlePort_hd(const wire::RseFightEquipReprot& answer) {
    if (Wnd_Spy* mapRoom = Wnd_Spy::ifOpen())
        mapRoom->reports().createXiangxi(answer);
}

void reGetPVEInfo_hd(const wire::RseGetPVEInfo& answer) {
    Wnd_PVE::setPVEInfo(answer.pveinfo());
}

void rseBaseChgData_hd(const wire::RseBaseChgData& push) {
    NPCGroupSystem::setGroupBaseData(push);
}

void rseNPCActive_hd(const wire::RseNPCActive& answer) {
    NPCGroupSystem::processNPCGroupActive(answer);
}

void rseArenaOp_hd(const wire::RseArenaOp& answer) {
    ArenaSystem::getInstance().processArenaOpt(answer);
}

} // namespace

// The handlers are local to their namespace, so this is the only way to them: a new one has to be
// added to this list to be called.
void CommunicateWatcher::bindWorldHandlers() {
    Transport::RegisterHandlers(rseGet_hd, rseFightReport_hd, rseBattlePort_hd, reGetPVEInfo_hd, rseBaseChgData_hd,
                                rseNPCActive_hd, rseArenaOp_hd);
}
