/*
 * Follows a building from its record through construction, upgrades and damage to repair and back
 * into a record. Setup reads a record and Export writes one, and the tests in between change the
 * building by ticks, by damage or by requests to the server. There is a single worker, so the
 * order in which buildings with unfinished work are set up decides which of them keeps it. Modes
 * that alter how a record is read are set before the building is put down. Exact half, the last
 * hit point and the last second are tried on both sides, as that is where states change.
 */
#include "InTheYard.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/units/Unit.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "support/Fights.h"

using BuildingRecords = InTheYard;
using BuildingWork = InTheYard;
using BuildingDamage = InTheYard;

// ---- Records ----

TEST_F(BuildingRecords, ABareOneGivesAWholeBuildingAtTheFirstLevel) {
    // The record names neither level nor hit points. Setup fills in level 1 and the full 2200, and
    // the export carries both.
    const BuildingBase& turret = put({.t = GunTurret, .id = 77, .X = 10, .Y = 21});
    EXPECT_TRUE(turret.Available());
    EXPECT_EQ(turret.Export(), (BuildingRecord{.t = GunTurret, .id = 77, .X = 10, .Y = 21, .l = 1, .hp = 2200}));
    EXPECT_TRUE(isTaken({10, 21}));
}

TEST_F(BuildingRecords, ComeBackAsTheyWentIn) {
    const BuildingRecord records[] = {
        {.t = OilPump, .id = 50, .X = -7, .Y = 0, .l = 3, .hp = 900, .rE = true, .st = 40, .pr = true, .cP = 700},
        {.t = Barracks, .id = 51, .l = 2, .hp = 5, .rIP = 2, .rCP = 8, .mq = {{3, 2}}, .rally = Point{-4, 9}},
        {.t = PowerPlant, .id = 52, .l = 1, .hp = 1000, .pod = true},
        {.t = Mine, .id = 53, .l = 4, .hp = 10, .f = 1, .cR = 60},
        {.t = Bunker, .id = 54, .l = 1, .hp = 0, .destroytime = 0, .troops = {{2, 40, 1, 30001}}},
        {.t = Wall, .id = 55, .l = 1, .cU = 1, .hp = 240, .hl = {7, 8}, .thread = {3, 99, "Ann", "a.png", "Hello"}},
        {.t = Mortar, .id = 56, .l = 3, .cB = 300, .prefab = 3, .hp = 100},
    };
    // Whole records are compared, so a field that Setup drops or Export alters fails here, also
    // one that means nothing to the kind.
    for (const BuildingRecord& record : records)
        EXPECT_EQ(put(record).Export(), record) << numberOf(record.t);
}

TEST_F(BuildingRecords, SayAtWhichLevelAConstructionStands) {
    // The 4 in the record doesn't count while construction runs: the building stands at level 0.
    const BuildingBase& plain = put({.t = MetalFactory, .l = 4, .cB = 300});
    EXPECT_EQ(plain._lvl, 0);
    EXPECT_FALSE(plain._constructed);

    BuildingBase& prefab = put({.t = MetalFactory, .X = 200, .prefab = 3});
    // A prefab's time is the construction plus each upgrade up to its level: 50, then 100 to level
    // 2 and 260 to level 3. It comes out at level 3 in one go after 410 ticks.
    EXPECT_EQ(prefab._countdownBuild, 50 + 100 + 260);
    tick(prefab, 410);
    EXPECT_TRUE(prefab._constructed);
    EXPECT_EQ(prefab._lvl, 3);
}

TEST_F(BuildingRecords, GiveTheWorkerToTheFirstAndDropTheWorkOfLaterOnes) {
    put({.t = OilPump, .id = 60, .cB = 30});
    // Made by hand and not by put(), because Setup takes this building off the base again and the
    // test has to hold on to it.
    const auto second = Buildings::make(MetalFactory);
    second->Setup({.t = MetalFactory, .id = 61, .X = 200, .cB = 30});
    const BuildingBase& third = put({.t = GunTurret, .X = -200, .cU = 30});

    EXPECT_EQ(BASE::_worker->targetBuilding(), BASE::getBuilding(60));
    EXPECT_EQ(BASE::getBuilding(61), nullptr);
    EXPECT_FALSE(isTaken({200, 0}));
    // The dropped factory gives its 300 oil back. The turret, which already stood, stays and just
    // loses its upgrade.
    EXPECT_EQ(BASE::_resources.r2, startingStock + 300);
    EXPECT_FALSE(third.isUpgrading());
}

TEST_F(BuildingRecords, WithNonsenseInThemDoNoHarm) {
    for (const BuildingProps& props : BuildingCatalogue::rows()) {
        ASSERT_EQ(Buildings::make(props.id) != nullptr, props.canStand()) << numberOf(props.id);
        // One number below each valid range and one above, used for level, hit points and f alike.
        // A few ticks are run as well, since a bad countdown would show up there and not in Setup.
        for (const int number : {-5, 99}) {
            if (!props.canStand())
                continue;
            BuildingBase& building = put({.t = props.id, .l = number, .cU = -1, .hp = number, .rE = true, .f = number});
            tick(building, 3);
            EXPECT_EQ(building._type, props.id);
            EXPECT_GE(building.getRepairTime(), 0);
            EXPECT_THAT(building._hp, AllOf(Ge(0), Le(building._hpMax)));
            EXPECT_THAT(building.Description(), Not(HasSubstr("#")));
            // The building is taken away before the next one goes down on the same spot.
            building.Clean();
        }
    }
}

TEST_F(BuildingRecords, GiveOtherHitPointsInArenaFightsAndInTheTutorial) {
    meet(ATTACK::Kind::Arena);
    // The arena ignores the 5 hit points of the record and starts the turret at full strength.
    EXPECT_EQ(put({.t = GunTurret, .hp = 5})._hp, 2200);

    TUTORIAL::_completed = false;
    GLOBAL::_mode = Mode::WmAttack;
    // Attacks in the tutorial meet the turret at half its 2200, while a wall keeps its full 240.
    EXPECT_EQ(put({.t = GunTurret})._hp, 1100);
    EXPECT_EQ(put({.t = Wall})._hp, 240);
}

TEST_F(BuildingRecords, MakeOnlyAFinishedBuildingTheOneOfItsRole) {
    BuildingBase& academy = put({.t = Academy, .cB = 5});
    EXPECT_FALSE(GLOBAL::_bAcademy);
    // The role goes to the academy when construction ends, not at Setup, and recycling must clear
    // the pointer again or it would dangle.
    academy.Constructed();
    EXPECT_EQ(GLOBAL::_bAcademy, &academy);
    academy.RecycleC();
    EXPECT_FALSE(GLOBAL::_bAcademy);

    // A prefab is the exception: it takes its role at once, although its cB is still running.
    const BuildingBase& warRoom = put({.t = WarRoom, .cB = 5, .prefab = 1});
    EXPECT_EQ(GLOBAL::_bMap, &warRoom);
}

// ---- Construction and upgrade ----

TEST_F(BuildingWork, AnUpgradeIsPaidWaitsForTheWorkerAndEndsOnBothSides) {
    BuildingBase& factory = build(MetalFactory, {}, 2);
    // Read after build(), which rescores the server's record, and before the upgrade, so that the
    // difference is the upgrade's alone.
    const std::int64_t points = BASE::_basePoints;
    ASSERT_TRUE(factory.Upgrade());
    player.waitFrames();
    EXPECT_EQ(factory._countdownUpgrade, 260);
    EXPECT_EQ(BASE::_resources.r2, startingStock - 1820);
    EXPECT_FALSE(build(OilPump, {200, 0}).Upgrade()) << "the worker is busy";

    // The upgrade takes 260 seconds; two more allow for the answer.
    ASSERT_TRUE(player.waitUntil([&] { return factory._lvl == 3; }, 262s));
    EXPECT_EQ(factory._hp, 1680);
    EXPECT_EQ(onServer(factory).level(), 3);
    EXPECT_EQ(BASE::_basePoints, points + 165);
    player.wait(200ms);
    EXPECT_THAT(player.texts(), Contains("Metal Factory upgraded to level 3."));
}

TEST_F(BuildingWork, WhatTheServerAcceptedStartsWhateverTheStockSaysByThen) {
    BuildingBase& factory = build(MetalFactory);
    ASSERT_TRUE(factory.Upgrade());
    // The stock is emptied while the request is under way. The answer still starts the upgrade,
    // and the server's figure, 300,000 less 700, replaces the client's 0.
    BASE::setStock(Resource::Oil, 0);
    player.waitFrames();
    EXPECT_TRUE(factory.isUpgrading());
    EXPECT_EQ(BASE::_resources.r2, startingStock - 700);
}

TEST_F(BuildingWork, TwoAnswersUnderWayEachFindTheirOwnWall) {
    BuildingBase &first = build(Wall), &second = build(Wall, {100, 0}, 2);
    // The delay keeps both answers outstanding at once. The walls start at different levels, so
    // answers that were mixed up would show in the result.
    server.mischief.delay = 1s;
    ASSERT_TRUE(first.Upgrade() && second.Upgrade());
    player.wait(1100ms);
    EXPECT_EQ(first._lvl, 2);
    EXPECT_EQ(second._lvl, 3);
    EXPECT_FALSE(second.Upgrade());
    EXPECT_THAT(player.texts(), Contains(Locales::Get("base_uperr_fully")));
}

TEST_F(BuildingWork, ACancelAsksFirst) {
    BuildingBase& factory = build(MetalFactory);
    factory.Upgrade();
    // This opens a question and changes nothing yet; the upgrade goes on until the button is
    // tapped.
    factory.UpgradeCancel();
    player.wait(1s);
    EXPECT_TRUE(factory.isUpgrading());
    player.tap("rightBtn");
    EXPECT_FALSE(factory.isUpgrading());
    EXPECT_EQ(onServer(factory).work_left(), 0);
}

TEST_F(BuildingWork, RestsWhileTheBuildingIsDamaged) {
    // One hit point below the wall's full 240 is enough to hold the countdown at 5.
    BuildingBase& wall = put({.t = Wall, .cU = 5, .hp = 239});
    tick(wall, 9);
    EXPECT_EQ(wall._countdownUpgrade, 5);
    wall.Repair();
    // The first tick goes into the missing hit point and the other two into the upgrade, so 5
    // becomes 3.
    tick(wall, 3);
    EXPECT_EQ(wall._countdownUpgrade, 3);
}

TEST_F(BuildingWork, AsksForADeliveryEverySixthSecondButNotInTheLastThirty) {
    BuildingBase& wall = put({.t = Wall, .cU = 43});
    // The countdown runs from 43 down to 1. It passes 30, also a multiple of six, but that already
    // belongs to the last thirty seconds and asks for nothing.
    tick(wall, 42);
    int deliveries = 0;
    while (wall._trips.DronePickup())
        ++deliveries;
    EXPECT_EQ(deliveries, 2); // at 42 and 36
}

TEST_F(BuildingWork, FiveFriendsMayEachCutATwentieth) {
    // Four have helped, so this is the fifth and last place. A twentieth of 10,000 is 500 seconds,
    // or 8 minutes 20, which the message gives as 8m.
    BuildingBase& wall = put({.t = Wall, .cU = 10000, .hl = {1, 2, 3, 4}});
    wall.Help();
    EXPECT_EQ(wall._countdownUpgrade, 9500);
    EXPECT_THAT(player.texts(), Contains("Thanks! You just saved me 8m on my Wall upgrade."));

    // Another player is needed here, since one who is on the list would get the other refusal.
    ++LOGIN::_playerID;
    wall.Help();
    EXPECT_THAT(player.texts(), Contains(StartsWith("5 friends have helped")));
    // With the list cut to this one player there is room again, so the refusal can come from the
    // repeat alone. Neither refusal shortens the time.
    wall._helpList = {LOGIN::_playerID};
    wall.Help();
    EXPECT_THAT(player.texts(), Contains(StartsWith("You have already helped")));
    EXPECT_EQ(wall._countdownUpgrade, 9500);
}

// ---- Damage and repair ----

TEST_F(BuildingDamage, ShowsBelowHalfAndARuinFreesItsGroundOnce) {
    BuildingBase& mortar = put({.t = Mortar, .l = 1});
    const auto lookAfter = [&](int damage) {
        mortar.Damage(damage);
        return mortar._buildingDisplay._renderState;
    };
    // Exactly half the hit points still count as sound; the next single point makes the mortar
    // damaged and unavailable.
    EXPECT_EQ(lookAfter(1000), BuildingState::Normal);
    EXPECT_TRUE(mortar.Available());
    EXPECT_EQ(lookAfter(1), BuildingState::Damaged);
    EXPECT_FALSE(mortar.Available());

    // The moment of the fall is recorded as time since the start of the attack: 300 - 258 = 42.
    ATTACK::finalAttackTime = 300;
    ATTACK::_countdown = 258;
    EXPECT_EQ(lookAfter(5000), BuildingState::Destroyed);
    EXPECT_FALSE(isTaken({}));
    EXPECT_EQ(mortar.Export().destroytime, 42);

    // Further hits on a ruin must not ask for a save, or each shot at rubble would cause one.
    const int saves = BASE::_saveCounterA;
    mortar.Damage(1);
    EXPECT_EQ(mortar._hp, 0);
    EXPECT_EQ(BASE::_saveCounterA, saves);
}

TEST_F(BuildingDamage, IsRepairedInEqualSteps) {
    BuildingBase& factory = put({.t = MetalFactory, .l = 3, .hp = 0});
    EXPECT_EQ(factory.getRepairTime(), 100);
    EXPECT_EQ(put({.t = MetalFactory, .l = 3, .hp = 840}).getRepairTime(), 49);
    // Full strength over 100 seconds is 16.8 a second, rounded up to 17. After 98 ticks that makes
    // 1666; the 99th would pass 1680 and is cut off there, which ends the repair.
    factory.Repair();
    tick(factory, 98);
    EXPECT_EQ(factory._hp, 98 * 17);
    tick(factory, 1);
    EXPECT_EQ(factory._hp, 1680);
    EXPECT_FALSE(factory._repairing);
}

TEST_F(BuildingDamage, TheServerHearsOfARepair) {
    BuildingBase& turret = build(GunTurret);
    turret.Damage(2000);
    BASE::Save();
    // The server has to know of the damage, 2200 - 2000 = 200, before a repair can mean anything
    // to it.
    ASSERT_TRUE(player.waitUntil([&] { return onServer(turret).health() == 200; }));
    turret.Repair();
    EXPECT_TRUE(player.waitUntil([&] { return onServer(turret).is_repairing(); }));
}

TEST_F(BuildingDamage, ARuinTakesItsGroundAgainWhenItsRepairBegins) {
    BuildingBase& turret = build(GunTurret);
    turret.Damage(turret._hp);
    ASSERT_FALSE(isTaken({}));
    // No tick follows, so it is Repair() itself that takes the ground, before the first hit point
    // is back.
    turret.Repair();
    EXPECT_TRUE(isTaken({}));
}

TEST_F(BuildingDamage, ACatchUpDoesNotCountOutAnOldRepair) {
    BuildingBase& turret = put({.t = GunTurret, .hp = 1, .rE = true});
    GLOBAL::_catchup = true;
    // An hour is far more than the repair needs, yet the first tick leaves it running and the
    // turret in the catch-up set. One second later the next tick completes it and takes the turret
    // out.
    BASE::_currentTime = GLOBAL::t + 3600;
    tick(turret, 1);
    EXPECT_TRUE(turret._repairing && BASE::_buildingsCatchup.contains(turret._id));
    ++BASE::_currentTime;
    tick(turret, 1);
    EXPECT_EQ(turret._hp, 2200);
    EXPECT_FALSE(BASE::_buildingsCatchup.contains(turret._id));
}

TEST_F(BuildingDamage, SparesAWorldBossUntilATowerHasFallen) {
    meet(ATTACK::Kind::WorldBoss);
    BuildingBase &boss = put({.t = CommandCentre}), &turret = put({.t = GunTurret, .X = 200});
    // With 100 or fewer hit points the last check could not tell a plain hit from a fall.
    ASSERT_GT(boss._hp, 100) << "also without an amendment";
    // The turret still stands, so the hit has no effect. The same blow counts once the turret is
    // down.
    boss.Damage(100);
    EXPECT_EQ(boss._hp, boss._hpMax);
    turret.Damage(turret._hp);
    boss.Damage(100);
    EXPECT_EQ(boss._hp, boss._hpMax - 100);
}

TEST_F(BuildingDamage, IsNeverLessThanNothing) {
    BuildingBase& centre = put({.t = CommandCentre});
    centre.Damage(100);
    // A negative amount must not heal: the centre stays at 100 below its maximum.
    centre.Damage(-252); // a sapper's blast, where generals defend
    EXPECT_EQ(centre._hp, centre._hpMax - 100);
}

TEST_F(BuildingDamage, AJammedTowerRecoversAfterItsFrames) {
    BuildingBase& turret = put({.t = GunTurret});
    // The jam is counted in frames, not in ticks, so it is the player's clock that has to run. At
    // 0 the turret also leaves the set of buildings handled each frame.
    turret.Disable(4, 0);
    player.waitFrames(3);
    EXPECT_EQ(turret._countdownDisable, 1);
    player.waitFrames();
    EXPECT_EQ(turret._countdownDisable, 0);
    EXPECT_FALSE(BASE::_buildingsFast.contains(turret._id));
}

TEST_F(BuildingDamage, AChangeOfBonusesMovesTheHitPointsAlong) {
    BuildingBase &gaining = put({.t = Wall}), &losing = put({.t = Wall, .X = 50}), &ruin = put({.t = Wall, .X = 100});
    // Maxima set by hand stand for bonuses that have since changed; the real one is 240. The first
    // wall gains the difference of 100. The second would lose 100 of its 10, but an upgrade or
    // bonus must not fell a building, so it keeps 1.
    gaining._hpMax = 140, gaining._hp = 100;
    losing._hpMax = 340, losing._hp = 10;
    ruin.Damage(ruin._hp);
    ruin._hpMax = 140;
    Buildings::updateBuildEffect();
    EXPECT_EQ(gaining._hp, 200);
    EXPECT_EQ(losing._hp, 1);
    EXPECT_EQ(ruin._hp, 0) << "a ruin stays one until it is repaired";
    EXPECT_EQ(ruin._hpMax, gaining._hpMax);
}
