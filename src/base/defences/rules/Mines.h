#pragma once

#include "base/rules/Resource.h"
#include "features/store/rules/CreditPrices.h"

/// The five kinds of mine. The mine level of a base is the kind that its factory makes.
namespace mines {

constexpr int topLevel = 5;
constexpr int PRODUCTIONTIME = 1200; ///< seconds for one charge

struct Kind {
    MetalAndOil cost; ///< of one charge
    /// What it takes to reach this kind from the one below.
    MetalAndOil upgradeCost;
    int upgradeSeconds = 0;
};

/// A level outside the five gets the nearest.
int within(int level);
const Kind& kindAt(int level);

/// Which of two mines the factory works on, by their seconds left; 0 is a mine without an order. One that is begun is
/// finished first. Asked in the order of their ids, this gives equals to the lowest.
constexpr bool goesBefore(int secondsLeft, int secondsOfOther) {
    return secondsLeft > 0 && (secondsOfOther == 0 || secondsLeft < secondsOfOther);
}

/// How many mines a factory of this level lets the base hold.
int limitAt(int factoryLevel);
/// Credits for reaching this level at once.
int instantUpgradePrice(int level, const CreditTerms& terms);

} // namespace mines
