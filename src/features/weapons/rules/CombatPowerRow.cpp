/*
 * Converts attribute amounts into fight points by the weights in a table, singly or summed for a
 * unit.
 */
#include "features/weapons/rules/CombatPowerRow.h"

#include "battle/rules/UnitCatalogue.h"
#include "platform/foundation/Numbers.h"

int getFightPointAdd(CombatPowerRow::Attribute attribute, int amount, const Table<CombatPowerRow>& weights) {
    const CombatPowerRow* row = weights.find(&CombatPowerRow::id, attribute);
    // The product is formed in 64 bits so that it cannot overflow, and then rounded towards zero:
    // value 3, unit 10 and amount 25 give 7.
    return row && row->unit != 0 ? int(std::int64_t{row->value} * amount / row->unit) : 0;
}

int fightPointsOf(const UnitKind& unit, int level, const Table<CombatPowerRow>& weights) {
    constexpr std::pair<UnitStat, CombatPowerRow::Attribute> weighed[] = {
        {UnitStat::MaxHealth, CombatPowerRow::MaxHealth},
        {UnitStat::Damage, CombatPowerRow::Damage},
        {UnitStat::AttackRange, CombatPowerRow::AttackRange}};
    int points = 0;
    // Each stat is rounded before the sum, not after.
    for (const auto& [stat, attribute] : weighed)
        points += getFightPointAdd(attribute, platform::wholePartInt(unit[stat].at(level)), weights);
    return points;
}
