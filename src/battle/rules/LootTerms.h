#pragma once

#include <algorithm>
#include <cstdint>

/// What share of the loot from a player's base reaches the attacker. The server's grant names it; whoever scouts the
/// base reckons with the same.
struct LootTerms {
    int tax = 0;         ///< percent that are taken off
    int attackRatio = 0; ///< per mille added to one half, the usual share of a stock
};

/// Whoever picks on the weak brings less home, and whoever takes revenge brings more. The levels may be
/// any numbers that a message can hold.
constexpr LootTerms lootTermsFor(std::int64_t attackersLevel, std::int64_t defendersLevel, bool isRevenge) {
    constexpr std::int64_t usualTax = 10, taxPerLevel = 5, fairLead = 3, highestTax = 50, noLead = 0;
    constexpr int ratioOfRevenge = 100;
    const std::int64_t unfairLead = std::max(attackersLevel - defendersLevel - fairLead, noLead);
    return {.tax = static_cast<int>(std::min(usualTax + taxPerLevel * unfairLead, highestTax)),
            .attackRatio = isRevenge ? ratioOfRevenge : 0};
}
