/*
 * Decides which buffs apply to a query and combines them. `readType` turns a table's number into
 * an ability, `type` turns it back for texts, and `raisedBy` sums up the buffs that `matches` lets
 * through.
 */
#include "features/ranks/rules/RankBuff.h"

namespace {

constexpr struct BuffType {
    int number;
    Ability ability;
} buffTypes[] = {
    {1, Ability::Damage},
    {2, Ability::Health},
    {3, Ability::Range},
    {4, Ability::Speed},
    {5, Ability::Turning},
    {6, Ability::ProjectileSpeed},
    {16, Ability::StrengthBuilding},
    {17, Ability::StrengthFoot},
    {18, Ability::StrengthVehicle},
    {19, Ability::StrengthAir},
};

} // namespace

// `None` is ruled out first, so a buff with an unknown number stays without effect even if the
// query's ability is `None` too.
bool RankBuff::matches(const BonusQuery& query) const {
    return ability != Ability::None && ability == query.ability && (targetGroup == 0 || targetGroup == query.group) &&
           (targetID == 0 || targetID == query.type);
}

int RankBuff::type() const {
    const BuffType* row = std::ranges::find(buffTypes, ability, &BuffType::ability);
    return row == std::end(buffTypes) ? 0 : row->number;
}

bool RankBuff::readType(std::string_view cell) {
    int number = 0;
    if (!readCell(cell, number))
        return false;
    const BuffType* row = std::ranges::find(buffTypes, number, &BuffType::number);
    ability = row == std::end(buffTypes) ? Ability::None : row->ability;
    return true;
}

double raisedBy(std::span<const RankBuff> buffs, const BonusQuery& query, double value) {
    double amount = 0, share = 0;
    for (const RankBuff& buff : buffs) {
        if (buff.matches(query)) {
            amount += buff.bufNum;
            share += buff.bufPer;
        }
    }
    // Amounts go in before percentages: 100 with +10, 5% and 10% gives 110 * 11,500 / 10,000 =
    // 126.5.
    return share == 0 ? value + amount : (value + amount) * (wholeInHundredths + share) / wholeInHundredths;
}
