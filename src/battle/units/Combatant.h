#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

class BuildingBase;
class Unit;

/// The middle of its ground, from which all ranges to a building count.
platform::Point aimPointOf(const BuildingBase& building);

/// A unit, a building or nobody, remembered weakly: a target, or whoever fired a shot.
class Combatant {
public:
    Combatant() = default;
    Combatant(Unit* unit);
    Combatant(BuildingBase* building);

    /// Each is null for the other kind, and once its thing has left the map.
    Unit* unit() const { return _unit.get(); }
    BuildingBase* building() const { return _building.get(); }

    /// Whether it was made of somebody, whatever has become of them.
    bool isSet() const { return _isSet; }
    /// On the map, and with health left.
    bool isStanding() const;
    /// What is aimed at: a unit's feet, a building's middle. Only for somebody who is on the map.
    platform::Point centre() const;

    bool operator==(const Combatant& other) const { return unit() == other.unit() && building() == other.building(); }

private:
    platform::Weak<Unit> _unit;
    platform::Weak<BuildingBase> _building;
    bool _isSet = false;
};
