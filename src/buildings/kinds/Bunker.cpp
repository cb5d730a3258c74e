#include "buildings/kinds/Bunker.h"

#include "base/defences/rules/Garrison.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "dispatch/BuildingExchanges.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/WindowManager.h"

#include <numbers>

using namespace platform;

namespace {

Point placeAroundBunker(Point bunker) {
    const double angle = Random::shared().between(0, 2 * std::numbers::pi);
    return bunker + Point{70 * std::cos(angle), 46 + 35 * std::sin(angle)};
}

int maxHealthOf(int soldierType) {
    return wholePartInt(Units::GetProperty(soldierType, UnitStat::MaxHealth));
}

} // namespace

void Building22::readRecord(const BuildingRecord& record) {
    for (const TroopRecord& troop : record.troops)
        if (Units::dataOf(troop.id))
            _troops.push_back(Troop{.record = troop, .maxHealth = maxHealthOf(troop.id)});
}

// ---- In and out ----

void Building22::UnitEnter(Unit& unit) {
    if (!Available() || !garrison::admits(unit._unitData) || housed() >= capacity())
        return;
    const auto freeSlot = std::ranges::find_if(_troops, [](const auto& slot) { return !slot; });
    (freeSlot == _troops.end() ? _troops.emplace_back() : *freeSlot) =
        Troop{.record = {.id = unit._type, .health = unit._health, .stance = unit._stance, .armyId = unit._id},
              .maxHealth = unit._maxHealth};
    SOUNDS::Play("bunker_enter");
    unit.Remove();
    Props();
    sendUnitEnter();
}

void Building22::DismissUnit(int slot, Exit exit) {
    if (!troopIn(slot))
        return;
    const TroopRecord troop = *troopIn(slot);
    _troops[slot].reset();
    if (Unit* unit = Units::Spawn(placeAroundBunker(position()), troop.id, troop.armyId)) {
        const int health = std::min(troop.health, unit->_maxHealth);
        unit->setHP(exit == Exit::FromRuin ? garrison::healthAfterFall(health) : health);
        unit->SetStance(troop.stance);
    }
    SOUNDS::Play("bunker_exit");
    Props();
    if (exit == Exit::Ordered)
        sendUnitEnter();
}

void Building22::EjectAll(Exit exit) {
    for (int slot = 0; slot < std::ssize(_troops); ++slot)
        DismissUnit(slot, exit);
    _troops.clear();
}

void Building22::Destroyed() {
    BuildingTower::Destroyed();
    EjectAll(Exit::FromRuin);
}

bool Building22::RecycleC() {
    const auto keptAlive = shared_from_this();
    const bool isRemoved = BuildingTower::RecycleC();
    if (isRemoved)
        EjectAll();
    return isRemoved;
}

void Building22::sendUnitEnter() {
    if (GLOBAL::_mode != Mode::Build)
        return;
    BuildingOrder order;
    for (const TroopRecord& troop : troops())
        order.armyList.push_back(troop.armyId);
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_IN, this, order);
}

// ---- Who is inside ----

std::vector<TroopRecord> Building22::troops() const {
    std::vector<TroopRecord> inside;
    for (const auto& troop : _troops)
        if (troop)
            inside.push_back(troop->record);
    return inside;
}

const TroopRecord* Building22::troopIn(int slot) const {
    return slot >= 0 && slot < std::ssize(_troops) && _troops[slot] ? &_troops[slot]->record : nullptr;
}

void Building22::showWindow() {
    WindowManager::getInstance().openWindow(WindowManager::BunkerPopupWindow, Weak<Building22>(this));
}

std::string Building22::Description() const {
    return isAtTopLevel() ? BuildingBase::Description() : Locales::Get("bunker_update_des");
}

// ---- Time ----

void Building22::Tick() {
    BuildingTower::Tick();
    // A record may list somebody who has no business in a bunker.
    for (int slot = 0; slot < std::ssize(_troops); ++slot)
        if (const TroopRecord* troop = troopIn(slot); troop && !garrison::admits(*Units::dataOf(troop->id)))
            DismissUnit(slot);
    watchDoors();
    findTroopTargets();
}

void Building22::TickFast() {
    BuildingTower::TickFast();
    moveDoors();
}

void Building22::TickAttack() {
    BuildingTower::TickAttack();
    ++_step;
    reload();
}

void Building22::updateBufEffect() {
    BuildingTower::updateBufEffect();
    for (auto& troop : _troops) {
        if (!troop)
            continue;
        const int maxHealth = maxHealthOf(troop->record.id);
        const int gain = maxHealth - std::exchange(troop->maxHealth, maxHealth);
        troop->record.health = std::max(troop->record.health + gain, 1);
    }
    Props();
}
