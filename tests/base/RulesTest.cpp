/*
 * Checks the rules of the base as plain functions on values, with neither a running game nor a
 * server: map geometry and occupied ground, levels, what a yard holds and is worth, permits to
 * build and upgrade, costs and mission points. Most of it is tables of input and expected result,
 * picked at the edges where a rule changes its answer. A yard is just a list of buildings with
 * level and state, so each case can be written out in one line.
 */
#include "base/rules/Area.h"
#include "base/rules/Level.h"
#include "base/rules/Mission.h"
#include "base/rules/Permits.h"
#include "features/store/rules/VipLevels.h"

#include <gtest/gtest.h>

using namespace platform;
using enum BuildingType;

namespace {

using Obstacle = Occupancy::Obstacle;
using Reason = BuildingRefusal::Reason;
using Standing = std::vector<StandingBuilding>;

constexpr Size smallArea{800, 800};
constexpr Rect plot90[] = {{0, 0, 90, 90}};

std::optional<Reason> reasonOf(const std::optional<BuildingRefusal>& refusal) {
    return refusal ? std::optional(refusal->reason) : std::nullopt;
}

} // namespace

TEST(Area, ConvertsBetweenMapAndScreenCuttingTowardZero) {
    // The values fit x - y and (x + y) / 2, less the height: 100 - 50 = 50 and 150 / 2 = 75. With
    // height 10, -1.5 - 10 = -11.5 is cut to -11. In the last line the input is cut before it is
    // converted: (-3, -1) gives -1 - 1.5 = -2.5 and so -2, whereas uncut input would give -3.85
    // and so -3.
    EXPECT_EQ(toIso({100, 50}), (Point{50, 75}));
    EXPECT_EQ(fromIso({50, 75}), (Point{100, 50}));
    EXPECT_EQ(toIso({-3, 0}, 10), (Point{-3, -11}));
    EXPECT_EQ(fromIso({-3.9, -1.9}), (Point{-2, 0}));
}

TEST(Area, GrowsByEightPercentAnExpansionAndEndsOnTwenties) {
    // Sizes go up to the next multiple of 20, not to the nearest: 1100 * 1.08 = 1188 becomes 1200
    // although 1180 is closer.
    EXPECT_EQ(buildableArea(0), (Size{1100, 880}));
    EXPECT_EQ(buildableArea(1), (Size{1200, 960}));
    EXPECT_EQ(buildableArea(2), (Size{1300, 1040}));
}

TEST(Area, TellsWhatIsInTheWay) {
    Occupancy ground;
    ground.mark(plot90, {0, 0}, Occupancy::Tile::Building);
    ground.mark(plot90, {-200, 0}, Occupancy::Tile::Doodad);
    // Lies at the start of a row, where the case with x 1505 must meet it after running past the
    // right end of the row before.
    ground.mark({-1500, 10, 10, 10}, Occupancy::Tile::Building);
    // Edges are half open: 89 is still inside a plot of 90 and 90 is not, and the area of 800
    // holds -400 but not 400. A doodad is in the way only if the test counts it, and is then
    // reported as a building. Skipping the bounds lifts the limit of the area, not that of the
    // grid.
    const struct {
        Point point;
        GroundTest test;
        Obstacle expected;
    } cases[] = {
        {{89, 89}, {}, Obstacle::Building},
        {{90, 0}, {}, Obstacle::None},
        {{0, 0}, {.ignoreTiles = true}, Obstacle::None},
        {{-200, 0}, {}, Obstacle::None},
        {{-200, 0}, {.countDoodads = true}, Obstacle::Building},
        {{-400, 0}, {}, Obstacle::None},
        {{400, 0}, {}, Obstacle::OutsideArea},
        {{400, 0}, {.skipBounds = true}, Obstacle::None},
        {{1505, 0}, {.skipBounds = true}, Obstacle::Building}, // the first tile of the next row
        {{0, 1500}, {.skipBounds = true}, Obstacle::OutsideGrid},
    };
    for (const auto& [point, test, expected] : cases)
        EXPECT_EQ(ground.obstacleAt(point, smallArea, test), expected) << point.x << ", " << point.y;
}

// The search starts in the corner at -400 and moves along y first, so a taken plot of 90 leads to
// y -310. The last mark leaves a strip from x 320 to 400, which is 80 wide and too narrow for the
// plot.
TEST(Area, SearchesAFreePlaceColumnByColumn) {
    Occupancy ground;
    EXPECT_EQ(ground.firstFreePlace(plot90, smallArea), (Point{-400, -400}));
    ground.mark(plot90, {-400, -400}, Occupancy::Tile::Building);
    EXPECT_EQ(ground.firstFreePlace(plot90, smallArea), (Point{-400, -310}));
    ground.mark({-400, -400, 720, 800}, Occupancy::Tile::Building);
    EXPECT_EQ(ground.firstFreePlace(plot90, smallArea), std::nullopt);
}

TEST(Level, FollowsFromTheTotal) {
    // A total equal to the upper bound already belongs to the next level, and beyond the last
    // threshold the level stays 53.
    const std::pair<std::int64_t, int> cases[] = {{-1, 0},    {0, 1},           {1, 2},            {10499, 2},
                                                  {10500, 3}, {5250282723, 42}, {212613620467, 53}, {1LL << 50, 53}};
    for (const auto& [total, level] : cases)
        EXPECT_EQ(levelOf(total).level, level) << total;
    EXPECT_EQ(levelOf(10499).lower, 1);
    EXPECT_EQ(levelOf(10499).upper, 10500);
    EXPECT_EQ(levelOf(10499).needed, 1);
}

TEST(Yard, OnlyFinishedStoragesRaiseTheCaps) {
    const Standing yard{{MetalStorage, 2}, {MetalStorage, 1, false, true}, {OilStorage, 0, true}};
    // The oil storage is still being built, so oil keeps the 10,000 that a yard has without
    // storages. The factor applies to the whole cap, that basic part included.
    EXPECT_EQ(storageCaps(yard), (MetalAndOil{82'000, 10'000}));
    EXPECT_EQ(storageCaps(yard, 1.5), (MetalAndOil{123'000, 15'000}));
}

TEST(Yard, IsWorthATenthOfWhatItsPresentLevelsCost) {
    // 300 + 50 for the factory, 6000 + 8000 + 260 for the turret, 9 for the centre
    const Standing yard{{MetalFactory, 0}, {GunTurret, 2}, {CommandCentre, 1}, {Wall, 3}, {Mine, 1}, {OilPump, 0, true}};
    // The sum is 14,619 and a tenth of it 1461.9, which must come out rounded, not cut. The wall,
    // the mine and the unfinished pump add nothing.
    EXPECT_EQ(baseValueOf(yard), 1462);
}

TEST(Yard, ProductivityFollowsThePower) {
    // Production is divided by usage and held between 25 and 100: 50 of 400 would be 12.5 percent.
    // Without usage the result is 100, so nothing is divided by zero.
    const std::array<int, 3> cases[] = {{200, 100, 50}, {400, 50, 25}, {100, 300, 100}, {0, 0, 100}, {97, 97, 100}};
    for (const auto& [usage, production, percent] : cases)
        EXPECT_EQ(CalcProductivity(usage, production), percent) << production << " of " << usage;
}

TEST(Yard, ACentreBeyondItsLevelsHousesNobody) {
    EXPECT_EQ(capacityAt(3, CapacityKind::Ground), 1025);
    EXPECT_EQ(capacityAt(3, CapacityKind::Air), 510);
    EXPECT_EQ(capacityAt(0, CapacityKind::Attack), 0);
    EXPECT_EQ(capacityAt(6, CapacityKind::Ground), 0);
}

TEST(Permits, PlacingCountsBeforeItAsksForTheBuildingsItNeeds) {
    // The quantity is read by the level of the centre: one bunker at level 2, two at level 3. Each
    // requirement gives type, number and least level, here two barracks of level 3.
    const BuildingProps props{
        .id = Bunker, .costs = {{.re = {{CommandCentre, 1, 2}, {Barracks, 2, 3}}}}, .quantity = {0, 0, 1, 2}};
    // A bunker under construction already counts towards the limit. If a higher centre would allow
    // more, that is the reason given; at the end of the list it is LimitReached, unless the extra
    // permits make room.
    const struct {
        Standing yard;
        int extra;
        std::optional<Reason> expected;
    } cases[] = {
        {{{CommandCentre, 1}, {Bunker}}, 0, Reason::NeedsBuilding},
        {{{CommandCentre, 2}, {Barracks, 2}}, 0, Reason::NeedsBuilding},
        {{{CommandCentre, 2}, {Barracks, 1}, {Barracks, 3}}, 0, Reason::TooFewBuildings},
        {{{CommandCentre, 2}, {Barracks, 1}, {Barracks, 3}, {Barracks, 4}}, 0, std::nullopt},
        {{{CommandCentre, 2}, {Bunker, 0, true}}, 0, Reason::NeedsHigherCentre},
        {{{CommandCentre, 2}, {Bunker, 0, true}, {Barracks, 3}}, 0, Reason::NeedsHigherCentre},
        {{{CommandCentre, 3}, {Bunker}, {Bunker}, {Barracks, 3}}, 0, Reason::LimitReached},
        {{{CommandCentre, 3}, {Bunker}, {Bunker}, {Barracks, 3}, {Barracks, 3}}, 1, std::nullopt},
    };
    for (const auto& row : cases)
        EXPECT_EQ(reasonOf(whyNotBuild(props, row.yard, row.extra)), row.expected) << "case " << &row - cases;
}

TEST(Permits, UpgradingGivesTheFirstReasonThatApplies) {
    const Standing yard{{CommandCentre, 1}};
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 1}, {})), Reason::NoCommandCentre);
    // Several reasons hold in some of these lines, so their order matters: a turret at level 10 is
    // fully upgraded even while marked as upgrading.
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 10, false, true}, yard)), Reason::FullyUpgraded);
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 0, true}, yard)), Reason::StillBuilding);
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 3, false, true}, yard)), Reason::AlreadyUpgrading);
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 3}, yard, Research::Running)), Reason::Researching);
    EXPECT_EQ(whyNotUpgrade({GunTurret, 3}, yard).value().unmet.level, 2);
    EXPECT_EQ(reasonOf(whyNotUpgrade({GunTurret, 2}, yard)), std::nullopt);
}

TEST(Permits, ATopUpAddsWhatIsMissingIfItFits) {
    EXPECT_EQ(missingFor({.r1 = 500}, {200, 0}, {1000, 1000}), (MetalAndOil{300, 0}));
    // One resource above its cap refuses the whole top-up, but only if some of it is missing: 1001
    // oil against a cap of 1000 is no obstacle to someone who holds 2000.
    EXPECT_EQ(missingFor({.r1 = 500, .r2 = 1001}, {200, 0}, {1000, 1000}), std::nullopt);
    EXPECT_EQ(missingFor({.r2 = 1001}, {0, 2000}, {1000, 1000}), MetalAndOil{});
}

TEST(Missions, EarnAPointForEveryFiftyOfMetalAndOil) {
    // Only the first two amounts count, and negative ones as nothing. They are added before
    // rounding up: 120 + 30 makes 3 points, where rounding each alone would make 4; 101 makes 3 as
    // well.
    const std::pair<std::vector<std::int64_t>, int> cases[] = {{{120, 30, 5}, 3}, {{101}, 3}, {{0, 0, 9}, 0}, {{-500, 50}, 1}};
    for (const auto& [reward, points] : cases)
        EXPECT_EQ(pointsFor({.rewardRes = reward}), points);
}

TEST(Permits, OfAllThatIsMissingTheLastIsNamed) {
    // Credits are named before oil and oil before metal, even when all three are short.
    const BuildingCost cost{.r1 = 10, .r2 = 10, .r5 = 9};
    EXPECT_EQ(shortfallOf(cost, {}, 4).value().resource, Resource::Credits);
    EXPECT_EQ(shortfallOf(cost, {}, 9).value().resource, Resource::Oil);
    EXPECT_FALSE(shortfallOf(cost, {10, 10}, 9));
    EXPECT_FALSE(shortfallOf({}, {}, -1)) << "what costs no credits can be had with a debt";
}
