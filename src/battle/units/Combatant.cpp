/*
 * Resolves a weakly held unit or building into whether it still stands and where to aim at it,
 * asking for the unit first.
 */
#include "battle/units/Combatant.h"

#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"

platform::Point aimPointOf(const BuildingBase& building) {
    return building.position() + platform::Point{0, double(building._middle)};
}

// A null pointer makes a combatant that is not set.
Combatant::Combatant(Unit* unit) : _unit(unit), _isSet(unit) {}

Combatant::Combatant(BuildingBase* building) : _building(building), _isSet(building) {}

bool Combatant::isStanding() const {
    if (const Unit* soldier = unit())
        return soldier->isAlive();
    return building() && building()->_hp > 0;
}

platform::Point Combatant::centre() const {
    return unit() ? unit()->position() : aimPointOf(*building());
}
