/*
 * Steps battles by hand and checks whom units aim at, how far they go, what a hit costs and how
 * the dead are booked. A test puts units and buildings on the map, moves the game on with step()
 * or stepUntil(), and reads the units it holds by reference, even dead ones. Modes, stances and
 * the lists of units are static and shared, so rounds that must not touch each other have clear()
 * between them. The last test plays whole battles in separate processes and compares their
 * digests.
 */
#include "OnTheField.h"
#include "base/yard/Buildings.h"
#include "battle/Reports.h"
#include "battle/army/Academy.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/drills/DrillRun.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsSearch.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Armies.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Random.h"
#include "platform/storage/StoredRecord.h"
#include "shared.pb.h"

namespace {

using Fight = OnTheField;

// ---- Choosing a target ----

TEST_F(Fight, ThePlayersChoiceDecidesWhatIsAttackedFirst) {
    // The wall stands where the tank will, nearest of all, yet it is not chosen. At first the
    // store wins over the farther tower; one change of type prefers the tower, the next one units,
    // and that is stored as 3.
    const BuildingBase& store = build(BuildingType::MetalStorage, {50, -50});
    const BuildingBase& tower = build(BuildingType::GunTurret, {-450, 0});
    build(BuildingType::Wall, {0, 0});
    const Unit& guard = defender(UNIT_FOOT_RIFLE, {300, 100});
    step();
    Unit& tank = attacker(UNIT_VEHICLE_TANK1, {0, 0});

    EXPECT_EQ(Units::FindNearestTarget(tank, 2000).building(), &store);
    Units::ChangeAIType();
    EXPECT_EQ(Units::FindNearestTarget(tank, 2000).building(), &tower);
    Units::ChangeAIType();
    EXPECT_EQ(Units::FindNearestTarget(tank, 2000).unit(), &guard);

    auto& stored = platform::StoredRecord::named("tavelkaitype");
    EXPECT_EQ(stored.get("aitype"), 3);
    // Stored values are brought into the range 1 to 3: 0 becomes 1 and 7 becomes 3, while a text
    // counts as 1.
    for (const auto& [value, type] : {std::pair<platform::Json, int>{0, 1}, {7, 3}, {"x", 1}, {2, 2}}) {
        stored.set("aitype", value);
        Units::LoadAIType();
        EXPECT_EQ(Units::CurAIType(), type);
    }
}

TEST_F(Fight, SnipersLookForMedicsAndSappersForVehicles) {
    // From the middle the chopper is nearest, then the Rifleman, the tank and the medic. The
    // sniper passes over three to reach the medic, the sapper over two to reach the tank;
    // UNIT_FOOT_RPG ignores the chopper, and UNIT_FOOT_SAW takes it.
    const Unit& nearest = attacker(UNIT_FOOT_RIFLE, {-100, 0});
    const Unit& tank = attacker(UNIT_VEHICLE_TANK1, {-300, 0});
    const Unit& medic = attacker(UNIT_FOOT_MEDIC, {-500, 0});
    const Unit& chopper = attacker(UNIT_AIR_CHOPPER1, {-50, 0});
    const std::pair<int, const Unit*> cases[] = {
        {UNIT_FOOT_SNIPER, &medic}, {UNIT_FOOT_BOMBER, &tank}, {UNIT_FOOT_RPG, &nearest}, {UNIT_FOOT_SAW, &chopper}};
    for (const auto& [type, chosen] : cases)
        EXPECT_EQ(Units::FindNearestTarget(defender(type, {0, 0}), 500).unit(), chosen) << type;
}

TEST_F(Fight, AnAreaHoldsWhatIsInRangeAndAircraftFromFartherOff) {
    attacker(UNIT_FOOT_RIFLE, {0, 50}); // at exactly 70.7
    const Unit& near = attacker(UNIT_FOOT_RIFLE, {0, -40});
    // Distance is measured on the ground, where a stretch in y counts about 1.41 times: 40 becomes
    // 57 and is within 70, while 70 becomes 99 and is found only for an aircraft, and only with
    // canTargetAir.
    const Unit& chopper = attacker(UNIT_AIR_CHOPPER1, {0, 70});
    attacker(UNIT_FOOT_RIFLE, {0, 0}).FadeIn(Unit::Entry::OnTheSpot);
    attacker(UNIT_FOOT_RIFLE, {0, 0}).Remove();
    defender(UNIT_FOOT_RIFLE, {0, 0});
    const auto found = [](bool air) {
        std::set<const Unit*> units;
        for (const auto& [unit, distance] : Units::FindTargets({.range = 70, .canTargetAir = air}))
            units.insert(unit);
        return units;
    };
    EXPECT_EQ(found(true), (std::set{&near, &chopper}));
    EXPECT_EQ(found(false), std::set{&near});
}

TEST_F(Fight, AnAreaHoldsTheWoundedWhenAHealerAsks) {
    Unit &soldier = attacker(UNIT_FOOT_RIFLE, {10, 0}), &tank = attacker(UNIT_VEHICLE_TANK1, {20, 0});
    attacker(UNIT_FOOT_RIFLE, {30, 0});
    for (Unit* wounded : {&soldier, &tank, &defender(UNIT_FOOT_RIFLE, {0, 10})})
        wounded->Damage(50);
    for (const auto& [healer, patient] : {std::pair(UNIT_FOOT_MEDIC, &soldier), {UNIT_FOOT_TECH, &tank}}) {
        // With Side::Defender the search yields attackers: the wounded defender stays out, and so
        // does the unhurt Rifleman at 30.
        const auto found = Units::FindTargets({.range = 100, .side = Side::Defender, .type = healer});
        ASSERT_EQ(found.size(), 1u);
        EXPECT_EQ(found[0].u, patient);
    }
}

TEST_F(Fight, AnAreaHoldsTheSameOnEachSideOfTheMap) {
    for (const double x : {505, -505}) {
        clear();
        attacker(UNIT_FOOT_RIFLE, {x < 0 ? -520.0 : 520.0, 0});
        EXPECT_EQ(Units::FindTargets({.at = {x, 0}, .range = 50}).size(), 1u) << x;
    }
}

// ---- Stances ----

TEST_F(Fight, TheStanceDecidesHowFarDefendersGo) {
    // A Rifleman sees 500 and shoots 195; these gaps are 424 and 849 on the ground.
    const struct {
        Stance stance;
        double gap;
        bool advances;
    } cases[] = {{STANCE_STANDGROUND, 600, false},
                 {STANCE_NORMAL, 600, true},
                 {STANCE_NORMAL, 1200, false},
                 {STANCE_AGGRESSIVE, 1200, true}};
    // At 424 the tank is in sight but out of shot, so a normal guard walks and one that holds its
    // ground does not. At 849 it is out of sight, and only the aggressive guard goes. The tank is
    // frozen, so the guard alone can close the gap.
    for (const auto& [stance, gap, advances] : cases) {
        clear();
        GLOBAL::unitStance = stance;
        const Unit& guard = defender(UNIT_FOOT_RIFLE, {0, 0});
        frozen(attacker(UNIT_VEHICLE_TANK1, {gap, 0}));
        step(200);
        EXPECT_EQ(guard._x > 100, advances) << stance << " " << gap;
    }
}

TEST_F(Fight, ADefenderGoesBackToItsPostAfterTheKill) {
    const Unit& guard = defender(UNIT_VEHICLE_TANK2, {0, 0});
    const Unit& intruder = frozen(attacker(UNIT_VEHICLE_BUGGY, {700, 0}));
    EXPECT_TRUE(stepUntil([&] { return intruder._dead; }));
    EXPECT_GT(guard._x, 200);
    EXPECT_TRUE(stepUntil([&] { return guard.behavior() == Unit::Behavior::StandGround; }));
    EXPECT_LT(distance(guard, {0, 0}), 10);
}

TEST_F(Fight, StandingGroundHoldsOnlyForFightersInAFight) {
    GLOBAL::_mode = Mode::Build;
    GLOBAL::unitStance = STANCE_STANDGROUND;
    Unit &soldier = defender(UNIT_FOOT_RIFLE, {}), &medic = defender(UNIT_FOOT_MEDIC, {});
    EXPECT_EQ(soldier.GetStance(), STANCE_NORMAL);
    // With both switches on, the chosen stance binds the soldier. The medic stays normal, the
    // attacker is aggressive, and so is the soldier once he carries FLAG_JINNANG. When the mode is
    // Attack, the chosen stance binds an attacker too.
    GOGOBAR::_attacking = Units::_disableAI = true;
    EXPECT_EQ(soldier.GetStance(), STANCE_STANDGROUND);
    EXPECT_EQ(medic.GetStance(), STANCE_NORMAL);
    EXPECT_EQ(attacker(UNIT_FOOT_RIFLE, {}).GetStance(), STANCE_AGGRESSIVE);
    soldier._flag = Unit::FLAG_JINNANG;
    EXPECT_EQ(soldier.GetStance(), STANCE_AGGRESSIVE);
    GLOBAL::_mode = Mode::Attack;
    EXPECT_EQ(attacker(UNIT_FOOT_RIFLE, {}).GetStance(), STANCE_STANDGROUND);
}

TEST_F(Fight, ADefenderTurnsFromAMedicOnWhoeverHurtsIt) {
    Unit& guard = defender(UNIT_VEHICLE_TANK1, {0, 0});
    const Unit& medic = frozen(attacker(UNIT_FOOT_MEDIC, {100, 0}));
    Unit& gunner = frozen(attacker(UNIT_FOOT_SAW, {-300, 0}));
    EXPECT_TRUE(stepUntil([&] { return guard.targetUnit() == &medic; }, 41));
    guard.Damage(1, &gunner);
    step();
    EXPECT_EQ(guard.targetUnit(), &gunner);
}

TEST_F(Fight, WhoCannotShootBackRunsOutOfRange) {
    Unit& tank = defender(UNIT_VEHICLE_TANK1, {0, 0});
    Unit& chopper = frozen(attacker(UNIT_AIR_CHOPPER1, {-100, 0}));
    // The tank cannot hit aircraft, so this call makes it flee at once, before any step. It starts
    // 71 from the chopper on the ground and stops at about 285.
    tank.Damage(1, &chopper);
    EXPECT_EQ(tank.behavior(), Unit::Behavior::Flee);
    EXPECT_TRUE(stepUntil([&] { return tank.behavior() == Unit::Behavior::StandGround; }));
    EXPECT_NEAR(distance(tank, chopper.position()), 255 + 30, 2);
}

// ---- Firing ----

TEST_F(Fight, AClipIsFiredInRhythmAndThenReloaded) {
    // The Rocket Buggy: five shots, eight steps apart, and 200 steps to reload.
    attacker(UNIT_VEHICLE_BUGGY, {0, 0});
    frozen(defender(UNIT_VEHICLE_MEGATANK, {300, 0}));
    std::vector<int> gaps;
    // Projectiles are cleared after each tick, so those that exist were fired in this one. The
    // first gap is the time to the first shot and may be anything; four gaps of 8 complete the
    // clip of five, then 200 + 8 steps pass, and the seventh entry shows the new clip in rhythm.
    for (int now = 0, last = 0; gaps.size() < 7 && now < 1000; ++now) {
        Units::Tick();
        if (Projectiles::count() > 0)
            gaps.push_back(now - std::exchange(last, now));
        Projectiles::Clear();
    }
    EXPECT_THAT(gaps, testing::ElementsAre(testing::_, 8, 8, 8, 8, 208, 8));
}

TEST_F(Fight, AShotIsWeighedByItsTarget) {
    // The Laser Tank has no sheet and no strengths, and hits at once.
    attacker(UNIT_VEHICLE_LASERTANK, {0, 0});
    const Unit& burnt = frozen(defender(UNIT_VEHICLE_TANK1, {100, 0}));
    EXPECT_TRUE(stepUntil([&] { return wounds(burnt) > 0; }));
    EXPECT_EQ(wounds(burnt), 8);

    clear();
    const Unit& sapper = attacker(UNIT_FOOT_BOMBER, {0, 0});
    const Unit& struck = frozen(defender(UNIT_VEHICLE_MEGATANK, {20, 0}));
    // This is 75 on the ground. The blast of 3240 costs the struck tank half, 1620, and this one
    // half of that, 810. The Rifleman at 150, or 106 on the ground, and the comrade on the very
    // spot of the sapper lose nothing.
    const Unit& beside = frozen(defender(UNIT_VEHICLE_MEGATANK, {75 * std::sqrt(2.0), 0}));
    const Unit& beyond = frozen(defender(UNIT_FOOT_RIFLE, {150, 0}));
    const Unit& comrade = frozen(attacker(UNIT_FOOT_RIFLE, {0, 0}));
    EXPECT_TRUE(stepUntil([&] { return sapper._dead; }));
    EXPECT_EQ(wounds(struck), 3240 / 2);
    EXPECT_NEAR(wounds(beside), 3240 / 2 / 2, 1);
    EXPECT_EQ(wounds(beyond) + wounds(comrade), 0);
}

TEST_F(Fight, EachHealerMendsItsOwnKindAndOnlyOneHealsInAStep) {
    Unit &soldier = defender(UNIT_FOOT_RIFLE, {0, 0}), &tank = defender(UNIT_VEHICLE_TANK1, {0, 10});
    soldier.Damage(300);
    tank.Damage(300);
    for (int n = 0; n < 30; ++n)
        defender(UNIT_FOOT_MEDIC, {20, 0});
    // The difference is the gain in one step, since exchange returns the health from before it.
    // Thirty medics together must not mend more than 6; at that pace the 300 lost points take at
    // least 50 of the 300 steps.
    for (int n = 0, before = soldier._health; n < 300; ++n) {
        step();
        EXPECT_LE(soldier._health - std::exchange(before, soldier._health), 6);
    }
    EXPECT_EQ(wounds(soldier), 0);
    EXPECT_EQ(wounds(tank), 300);
    defender(UNIT_FOOT_TECH, {200, 0});
    EXPECT_TRUE(stepUntil([&] { return wounds(tank) == 0; }));
}

TEST_F(Fight, AJammerFreezesAndDoesNoHarm) {
    attacker(UNIT_VEHICLE_JAMMER, {0, 0});
    const BuildingBase& plant = build(BuildingType::PowerPlant, {50, 50});
    EXPECT_TRUE(stepUntil([&] { return plant._countdownDisable == 4; }));
    EXPECT_EQ(plant._hp, plant._hpMax);
}

TEST_F(Fight, AttackersShootTheirWayThroughAWall) {
    const BuildingBase& store = build(BuildingType::MetalStorage, {-40, -40});
    // The square is closed, 40 pieces to a side, so the test asks for a broken piece as well as
    // for the end of the store. Walls left standing are no targets in themselves, and the tank
    // comes to rest.
    wallIn(400);
    step();
    const Unit& tank = attacker(UNIT_VEHICLE_TANK2, {900, 100});
    EXPECT_TRUE(stepUntil([&] { return store._hp == 0; }, 10000));
    EXPECT_TRUE(std::ranges::any_of(BASE::_buildingsAll, [](const auto& entry) {
        return entry.second->_class == BuildingKind::Wall && entry.second->_hp == 0;
    }));
    step(50);
    EXPECT_EQ(tank.behavior(), Unit::Behavior::StandGround);
}

TEST_F(Fight, AnAttackerWhoseWayEndsOutOfRangeOfItsBuildingWalksOnEvenIfItWasSentThere) {
    // The way round the wall ends at the building's edge, and a sapper must get near its middle.
    BuildingBase& centre = build(BuildingType::CommandCentre, {0, 0});
    for (double along = 0; along < 120; along += 20)
        build(BuildingType::Wall, {400, along});
    step();
    for (const bool isOrdered : {false, true}) {
        const int before = centre._hp;
        Unit& sapper = attacker(UNIT_FOOT_BOMBER, PATHING::ToISO({700, 60}));
        if (isOrdered)
            sapper.Order(centre);
        EXPECT_TRUE(stepUntil([&] { return centre._hp < before; })) << isOrdered;
    }
}

TEST_F(Fight, ADefenderThatWasSentAfterAnEnemyFollowsItWhereverItGoes) {
    for (double along = -60; along < 60; along += 20)
        build(BuildingType::Wall, {300, along});
    Unit& prey = frozen(attacker(UNIT_VEHICLE_MEGATANK, PATHING::ToISO({600, 0})));
    // This one stays put while the prey is moved to the far side of the wall, so a guard that went
    // for the nearest enemy would turn to it. The order has to outweigh that.
    frozen(attacker(UNIT_VEHICLE_MEGATANK, PATHING::ToISO({650, 100})));
    Unit& guard = defender(UNIT_VEHICLE_TANK1, PATHING::ToISO({700, 0}));
    guard.Order(prey);
    for (const Point refuge : {Point{600, 0}, Point{0, 0}, Point{600, 500}}) {
        std::tie(prey._x, prey._y) = std::pair(PATHING::ToISO(refuge).x, PATHING::ToISO(refuge).y);
        step(100);
        const int before = wounds(prey);
        EXPECT_TRUE(stepUntil([&] { return wounds(prey) > before; })) << refuge.x;
        EXPECT_EQ(guard.targetUnit(), &prey);
    }
}

TEST_F(Fight, InADrillAnAttackerWithAGrudgeFollowsPreyThatHasMovedBehindAWall) {
    GLOBAL::_mode = Mode::Build;
    GOGOBAR::_attacking = true;
    for (double along = -60; along < 60; along += 20)
        build(BuildingType::Wall, {300, along});
    Unit& prey = frozen(defender(UNIT_VEHICLE_MEGATANK, PATHING::ToISO({600, 0})));
    Unit& farOff = frozen(defender(UNIT_FOOT_RIFLE, PATHING::ToISO({-900, 0})));
    Unit& tank = attacker(UNIT_VEHICLE_TANK1, PATHING::ToISO({700, 0}));
    ASSERT_TRUE(stepUntil([&] { return wounds(prey) > 0; }));

    // The tank now bears a grudge against someone 1600 away on the grid, just as its prey is put
    // behind the wall. It must neither stay fixed on the old place nor give up the prey: the prey
    // has to be hurt again.
    tank.Damage(1, &farOff);
    prey._x = prey._y = 0;
    prey.Disable(1); // one step of its own files it at the new place
    step(2);
    frozen(prey);
    step(100);
    const int before = wounds(prey);
    EXPECT_TRUE(stepUntil([&] { return wounds(prey) > before; }));
}

TEST_F(Fight, InADrillAWallDoesNotKeepAnAttackerFromWhoeverHurtIt) {
    GLOBAL::_mode = Mode::Build;
    GOGOBAR::_attacking = true;
    wallIn(400);
    Unit& guard = frozen(defender(UNIT_FOOT_RIFLE, {0, 0}));
    Unit& tank = attacker(UNIT_VEHICLE_TANK1, PATHING::ToISO({700, 0}));
    tank.Damage(1, &guard);
    EXPECT_TRUE(stepUntil([&] { return wounds(guard) > 0; }));
}

// ---- Falling ----

TEST_F(Fight, ThePoolKeepsWoundsAndTakesBackWhoRetreats) {
    GLOBAL::_attackerCreatures["defaults"] = {{.type = -3, .health = 390}, {.type = -3, .health = 390}};
    Unit &lucky = attacker(UNIT_FOOT_RIFLE, {}), &fallen = attacker(UNIT_FOOT_RIFLE, {});
    lucky._startingCell = fallen._startingCell = "defaults";
    fallen._startingIndex = 1;
    lucky.Damage(90);
    fallen.Damage(9000);
    EXPECT_EQ(ATTACK::_kills, 0);
    // The lucky one retreats twice but is booked once. His entry turns from -3 to 2 with 390 - 90
    // = 300 health; the entry of the fallen stays at -3 with 0, since a retreat does not bring
    // back the dead.
    for (Unit* unit : {&lucky, &fallen, &lucky})
        unit->Retreat(Unit::Force::Yes);

    const auto& army = GLOBAL::_attackerCreatures["defaults"];
    EXPECT_EQ(std::pair(army[0].type, army[0].health), std::pair(2, 300.0));
    EXPECT_EQ(std::pair(army[1].type, army[1].health), std::pair(-3, 0.0));
    EXPECT_EQ(GLOBAL::_attackerCreaturesTally[UNIT_FOOT_RIFLE], 1);
    EXPECT_THAT(GLOBAL::armyModify, testing::ElementsAre(fallen.shared_from_this()));

    Unit& reinforcement = attacker(UNIT_FOOT_RIFLE, {});
    reinforcement._startingCell = Unit::REINFORCEMENT_CELL;
    for (Unit* unit : {&reinforcement, &defender(UNIT_FOOT_RIFLE, {}), &reinforcement})
        unit->Kill();
    EXPECT_EQ(ATTACK::_kills, 2);
}

TEST_F(Fight, ARemovedUnitIsNobodysTargetAndTakesNoHarm) {
    const Unit& hunter = attacker(UNIT_VEHICLE_TANK1, {0, 0});
    Unit& sheltered = frozen(defender(UNIT_FOOT_RIFLE, {300, 0}));
    // The shot is in the air when its target is removed, so it has to end without harm. Afterwards
    // the quadMap holds one node, for the hunter.
    EXPECT_TRUE(stepUntil([&] { return Projectiles::count() > 0; }));
    sheltered.Remove();
    sheltered.Damage(50);
    step(100);
    EXPECT_EQ(wounds(sheltered), 0);
    EXPECT_EQ(ATTACK::_kills, 0);
    EXPECT_EQ(hunter.behavior(), Unit::Behavior::StandGround);
    EXPECT_EQ(PATHING::quadMap.nodeCount(), 1);
}

TEST_F(Fight, RemainsLieWhereTheyFellOnceThePlayerWantsToSeeThem) {
    GLOBAL::Settings_Bodies_ = false;
    Unit& rifleman = defender(UNIT_FOOT_RIFLE, {20, 0});
    rifleman.Kill();
    for (const int type : {UNIT_FOOT_BOMBER, UNIT_VEHICLE_TANK1, UNIT_SUPER_HERO_Psiron})
        defender(type, {type * 10.0, 0}).Kill();
    step();
    // While bodies are switched off, two of the four dead leave something in the layer, and
    // _enemyCount stands at 4. Once they are switched on, the next step adds the Rifleman's body
    // as the last child and brings the count to 0.
    EXPECT_EQ(GMainDisplay::DEADBODYLAYER_->numChildren(), 2);
    EXPECT_EQ(Units::_enemyCount, 4);
    GLOBAL::Settings_Bodies_ = true;
    step();
    ASSERT_EQ(GMainDisplay::DEADBODYLAYER_->numChildren(), 3);
    const Point body = GMainDisplay::DEADBODYLAYER_->children().back()->position();
    EXPECT_NE(rifleman.figurePosition(), rifleman.position());
    EXPECT_EQ(body, PATHING::cut(rifleman.figurePosition())) << "where he was seen, which is beside his place";
    const wire::Army report = CommunicateWatcher::armyPacker(rifleman);
    EXPECT_EQ(body, (Point{double(report.x()), double(report.y())})) << "and there it lies after a load";
    EXPECT_EQ(Units::_enemyCount, 0);

    defender(UNIT_FOOT_RIFLE, {}).Kill(Unit::Body::Vanishes);
    step();
    EXPECT_EQ(GMainDisplay::DEADBODYLAYER_->numChildren(), 3);
}

TEST_F(Fight, ANewLevelKeepsTheWounds) {
    GLOBAL::_attackerCreatureUpgrades[UNIT_FOOT_RIFLE] = 8;
    Unit &scratched = attacker(UNIT_FOOT_RIFLE, {}), &dying = attacker(UNIT_FOOT_RIFLE, {});
    Unit& dead = attacker(UNIT_FOOT_RIFLE, {});
    scratched.Damage(100);
    dying.Damage(500);
    dead.Kill();
    // Level 1 gives 390 health, and wounds are taken over as points: 390 - 100 = 290, while 390 -
    // 500 would fall below zero and stops at 1, so a change of level kills nobody. The dead stay
    // at 0.
    GLOBAL::_attackerCreatureUpgrades[UNIT_FOOT_RIFLE] = 1;
    Units::processAllUnitsData();
    EXPECT_EQ(std::tuple(scratched._health, dying._health, dead._health), std::tuple(290, 1, 0));
    EXPECT_EQ(scratched._attackRange, 195);
}

TEST_F(Fight, AResearchOfTheHostChangesNobodyInTheMiddleOfIt) {
    GLOBAL::_mode = Mode::View;
    Academy::_upgrades[UNIT_FOOT_RIFLE] = {.level = 8};
    Academy::_upgrades[UNIT_FOOT_SAW] = {.level = 1, .time = 60};
    const Unit& guard = defender(UNIT_FOOT_RIFLE, {});
    const int health = guard._maxHealth;
    GLOBAL::_mode = Mode::Attack;
    ASSERT_NE(Units::GetProperty(UNIT_FOOT_RIFLE, UnitStat::MaxHealth), health) << "the attacker's level";
    // The guard was made with the host's level 8, but in this mode GetProperty answers with the
    // attacker's level. If the finished research read the guard's values again now, he would get
    // the wrong health.
    Academy::FinishUpgradeB(UNIT_FOOT_SAW);
    EXPECT_EQ(Academy::levelOf(UNIT_FOOT_SAW), 2);
    EXPECT_EQ(guard._maxHealth, health);
}

// ---- Whole battles ----

TEST_F(Fight, AStrongArmyRazesAWalledBaseWithoutAnOrder) {
    GLOBAL::_render = false;
    putCrowdedBase();
    PATHING::ResetBuildingCost();
    for (int n = 0; n < 24; ++n)
        attacker(n % 2 ? UNIT_SUPER_VEHICLE_ENDMEGATANK : UNIT_SUPER_HERO_Voltrack,
                 {1400.0 + n % 4 * 30, n / 4 * 30.0});
    const auto isRazed = [] {
        return std::ranges::all_of(BASE::_buildingsAll, [](const auto& entry) {
            return entry.second->_hp == 0 || entry.second->_class == BuildingKind::Wall;
        });
    };
    EXPECT_TRUE(stepUntil(isRazed, 60 * ATTACK::MAX_ATTACK_TIME));
}

/// A digest of every unit and building at every step. Each battle is fought in a process of its own.
std::string battleOf(int seed, std::size_t heapShift) {
    harness::inEarlierRun([&] {
        std::vector<std::unique_ptr<char[]>> clutter; // nothing may depend on addresses
        for (std::size_t n = 0; n < heapShift; ++n)
            clutter.push_back(std::make_unique<char[]>(n % 97 * 16 + 1));
        // Blocks of 1 to 1537 bytes, some of them freed again, leave holes in the heap, so the
        // battle's objects may come to lie elsewhere than in a run without clutter.
        std::erase_if(clutter, [n = 0](const auto&) mutable { return ++n % 3 == 0; });

        harness::Player player;
        Battlefield::setStage();
        Battlefield field;
        // Seeded after the stage is set and before the siege is laid, so that what the shared
        // generator yields from here on follows from the seed.
        platform::Random::shared() = platform::Random(seed);
        field.besiege(120);
        std::size_t digest = 0;
        // The digest so far is multiplied before a value is added, so the order counts as well as
        // the values. Overflow of the unsigned digest just wraps round.
        const auto note = [&](double value) { digest = digest * 1000003 + std::hash<double>()(value); };
        for (int step = 0; step < 900; ++step) {
            if (step == 200)
                Units::_units[1]->Order({0, 0});
            field.step();
            for (const auto& unit : Units::_units)
                for (const double value : {unit->_x, unit->_y, unit->_angle, double(unit->_health)})
                    note(value);
            for (const auto& [id, building] : BASE::_buildingsAll)
                note(building->_hp);
        }
        // Of 120 units at least 21 must be gone, or the digests would compare battles in which
        // little happened.
        EXPECT_LT(Units::_units.size(), 100);
        platform::StoredRecord::named("battle" + std::to_string(heapShift)).set("digest", std::to_string(digest));
    });
    return platform::StoredRecord::named("battle" + std::to_string(heapShift)).get("digest");
}

TEST(WholeBattle, TheSameSeedAndOrdersGiveTheSameBattleStepForStep) {
    const std::string first = battleOf(7, 0);
    EXPECT_EQ(battleOf(7, 5000), first);
    // Each call needs a heapShift of its own, as that names the record through which the other
    // process hands over its digest: battle0, battle5000 and battle1. Hence the other seed goes
    // with 1 and not with 0.
    EXPECT_NE(battleOf(8, 1), first);
}

} // namespace
