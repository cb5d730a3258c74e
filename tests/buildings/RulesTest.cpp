/*
 * Checks the rules that need no running game: the catalogue's table, the formulas for cost, time,
 * loot and power, the translation of records to and from the wire, and the counting of delivery
 * trips. The tests are plain ones without the fixture, so nothing carries over from one to the
 * next. The catalogue tests compare rows with each other instead of with fixed numbers, so prices
 * may change as long as the order between them holds. The helpers at the top work out what a
 * player could have in store at a given command centre.
 */
#include "buildings.pb.h"
#include "buildings/DeliveryTrips.h"
#include "buildings/rules/BuildingRecord.h"
#include "buildings/rules/BuildingRules.h"
#include "harness/Matchers.h"
#include "support/Messages.h"

using enum BuildingType;

namespace {

const BuildingProps& row(BuildingType type) {
    return BuildingCatalogue::of(type);
}

// Looks at the first requirement alone, so a row has to list its command centre there. No
// requirements means that none is needed.
int centreNeededFor(const BuildingCost& cost) {
    return cost.re.empty() ? 0 : cost.re.front().level;
}

/// With as many storages as that command centre allows, each as high as it allows, but no higher than `highest`.
std::int64_t capWith(int centre, int highest = 10) {
    const BuildingProps& storage = row(MetalStorage);
    int level = 0;
    // costs[level] is the price of going from level to level + 1, so the loop stops at the highest
    // level that this centre permits.
    while (level < highest && centreNeededFor(storage.costs[level]) <= centre)
        ++level;
    // 10,000 can be held without any storage. At level 0 the capacity is not looked up at all.
    return 10000 + (level == 0 ? 0 : BuildingRules::quantityLimit(storage, centre) * storage.capacity.at(level));
}

} // namespace

TEST(Catalogue, HasEachOf46NumbersOnceAnd29ThatStand) {
    for (int number = 1; number <= 46; ++number)
        EXPECT_EQ(numberOf(row(BuildingType{number}).id), number);
    EXPECT_EQ(std::ranges::count_if(BuildingCatalogue::rows(), &BuildingProps::canStand), 29);
    // find() answers an unknown number with null, so it is the one to use for numbers that may not
    // exist.
    for (const int number : {-1, 0, 47})
        EXPECT_EQ(BuildingCatalogue::find(BuildingType{number}), nullptr);
}

TEST(Catalogue, MakesEachLevelDearerSlowerAndStronger) {
    for (const BuildingProps& props : BuildingCatalogue::rows())
        for (int level = 1; level < props.topLevel() && props.id != Mine; ++level) {
            SCOPED_TRACE(std::string(props.assetname) + " from level " + std::to_string(level));
            // Costs are indexed from the level before the step and hit points by the level itself,
            // hence the different offsets. Mines are left out altogether, and walls are excused
            // from taking longer.
            const BuildingCost &before = props.costs[level - 1], &next = props.costs[level];
            EXPECT_GT(next.r1 + next.r2, before.r1 + before.r2);
            EXPECT_TRUE(next.time > before.time || props.id == Wall);
            EXPECT_GT(props.hp.at(level + 1), props.hp.at(level));
        }
}

TEST(Catalogue, AsksNoMoreThanTheStoragesOfThatTimeHold) {
    for (const BuildingProps& props : BuildingCatalogue::rows())
        for (int level = 0; level < props.topLevel(); ++level) {
            const BuildingCost& cost = props.costs[level];
            // A storage can't help to pay for its own next level, so for it the cap is taken with
            // storages at the present level. The first one, from level 0, must fit into the bare
            // 10,000.
            const bool isStorage = props.id == MetalStorage || props.id == OilStorage;
            EXPECT_LE(std::max(cost.r1, cost.r2), capWith(centreNeededFor(cost), isStorage ? level : 10))
                << props.assetname << " from level " << level;
        }
}

TEST(Catalogue, LetsANewPlayerPayForThePowerPlantsSecondLevel) {
    // 3500 less 1000 leaves 2500, the most that either resource may cost here.
    constexpr int stockAndFirstCollection = 2000 + 1500, riflemenOfTheTutorial = 1000;
    const BuildingCost& cost = *row(PowerPlant).costFrom(1);
    EXPECT_LE(std::max(cost.r1, cost.r2), stockAndFirstCollection - riflemenOfTheTutorial);
}

TEST(BuildingRules, LimitTheCountByTheCommandCentre) {
    // At centre 5 the turret's limit of 8 includes the 2 extra. Without a centre the extra ones
    // are all that is left, and a negative level rules those out too. The command centre itself is
    // allowed at level 0, or the first could not be placed.
    const struct {
        BuildingType type;
        int centre, extra, limit;
    } cases[] = {{GunTurret, 5, 2, 8}, {GunTurret, 9, 2, 8}, {GunTurret, 0, 2, 2}, {GunTurret, -1, 2, 0},
                 {Airfield, 2, 0, 0},  {Airfield, 5, 0, 1},  {Mine, 0, 0, 18},     {CommandCentre, 0, 0, 1}};
    for (const auto& [type, centre, extra, limit] : cases)
        EXPECT_EQ(BuildingRules::quantityLimit(row(type), centre, extra), limit) << numberOf(type) << " " << centre;
}

TEST(BuildingRules, PriceAndTimeTheWork) {
    using namespace BuildingRules;
    const BuildingProps& factory = row(MetalFactory);
    // The factory's 50 seconds become 37.5 with the boost, rounded up to 38.
    EXPECT_EQ(buildSeconds(factory, Boost::Yes), 38);
    EXPECT_EQ(buildSeconds(row(GunTurret), Boost::Yes), 39);
    EXPECT_EQ(upgradeSeconds(factory, 1, 0.8), 80);
    // There is no step beyond the top level, so the time is 0.
    EXPECT_EQ(upgradeSeconds(factory, 10), 0);
    EXPECT_EQ(constructionPoints(factory), 72);
    EXPECT_EQ(upgradePoints(factory, 3), 165);
    EXPECT_EQ(upgradePoints(row(CommandCentre), 3), 2 * 5168); // 510 / 4 + 25200 / 5, rounded up
    EXPECT_EQ(upgradePoints(row(Wall), 2), 0);
    // Half of everything paid: 300 to build, 700 and 1820 for the two upgrades, 2820 in all. At
    // level 0 the work isn't finished and the whole 300 comes back.
    EXPECT_EQ(recycleRefund(factory, 3), (MetalAndOil{0, 1410}));
    EXPECT_EQ(recycleRefund(factory, 0), (MetalAndOil{0, 300}));
    // A level past the top is treated as the top one.
    EXPECT_EQ(recycleRefund(row(OilPump), 99), recycleRefund(row(OilPump), 10));
}

TEST(BuildingRules, LoseAHundredthOfACycleAtThreeProductivities) {
    for (int productivity = 25; productivity <= 100; ++productivity) {
        // In floating point 0.29 * 100 falls just short of 29 and is cut to 28; 0.57 and 0.58 do
        // the same. Working in whole numbers instead would change the length of a cycle at these
        // three.
        const bool loses = productivity == 29 || productivity == 57 || productivity == 58;
        EXPECT_EQ(BuildingRules::cycleStep(productivity), productivity - (loses ? 1 : 0));
    }
}

TEST(BuildingRules, FillTheStoreByWholeCyclesAndNoFurtherThanItHolds) {
    // A cycle takes 15 seconds and gives 9. So 44 seconds hold two and add 18, and 60 seconds at
    // 1.5 give 4 * 9 * 1.5 = 54. Negative time adds nothing, and a week stops at the 10,260 that
    // the store holds.
    const struct {
        int stored, seconds;
        double multiplier;
        int storedThen;
    } cases[] = {{100, 44, 1, 118}, {0, 60, 1.5, 54}, {100, -30, 1, 100}, {0, 7 * 24 * 3600, 1, 10260}};
    for (const auto& [stored, seconds, multiplier, storedThen] : cases)
        EXPECT_EQ(BuildingRules::storedAfter(row(MetalFactory), 1, stored, seconds, multiplier), storedThen) << seconds;
}

TEST(BuildingRules, LetAStorageGiveUpNoMoreThanThereIs) {
    using Limits = std::numeric_limits<int>;
    EXPECT_DOUBLE_EQ(BuildingRules::storageLootShare(BuildingType::CommandCentre, 100), 0.24);
    // The extreme values show that the share stays between 0 and 1 and that the sum doesn't
    // overflow on the way.
    EXPECT_EQ(BuildingRules::storageLootShare(BuildingType::MetalStorage, Limits::max()), 1);
    EXPECT_EQ(BuildingRules::storageLootShare(BuildingType::MetalStorage, Limits::min()), 0);
}

TEST(BuildingRules, SayWhatPowerEachKindDraws) {
    using enum BuildingRules::PowerQuery;
    // Kinds differ in what makes them draw: the storage draws all the time, the pump and the
    // academy while they work. An upgrading pump at level 3 takes 60, half of what a working one
    // at level 4 does; the academy's half of 125 is rounded up to 63. A ruined junkyard still
    // draws power, a ruined bunker does not.
    const struct {
        BuildingType type;
        BuildingRules::PowerState state;
        BuildingRules::PowerQuery query;
        int power;
    } cases[] = {
        {MetalStorage, {.level = 3, .upgrading = true}, Now, 10},
        {MetalStorage, {.level = 3, .upgrading = true}, AtFull, 10},
        {MetalStorage, {.level = 3}, AtNextLevel, 20},
        {Junkyard, {.level = 1, .standing = false}, Now, 5},
        {DrillBar, {.level = 2}, WhileUpgrading, 8},
        {CommandCentre, {.level = 3}, Now, 75},
        {CommandCentre, {.level = 3, .upgrading = true}, Now, 50},
        {OilPump, {.level = 4}, Now, 0},
        {OilPump, {.level = 4, .working = true}, Now, 120},
        {OilPump, {.level = 4, .standing = false}, AtFull, 0},
        {OilPump, {.level = 3, .upgrading = true}, Now, 60},
        {Barracks, {.level = 1, .working = true}, Now, 10},
        {Airfield, {.level = 2}, AtFull, 40},
        {WarFactory, {.level = 1, .upgrading = true}, Now, 15},
        {Academy, {.level = 3}, Now, 0},
        {Academy, {.level = 3, .working = true}, Now, 100},
        {Academy, {.level = 3, .upgrading = true}, Now, 63},
        {Academy, {.level = 3, .upgrading = true}, AtFull, 125},
        {Mortar, {.level = 10}, Now, 317},
        {Mortar, {.level = 1, .upgrading = true}, Now, 15},
        {Bunker, {.level = 2, .standing = false}, Now, 0},
        {PowerPlant, {.level = 5}, AtFull, 0},
        {Wall, {.level = 3}, AtFull, 0},
    };
    // The rows carry no names, so a failure reports the row's index, worked out from its address.
    for (const auto& test : cases)
        EXPECT_EQ(BuildingRules::powerUsage(row(test.type), test.state, test.query), test.power)
            << "case " << &test - cases;
}

TEST(BuildingRecord, TakesTheServersProductionOverThePlainFields) {
    // The leftTime of 30 wins over the rCP of 9, but an inProduceArmy of 0 leaves the rIP of 4 in
    // place. There are two types and one count, so the second type gets 0. A rally point with just
    // its x counts as one with y at 0.
    const auto record = BuildingRecord::fromWire(make<wire::BuildingData>(
        "t: 29 rE: 7 rIP: 4 rCP: 9 rallyX: 5 prcArmy { armyType: [2, 3] armyCnt: 6 inProduceArmy: 0 leftTime: 30 }"));
    EXPECT_EQ(record, (BuildingRecord{.t = Barracks,
                                      .rE = true,
                                      .rIP = 4,
                                      .rCP = 30,
                                      .mq = {{2, 6}, {3, 0}},
                                      .rally = platform::Point{5, 0}}));
}

TEST(BuildingRecord, CutsNumbersThatNoBaseCouldHold) {
    // Numbers are cut to the nearest limit and the record is kept, so one absurd field doesn't
    // cost the player the building.
    const auto record = BuildingRecord::fromWire(make<wire::BuildingData>(
        "t: 29 X: 2000000000 Y: -2000000000 l: -3 st: 2000000000 prcArmy { armyType: 2 armyCnt: 2000000000 }"));
    EXPECT_EQ(record, (BuildingRecord{
                          .t = Barracks, .X = 100'000, .Y = -100'000, .l = 0, .st = 10'000'000, .mq = {{2, 1000}}}));
}

TEST(BuildingRecord, IsReportedWithPlaceholdersForItsEmptyLists) {
    const auto onWire = [](const BuildingRecord& record) {
        wire::BuildingData data;
        record.toWire(data);
        return data.ShortDebugString();
    };
    // An empty queue goes out as an empty string and empty troops as one entry with the id -1. Hit
    // points and destroytime are written just when the record has them, as the bunker below shows.
    EXPECT_EQ(onWire({.t = Wall, .id = 3, .l = 1, .hp = 0, .destroytime = 12}),
              R"(X: 0 Y: 0 l: 1 id: 3 t: 17 mq: "" hp: 0 troops { id: -1 } destroytime: 12)");
    EXPECT_EQ(onWire({.t = Bunker, .mq = {{5, 3}}, .troops = {{2, 40, 0, 30001}}}),
              R"(X: 0 Y: 0 l: 0 id: 0 t: 22 mq: "5:3" troops { id: 2 health: 40 })");
}

TEST(DeliveryTrips, GrowWithTheRootOfTheAmountUpToFive) {
    // The count fits the root divided by 500 and rounded up: 250,000 has the root 500 and needs
    // one trip, a single unit more needs two. 9,000,000 would need six and is held at five.
    // Credits are not delivered at all.
    const struct {
        Resource resource;
        std::int64_t amount;
        int trips;
    } cases[] = {{Resource::Metal, 250'000, 1},
                 {Resource::Metal, 250'001, 2},
                 {Resource::Oil, 9'000'000, 5},
                 {Resource::Oil, 0, 0},
                 {Resource::Credits, 1000, 0}};
    for (const auto& [resource, amount, expected] : cases) {
        // The limit of 10 is above the five trips possible, so it doesn't affect the count.
        DeliveryTrips trips(10);
        trips.DroneNeeded(resource, amount);
        int started = 0;
        while (trips.DronePickup() == resource)
            ++started;
        EXPECT_EQ(started, expected) << amount;
    }
}

TEST(DeliveryTrips, StartNoMorePickUpsThanAreAllowedAndRepeatALostDelivery) {
    DeliveryTrips trips(2);
    trips.DroneBait(Resource::Metal, 3);
    trips.DroneBait(Resource::Oil, 1);
    // The braces guarantee that the calls run from left to right. The limit holds for each
    // resource on its own: the third metal is refused, but oil still gets its pick-up.
    const std::array started{trips.DroneCollect(), trips.DroneCollect(), trips.DroneCollect(), trips.DroneCollect()};
    EXPECT_THAT(started, ElementsAre(Resource::Metal, Resource::Metal, Resource::Oil, std::nullopt));

    DeliveryTrips deliveries(10);
    deliveries.DroneNeeded(Resource::Oil, 1);
    // A failed delivery goes back among those still needed, so it can be picked up a second time.
    // Starting it isn't enough for allDelivered(); it has to arrive.
    deliveries.DroneFail(*deliveries.DronePickup());
    EXPECT_FALSE(deliveries.allDelivered());
    deliveries.arrive(*deliveries.DronePickup());
    EXPECT_TRUE(deliveries.allDelivered());
}
