/*
 * Holds the fixed table of mine kinds and answers from it by level, with the factory's limit taken
 * from the building catalogue.
 */
#include "base/defences/rules/Mines.h"

#include "buildings/rules/BuildingCatalogue.h"

namespace mines {
namespace {

constexpr int hour = 3600;
// The row index is the level less one. Level 1 is the start, so its upgrade is free and takes no
// time.
constexpr Kind kinds[topLevel] = {
    {{500, 500}, {}, 0},
    {{800, 800}, {10'000, 10'000}, 10 * hour},
    {{1200, 1200}, {50'000, 50'000}, 22 * hour},
    {{1850, 1850}, {100'000, 100'000}, 40 * hour},
    {{2500, 2500}, {250'000, 250'000}, 80 * hour},
};

} // namespace

int within(int level) {
    return std::clamp(level, 1, topLevel);
}

const Kind& kindAt(int level) {
    // Clamping keeps the index within the table: level 6 gets row 4.
    return kinds[within(level) - 1];
}

int limitAt(int factoryLevel) {
    return BuildingCatalogue::of(BuildingType::MineFactory).capacity.at(factoryLevel);
}

int instantUpgradePrice(int level, const CreditTerms& terms) {
    const Kind& kind = kindAt(level);
    return CreditPrices::ofResourcesAndTime(kind.upgradeCost.r1 + kind.upgradeCost.r2, kind.upgradeSeconds, terms);
}

} // namespace mines
