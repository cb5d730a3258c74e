#pragma once

#include "base/rules/Resource.h"
#include "buildings/rules/BuildingCatalogue.h"

struct CreditTerms;

/// What follows from the catalogue. Client and server reckon with the same functions.
namespace BuildingRules {

// ---- Building and upgrading ----

enum class Boost { No, Yes };

/// How many may stand; `extra` is what the server grants this player beyond the catalogue.
int quantityLimit(const BuildingProps& props, int centreLevel, int extra = 0);
/// Before any bonus; 0 where the type has no such value, or a tower no such level.
double baseStat(const BuildingProps& props, BuildingStat stat, int level);

/// The store's boost takes a quarter off.
int buildSeconds(const BuildingProps& props, Boost boost = Boost::No);
/// From this level to the next; `timeFactor` is below 1 while the store's boost lasts.
int upgradeSeconds(const BuildingProps& props, int level, double timeFactor = 1);
/// From nothing straight to this level.
int prefabSeconds(const BuildingProps& props, int level);

constexpr int mostHelpers = 5;
/// What a friend's help takes off a countdown.
int helpCut(int secondsLeft);

/// The points for work that was waited for; work that was finished with credits earns none.
std::int64_t constructionPoints(const BuildingProps& props);
std::int64_t upgradePoints(const BuildingProps& props, int newLevel);

/// In credits, for a step that is neither waited for nor paid with metal and oil.
int instantPrice(const BuildingCost& cost, const CreditTerms& terms);

/// All of the price while it is first being built (level 0), later half of all that it has cost.
MetalAndOil recycleRefund(const BuildingProps& props, int level);

// ---- Damage and repair ----

/// With less than half of its hit points a building does no work.
constexpr bool isSound(int hp, int hpMax) {
    return std::int64_t{2} * hp >= hpMax;
}
/// At least 1.
int repairPerSecond(const BuildingProps& props, int level, int hpMax);
int repairSeconds(const BuildingProps& props, int level, int hp, int hpMax);
/// What a repair counts toward the price of finishing all at once: a short one nothing.
constexpr int pricedRepairSeconds(int seconds) {
    constexpr int longestFreeRepair = 300;
    return seconds > longestFreeRepair ? seconds : 0;
}

// ---- Metal and oil; `multiplier` is 1 plus the running production buffs ----

/// In hundredths of a second at full power.
int cycleLength(const BuildingProps& props, int level);
/// How much of a cycle passes in a second at this productivity, in percent.
int cycleStep(int productivity);
/// `overdrive` is the power of the store's harvester overdrive, 1 without it.
int batch(const BuildingProps& props, int level, double multiplier, int overdrive = 1);
int hourlyProduction(const BuildingProps& props, int level, double multiplier);
/// The store after that time at full power. Only whole cycles count.
int storedAfter(const BuildingProps& props, int level, int stored, std::int64_t seconds, double multiplier);
/// As if the multiplier lasted.
int secondsUntilFull(const BuildingProps& props, int level, int stored, double multiplier, int productivity);
std::int64_t collectPoints(std::int64_t amount);

// ---- Units ----

/// Where new units gather until the player moves the flag, on the map.
constexpr platform::Point firstRallyPoint{100, -50};

/// 1 on foot, 2 vehicles, 3 aircraft; 0 for a building that produces no units.
int unitGroupOf(BuildingType type);

// ---- Power ----

enum class PowerQuery {
    Now,
    AtFull,         ///< as if it were working
    WhileUpgrading, ///< as if its upgrade had begun
    AtNextLevel     ///< as if it were working, one level up
};
struct PowerState {
    int level = 0;
    bool upgrading = false;
    bool standing = true; ///< it has hit points
    /// It produces or researches. Towers, storages and the like draw their power whatever this says.
    bool working = false;
};
int powerUsage(const BuildingProps& props, PowerState state, PowerQuery query = PowerQuery::Now);

enum class Overdrive { Off, On };
int powerProduced(const BuildingProps& props, int level, Overdrive overdrive);

/// A plant in overdrive loses hit points whenever the game clock is a multiple of this.
constexpr int overdriveDrainPeriod = 20;
int overdriveDrain(const BuildingProps& props, int level);

// ---- Loot ----

/// What a fallen storage or command centre gives up of the base's stock; `attackRatio` adds per mille.
double storageLootShare(BuildingType type, int attackRatio);
/// What a fallen factory or pump gives up of its store.
constexpr int harvesterLoot(int stored) {
    return stored / 2;
}
/// No building gives up more of one resource.
constexpr std::int64_t mostLoot = 10'000'000;
std::int64_t lootAfterTax(std::int64_t amount, int taxPercent);

} // namespace BuildingRules
