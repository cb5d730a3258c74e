/*
 * Asks for the list of battles and for the details of one, and passes the answers on to their
 * windows. Sending and receiving are tied by message type alone, through the handlers that
 * `bindHandlers` registers.
 */
#include "dispatch/WorldExchanges.h"

#include "battle.pb.h"
#include "features/world/windows/Wnd_PVE.h"
#include "features/world/windows/Wnd_Spy.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "world.pb.h"

void WorldExchanges::requestBattleRecord() {
    PendingRequests::send<wire::RseFightReprot>(wire::RceFightReprot());
}

void WorldExchanges::requestBattleInfo(const wire::FightReport& battle) {
    wire::RceFightEquipReprot request;
    // Time, attacker and recovery id are copied from the list's own entry, so the request names a
    // battle that the list has shown.
    request.set_begintime(battle.attacktime());
    request.set_attackid(battle.attackid());
    request.set_recoveryid(battle.recoveryid());
    PendingRequests::send<wire::RseFightEquipReprot>(request);
}

namespace {

void rseFightReport_hd(const wire::RseFightReprot& answer) {
    // The map room may have been closed during the wait; the answer is then dropped.
    if (Wnd_Spy* mapRoom = Wnd_Spy::ifOpen())
        mapRoom->reports().createDetail(answer);
}

void rseFightEquipReport_hd(const wire::RseFightEquipReprot& answer) {
    if (Wnd_Spy* mapRoom = Wnd_Spy::ifOpen())
        mapRoom->reports().createXiangxi(answer);
}

void reGetPVEInfo_hd(const wire::RseGetPVEInfo& answer) {
    Wnd_PVE::setPVEInfo(answer.pveinfo());
}

} // namespace

void WorldExchanges::bindHandlers() {
    Transport::RegisterHandlers(rseFightReport_hd, rseFightEquipReport_hd, reGetPVEInfo_hd);
}
