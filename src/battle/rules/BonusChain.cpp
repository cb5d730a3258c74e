/*
 * Passes a value through the sources in turn, skipping empty ones, since calling an empty
 * `std::function` throws.
 */
#include "battle/rules/BonusChain.h"

double withBonuses(double value, const BonusQuery& query, const BonusSources& sources) {
    for (const auto* source : {&sources.generals, &sources.weapons, &sources.rankSkills, &sources.marshalSkill,
                               &sources.gems, &sources.armyGroup, &sources.drawings}) {
        if (*source)
            value = (*source)(query, value);
    }
    return value;
}
