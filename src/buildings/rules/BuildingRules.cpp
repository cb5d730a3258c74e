/*
 * Works out what a building costs, earns, makes, draws and gives up as loot from its catalogue row
 * and a level. Nothing here keeps state: hit points, stock and running boosts come in as
 * arguments. Level 0 means still being built, and the price step found under a level leads to the
 * next one. Each function chooses where it cuts a fraction or rounds it up, so moving a rounding
 * step changes results.
 */
#include "buildings/rules/BuildingRules.h"

#include "features/store/rules/CreditPrices.h"
#include "platform/foundation/Numbers.h"

#include <cmath>

using platform::wholePart;
using platform::wholePartInt;

namespace BuildingRules {
namespace {

constexpr double buildBoostCut = 0.25;
constexpr double helpShare = 0.05;
constexpr int hundredths = 100;
constexpr double collectedPerPoint = 50;
constexpr double overdriveOutput = 1.5;
constexpr double hoursOfOverdrive = 4;

double pointsOf(const BuildingCost* cost) {
    return cost ? cost->time / 4.0 + static_cast<double>(cost->r1 + cost->r2) / 5 : 0;
}

/// The steps that lead to this level.
std::span<const BuildingCost> costsUpTo(const BuildingProps& props, int level) {
    // Entry n of costs leads from level n to n + 1, so the first `level` entries are the whole way
    // up. The span only points into props, which has to outlive it.
    return std::span(props.costs).first(std::clamp(level, 0, props.topLevel()));
}

/// How a type of building draws power.
struct Appetite {
    // WhileStanding differs from Always only during an upgrade, where powerUsage can charge it in
    // full; what stops a fallen tower's draw is needsHitPoints.
    enum When { Always, WhileStanding, WhileWorking };

    double demand = 0;
    When when = Always;
    bool needsHitPoints = false;
};

Appetite appetiteOf(const BuildingProps& props, int level) {
    using enum BuildingType;
    // Asked before the switch so that every tower, whatever its id, falls under one rule: level 4
    // draws 4^1.5 * 10 = 80.
    if (props.type == BuildingKind::Tower)
        return {std::pow(level, 1.5) * 10, Appetite::WhileStanding, true};
    switch (props.id) {
    case MetalFactory:
    case OilPump:
        return {std::pow(level, 1.5) * 15, Appetite::WhileWorking, true};
    case Barracks:
    case WarFactory:
    case Airfield:
        return {10.0 * (unitGroupOf(props.id) + level - 1), Appetite::WhileWorking};
    case Academy:
    case TechCentre:
    case WeaponCentre:
        return {25.0 * (1 + level), Appetite::WhileWorking};
    case MetalStorage:
    case OilStorage:
    case Junkyard:
    case WarRoom:
    case DrillBar:
        return {5.0 * level};
    case CommandCentre:
    case OutpostCentre:
        return {25.0 * level};
    default:
        return {};
    }
}

} // namespace

// ---- Building and upgrading ----

int quantityLimit(const BuildingProps& props, int centreLevel, int extra) {
    // Has to come before the cast below: -1 as a size_t would be huge, and min would then pick the
    // last entry.
    if (centreLevel < 0)
        return 0;
    return props.quantity[std::min<std::size_t>(centreLevel, props.quantity.size() - 1)] + extra;
}

double baseStat(const BuildingProps& props, BuildingStat stat, int level) {
    const TowerStats tower = level <= props.stats.levels() ? props.stats.at(level) : TowerStats{};
    switch (stat) {
    case BuildingStat::Hp:
        return props.hp.at(level);
    case BuildingStat::Range:
        return tower.range;
    case BuildingStat::Damage:
        return tower.damage;
    case BuildingStat::Rate:
        return tower.rate;
    case BuildingStat::Speed:
        return tower.speed;
    case BuildingStat::Splash:
        return tower.splash;
    }
    return 0;
}

int buildSeconds(const BuildingProps& props, Boost boost) {
    const int seconds = prefabSeconds(props, 1);
    // The cut is rounded, not the result: 51 seconds lose 12, not 12.75, and 39 remain.
    return boost == Boost::Yes ? seconds - wholePartInt(seconds * buildBoostCut) : seconds;
}

int upgradeSeconds(const BuildingProps& props, int level, double timeFactor) {
    const BuildingCost* cost = props.costFrom(level);
    return cost ? wholePartInt(cost->time * timeFactor) : 0;
}

int prefabSeconds(const BuildingProps& props, int level) {
    int seconds = 0;
    for (const BuildingCost& cost : costsUpTo(props, level))
        seconds += cost.time;
    return seconds;
}

int helpCut(int secondsLeft) {
    return wholePartInt(secondsLeft * helpShare);
}

std::int64_t constructionPoints(const BuildingProps& props) {
    return wholePart(pointsOf(props.costFrom(0)));
}

// Level 3 of a gun turret earns the step to level 2: 260 / 4 + 14000 / 5 = 2865. The command
// centre's points double after the ceil.
std::int64_t upgradePoints(const BuildingProps& props, int newLevel) {
    if (props.type == BuildingKind::Wall)
        return 0;
    // They are those of the step before the one that was paid for.
    const std::int64_t points = wholePart(std::ceil(pointsOf(props.costFrom(newLevel - 2))));
    return props.id == BuildingType::CommandCentre ? 2 * points : points;
}

int instantPrice(const BuildingCost& cost, const CreditTerms& terms) {
    return cost.r5 != 0 ? cost.r5 : CreditPrices::ofResourcesAndTime(cost.r1 + cost.r2, cost.time, terms);
}

MetalAndOil recycleRefund(const BuildingProps& props, int level) {
    MetalAndOil paid;
    // At level 0 the first step is already paid, so it counts too. Halving the sums, not each
    // step, loses at most one unit of either: a level 2 gun turret returns 3375 and 4200.
    for (const BuildingCost& cost : costsUpTo(props, std::max(level, 1))) {
        paid.r1 += cost.r1;
        paid.r2 += cost.r2;
    }
    return level < 1 ? paid : MetalAndOil{paid.r1 / 2, paid.r2 / 2};
}

// ---- Damage and repair ----

int repairPerSecond(const BuildingProps& props, int level, int hpMax) {
    const double seconds = std::max(props.repairTime.at(level), 1);
    return std::max(wholePartInt(std::ceil(hpMax / seconds)), 1);
}

int repairSeconds(const BuildingProps& props, int level, int hp, int hpMax) {
    // The rate was rounded up, so this can undercut the table: a level 1 gun turret mends 2200 at
    // 8 a second in 275 seconds, not 300.
    return (hpMax - hp) / repairPerSecond(props, level, hpMax);
}

// ---- Metal and oil ----

int cycleLength(const BuildingProps& props, int level) {
    return props.cycleTime.at(level) * hundredths;
}

int cycleStep(int productivity) {
    return wholePartInt(hundredths * (productivity / 100.0));
}

int batch(const BuildingProps& props, int level, double multiplier, int overdrive) {
    return wholePartInt(props.produce.at(level) * overdrive * multiplier);
}

int hourlyProduction(const BuildingProps& props, int level, double multiplier) {
    return wholePartInt(props.produce.at(level) * multiplier / props.cycleTime.at(level) * 60 * 60);
}

int storedAfter(const BuildingProps& props, int level, int stored, std::int64_t seconds, double multiplier) {
    // A negative time counts as none, and a begun cycle is lost: 100 seconds at 15 a cycle are 6
    // cycles.
    const std::int64_t cycles = wholePart(std::max<double>(seconds, 0) / props.cycleTime.at(level));
    const double produced = static_cast<double>(cycles) * props.produce.at(level) * multiplier;
    return wholePartInt(std::min<double>(stored + produced, props.capacity.at(level)));
}

int secondsUntilFull(const BuildingProps& props, int level, int stored, double multiplier, int productivity) {
    // The rate is cut to a whole number per minute before productivity applies: a level 1 metal
    // factory makes 36, so 10260 take 17100 seconds at 100 percent.
    const int perMinute = wholePartInt(60.0 / props.cycleTime.at(level) * props.produce.at(level) * multiplier);
    return wholePartInt((props.capacity.at(level) - stored) / (perMinute * productivity / 100.0) * 60);
}

std::int64_t collectPoints(std::int64_t amount) {
    return wholePart(std::ceil(static_cast<double>(amount) / collectedPerPoint));
}

// ---- Units ----

int unitGroupOf(BuildingType type) {
    // The order is the group number, and appetiteOf multiplies by it, so reordering also shifts
    // power draw.
    constexpr BuildingType producers[] = {BuildingType::Barracks, BuildingType::WarFactory, BuildingType::Airfield};
    const auto* found = std::ranges::find(producers, type);
    return found == std::end(producers) ? 0 : static_cast<int>(found - producers) + 1;
}

// ---- Power ----

int powerUsage(const BuildingProps& props, PowerState state, PowerQuery query) {
    const bool upgrading = state.upgrading || query == PowerQuery::WhileUpgrading;
    const bool atFull = query == PowerQuery::AtFull || query == PowerQuery::AtNextLevel;
    const Appetite appetite = appetiteOf(props, state.level + (upgrading || query == PowerQuery::AtNextLevel ? 1 : 0));

    // Comes before the hit point check, so an upgrade draws power even without hit points. A metal
    // factory going from level 3 to 4 draws half of 120, or all of it at full; storages stay at
    // half.
    if (upgrading)
        return wholePartInt(std::ceil(appetite.demand * (atFull && appetite.when != Appetite::Always ? 1 : 0.5)));
    if (appetite.needsHitPoints && !state.standing)
        return 0;
    if (appetite.when == Appetite::WhileWorking && !state.working && !atFull)
        return 0;
    return wholePartInt(std::ceil(appetite.demand));
}

int powerProduced(const BuildingProps& props, int level, Overdrive overdrive) {
    if (level < 1) // it is still being built
        return 0;
    return wholePartInt(props.produce.at(level) * (overdrive == Overdrive::On ? overdriveOutput : 1));
}

int overdriveDrain(const BuildingProps& props, int level) {
    // Per second this is the share that empties full hit points in four hours: a level 1 plant
    // loses 1200 / 14400 * 20 = 1.67, rounded up to 2.
    return wholePartInt(std::ceil(props.hp.at(level) / 60.0 / 60 / hoursOfOverdrive * overdriveDrainPeriod));
}

// ---- Loot ----

double storageLootShare(BuildingType type, int attackRatio) {
    // With an attack ratio of 0 a command centre gives 0.5 * 0.4 = 0.2 and other types 0.1; the
    // clamp holds extreme ratios between nothing and everything.
    const double share = (0.5 + attackRatio / 1000.0) * (type == BuildingType::CommandCentre ? 0.4 : 0.2);
    return std::clamp(share, 0.0, 1.0);
}

std::int64_t lootAfterTax(std::int64_t amount, int taxPercent) {
    return wholePart(static_cast<double>(amount) * (1 - taxPercent / 100.0));
}

} // namespace BuildingRules
