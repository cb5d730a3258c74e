#pragma once

#include <algorithm>

/// What share of the loot from a player's base reaches the attacker. The server's grant names it; whoever scouts the
/// base reckons with the same.
struct LootTerms {
    int tax = 0;         ///< percent that are taken off
    int attackRatio = 0; ///< per mille added to one half, the usual share of a stock
};

/// Whoever picks on the weak brings less home, and whoever takes revenge brings more.
constexpr LootTerms lootTermsFor(int attackersLevel, int defendersLevel, bool isRevenge) {
    constexpr int usualTax = 10, taxPerLevel = 5, fairLead = 3, highestTax = 50, ratioOfRevenge = 100;
    const int unfairLead = std::max(attackersLevel - defendersLevel - fairLead, 0);
    return {.tax = std::min(usualTax + taxPerLevel * unfairLead, highestTax),
            .attackRatio = isRevenge ? ratioOfRevenge : 0};
}
