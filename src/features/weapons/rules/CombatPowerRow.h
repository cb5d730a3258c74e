#pragma once

#include "core/rules/Table.h"

struct UnitKind;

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
};

/// 0 for an attribute that the table lacks.
int getFightPointAdd(CombatPowerRow::Attribute attribute, int amount, const Table<CombatPowerRow>& weights);
/// Of its health, damage and range at that level of research. Bonuses do not count.
int fightPointsOf(const UnitKind& unit, int level, const Table<CombatPowerRow>& weights);
