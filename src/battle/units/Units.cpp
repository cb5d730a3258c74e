/*
 * Holds the units of the map, makes and removes them, and steps them. Spawn() puts support units
 * into _helpers, of which only the worker is stepped, and the others into _units. Whatever takes a
 * unit off a list here calls its Clear() first. Tick() also gathers what others read: the
 * activity, the number of enemies and the count of steps.
 */
#include "battle/units/Units.h"

#include "battle/drills/DrillRun.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/UnitsOrders.h"
#include "battle/units/UnitsRemains.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "core/global/Modes.h"
#include "features/defence/DefenceManager.h"

#include <algorithm>

namespace {

Units::List _helpers; ///< the worker, and drones, which never step

void clearOut(Units::List& units, const auto& isToGo) {
    std::erase_if(units, [&](const std::shared_ptr<Unit>& unit) {
        const bool goes = isToGo(*unit);
        if (goes)
            unit->Clear();
        return goes;
    });
}

} // namespace

Unit* Units::Spawn(Point at, int type, int id, const SpawnOptions& options) {
    const Obj_unitData* data = dataOf(type);
    if (!data)
        return nullptr;
    const auto unit = std::make_shared<Unit>(id, *data, at, options.side);
    unit->_flag = options.flag;
    if (options.fadeIn)
        unit->FadeIn(options.orderPoint ? Unit::Entry::OnTheSpot : Unit::Entry::FromOutside);

    if (data->availability == Availability::Support) {
        _helpers.push_back(unit);
        return unit.get();
    }
    _units.push_back(unit);
    listenForTaps();
    unit->enterQuadMap();
    if (options.orderPoint)
        unit->Order(*options.orderPoint, {}, Unit::Occasion::Creation);
    // The list owns the unit; the pointer is good until the unit is taken off.
    return unit.get();
}

void Units::Tick() {
    _activity = false;
    _enemyCount = 0;

    // By index, because what a unit does on arriving may add to the list.
    for (std::size_t index = 0; index < _units.size();) {
        // The index already points past the unit, so after an erasure it steps back by one: with
        // unit 2 gone, its successor is now at 2. The reference survives growth of the list, since
        // the units themselves lie behind shared pointers.
        Unit& unit = *_units[index++];
        if (!unit._visible || (GLOBAL::_catchup && unit._unitData.heal))
            continue;
        const bool isFinished = unit.Tick();
        // At home the attackers are the enemy, elsewhere the defenders.
        _enemyCount += unit._attacker == isHome();
        _activity |= unit.isActive();
        if (isFinished) {
            unit.Clear();
            _units.erase(_units.begin() + --index);
        }
    }
    if (isHome() && !GLOBAL::_catchup)
        clearOut(_helpers, [](Unit& helper) { return helper._type == UNIT_WORKER && helper.Tick(); });

    // Ends the mark that Select() has set, which keeps the same tap from giving an order.
    _selected = false;
    ++_frame;
    layRemains();
}

void Units::DellectUnit(int id) {
    if (id != 0)
        clearOut(_units, [id](const Unit& unit) { return unit._id == id; });
}

void Units::deleteUnit(Unit& unit) {
    clearOut(_units, [gone = &unit](const Unit& other) { return &other == gone; });
}

void Units::Clear() {
    for (List* list : {&_units, &_helpers})
        clearOut(*list, [](const Unit&) { return true; });
    hasTakenPress = false;
    forgetRemains();
    Obj_unitSprite::releaseRareAtlases();
}

bool Units::HasAttackers(Side side) {
    return std::ranges::any_of(_units, [&](const auto& unit) { return unit->_visible && unit->side() == side; });
}

int Units::AttackerCount(Side side) {
    return std::ranges::count(_units, side, &Unit::side);
}

Units::Presence Units::HasAttackerTypeRetreating(Side side, int type) {
    Presence presence = Presence::None;
    // The later value wins: one unit flying away outweighs any number still present.
    for (const auto& unit : _units)
        if (unit->side() == side && unit->_type == type)
            presence = std::max(presence, unit->isFlyingAway() ? Presence::FlyingAway : Presence::Present);
    return presence;
}

bool Units::isFightAtHome() {
    return GOGOBAR::_attacking || DefenceManager::getInstance().isStart;
}
