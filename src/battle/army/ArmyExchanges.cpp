/*
 * Carries the army's messages both ways: units, quick additions and the stance go out, and ids and
 * the stance come back. A new unit bears a provisional id below FIRST_SERVER_ID until an answer
 * replaces it. bindArmyHandlers has to run before answers can reach the handlers.
 */
#include "battle/army/ArmyExchanges.h"

#include "battle/attacks/BattleExchanges.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "net/Transport.h"
#include "session.pb.h"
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

// Leaves GLOBAL::unitStance alone; rseRecord_hd sets it from the server's message.
void CommunicateWatcher::sendRecordData(int stance) {
    wire::RceRecord report;
    report.set_value1(stance);
    Transport::Send(report);
}

namespace {

/// Each record that names no unit on the map gives its id to one unit of its type that has none from the server.
void rseAddArmy_hd(const wire::RseAddArmy& answer) {
    // Ids given by earlier records count for later ones: with two new units of one type, the first
    // record names one and the second the other. A repeated record finds its id in use and names
    // nobody.
    for (const wire::Army& record : answer.army()) {
        const auto isNamed = [&](const auto& unit) { return unit->_type == record.type() && unit->_id == record.id(); };
        const auto needsId = [&](const auto& unit) {
            return unit->_type == record.type() && unit->_id < Units::FIRST_SERVER_ID;
        };
        const auto nameless = std::ranges::find_if(Units::_units, needsId);
        if (nameless != Units::_units.end() && std::ranges::none_of(Units::_units, isNamed))
            (*nameless)->_id = record.id();
    }
}

void rseRecord_hd(const wire::RseRecord& record) {
    GLOBAL::unitStance = record.value1();
}

} // namespace

void CommunicateWatcher::bindArmyHandlers() {
    Transport::RegisterHandlers(rseAddArmy_hd, rseRecord_hd);
}
