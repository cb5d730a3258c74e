/*
 * Makes opponents with base, stores, troops, generals and arsenal. `makeCommander` grows and lays
 * out the base, then fills its stores and posts its defenders; `makeOpponent` adds what a fighting
 * player has besides. For a prepared commander, name, level and seed follow from the id:
 * `commanderWithoutBase` sets the parts that cost little, and `restoreCommander` builds the rest
 * through `asOpponent`. One `Random` runs through growth, stores and parade grounds, so a change
 * in the order of these steps, or in how many numbers one draws, changes the bases.
 */
#include "server/prepared/Commanders.h"

#include "base/defences/rules/Garrison.h"
#include "base/rules/Area.h"
#include "base/rules/Level.h"
#include "features/store/rules/StoreCode.h"
#include "platform/foundation/Numbers.h"
#include "server/Time.h"
#include "server/army/Army.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/base/Defences.h"
#include "server/prepared/Arsenals.h"
#include "server/prepared/Generals.h"
#include "server/prepared/Growth.h"
#include "server/prepared/Newcomer.h"
#include "server/ranks/Career.h"

using namespace platform;

namespace server {

void giveCommanderDrawings(Player&);
namespace {

// The place in this list is the commander's number, and levels rise with it. A name that is moved
// goes to another id and perhaps another level.
constexpr const char* commanderNames[commanderCount] = {
    "Private Pike",   "Muddy Boots",   "Tin Helmet",     "Rookie Rosa",   "Spud Peeler",    "Cpl Biscuit",
    "Lucky Penny",    "Foxhole Fritz", "Little Bugler",  "Sandbag Sam",   "Mess Kit Mia",   "Green Lanyard",
    "Trench Mouse",   "Half Ration",   "Jerrycan Joe",   "Semaphore Sue", "Wet Matches",    "Lance Olsen",
    "Barbed Wilma",   "Dusty Rhodes",  "Sapper Nils",    "Night Picket",  "Radio Rita",     "Bivouac Bill",
    "Sgt Thistle",    "Flat Tyre",     "Marsh Harrier",  "Canteen Kate",  "Hedgerow Hank",  "Pontoon Piet",
    "Brass Button",   "Tracer Tomas",  "Ensign Ember",   "Rusty Bayonet", "Convoy Clara",   "Gunner Greta",
    "Stray Mortar",   "Lt Larkspur",   "Diesel Dmitri",  "Fog Lantern",   "Ack Ack Annie",  "Bunker Badger",
    "Salt Marine",    "Pillbox Paolo", "Copper Kestrel", "Capt Juniper",  "Sleet Runner",   "Halftrack Hugo",
    "Black Coffee",   "Ridge Warden",  "Shrapnel Shay",  "Dune Jackal",   "Major Minor",    "Winter Lynx",
    "Cinder Track",   "Flak Magpie",   "Baroness Bolt",  "Old Ironsides", "Tundra Tamsin",  "Silent Salvo",
    "Col Hawthorn",   "Red Meridian",  "Gravel Voice",   "Storm Petrel",  "Anvil Anders",   "Long Barrel",
    "Ash Colonel",    "Viper Valeska", "Steel Heron",    "Midnight Oil",  "Granite Gustav", "Sable Lancer",
    "Thunder Ines",   "Brigadier Oak", "Cold Harbour",   "Wolf of Tarn",  "Siege Widow",    "Broken Arrow",
    "Baron Blackoak", "Howitzer Hal",  "Grey Eminence",  "Scarlet Spur",  "Gen Stonecrop",  "Dread Marlin",
    "Iron Orchard",   "Last Bastion",  "Valkyrie Vera",  "Hammerfall",    "North Tempest",  "Count Cordite",
    "Onyx Regent",    "Rolling Ruin",  "Lady Lodestar",  "Titan Tereza",  "Marshal Frost",  "Crimson Crown",
    "Winter King",    "Steel Empress", "The Old Fox",    "Grand Marshal"};

/// A unit type guards the bases of these levels.
constexpr struct Guard {
    int type;
    // Both ends count: at level 18 there are still riflemen, and already snipers.
    int fromLevel, toLevel;
} guards[] = {
    {UnitTypes::UNIT_FOOT_RIFLE, 1, 18},
    {UnitTypes::UNIT_FOOT_SAW, 4, 26},
    {UnitTypes::UNIT_FOOT_RPG, 8, highestBaseLevel},
    {UnitTypes::UNIT_VEHICLE_BUGGY, 10, 20},
    {UnitTypes::UNIT_FOOT_FLAME, 13, 28},
    {UnitTypes::UNIT_VEHICLE_HUMVEE, 15, 30},
    {UnitTypes::UNIT_FOOT_SNIPER, 18, highestBaseLevel},
    {UnitTypes::UNIT_VEHICLE_TANK1, 20, 34},
    {UnitTypes::UNIT_VEHICLE_TANK2, 26, highestBaseLevel},
    {UnitTypes::UNIT_VEHICLE_TANK3, 32, highestBaseLevel},
    {UnitTypes::UNIT_VEHICLE_MEGATANK, 38, highestBaseLevel},
};

/// The first command centre allows higher buildings than its one power plant can feed, and then every tower is slow.
/// So harvesters stay lower, and if that is not enough, towers.
void keepWithinPower(Player& owner) {
    constexpr int fullPower = 100;
    auto& buildings = *owner.mutable_base()->mutable_buildings();
    for (const BuildingKind kind : {BuildingKind::Resource, BuildingKind::Tower}) {
        const auto level = [kind](const Building& building) {
            // Buildings of other kinds count as 0, so they are chosen only if none of this kind
            // stands, and then the check for 1 ends the loop.
            return propsOf(building).type == kind ? building.level() : 0;
        };
        // One level is taken from whichever is highest at the time, which evens them out: 5 and 3
        // become 4 and 3, then 3 and 3. It stops as soon as power suffices, so towers are touched
        // only when all harvesters are down to level 1.
        while (productivityOf(owner) < fullPower) {
            const auto highest = std::ranges::max_element(buildings, {}, level);
            if (level(*highest) <= 1)
                break;
            highest->set_level(highest->level() - 1);
        }
    }
    // `layOut` has already scored the base with its higher levels, so the value is worked out
    // anew.
    owner.clear_base_value();
    score(owner);
}

/// Storages grow far faster than the price of troops, and what they could hold would soon be worth any loss.
void fillStores(Player& owner, Random& random) {
    constexpr std::int64_t mostHours = 22;
    const Goods caps = storageCaps(owner), hourly = hourlyProduction(owner);
    const auto filled = [&](std::int64_t cap, std::int64_t anHour) {
        // With room for 50000 and 1000 made in an hour, 22 hours' worth is the smaller, and
        // between 8800 and 19800 is stored.
        return wholePart(double(std::min(cap, mostHours * anHour)) * random.between(0.4, 0.9));
    };
    owner.set_metal(filled(caps.metal, hourly.metal));
    owner.set_oil(filled(caps.oil, hourly.oil));
    for (Building& building : *owner.mutable_base()->mutable_buildings()) {
        if (const BuildingProps& props = propsOf(building); props.type == BuildingKind::Resource)
            building.set_stored(wholePartInt(props.capacity.at(building.level()) * random.between(0.1, 0.7)));
    }
}

// The table leaves no gap, so the list has at least one type for levels from 1 to
// `highestBaseLevel`. Callers rely on that when they pick from it.
std::vector<int> guardTypesAt(int level) {
    std::vector<int> types;
    for (const Guard& guard : guards) {
        if (level >= guard.fromLevel && level <= guard.toLevel)
            types.push_back(guard.type);
    }
    return types;
}

void researchGuards(Player& owner, int armament) {
    constexpr int levelsForEachResearch = 6;
    for (const Guard& guard : guards) {
        // Only the lower end is checked, so types that no longer stand guard are researched too.
        // An armament of 20 gives level 1 + 20 / 6 = 4.
        if (armament >= guard.fromLevel)
            researchOf(owner, guard.type)
                .set_level(std::min(1 + armament / levelsForEachResearch, UnitLevels::topLevel));
    }
}

/// Two thirds of a bunker's places are taken.
void manBunker(Player& owner, const Building& bunker, int armament) {
    std::vector<int> types = guardTypesAt(armament);
    // At least one type must remain, since the places are shared out in turn by the number of
    // types.
    std::erase_if(types, [](int type) { return !garrison::admits(*UnitCatalogue::find(type)); });
    // Whole numbers round down: of five places, three are taken.
    for (int place = 0; place < propsOf(bunker).capacity.at(bunker.level()) * 2 / 3; ++place)
        enlist(owner, types[place % types.size()], {}).set_bunker(bunker.id());
}

void readyDefences(Player& owner, int armament) {
    for (Building& building : *owner.mutable_base()->mutable_buildings()) {
        // The base has one level for all its mines, so the last mine in the list decides it.
        if (typeOf(building) == BuildingType::Bunker)
            manBunker(owner, building, armament);
        else if (typeOf(building) == BuildingType::PrismTower)
            building.set_light_power(lightPowerDataOf(building).uplimit);
        else if (typeOf(building) == BuildingType::Mine)
            owner.mutable_base()->set_mine_level(building.level());
    }
}

/// Foot soldiers stand sentry only where there are no vehicles yet. Later they man the bunkers.
std::vector<int> patrolTypesAt(int level) {
    std::vector<int> types = guardTypesAt(level);
    // Moves the vehicles to the front and returns the range of foot soldiers behind them. If that
    // range starts at the beginning, there are no vehicles, and the soldiers stay. At level 9
    // infantry stands sentry, at level 10 only the buggy.
    const auto onFoot = std::ranges::partition(
        types, [](int type) { return UnitCatalogue::find(type)->group != UnitTypes::GROUP_FOOT; });
    if (onFoot.begin() != types.begin())
        types.erase(onFoot.begin(), onFoot.end());
    return types;
}

/// Those who run to where the enemy lands, in ranks of four, the heavy ones last, as far as there is housing. There are
/// few while he has only infantry.
void raiseGuard(Player& owner, int armament, const Rect& ground, Random& random) {
    constexpr int firstWithSentries = 2, lastWithFew = 15, rank = 4, eyesFront = 150;
    constexpr double roomForOne = 2000; // a post has it for one, a parade ground for sixteen
    if (armament < firstWithSentries)
        return;
    const std::vector<int> types = patrolTypesAt(armament);
    // Up to an armament of 15 there is one, at 20 there are five, and a ground of 32000 square
    // units holds no more than sixteen. The ground needs at least 2000, or the bounds of the clamp
    // would cross.
    std::vector<int> picks(std::clamp(armament - lastWithFew, 1, int(ground.width * ground.height / roomForOne)));
    std::ranges::generate(picks, [&] { return types[random.below(static_cast<int>(types.size()))]; });
    // Sorts by type number, which settles both who stands in front and who is first to claim
    // housing.
    std::ranges::sort(picks);
    for (int n = 0; n < std::ssize(picks); ++n) {
        // Number 5 stands in the second rank, second from the left: 1.5 quarters of the width and
        // of the height from the corner.
        const Point place{ground.x + (n % rank + 0.5) * ground.width / rank,
                          ground.y + (n / rank + 0.5) * ground.height / rank};
        // One who does not fit is passed over, and his place stays empty; a smaller one after him
        // may still find room.
        if (const UnitKind& kind = *UnitCatalogue::find(picks[n]); freeHousing(owner, kind) >= kind.storage)
            enlist(owner, picks[n], toIso(place)).set_angle(eyesFront);
    }
}

int levelOfCommander(std::int64_t id) {
    constexpr int lowest = 2, highest = 42;
    // Multiplies before it divides, or the fraction would be lost. Of 100 commanders, number 0
    // gets level 2, number 50 gets 2 + 2000 / 99 = 22, and number 99 gets 42.
    return lowest + static_cast<int>(id - commanderId(0)) * (highest - lowest) / (commanderCount - 1);
}

} // namespace

/// Armed as well as any up to a certain level. From there on towers outgrow the troops, and he falls behind by one
/// level in two.
Strength asOpponent(int level, std::uint64_t seed) {
    constexpr int lastFullyArmed = 16, farthestBehind = 10;
    const int above = level - lastFullyArmed;
    // Level 16 has no lag, 17 has 1, 20 has 1 + 4 / 2 = 3, and from 34 on it stays at 10.
    return {.level = level, .seed = seed, .armamentLag = above > 0 ? std::min(1 + above / 2, farthestBehind) : 0};
}

void makeCommander(Player& owner, Strength strength) {
    const int level = std::clamp(strength.level, 1, highestBaseLevel);
    // Not below 1, where the table of guards begins.
    const int armament = std::max(level - strength.armamentLag, 1);
    Random random(strength.seed);
    const GrownBase grown = growBase(level, armament, random);

    // All that is built up below is cleared first, so making the same owner again does not add to
    // his old base or army.
    owner.clear_base();
    owner.clear_army();
    owner.clear_research();
    owner.clear_points();
    owner.clear_base_value();
    // Must come after `clear_base`, which would take the expansions away again.
    wire::StoreData& border = *owner.mutable_base()->add_owned_goods();
    border.set_type(StoreCode::widerBorder);
    border.set_q(grown.expansions);
    layOut(owner, {.drawing = grown.drawing, .centreLevel = grown.centreLevel, .levels = grown.levels});
    keepWithinPower(owner);

    // Points make up what the base lacks to the start of the level: 1000 less a base value of 700
    // leaves 300. A base worth more adds nothing. This needs the final value, so it follows
    // `keepWithinPower`.
    score(owner, std::max<std::int64_t>(startOfLevel(level) - owner.base_value(), 0));
    // Production and capacity depend on building levels, so these must be settled by now.
    fillStores(owner, random);
    researchGuards(owner, armament);
    readyDefences(owner, armament);
    for (const Rect& ground : grown.paradeGrounds)
        raiseGuard(owner, armament, ground, random);
}

void makeOpponent(Player& owner, Strength strength) {
    makeCommander(owner, strength);
    owner.set_stance(UnitTypes::STANCE_AGGRESSIVE);
    appointGenerals(owner);
    // Needs the base, since the weapon centre decides whether there are any weapons.
    armCommander(owner);
    giveCommanderDrawings(owner);
}

void emptyStores(Player& owner) {
    owner.set_metal(0);
    owner.set_oil(0);
    for (Building& building : *owner.mutable_base()->mutable_buildings())
        building.clear_stored();
}

Player commanderWithoutBase(std::int64_t id) {
    constexpr std::int64_t daysForEachLevel = 6;
    Player commander;
    commander.set_id(id);
    // The id must be a commander's, because it is used as an index unchecked.
    commander.set_name(commanderNames[id - commanderId(0)]);
    commander.set_level(levelOfCommander(id));
    // A commander of level 10 began 60 days ago.
    commander.set_created(unixTime() - commander.level() * daysForEachLevel * secondsInADay);
    commander.set_clock(unixTime());
    commander.set_tutorial_stage(tutorialCompleted);
    giveCommanderCareer(commander);
    return commander;
}

void restoreCommander(Player& commander) {
    // The id is the seed, so restoring him again draws the same numbers. His level comes from the
    // id too, not from what the record says.
    makeOpponent(commander, asOpponent(levelOfCommander(commander.id()), commander.id()));
    // The base stands whole again, so no recovery is left to wait for.
    commander.mutable_war()->clear_recovers_at();
}

} // namespace server
