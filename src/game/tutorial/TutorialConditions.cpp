/*
 * Judges from the live state of units, buildings, windows and game mode whether the player has
 * done what a step asked. Nothing is remembered between calls, so an answer can turn back to
 * false, and a condition that holds when its step begins is met at once. Questions about units and
 * buildings go through small helpers that take a test; those about windows return a function bound
 * to the window's name.
 */
#include "game/tutorial/TutorialConditions.h"

#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/UIManager.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "display/GMainDisplay.h"
#include "features/ranks/RankRecords.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

namespace TutorialConditions {
namespace {

// False when that side has no units at all, so a negated call reads an empty field as "nobody
// left".
bool anyUnitOf(Side side, bool (*holds)(const Unit&)) {
    return std::ranges::any_of(Units::_units, [&](const auto& unit) { return unit->side() == side && holds(*unit); });
}

bool isStanding(const Unit& unit) {
    return unit._health > 0;
}

int riflemenOf(Side side) {
    return int(std::ranges::count_if(Units::_units, [&](const auto& unit) {
        return unit->side() == side && unit->_type == Units::UNIT_FOOT_RIFLE;
    }));
}

// Counts the one being made and those waiting: a rifleman in production and a queue of 3 riflemen
// and 2 others give 1 + 3 = 4. Without a barracks that produces, the answer is 0.
int riflemenInTraining() {
    const auto* barracks = GLOBAL::_bBarracks ? GLOBAL::_bBarracks->as<BuildingProducer>() : nullptr;
    if (!barracks)
        return 0;
    int count = barracks->_inProduction == Units::UNIT_FOOT_RIFLE;
    for (const QueuedUnits& waiting : barracks->_monsterQueue)
        count += waiting.type == Units::UNIT_FOOT_RIFLE ? waiting.count : 0;
    return count;
}

// A yard with only walls counts as empty and gives false.
bool anyBuildingButWalls(bool (*holds)(const BuildingBase&)) {
    return std::ranges::any_of(BASE::_buildingsAll, [&](const auto& entry) {
        return entry.second->_type != BuildingType::Wall && holds(*entry.second);
    });
}

} // namespace

std::function<bool()> windowIsOpen(WindowNames::Name window) {
    return [window] { return WindowManager::getInstance().getWindowLabel(window); };
}

std::function<bool()> windowIsClosed(WindowNames::Name window) {
    return std::not_fn(windowIsOpen(window));
}

bool ConditionFalse() {
    return false;
}

// ---- The raid ----

bool ConditionUnitsArriveAtTUTORIALZONE() {
    return anyUnitOf(Side::Defender, [](const Unit& unit) {
        // A unit's position is relative to the ground, so the ground's own position is added
        // before the zone is tested. One defender inside is enough.
        return TUTORIAL::ZoneCollides(GMainDisplay::GROUND_->position() + unit.position());
    });
}

bool ConditionAttackerHurt() {
    return anyUnitOf(Side::Attacker, [](const Unit& unit) { return unit._health < unit._maxHealth; });
}

bool ConditionKillAllEnemyInBase() {
    return !anyUnitOf(Side::Attacker, isStanding);
}

// ---- At home ----

bool ConditionBuilding() {
    return bool(GLOBAL::_newBuilding);
}

bool ConditionBuildOrUpgradeBuilding() {
    // Without a worker this is false, and ConditionWorkerFree therefore true.
    return BASE::_worker && BASE::_worker->isBusy();
}

bool ConditionWorkerFree() {
    return !ConditionBuildOrUpgradeBuilding();
}

bool ConditionPopupsOpen() {
    return POPUPS::_open;
}

bool ConditionBuilt5RIFLE() {
    // Orders count as soon as they are placed, so the step does not wait for the training to end.
    return riflemenOf(Side::Defender) + riflemenInTraining() >= TutorialStage::riflemen;
}

bool ConditionRankLevel2() {
    return MilitaryRankManager::ownRank() >= 2;
}

// ---- The campaign ----

bool ConditionSpyNPC() {
    return GLOBAL::_mode == Mode::WmView;
}

bool ConditionAttackNPC() {
    return GLOBAL::_mode == Mode::WmAttack;
}

bool ConditionSend5RIFLE() {
    return ATTACK::UnitsLeft(Units::UNIT_FOOT_RIFLE) == 0 || riflemenOf(Side::Attacker) >= TutorialStage::riflemen;
}

bool ConditionStartAttack() {
    return UIManager::sendTroops() && !UIManager::isPlacingTroops();
}

bool ConditionAttackPhase1() {
    // Strictly below half: of 100 points, 50 is not enough and 49 is. Doubling the health avoids a
    // division that could round.
    return anyBuildingButWalls([](const BuildingBase& building) { return 2 * building._hp < building._hpMax; }) ||
           !anyUnitOf(Side::Defender, isStanding);
}

bool ConditionAttackWin() {
    return ATTACK::attackEndPopup &&
           !anyBuildingButWalls([](const BuildingBase& building) { return building._hp > 0; });
}

bool ConditionHome() {
    return isHome();
}

} // namespace TutorialConditions
