/*
 * Turns saved records into defenders and units back into records, and heals the defenders, with
 * those in bunkers. Data() and Export() share the fields of one record, so a defender comes back
 * with its place, angle, stance and id. healTick() passes changes of health on.
 */
#include "battle/units/UnitsArmy.h"

#include "base/yard/Buildings.h"
#include "base/yard/Saving.h"
#include "battle/attacks/AttackKind.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings/kinds/Bunker.h"
#include "core/Records.h"
#include "core/global/Modes.h"
#include "platform/foundation/Numbers.h"

void Units::Data(const std::vector<ArmyRecord>& army) {
    for (const ArmyRecord& record : army) {
        Unit* unit = Spawn({record.x, record.y}, record.type, record.id);
        if (!unit)
            continue;
        unit->face(record.angle);
        unit->_stance = record.stance;
        // Aircraft keep the health that they were made with.
        if (unit->_group != GROUP_AIR)
            unit->setHP(ATTACK::terms().startsWhole ? unit->_maxHealth : platform::wholePartInt(record.health));
    }
}

std::vector<ArmyRecord> Units::Export(Side side) {
    std::vector<ArmyRecord> army;
    for (const auto& unit : _units) {
        if (unit->side() != side || unit->_dead)
            continue;
        // Place and angle follow the same choice, so a unit drawn away from its post is recorded
        // as if it had not left.
        const bool atPost = !isHome() && unit->_startingPoint;
        const Point place = atPost ? *unit->_startingPoint : unit->position();
        army.push_back({.type = unit->_type,
                        .x = std::trunc(place.x),
                        .y = std::trunc(place.y),
                        .angle = std::trunc(atPost ? unit->_startingAngle : unit->_angle),
                        .health = double(unit->_health),
                        .stance = unit->_stance,
                        .id = unit->_id});
    }
    return army;
}

void Units::HealArmy() {
    for (const auto& unit : _units) {
        if (!unit->_attacker)
            unit->Heal(unit->_maxHealth - unit->_health);
    }
    for (BuildingBase* bunker : BASE::getBuildingsByType(BuildingType::Bunker))
        bunker->as<Building22>()->healTroops();
}

void Units::healTick() {
    constexpr int DerHealTime = 4;
    static int healTimer = 0;
    healTimer = healTimer % DerHealTime + 1;
    // The timer runs 1, 2, 3, 4, 1, and the flag is asked only at 4. Reading it clears it, even
    // where changes are not reported.
    if (healTimer == DerHealTime && std::exchange(isStartHeal, false) && BASE::reportsChanges())
        CommunicateWatcher::requestBaseBattleModify();
}
