/*
 * Checks the path grid from its coordinates up to whole searches: costs of cells, paths to points
 * and buildings, sharing and budgeting of requests, lines of sight and the spatial hash. A request
 * is only queued by GetPath; PATHING::Tick does the search and calls back, so a test has to tick
 * before it reads an answer. Positions are mostly written as grid points and turned into screen
 * points, because requests and answers use the latter.
 */
#include "battle/paths/Floods.h"
#include "battle/paths/LineOfSight.h"
#include "battle/paths/PathCosts.h"
#include "effects/OnTheField.h"

using platform::Point;
using testing::ElementsAre;
using Outcome = PathAnswer::Outcome;

namespace {

Point onScreen(double gridX, double gridY) {
    return PATHING::ToISO({gridX, gridY});
}

// The point has to lie on the grid, since cellUnder gives null outside it.
int costAt(double gridX, double gridY) {
    return PATHING::cellUnder(onScreen(gridX, gridY))->cost;
}

/// Somebody who asks for paths, and keeps the answers.
struct Walker : platform::Tracked {
    std::optional<int> ask(PathRequest request) {
        request.unit = this;
        // The callback holds a bare pointer to this walker, so the walker has to outlive the
        // search or end its tracked lifetime first.
        request.callback = [this](PathAnswer answer) { answers.push_back(std::move(answer)); };
        return PATHING::GetPath(std::move(request));
    }

    std::vector<PathAnswer> answers;
};

// Runs one request to its end, for searches that fit into a single tick. The checks also hold
// GetPath to never calling back before it returns.
PathAnswer pathFor(const PathRequest& request) {
    Walker walker;
    walker.ask(request);
    EXPECT_TRUE(walker.answers.empty()) << "never within the request";
    PATHING::Tick();
    EXPECT_EQ(walker.answers.size(), 1u);
    return walker.answers.at(0);
}

} // namespace

TEST(PathGrid, CutsTowardZeroAndEndsAtItsEdges) {
    EXPECT_EQ(PATHING::FromISO({-3, 0}), (Point{-1, 1}));
    EXPECT_EQ(PATHING::ToISO(PATHING::LocalGlobal({0, 0})), (Point{-320, -1480}));
    // x is 10 - 5 = 5, and y is half of 10 + 5 less the height of 20, -12.5, which is cut to -12.
    EXPECT_EQ(PATHING::ToISO({10, 5}, 20), (Point{5, -12}));
    // Distance is measured on the grid, not on the screen: 60 and 80 along the axes give 100.
    EXPECT_DOUBLE_EQ(PATHING::QuickDistance({0, 0}, onScreen(60, 80)), 100);
    // The grid begins at -1640. A point 6 outside is cut toward zero into the first cell, while
    // one 16 outside falls off.
    EXPECT_TRUE(PATHING::cellUnder(onScreen(-1646, 0)));
    EXPECT_FALSE(PATHING::cellUnder(onScreen(-1656, 0)));
    EXPECT_FALSE(PATHING::cellUnder(onScreen(0, 1320)));

    PATHING::Cost({0, 0}, {0, 0, 10, 10}, -50);
    // However much is taken away, the cost stops at 2.
    EXPECT_EQ(costAt(0, 0), 2);
}

TEST_F(OnTheField, AFallenWallFreesItsCellsAtOnceAndItsRingAtTheNextRebuild) {
    BuildingBase& wall = build(BuildingType::Wall, {0, 0});
    // Going outward to inward: open ground costs 10, the ring around the wall 30, and the wall's
    // own cells 20,030. The wall covers 0 to 20 on both axes, so (10, 10) is still inside and (20,
    // 20) is ring.
    EXPECT_THAT((std::vector{costAt(-20, 0), costAt(-10, 0), costAt(0, 0), costAt(10, 10), costAt(20, 20)}),
                ElementsAre(10, 30, 20030, 20030, 30));
    EXPECT_EQ(PATHING::cellUnder(onScreen(10, 10))->building, &wall);

    wall.Damage(wall._hp);
    // The ring keeps its 30 for now, because only the cells under the wall are reset when it
    // falls.
    EXPECT_THAT((std::vector{costAt(-10, 0), costAt(0, 0)}), ElementsAre(30, 10));
    EXPECT_EQ(PATHING::cellUnder(onScreen(10, 10))->building, nullptr);
    EXPECT_EQ(PATHING::quadMap.nodeCount(), 0);

    PATHING::ResetBuildingCost();
    EXPECT_EQ(costAt(-10, 0), 10);
}

TEST(Floods, APathToAPointEndsOnItsCellAndOneToABuildingBesideIt) {
    EXPECT_THAT(pathFor({.from = onScreen(-30, -30), .to = onScreen(4, 4)}).path,
                ElementsAre(onScreen(-30, -30), onScreen(-20, -20), onScreen(-10, -10), onScreen(-10, 0), onScreen(0, 0)));
    // The search heads for the alternative corner at (0, 0) and stops one cell beside it, at (10,
    // 0); then the requested destination is added as the last point.
    EXPECT_THAT(pathFor({.from = onScreen(30, 0), .to = onScreen(0, 50), .altCorner = onScreen(0, 0)}).path,
                ElementsAre(onScreen(30, 0), onScreen(20, 0), onScreen(10, 0), onScreen(0, 50)));
    // Screen x is grid x minus grid y. Along the near side at grid x 40, with y from 0 to 30, that
    // gives 40 down to 10.
    EXPECT_THAT(pathFor({.from = onScreen(70, 20), .to = {0, 0}, .footprint = {{40, 40}}}).path.back().x,
                testing::AllOf(testing::Ge(10), testing::Le(40)));
    // The start lies within the 40 by 40 footprint, so there is nothing to walk. With an empty
    // footprint the same request fails.
    EXPECT_EQ(pathFor({.from = onScreen(30, 30), .to = {0, 0}, .footprint = {{40, 40}}}).outcome, Outcome::AlreadyThere);
    EXPECT_EQ(pathFor({.from = onScreen(30, 30), .to = {0, 0}, .footprint = {{0, 0}}}).outcome, Outcome::Failed);
}

TEST(Floods, WhatIsOffTheGridIsBroughtOntoItIfItsWayLeadsThere) {
    EXPECT_EQ(pathFor({.from = onScreen(-2000, 0), .to = {0, 0}}).path.front(), onScreen(-1600, 0));
    EXPECT_FALSE(Walker().ask({.from = onScreen(-2000, 0), .to = onScreen(-2000, 500)}));
    EXPECT_FALSE(Walker().ask({.from = onScreen(-2000, 0), .to = onScreen(-2000, 0)}));
}

TEST_F(OnTheField, APathGoesRoundAWallThatHasAnEnd) {
    buildWall({0, -200}, {0, 200});
    const PathAnswer answer = pathFor({.from = onScreen(-100, 0), .to = onScreen(100, 0)});
    EXPECT_EQ(answer.wall, nullptr);
    EXPECT_EQ(answer.path.back(), onScreen(100, 0));
    // A step onto a wall would cost at least BLD_COST, so this proves that the path leads round
    // the end.
    for (const Point step : answer.path)
        EXPECT_LT(PATHING::cellUnder(step)->cost, PATHING::BLD_COST);
}

TEST_F(OnTheField, AClosedRingStopsAttackersButNeitherHealersNorDefenders) {
    buildWall({-100, -100}, {-100, 100});
    buildWall({100, -100}, {100, 100});
    // These runs stop at 80 because the two before them already hold the corners; walls are 20
    // apart.
    buildWall({-80, -100}, {80, -100});
    buildWall({-80, 100}, {80, 100});
    const Point outside = onScreen(-400, 0);

    const PathAnswer stopped = pathFor({.from = outside, .to = {0, 0}});
    ASSERT_NE(stopped.wall, nullptr);
    EXPECT_EQ(stopped.wall->gridPoint().x, -100);
    // The path ends one cell of 10 before the wall at -100, where the attacker can reach it.
    EXPECT_EQ(PATHING::FromISO(stopped.path.back()).x, -110);
    EXPECT_EQ(pathFor({.from = outside, .to = {0, 0}, .defender = true}).path.back(), Point{});
    EXPECT_EQ(pathFor({.from = outside, .to = {0, 0}, .heals = true}).path.back(), Point{});
}

TEST(Floods, EachSideSharesOneAndEverybodyIsAnsweredOnceUnlessWithdrawnOrGone) {
    Walker first, second, defender, withdrawn, gone;
    const std::optional<int> key = first.ask({.from = {300, 0}, .to = {0, 0}});
    // The key depends on side and destination, not on the start, so these two share one search.
    EXPECT_EQ(second.ask({.from = {-500, 40}, .to = {0, 0}}), key);
    EXPECT_NE(defender.ask({.from = {300, 0}, .to = {0, 0}, .defender = true}), key);
    PATHING::removeTask(*withdrawn.ask({.from = {300, 0}, .to = {0, 0}}), &withdrawn);
    gone.ask({.from = {300, 0}, .to = {0, 0}});
    // Ends only the tracked lifetime; the object itself remains, so its answers can still be
    // counted.
    gone.endLifetime();

    PATHING::Tick();
    // The second tick would reveal an answer that is delivered twice.
    PATHING::Tick();
    EXPECT_THAT((std::vector{first.answers.size(), second.answers.size(), defender.answers.size(),
                             withdrawn.answers.size(), gone.answers.size()}),
                ElementsAre(1, 1, 1, 0, 0));
}

TEST(Floods, ALateRequestIsLedToItsOwnDestinationWhateverWasSearchedInBetween) {
    Walker early, other, late;
    early.ask({.from = {300, 0}, .to = {0, 0}, .footprint = {{10, 10}}});
    // The late request is made from within this callback, while the tick is still handing out
    // answers, and has the same destination as the early one. It must not be given the search
    // toward (600, 0) that was the latest to run.
    PATHING::GetPath({.from = {200, 0}, .to = {600, 0}, .unit = &other, .callback = [&](const PathAnswer&) {
                          late.ask({.from = {200, 0}, .to = {0, 0}, .footprint = {{10, 10}}});
                      }});
    PATHING::Tick();
    ASSERT_EQ(late.answers.size(), 1u);
    EXPECT_LE(PATHING::QuickDistance(late.answers[0].path.back(), {0, 0}), 10);
}

TEST(Floods, WorkBeyondTheBudgetWaitsForTheNextFrameAndARebuildFailsIt) {
    std::array<Walker, 6> walkers;
    for (int index = 0; index < 6; ++index)
        walkers[index].ask({.from = onScreen(-1600, -1300), .to = onScreen(1600 - 10 * index, 1300)});
    PATHING::Tick();
    EXPECT_EQ(walkers[0].answers.size(), 1u) << "across the whole grid in one frame";
    EXPECT_TRUE(walkers[2].answers.empty());
    PATHING::Tick();
    EXPECT_EQ(walkers[2].answers.at(0).outcome, Outcome::Found);

    // Two rebuilds in a row, yet whoever is still waiting gets a single failure.
    PATHING::ResetCosts();
    PATHING::ResetCosts();
    PATHING::Tick();
    ASSERT_EQ(walkers[5].answers.size(), 1u);
    EXPECT_EQ(walkers[5].answers[0].outcome, Outcome::Failed);
}

TEST_F(OnTheField, TheLineOfSightEndsShortOfWhatStandsInItsWay) {
    const BuildingBase& wall = build(BuildingType::Wall, {100, 0});
    const struct {
        const char* what;
        Point from, to;
        const BuildingBase* target;
        bool block;
        Point freePoint;
    } cases[] = {
        {"one step back from the wall", {0, 0}, onScreen(200, 0), nullptr, true, onScreen(90, 0)},
        {"the start's cell if the wall is near", onScreen(74, 4), onScreen(200, 0), nullptr, true, onScreen(70, 0)},
        {"the target does not block", {0, 0}, onScreen(200, 0), &wall, false, onScreen(100, 0)},
        {"nor does the ring around it", onScreen(0, 20), onScreen(200, 20), nullptr, false, onScreen(200, 20)},
        {"within one cell", {0, 0}, {1, 2}, nullptr, false, {1, 2}},
    };
    for (const auto& [what, from, to, target, block, freePoint] : cases) {
        const LineResult line = PATHING::LineOfSight(from, to, target);
        EXPECT_EQ(line.block, block) << what;
        EXPECT_EQ(line.target, freePoint) << what;
        EXPECT_FALSE(line.wayPoints) << what;
    }
    // Way points are left out unless asked for, and the last of them is the free point itself.
    EXPECT_THAT(*PATHING::LineOfSight({0, 0}, onScreen(200, 0), nullptr, PATHING::WayPoints::Yes).wayPoints,
                ElementsAre(onScreen(20, 0), onScreen(90, 0)));
}

TEST_F(OnTheField, TheSpatialHashKeepsTheOrderOfArrival) {
    QuadMap& map = PATHING::quadMap;
    Unit& first = spawn(Units::UNIT_FOOT_RIFLE, {-1, 0});
    Unit& second = spawn(Units::UNIT_FOOT_RIFLE, {-0.5, 0});
    // This spot is in the cell where the unit is already filed, so adding it again changes
    // nothing.
    map.addNode(second, {255, 255});
    map.delNode(second, {300, 0});
    EXPECT_EQ(map.nodeCount(), 2) << "filed once, and not found in another cell";

    // The unit leaves its old cell, which is then empty and gone, and queues behind the one that
    // was in the new cell first.
    map.updateNode(first, {10, 0}, {-1, 0});
    EXPECT_EQ(map.getNode(-1, 0), nullptr);
    EXPECT_EQ(map.getNode(0, 0)->units.at(0).get(), &second);
    EXPECT_EQ(map.getNode(0, 0)->units.at(1).get(), &first);

    build(BuildingType::Wall, {40, 40});
    // The count is of entries, not cells: two units in one cell and the wall make 3.
    EXPECT_EQ(map.nodeCount(), 3);
    map.clearBuilding();
    EXPECT_EQ(map.nodeCount(), 2);
}
