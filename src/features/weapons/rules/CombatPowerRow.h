#pragma once

#include "core/rules/Table.h"

/// What an attribute of a unit or a component is worth: `value` fight points for each `unit` of it.
struct CombatPowerRow {
    enum Attribute {
        MaxHealth = 1,
        Damage,
        AttackRange,
        ComponentAttack,
        ComponentHealth,
        ComponentRange,
        ComponentSpeed,
        ComponentTurnRate,
        AgainstBuildings,
        AgainstFoot,
        AgainstVehicles,
        AgainstAir
    };

    Attribute id{};
    int unit = 0;
    int value = 0;

    static constexpr std::string_view table = "CombatPowerSetData";
    static Columns<CombatPowerRow> columns() {
        return {{"id", &CombatPowerRow::id}, {"unit", &CombatPowerRow::unit}, {"value", &CombatPowerRow::value}};
    }

    int pointsFor(int amount) const { return unit != 0 ? int(std::int64_t{value} * amount / unit) : 0; }
};
