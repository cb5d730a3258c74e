/*
 * Fills one message from the arguments and hands it to `Transport`, keeping nothing afterwards.
 * Units are packed by `BattleExchanges::armyPacker`, so the game mode decides which place is
 * reported for them.
 */
#include "dispatch/ArmyExchanges.h"

#include "dispatch/BattleExchanges.h"
#include "net/Transport.h"
#include "units.pb.h"

void ArmyExchanges::requestAddArmy(CommunicateTypeList::AddArmy code, const std::vector<std::shared_ptr<Unit>>& units) {
    wire::RceAddArmy report;
    report.set_type(code);
    for (const auto& unit : units)
        *report.add_army() = BattleExchanges::armyPacker(*unit);
    Transport::Send(report);
}

void ArmyExchanges::requestQuickAdd(int type, int credit) {
    wire::RceRecoverArmy request;
    request.set_type(type);
    request.set_credit(credit);
    Transport::Send(request);
}
