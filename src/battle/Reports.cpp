/*
 * Gathers what changed on the map in two queues, one for units and one for buildings, until a
 * report is made of them. Adding skips whatever is queued already, so something that changes many
 * times takes one place. The take functions swap a queue for an empty one, so that changes which
 * come during the report wait for the next.
 */
#include "battle/Reports.h"

#include "base/yard/Housing.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/drills/DrillRun.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "features/defence/DefenceManager.h"
#include "net/Transport.h"
#include "session.pb.h"

void GLOBAL::addBuildingModify(BuildingBase& building) {
    if (std::ranges::none_of(buildingModify, [&](const auto& other) { return other == &building; }))
        buildingModify.emplace_back(&building);
}

void GLOBAL::addArmyModify(Unit& unit) {
    if (DefenceManager& defence = DefenceManager::getInstance(); defence.isStart) {
        // The event's waves and its loaned reinforcements are not part of the player's army.
        if (isHome() && (unit._attacker || unit._flag == Unit::FLAG_JINNANG))
            return;
        // The event is told as well, and the unit still goes on to the general queue below.
        defence.addArmyModify(unit);
    }
    const auto isSame = [&](const auto& other) { return other->_id == unit._id && other->_attacker == unit._attacker; };
    if (std::ranges::none_of(armyModify, isSame))
        armyModify.push_back(unit.shared_from_this());
}

void GLOBAL::delArmyModify(const Unit& unit) {
    std::erase_if(armyModify,
                  [&](const auto& queued) { return queued->_id == unit._id && queued->_attacker == unit._attacker; });
}

std::vector<std::shared_ptr<Unit>> GLOBAL::takeArmyModify() {
    return std::exchange(armyModify, {});
}

std::vector<platform::Weak<BuildingBase>> GLOBAL::takeBuildingModify() {
    return std::exchange(buildingModify, {});
}

void GLOBAL::forgetChanges() {
    armyModify.clear();
    buildingModify.clear();
}

void GLOBAL::totalPeopleCheck() {
    // During the tutorial or a drill the changed units stay queued, while the housing figure below
    // is sent regardless.
    if (!armyModify.empty() && TUTORIAL::_completed && !GOGOBAR::isDrilling())
        CommunicateWatcher::requestBaseBattleModify(ReportedBuildings::None);
    wire::RceUpdatePeople report;
    report.set_people(BASE::GetTotalUnitsStorage());
    Transport::Send(report);
}

void GLOBAL::forcePeopleCheck() {
    if (isHome())
        totalPeopleCheck();
}
