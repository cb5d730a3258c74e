/*
 * Packs units and buildings into one report for the server. `requestBaseBattleModify` picks what
 * belongs in it and turns each unit into a record with `armyPacker`, which other senders can use
 * as well. The place in a record depends on `GLOBAL::_mode`, so the mode must be right at the time
 * of packing.
 */
#include "dispatch/BattleExchanges.h"

#include "battle.pb.h"
#include "battle/attacks/ATTACK.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/GLOBAL.h"
#include "features/defence/DefenceManager.h"
#include "net/Transport.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

void placeAt(wire::Army& record, Point point, double angle) {
    record.set_x(wholePartInt(point.x));
    record.set_y(wholePartInt(point.y));
    record.set_angle(wholePartInt(angle));
}

} // namespace

void BattleExchanges::requestBaseBattleModify(std::vector<std::shared_ptr<Unit>>& units,
                                              const std::vector<std::shared_ptr<BuildingBase>>& buildings,
                                              BaseReport type, ReportedBuildings which) {
    Units::isStartHeal = false;
    wire::RceBaseBattleModify report;
    report.set_type(static_cast<int>(type));
    for (const auto& unit : units) {
        // Units with lower ids are left out of the report, but a successful send clears them from
        // the list too.
        if (unit->_id >= Units::FIRST_SERVER_ID)
            *report.add_army() = armyPacker(*unit);
    }
    for (const auto& building : buildings) {
        if (which == ReportedBuildings::All || building->_type == BuildingType::Mine)
            building->Export().toWire(*report.add_bld());
    }
    // If the send fails, the list stays as it was, so a later call can report the same units
    // again.
    if (Transport::Send(report))
        units.clear();
}

/// At home a unit is reported where it is heading, in an attack at its post.
wire::Army BattleExchanges::armyPacker(const Unit& unit) {
    wire::Army record;
    record.set_id(unit._id);
    record.set_type(unit._type);
    if (GLOBAL::_mode == Mode::Build) {
        // Once the defence has started, a unit is reported where it stands, even if it has a
        // target.
        const bool hasGoal = unit.targetPoint() && !DefenceManager::getInstance().isStart;
        placeAt(record, hasGoal ? *unit.targetPoint() : unit.position(), unit._angle);
    } else if (unit._startingPoint && unit._startingAngle != 0) {
        // Without a starting point, or with a starting angle of 0, the record carries no place at
        // all.
        placeAt(record, *unit._startingPoint, unit._startingAngle);
    }
    record.set_health(unit._health);
    record.set_stance(unit._stance);
    // Set for units without health only: a `finalAttackTime` of 300 and a `_countdown` of 120 give
    // 180.
    if (unit._health <= 0)
        record.set_deadtime(ATTACK::finalAttackTime - ATTACK::_countdown);
    return record;
}
