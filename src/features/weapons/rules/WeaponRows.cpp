/*
 * Binds the columns of components, signets and books to their rows and tells what a component
 * gives at a level. Each list of columns goes through `withIdentity`, which appends the id, the
 * name and the picture that all three kinds share. `componentAbilities` ties each ability to the
 * lists that hold its values, so `valueOf` handles every ability with the same code.
 */
#include "features/weapons/rules/WeaponRows.h"

#include "platform/storage/Files.h"

// On a refused cell `picture` keeps what it had. The folder is put before the cell without a
// separator, so it has to be empty or end with a slash.
bool readPicture(std::string_view cell, std::string_view folder, std::string& picture) {
    if (!platform::Files::isPlainName(cell))
        return false;
    picture = std::string(folder).append(cell);
    return true;
}

// clang-format off
const std::array<ComponentAbility, 9> componentAbilities{{
    {Ability::Damage,           &ComponentRow::atk,      &ComponentRow::atkPer,      CombatPowerRow::ComponentAttack,   "weaponComTipAbiAtk"},
    {Ability::Health,           &ComponentRow::hp,       &ComponentRow::hpPer,       CombatPowerRow::ComponentHealth,   "weaponComTipAbiHp"},
    {Ability::Range,            &ComponentRow::atkRange, &ComponentRow::atkRangePer, CombatPowerRow::ComponentRange,    "weaponComTipAbiAtkRange"},
    {Ability::Speed,            &ComponentRow::speed,    &ComponentRow::speedPer,    CombatPowerRow::ComponentSpeed,    "weaponComTipAbiSpeed"},
    {Ability::Turning,          &ComponentRow::turnRate, &ComponentRow::turnRatePer, CombatPowerRow::ComponentTurnRate, "weaponComTipAbiTurnRate"},
    {Ability::StrengthBuilding, nullptr,                 &ComponentRow::toBuilding,  CombatPowerRow::AgainstBuildings,  "weaponComTipAbiToBase"},
    {Ability::StrengthFoot,     nullptr,                 &ComponentRow::toArmy,      CombatPowerRow::AgainstFoot,       "weaponComTipAbiToArmy"},
    {Ability::StrengthVehicle,  nullptr,                 &ComponentRow::toTank,      CombatPowerRow::AgainstVehicles,   "weaponComTipAbiToTank"},
    {Ability::StrengthAir,      nullptr,                 &ComponentRow::toAir,       CombatPowerRow::AgainstAir,        "weaponComTipAbiToAir"},
}};
// clang-format on

std::optional<ComponentRow::Value> ComponentRow::valueOf(const ComponentAbility& ability, int ofLevel) const {
    // The pointer is tested first because the strength abilities have no flat list, and reading
    // through a null member pointer is undefined. A flat list with entries settles the answer even
    // for a level beyond its end: that gives a flat 0, not the percentage.
    if (ability.flat && !(this->*ability.flat).empty())
        return Value{atLevel(this->*ability.flat, ofLevel)};
    // The table holds thousandths of a percent, so an entry of 12500 becomes an amount of 12.5
    // percent.
    if (!(this->*ability.percent).empty())
        return Value{.amount = atLevel(this->*ability.percent, ofLevel) / 1000, .isPercent = true};
    return std::nullopt;
}

Columns<ComponentRow> ComponentRow::columns() {
    using Row = ComponentRow;
    // Members declared in `WeaponRow` or `WeaponFind` need `inherited`, since a pointer to them
    // has the type of the base; the lists of values belong to `ComponentRow` itself and are named
    // directly.
    return withIdentity<Row>({{"quality", inherited<Row>(&Row::quality)},
                              {"maxLevel", inherited<Row>(&Row::maxLevel)},
                              {"group", inherited<Row>(&Row::group)},
                              {"atk", &Row::atk},
                              {"hp", &Row::hp},
                              {"atkRange", &Row::atkRange},
                              {"speed", &Row::speed},
                              {"turnRate", &Row::turnRate},
                              {"atkPer", &Row::atkPer},
                              {"hpPer", &Row::hpPer},
                              {"atkRangePer", &Row::atkRangePer},
                              {"speedPer", &Row::speedPer},
                              {"turnRatePer", &Row::turnRatePer},
                              {"toBuilding", &Row::toBuilding},
                              {"toArmy", &Row::toArmy},
                              {"toTank", &Row::toTank},
                              {"toAir", &Row::toAir}});
}

Columns<SignetRow> SignetRow::columns() {
    using Row = SignetRow;
    // There is no quality or maxLevel here: `WeaponTables` fills in both after reading, the first
    // from the table if it has such a column, the second by counting the rows of the group.
    return withIdentity<Row>({{"description", &Row::description},
                              {"group", inherited<Row>(&Row::group)},
                              {"level", inherited<Row>(&Row::level)},
                              {"exp", &Row::exp},
                              {"fightPoint", &Row::fightPoint},
                              {"hpPer", &Row::hpPer},
                              {"buildAtkRange", &Row::buildAtkRange},
                              {"toArmyDamagePer", &Row::toArmyDamagePer},
                              {"toAirDamagePer", &Row::toAirDamagePer},
                              {"toTankDamagePer", &Row::toTankDamagePer},
                              {"toAirDefencePer", &Row::toAirDefencePer},
                              {"toArmyDefencePer", &Row::toArmyDefencePer},
                              {"toTankDefencePer", &Row::toTankDefencePer},
                              {"particleSpeed", &Row::particleSpeed},
                              {"addMetalPer", &Row::addMetalPer},
                              {"addOilPer", &Row::addOilPer}});
}

Columns<BookRow> BookRow::columns() {
    using Row = BookRow;
    // No level is read, as it belongs to the copy of a book; the four lists at the end have one
    // entry for each level.
    return withIdentity<Row>({{"quality", inherited<Row>(&Row::quality)},
                              {"maxLevel", inherited<Row>(&Row::maxLevel)},
                              {"group", inherited<Row>(&Row::group)},
                              {"atk", &Row::atk},
                              {"crt", &Row::crt},
                              {"def", &Row::def},
                              {"hp", &Row::hp}});
}
