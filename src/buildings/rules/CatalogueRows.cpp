/*
 * Expands the shorthand of the catalogue rows into lists by level. rising works out prices with
 * grown and hands them to steps, which builds the cost entries; alsoNeeding and
 * withMetalAndOilSwapped take such a list and return it changed. The lists run side by side, entry
 * 0 for level 1.
 */
#include "buildings/rules/CatalogueRows.h"

#include <cmath>

namespace CatalogueRows {
namespace {

constexpr int rimWidth = 10;
constexpr int innerPathCost = 200;

// Each level is worked out from the first value, not from its rounded neighbour, so roundings
// don't add up. The first value itself stays unrounded. 180 * 2.6 * 2.6 = 1216.8 has the unit 10
// and becomes 1220.
std::int64_t grown(std::int64_t first, double growth, std::size_t times) {
    if (times == 0)
        return first;
    const double exact = static_cast<double>(first) * std::pow(growth, times);
    std::int64_t unit = 10;
    while (exact >= static_cast<double>(1000 * unit))
        unit *= 10;
    return std::llround(exact / static_cast<double>(unit)) * unit;
}

} // namespace

Costs steps(const std::vector<Step>& steps) {
    Costs costs;
    for (const Step& step : steps) {
        costs.push_back({.r1 = step.price.metal, .r2 = step.price.oil, .time = step.seconds});
        if (step.centre > 0)
            costs.back().re.push_back({.type = BuildingType::CommandCentre, .level = step.centre});
    }
    return costs;
}

Costs rising(Price first, double growth, const std::vector<int>& seconds, const std::vector<int>& centres) {
    std::vector<Step> levels;
    // The length of centres sets the number of levels; a shorter seconds list makes at() throw.
    for (std::size_t n = 0; n < centres.size(); ++n)
        levels.push_back({{grown(first.metal, growth, n), grown(first.oil, growth, n)}, seconds.at(n), centres[n]});
    return steps(levels);
}

Costs alsoNeeding(BuildingType type, const std::vector<int>& levels, Costs costs) {
    for (std::size_t n = 0; n < levels.size(); ++n)
        costs.at(n).re.push_back({.type = type, .level = levels[n]});
    return costs;
}

Costs withMetalAndOilSwapped(Costs costs) {
    for (BuildingCost& cost : costs)
        std::swap(cost.r1, cost.r2);
    return costs;
}

ByLevel<int> risingHp(int first, double growth, int levels) {
    std::vector<int> hp;
    for (int n = 0; n < levels; ++n)
        hp.push_back(static_cast<int>(grown(first, growth, n)));
    return hp;
}

ByLevel<TowerStats> towerStats(TowerStats first, const std::vector<int>& ranges, const std::vector<int>& damages,
                               int splashStep) {
    std::vector<TowerStats> levels;
    // The splash grows after each push, so level 1 keeps the starting value: 105, 110, 115.
    for (TowerStats stats = first; levels.size() < ranges.size(); stats.splash += splashStep) {
        stats.range = ranges[levels.size()];
        stats.damage = damages.at(levels.size());
        levels.push_back(stats);
    }
    return levels;
}

BuildingGround plot(double width, double height, int rimCost) {
    const platform::Rect footprint{0, 0, width, height};
    // The inner area has to stay last, since metalFactory replaces it through back().
    return {footprint, {{footprint, rimCost}, {footprint.grown(-rimWidth), innerPathCost}}};
}

} // namespace CatalogueRows
