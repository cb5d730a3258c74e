/*
 * Holds the rules for placing, combining and sorting weapons, and adds up what a line-up of them
 * gives. `WeaponRules::of` supplies the limits and request codes of each kind, on which the check
 * before equipping relies. The sums walk the entries of a position and read each row at the
 * entry's own level, or for signets straight from the row, since there each level is a row.
 */
#include "features/weapons/rules/Weapons.h"

#include "buildings/rules/BuildingCatalogue.h"
#include "platform/foundation/Numbers.h"

#include <tuple>

using namespace platform;

int WeaponPositions::getPositionByArmyGroup(int unitGroup) {
    switch (unitGroup) {
    case UnitTypes::GROUP_FOOT:
        return POSITION_ARMY;
    case UnitTypes::GROUP_VEHICLE:
        return POSITION_TANK;
    case UnitTypes::GROUP_AIR:
        return POSITION_AIR;
    case BonusQuery::GROUP_BUILDING:
        return POSITION_BASE;
    default:
        return POSITION_BAG;
    }
}

int WeaponPositions::ofSignetsFor(BuildingType building) {
    return static_cast<int>(BuildingCatalogue::of(building).modifiers.signets);
}

const WeaponRules& WeaponRules::of(WeaponKind kind) {
    using At = WeaponPositions;
    // Indexed by `WeaponKind`, so the order must stay component, signet, book.
    static constexpr WeaponRules rules[] = {
        {At::POSITION_ARMY, At::POSITION_AIR, 3, {1, 2, 3, 4, 5, 6}},
        {At::POSITION_GUN, At::POSITION_OTHER, 1, {1, 2, 6, 7, 8, 9}},
        {At::POSITION_BOOKS, At::POSITION_BOOKS, 3, {1, 2, 4, 5, 6, 7}},
    };
    return rules[static_cast<int>(kind)];
}

std::optional<WeaponOperation> WeaponRules::operationOf(int code) const {
    // The place of a code in the list is the value of the operation, so the order of the codes
    // matters. Code 7 is at index 3 for signets but at index 5 for books; code 3 is unknown to
    // both.
    const auto known = std::ranges::find(codes, code);
    return known == codes.end() ? std::nullopt : std::optional(static_cast<WeaponOperation>(known - codes.begin()));
}

WeaponRefusal whyNotEquip(const WeaponItemEntry& weapon, WeaponEntries position, int centreLevel) {
    // A full position is reported before a taken group. `position` should not contain the weapon
    // itself, which would count as a rival of its own group.
    if (std::ssize(position) >= WeaponRules::of(weapon.dropItem->kind).slotsAt(centreLevel))
        return WeaponRefusal::PositionFull;
    const auto isOfItsGroup = [&](const WeaponItemEntry& other) {
        return other.dropItem->group == weapon.dropItem->group;
    };
    return std::ranges::any_of(position, isOfItsGroup) ? WeaponRefusal::GroupTaken : WeaponRefusal::None;
}

WeaponRefusal whyNotCompose(const WeaponItemEntry& main, const WeaponItemEntry& second) {
    if (main.dropItem->quality < second.dropItem->quality)
        return WeaponRefusal::SecondIsBetter;
    return main.checkIsMaxLv() ? WeaponRefusal::AtMaxLevel : WeaponRefusal::None;
}

bool comesFirstInBag(const WeaponItemEntry& one, const WeaponItemEntry& other) {
    const auto rank = [](const WeaponItemEntry& weapon) {
        const WeaponRow& row = *weapon.dropItem;
        const int group = row.kind == WeaponKind::Component ? 0 : row.group;
        // The greater tuple goes first: locked weapons lead, then higher quality and level. The
        // row id is negated so that the lower one leads, and widened so that negating cannot
        // overflow. The entry's own id settles what is still equal.
        return std::tuple(weapon.info.lock, row.quality, weapon.level(), group, weapon.info.exp, -std::int64_t{row.id},
                          weapon.info.id);
    };
    return rank(one) > rank(other);
}

// ---- What a line-up does ----

double withComponents(double value, Ability ability, WeaponEntries components) {
    const auto columns = std::ranges::find(componentAbilities, ability, &ComponentAbility::ability);
    if (columns == componentAbilities.end())
        return value;
    int flat = 0;
    double percent = 0;
    for (const WeaponItemEntry& entry : components) {
        const auto bonus = entry.component().valueOf(*columns, entry.level());
        if (bonus && bonus->isPercent)
            percent += bonus->amount;
        else if (bonus)
            flat = wholePartInt(flat + bonus->amount); // fractions never add up
    }
    // Percentages are added together first and then apply to the flat bonus too: 100 with 20 flat
    // and 12.5 and 7.5 percent gives 120 * 1.2 = 144.
    return (value + flat) * (1 + percent * 0.01);
}

int sumOfSignets(WeaponEntries signets, int SignetRow::*effect) {
    int sum = 0;
    for (const WeaponItemEntry& entry : signets)
        sum += entry.signet().*effect;
    return sum;
}

int addOfSignets(WeaponEntries signets, Ability ability, int value) {
    if (ability == Ability::Range)
        return std::max(sumOfSignets(signets, &SignetRow::buildAtkRange), 0);
    // The effect is in thousandths: a value of 2000 with signets that sum to 150 gains 300. Range
    // above ignores `value` and never goes below 0.
    if (ability == Ability::Health)
        return wholePartInt(value * (sumOfSignets(signets, &SignetRow::hpPer) * 0.001));
    return 0;
}

GeneralAdds addsOfBooks(WeaponEntries books) {
    GeneralAdds adds{};
    for (const WeaponItemEntry& entry : books) {
        // The index means the same ability in `adds` and in the lists of the book, so both must
        // keep the order of `GeneralAdds`.
        for (std::size_t ability = 0; ability < adds.size(); ++ability)
            adds[ability] += atLevel(*entry.book().adds()[ability], entry.level());
    }
    return adds;
}

std::vector<int> fightPointsOf(const ComponentRow& component, int level, const Table<CombatPowerRow>& weights) {
    std::vector<int> points;
    for (const ComponentAbility& ability : componentAbilities) {
        // The amount is cut to a whole number before weighing, so 0.9 percent counts as nothing.
        // Such abilities are skipped, so a place in the result does not tell which ability it
        // belongs to.
        const int amount = wholePartInt(component.getComponentAbilityValueByIdAndLv(ability, level));
        if (amount != 0)
            points.push_back(getFightPointAdd(ability.weight, amount, weights));
    }
    return points;
}
