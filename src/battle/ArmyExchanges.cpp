/*
 * Packs army changes into messages for the server: a list of units under a code, and a request
 * that names a type and a credit amount. An empty list is still sent.
 */
#include "battle/ArmyExchanges.h"

#include "battle/attacks/BattleExchanges.h"
#include "net/Transport.h"
#include "units.pb.h"

void CommunicateWatcher::requestAddArmy(CommunicateTypeList::AddArmy code,
                                        const std::vector<std::shared_ptr<Unit>>& units) {
    wire::RceAddArmy report;
    report.set_type(code);
    for (const auto& unit : units)
        *report.add_army() = CommunicateWatcher::armyPacker(*unit);
    Transport::Send(report);
}

void CommunicateWatcher::requestQuickAdd(int type, int credit) {
    wire::RceRecoverArmy request;
    request.set_type(type);
    request.set_credit(credit);
    Transport::Send(request);
}
