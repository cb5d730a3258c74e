/*
 * Holds the player's stance, queues changed buildings and units, and adds up resource deltas.
 * Units gather in `armyModify`, one entry each, until `totalPeopleCheck` passes them to
 * `CommunicateWatcher` and reports the population. Resource deltas wait in a pending record, are
 * folded into a saved total and are cleared from there separately.
 */
#include "base/BASE.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/GLOBAL.h"
#include "dispatch/CommunicateWatcher.h"
#include "features/defence/DefenceManager.h"
#include "features/tutorial/TUTORIAL.h"
#include "net/Transport.h"
#include "session.pb.h"
#include "ui/hud/MainUIs.h"

// Counts records across all armies: one record of type 3 in each of two armies gives 2 for type 3.
// Records with a negative type are left out.
ByUnitType GLOBAL::TallyCreaturesAssoc(const Armies& armies) {
    ByUnitType counts;
    for (const auto& [name, army] : armies)
        for (const ArmyRecord& unit : army)
            if (unit.type >= 0)
                ++counts[unit.type];
    return counts;
}

void GLOBAL::setUnitStance(int stance, StanceChange how) {
    if (stance == unitStance && !how.force)
        return;
    unitStance = stance;
    if (how.send)
        CommunicateWatcher::sendRecordData(stance);
    if (MainUIs::UIRight_)
        MainUIs::UIRight_->updateUnitStanceBtn();
}

// Steps round a ring: stand ground, normal, aggressive, then stand ground again.
void GLOBAL::addUnitStance() {
    if (unitStance == Units::STANCE_STANDGROUND)
        setUnitStance(Units::STANCE_NORMAL);
    else
        setUnitStance(unitStance == Units::STANCE_NORMAL ? Units::STANCE_AGGRESSIVE : Units::STANCE_STANDGROUND);
}

// Keeps one entry per `_id`. The queue shares ownership, so the building must already be held by a
// `shared_ptr`.
void GLOBAL::addBuildingModify(BuildingBase& building) {
    if (std::ranges::find(buildingModify, building._id, &BuildingBase::_id) == buildingModify.end())
        buildingModify.push_back(building.shared_from_this());
}

void GLOBAL::addArmyModify(Unit& unit) {
    if (DefenceManager& defence = DefenceManager::getInstance(); defence.isStart) {
        // The event's waves and its loaned reinforcements are not part of the player's army.
        if (_mode == Mode::Build && (unit._attacker || unit._flag == Unit::Flag::Jinnang))
            return;
        // This comes before the duplicate check, so during the event the manager also hears of a
        // unit that is already queued.
        defence.addArmyModify(unit);
    }
    // An id alone is not enough: an attacker and a defender with the same `_id` are separate
    // entries.
    const auto isSame = [&](const auto& other) { return other->_id == unit._id && other->_attacker == unit._attacker; };
    if (std::ranges::none_of(armyModify, isSame))
        armyModify.push_back(unit.shared_from_this());
}

void GLOBAL::delArmyModify(const Unit& unit) {
    std::erase_if(armyModify, [&](const auto& queued) { return queued->_id == unit._id && queued->_attacker == unit._attacker; });
}

// The population is reported on each call, but queued units go out only after the tutorial and
// outside drills.
void GLOBAL::totalPeopleCheck() {
    const bool isDrilling = GOGOBAR::_attacking || GOGOBAR::_attackOver || GOGOBAR::YanxiMode;
    if (!armyModify.empty() && TUTORIAL::_completed && !isDrilling)
        CommunicateWatcher::requestBaseBattleModify(armyModify, {});
    wire::RceUpdatePeople report;
    report.set_people(BASE::GetTotalUnitsStorage());
    Transport::Send(report);
}

void GLOBAL::forcePeopleCheck() {
    if (_mode == Mode::Build)
        totalPeopleCheck();
}

void GLOBAL::SaveAttackersDeltaResources() {
    // Emptying the pending record first keeps a delta from being added twice. With 200 saved, a
    // pending `r1` of -50 leaves 150.
    const ResourceDelta pending = std::exchange(_attackersDeltaResources, {});
    if (!pending.dirty)
        return;
    _savedAttackersDeltaResources.r1 += pending.r1;
    _savedAttackersDeltaResources.r2 += pending.r2;
    _savedAttackersDeltaResources.r3 += pending.r3;
}

void GLOBAL::CleanAttackersDeltaResources() {
    _savedAttackersDeltaResources = {};
}
