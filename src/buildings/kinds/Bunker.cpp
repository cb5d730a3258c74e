/*
 * Keeps the soldiers of a bunker as slots instead of units, and turns them back into units when
 * they leave. UnitEnter copies a unit into a slot and removes it from the map; DismissUnit empties
 * the slot and spawns the unit nearby, and ejection after a fall or a removal goes through it too.
 * Each change of the garrison calls Props, as the range depends on who is inside. Slots hold
 * wounds, not health, so that health can be worked out anew whenever bonuses change.
 */
#include "buildings/kinds/Bunker.h"

#include "base/defences/rules/Garrison.h"
#include "battle/Reports.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Modes.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/WindowManager.h"

#include <numbers>

using namespace platform;

namespace {

Point placeAroundBunker(Point bunker) {
    const double angle = Random::shared().between(0, 2 * std::numbers::pi);
    // A flat ellipse around a point 46 below the bunker's position: 70 to either side, and from 11
    // to 81 below that position.
    return bunker + Point{70 * std::cos(angle), 46 + 35 * std::sin(angle)};
}

int maxHealthOf(int soldierType) {
    return wholePartInt(Units::GetProperty(soldierType, UnitStat::MaxHealth));
}

} // namespace

void Building22::readRecord(const BuildingRecord& record) {
    // Types without unit data are skipped, which lets later code use their data unchecked. A
    // health of 700 out of 1000 is kept as 300 wounds; a health above the present maximum counts
    // as no wounds.
    for (const TroopRecord& troop : record.troops)
        if (Units::dataOf(troop.id))
            _troops.push_back(Troop{.type = troop.id,
                                    .armyId = troop.armyId,
                                    .stance = troop.stance,
                                    .wounds = std::max(maxHealthOf(troop.id) - troop.health, 0)});
}

// ---- In and out ----

void Building22::UnitEnter(Unit& unit) {
    if (!Available() || !garrison::admits(unit._unitData) || housed() >= capacity())
        return;
    // An empty slot is reused before the list grows, so the others keep their slot numbers.
    const auto freeSlot = std::ranges::find_if(_troops, [](const auto& slot) { return !slot; });
    (freeSlot == _troops.end() ? _troops.emplace_back() : *freeSlot) =
        Troop{.type = unit._type, .armyId = unit._id, .stance = unit._stance, .wounds = unit._maxHealth - unit._health};
    // From now on it is the bunker that tells of him.
    GLOBAL::delArmyModify(unit);
    GLOBAL::addBuildingModify(*this);
    SOUNDS::Play("bunker_enter");
    // Only now, after the slot has copied his type, id, stance and wounds.
    unit.Remove();
    Props();
    sendUnitEnter();
}

void Building22::DismissUnit(int slot, Exit exit) {
    if (!troopIn(slot))
        return;
    // The slot is emptied first, so the Props and the order below no longer count him. The list
    // keeps its length, which lets callers dismiss soldiers while they loop over slots.
    const Troop troop = *std::exchange(_troops[slot], std::nullopt);
    if (Unit* unit = Units::Spawn(placeAroundBunker(position()), troop.type, troop.armyId)) {
        // With 300 wounds and a present maximum of 1200 he comes out with 900. The floor of 1
        // keeps him alive if a lost bonus has pushed the maximum below his wounds.
        const int health = std::max(unit->_maxHealth - troop.wounds, 1);
        unit->setHP(exit == Exit::FromRuin ? garrison::healthAfterFall(health) : health);
        unit->SetStance(troop.stance);
        // The server throws the garrison of a ruin out by itself.
        if (exit == Exit::Ordered)
            GLOBAL::addArmyModify(*unit);
    }
    SOUNDS::Play("bunker_exit");
    Props();
    if (exit == Exit::Ordered)
        sendUnitEnter();
}

void Building22::EjectAll(Exit exit) {
    for (int slot = 0; slot < std::ssize(_troops); ++slot)
        DismissUnit(slot, exit);
    // Dismissing only empties slots; this drops them.
    _troops.clear();
}

void Building22::Destroyed() {
    BuildingTower::Destroyed();
    EjectAll(Exit::FromRuin);
}

bool Building22::RecycleC() {
    // Removal may release the last other reference to this bunker, yet EjectAll still needs its
    // slots and position afterwards.
    const auto keptAlive = shared_from_this();
    const bool isRemoved = BuildingTower::RecycleC();
    if (isRemoved)
        EjectAll();
    return isRemoved;
}

void Building22::sendUnitEnter() {
    if (!isHome())
        return;
    // The order lists everybody who is inside now, not the one who moved, so it is empty once the
    // last has left.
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
            inside.push_back(recordOf(*troop));
    return inside;
}

int Building22::housed() const {
    return static_cast<int>(std::ranges::count_if(_troops, &std::optional<Troop>::has_value));
}

std::optional<TroopRecord> Building22::troopIn(int slot) const {
    // The bounds are tested before the slot is read, so any number may be asked for.
    const bool isTaken = slot >= 0 && slot < std::ssize(_troops) && _troops[slot];
    return isTaken ? std::optional(recordOf(*_troops[slot])) : std::nullopt;
}

TroopRecord Building22::recordOf(const Troop& troop) {
    return {.id = troop.type,
            .health = std::max(maxHealthOf(troop.type) - troop.wounds, 1),
            .stance = troop.stance,
            .armyId = troop.armyId};
}

void Building22::healTroops() {
    for (auto& troop : _troops)
        if (troop)
            troop->wounds = 0;
    GLOBAL::addBuildingModify(*this);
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
        if (const auto& troop = _troops[slot]; troop && !garrison::admits(*Units::dataOf(troop->type)))
            DismissUnit(slot);
    watchDoors();
    // Runs after the sweep above, so nobody who has just been sent out looks for a target.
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

/// Those inside keep their wounds, but the server keeps their health.
void Building22::updateBufEffect() {
    BuildingTower::updateBufEffect();
    // The tower's own update has set the range from the building's stats; this sets it again by
    // the weapons inside.
    Props();
    if (housed() > 0)
        GLOBAL::addBuildingModify(*this);
}
