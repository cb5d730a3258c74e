/*
 * Moves units over the ground of a base at peace and checks where they stop, what they avoid and
 * whom they tell. An order gives a unit a goal and a post, and may carry a callback for the
 * arrival; the steps that follow do the walking. The later tests cover the worker, which is
 * assigned to a site instead of ordered to a point, and the aircraft, for which the mode is
 * switched to an attack. Most distances are bounds, because units brake near a goal and do not
 * stop on it.
 */
#include "OnTheField.h"
#include "battle/paths/Floods.h"
#include "display/GMapSprite.h"

namespace {

using March = AtHome;

TEST_F(March, ASoldierStopsJustShortOfHisGoalAndItBecomesHisPost) {
    Unit& soldier = defender(UNIT_FOOT_RIFLE, {0, 0});
    soldier.face(0);
    int arrivals = 0;
    soldier.Order({300, 0}, [&](Unit&) { ++arrivals; });
    step(400);
    // He has arrived within 30 on the ground, which is 42.4 pixels to the side, and brakes within 3 more.
    EXPECT_NEAR(soldier._x, 260, 2);
    EXPECT_EQ(soldier.behavior(), Unit::Behavior::StandGround);
    // The post is the goal as ordered, not the place some 40 pixels before it where he came to
    // rest.
    EXPECT_EQ(soldier._startingPoint, (Point{300, 0}));

    soldier.Order({0, 0});
    step(400);
    // The second order carries no callback, and the first one's must not be called again for it.
    EXPECT_EQ(arrivals, 1);
}

TEST_F(March, HeavyTanksTurnOnTheSpotAndSoldiersOnTheMove) {
    const std::pair<int, bool> cases[] = {{UNIT_VEHICLE_TANK3, false}, {UNIT_FOOT_RIFLE, true}};
    for (const auto& [type, moves] : cases) {
        Unit& unit = defender(type, {0, 0});
        unit.face(180);
        unit.Order({500, 0});
        step(5);
        EXPECT_EQ(unit.position() != Point(), moves) << type;
        // In five steps the tank has turned by 25 degrees and the soldier by 100, so the tank
        // turns 5 a step and the soldier 20.
        EXPECT_EQ(unit._angle, type == UNIT_VEHICLE_TANK3 ? 205 : 280);
    }
}

TEST_F(March, AGroupSpreadsAroundItsGoal) {
    std::set<std::pair<double, double>> posts;
    std::vector<Unit*> group;
    for (int n = 0; n < 30; ++n) {
        group.push_back(&defender(UNIT_FOOT_RIFLE, {-400, 0}));
        group.back()->Order({105, 47});
        posts.insert({group.back()->_startingPoint->x, group.back()->_startingPoint->y});
    }
    // Thirty soldiers on 29 posts means that exactly two share one. The last of them is given the
    // ordered goal itself instead of a place beside it.
    EXPECT_EQ(posts.size(), 29);
    EXPECT_EQ(group[1]->_startingPoint, (Point{100, 20}));
    EXPECT_EQ(group[29]->_startingPoint, (Point{105, 47}));

    group[1]->Order({-300, 300});
    group[29]->Order({-300, -300});
    group[29]->Order({105, 47});
    // The second soldier's order has freed his post, and whoever is sent to the same goal next
    // takes it over.
    EXPECT_EQ(group[29]->_startingPoint, (Point{100, 20}));
}

TEST_F(March, ASquadOnOneSpotIsSeenAsASquad) {
    struct Squad {
        int type, size;
        double apart;
    };
    Point spot;
    for (const Squad& squad : {Squad{UNIT_FOOT_RIFLE, 24, 12}, Squad{UNIT_VEHICLE_TANK1, 5, 25}}) {
        std::vector<Point> figures;
        for (int n = 0; n < squad.size; ++n) {
            // No step is run in this test, so the figures must be apart as soon as they are
            // spawned, although all are spawned at the same spot.
            const Point figure = Units::Spawn(spot, squad.type, 1, {.side = Side::Attacker})->figurePosition();
            for (const Point other : figures)
                EXPECT_GT((figure - other).length(), squad.apart);
            EXPECT_LT((figure - spot).length(), 80);
            figures.push_back(figure);
        }
        spot.x += 300;
    }
}

TEST_F(March, TanksFromDifferentSpotsAreSeenSideBySideWhereTheyMeet) {
    constexpr Point origins[] = {{330, -300}, {350, -260}, {400, -210}, {430, -190},
                                 {490, -165}, {520, -132}, {586, -100}, {610, -75}};
    constexpr double tankLength = 30;
    for (const bool shareId : {true, false}) // those of one id share one goal, the others have goals beside it
        for (const Point goal : {Point{200, 0}, Point{330, -100}, Point{600, 200}}) {
            clear();
            std::vector<Unit*> tanks;
            // With ids of their own the tanks get 1 to 8, as the list still lacks the new tank
            // when its size is read.
            for (const Point origin : origins)
                tanks.push_back(Units::Spawn(origin, UNIT_VEHICLE_TANK1, shareId ? 1 : 1 + int(tanks.size())));
            for (Unit* tank : tanks)
                tank->Order(goal);
            // Long enough for the tanks to gather, as only the places where they end up are
            // compared. Those are the figures' places, not the units' own positions.
            step(1000);
            for (const Unit* tank : tanks)
                for (const Unit* other : tanks)
                    EXPECT_TRUE(tank == other ||
                                PATHING::QuickDistance(tank->figurePosition(), other->figurePosition()) > tankLength);
        }
}

TEST_F(March, ADefenderWalksAroundABuilding) {
    build(BuildingType::CommandCentre, {-80, -80});
    step();
    Unit& tank = defender(UNIT_VEHICLE_TANK1, {-350, 0});
    tank.Order({350, 0});
    double nearest = 1000;
    EXPECT_TRUE(stepUntil([&] {
        // The straight way from -350 to 350 leads through the origin, so a tank that ignored the
        // building would bring this close to 0.
        nearest = std::min(nearest, distance(tank, {0, 0}));
        return !tank.IsOrdered();
    }));
    EXPECT_LT(distance(tank, {350, 0}), 45);
    EXPECT_GT(nearest, 50);
}

TEST_F(March, WhoNeverArrivesDoesNotReportIt) {
    build(BuildingType::CommandCentre, {-80, -80});
    step();
    Unit& failed = defender(UNIT_VEHICLE_TANK1, {-350, 0});
    Unit& recalled = defender(UNIT_VEHICLE_TANK1, {-350, 300});
    for (Unit* tank : {&failed, &recalled})
        tank->Order({350, tank->_y}, [](Unit&) { ADD_FAILURE() << "it has not arrived"; });
    // This comes before any step, so the first tank loses the way it has asked for. The second is
    // stopped from arriving by a new order without a callback. If either reports an arrival within
    // the 1500 steps, its callback fails the test.
    PATHING::Clear();
    recalled.Order({-300, 400});
    step(1500);
}

TEST_F(March, NobodyLeavesTheGround) {
    Unit& buggy = defender(UNIT_VEHICLE_BUGGY, {1900, 0});
    buggy.Order({5000, 0});
    step(200);
    EXPECT_NEAR(buggy._x, GMapSprite::halfMapWidth, 2);
    // A spawn beyond the edge is put one pixel inside it at once, without a step.
    EXPECT_EQ(defender(UNIT_FOOT_RIFLE, {0, -9000})._y, 1 - GMapSprite::halfMapHeight);
}

TEST_F(March, TheWorkerReachesEveryKindOfSiteAndLeavesWhenItIsDone) {
    Unit& worker = defender(UNIT_WORKER, {0, 0});
    double place = -700;
    for (const BuildingType type : {BuildingType::CommandCentre, BuildingType::GunTurret, BuildingType::Airfield}) {
        BuildingBase& site = build(type, {place += 350, 300});
        site._countdownUpgrade = 60;
        worker.WorkerAssign(site); // the rebuild of the costs fails its first request
        EXPECT_TRUE(worker.isBusy());
        EXPECT_TRUE(stepUntil([&] { return site._hasWorker; })) << site.name();
        // The sites differ in size, so the permitted distance grows with the footprint.
        EXPECT_LT(distance(worker, aimPointOf(site)), site.footprint().width + 30);
        site._countdownUpgrade = 0; // and the next job comes before its next step
    }
    step();
    EXPECT_FALSE(worker.isBusy());
    EXPECT_EQ(worker.targetBuilding(), nullptr);
}

TEST_F(March, TheWorkerIsFreeAgainWhenItsSiteVanishes) {
    Unit& worker = defender(UNIT_WORKER, {0, 0});
    BuildingBase& site = build(BuildingType::GunTurret, {400, 300});
    site._countdownBuild = 60;
    // While catching up, an assignment takes effect at once: the worker is at the site without a
    // step. The flag is cleared straight after, so that the rest runs as usual.
    GLOBAL::_catchup = true;
    worker.WorkerAssign(site);
    GLOBAL::_catchup = false;
    EXPECT_TRUE(site._hasWorker);
    EXPECT_EQ(worker.position(), site.position());

    // Cancelling the work on another building must not take the worker from its own.
    worker.WorkerCancel(build(BuildingType::Wall, {0, 0}));
    EXPECT_TRUE(worker.isBusy());
    site.Clean();
    step();
    EXPECT_FALSE(worker.isBusy());
}

TEST_F(March, WorkGoesOnInABaseThatIsOnlyVisited) {
    GLOBAL::_mode = Mode::View;
    BuildingBase& site = build(BuildingType::GunTurret, {400, 300});
    defender(UNIT_WORKER, {0, 0}).WorkerAssign(site);
    // No step has been run, so in this mode the site has its worker from the assignment on.
    EXPECT_TRUE(site._hasWorker);
}

TEST_F(March, AFlyByAircraftComesFromAfarAndNeverSlowsDown) {
    GLOBAL::_mode = Mode::Attack;
    Unit& jet = attacker(UNIT_AIR_PLANE2, {300, 0});
    // It was asked for at 300 and appears 1000 pixels farther out.
    EXPECT_EQ(jet.position(), (Point{1300, 0}));
    jet.face(180);
    jet.Order({0, 0});
    // At 20 pixels a step this is 2000 pixels, more than the 1300 to the goal, so the speed is
    // measured after the point where others would have braked.
    step(100);
    const Point before = jet.position();
    step();
    EXPECT_NEAR((jet.position() - before).length(), 20, 1e-9);

    jet.Retreat();
    EXPECT_EQ(Units::HasAttackerTypeRetreating(Side::Attacker, UNIT_AIR_PLANE2), Units::Presence::FlyingAway);
    step(300);
    EXPECT_GT(jet.position().length(), 3000);
}

} // namespace
