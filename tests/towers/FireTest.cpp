/*
 * Puts buildings and attackers on an open field, steps the defences by hand, and checks whom they
 * shoot, how often and how hard. A test counts the shots that shotsIn brings into the air, then
 * calls landShots and reads the wounds. The two are kept apart: shotsIn moves no shots and
 * landShots lets no tower fire. A bunker needs its own Tick beforehand, which shotsIn leaves out.
 * The share of power is a global, so tests set it again after a change of buildings.
 */
#include "base/yard/Buildings.h"
#include "base/yard/Stock.h"
#include "battle/attacks/AttackLog.h"
#include "battle/effects/ProjectileData.h"
#include "battle/paths/GridPoints.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingTrap.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/GameClock.h"
#include "display/GMainDisplay.h"
#include "display/MapPointer.h"
#include "game/Ticks.h"
#include "units/OnTheField.h"

namespace {

/// Attackers stand still and outlast everything; shots hang in the air until `landShots`, so they can be counted.
class UnderFire : public OnTheField {
protected:
    // With a distance of 300, prism towers 150 apart can feed one another and one 900 away cannot.
    // The 50 is the percentage that a feeder adds to a shot: 648 on top of 1296.
    UnderFire() {
        BASE::_powerProductivity = 100;
        GLOBAL::chargePowerDistance = 300;
        GLOBAL::lightTowerAddDamagePer = 50;
    }

    /// `way` leads there on the grid from the middle of the building.
    Unit& dummy(int type, const BuildingBase& near, Point way, int health = 1'000'000) {
        // The way is added on the grid and turned into map coordinates afterwards, so distances in
        // the tests are grid units, not those of the slanted view.
        Unit& unit = frozen(attacker(type, PATHING::ToISO(near.gridPoint() + near.footprint().center() + way)));
        unit._health = unit._maxHealth = health;
        return unit;
    }

    /// So many frames for the defences alone; gives the shots that they fired.
    static int shotsIn(int steps) {
        const int before = Projectiles::count();
        for (int step = 0; step < steps; ++step) {
            BASE::tickEach(BASE::_buildingsTowers, &BuildingBase::TickAttack);
            // A jam is counted down once a step, so shotsIn(20) uses up a jam of 20 and the steps
            // after it can bring shots again.
            BASE::tickEach(BASE::_buildingsFast, &BuildingBase::countDownJam);
            BASE::tickEach(BASE::_buildingsFast, &BuildingBase::TickFast);
        }
        return Projectiles::count() - before;
    }
    static void landShots() {
        while (Projectiles::count() > 0)
            Projectiles::Tick();
    }
    static int throughArmour(const Unit& unit, ProjectileType type, int damage) {
        const Obj_projectileData& data = projectileData(type);
        // Armour types count from 1, hence the index less one; a type outside 1 to 3 makes at()
        // throw. The product is cut to a whole number for a single shot, before callers multiply
        // it by the number of shots.
        return int(damage *
                   std::array{data.armorType1, data.armorType2, data.armorType3}.at(unit._unitData.armorType - 1));
    }
    static Building46& prism(int x, int lightPower = 100) {
        return *putBuilding({.t = BuildingType::PrismTower, .X = x, .lightPower = lightPower}).as<Building46>();
    }
};

// Each row gets a fresh field with one building and one target 200 away. The gun turret shows how
// power sets the rate: 150 shots in 600 steps are one in 4, the 100 at half power one in 6, and
// the 86 at a quarter one in 7, since 600 / 7 = 85.7 and the first comes at the start. Mortar
// shots come in volleys of four, so 16 are four volleys.
TEST_F(UnderFire, EachTowerHitsWhomItCanAtItsRateAndWithItsDamage) {
    using enum BuildingType;
    constexpr int soldier = UNIT_FOOT_RIFLE, tank = UNIT_VEHICLE_TANK1, aircraft = UNIT_AIR_CHOPPER1;
    const struct {
        BuildingRecord tower;
        int target, power, shotsIn600Steps;
        int damage = 0; ///< of a direct hit; a shell's depends on where it falls
    } cases[] = {
        {{.t = GunTurret}, soldier, 100, 150, 42},
        {{.t = GunTurret, .l = 7}, soldier, 100, 150, 182},
        {{.t = GunTurret}, tank, 100, 150, 41},
        {{.t = GunTurret, .hp = 1}, aircraft, 100, 150, 41},
        {{.t = GunTurret}, tank, 50, 100, 41},
        {{.t = GunTurret}, tank, 25, 86, 41},
        {{.t = GunTurret}, tank, 0, 0},
        {{.t = GunTurret, .cU = 60}, tank, 100, 0},
        {{.t = GunTurret, .hp = 0}, tank, 100, 0},
        {{.t = GoldenGun}, soldier, 100, 0},
        {{.t = GoldenGun}, tank, 100, 0},
        {{.t = GoldenGun}, aircraft, 100, 150, 164},
        {{.t = GoldenGun, .hp = 1}, aircraft, 25, 86, 164},
        {{.t = Mortar}, soldier, 100, 16},
        {{.t = Mortar}, tank, 25, 8},
        {{.t = Mortar}, aircraft, 100, 0},
        {{.t = Mortar, .hp = 999}, tank, 100, 0},
        {{.t = Mortar, .changeLevel = 1}, aircraft, 100, 4, 900},
        {{.t = Mortar, .hp = 1500, .changeLevel = 1}, aircraft, 100, 4, 787},
        {{.t = PrismTower, .lightPower = 1}, soldier, 100, 6, 1351},
        {{.t = PrismTower, .hp = 1, .lightPower = 1}, tank, 25, 4, 1296},
        {{.t = PrismTower, .lightPower = 1}, aircraft, 100, 0},
        {{.t = PrismTower}, tank, 100, 0},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE("case " + std::to_string(&row - cases));
        clear();
        const Unit& target = dummy(row.target, putBuilding(row.tower), {200, 0});
        // Set once the building stands, so that the row's figure holds during the steps whatever
        // the putting did to it.
        BASE::_powerProductivity = row.power;
        EXPECT_EQ(shotsIn(600), row.shotsIn600Steps);
        landShots();
        EXPECT_EQ(wounds(target) > 0, row.shotsIn600Steps > 0);
        const auto type = row.tower.t == PrismTower ? ProjectileType::BULLET_PRISIMTOWER : ProjectileType::BULLET_LARGE;
        if (row.damage > 0) {
            EXPECT_EQ(wounds(target), row.shotsIn600Steps * throughArmour(target, type, row.damage));
        }
    }
}

TEST_F(UnderFire, ATowerHoldsTheNearestInRangeAndItsBarrelFollows) {
    BuildingBase& turret = build(BuildingType::GunTurret, {});
    dummy(UNIT_AIR_CHOPPER1, turret, {350, 0});
    frozen(defender(UNIT_FOOT_RIFLE, {100, 100}));
    EXPECT_EQ(shotsIn(40), 0);

    // The farther tank, about 207 away against 150, is put first, so a tower that took the first
    // target in the list would fail.
    const Unit& farther = dummy(UNIT_VEHICLE_TANK1, turret, {200, -54});
    Unit& nearer = dummy(UNIT_VEHICLE_TANK1, turret, {-10, 150});
    shotsIn(20);
    landShots();
    EXPECT_GT(wounds(nearer), 0);
    EXPECT_EQ(wounds(farther), 0);
    // Both expected pictures fit a full turn of 32, each 11.25 degrees, rounded to the nearest: 94
    // / 11.25 = 8.4 gives 8, and -15 is 345, where 345 / 11.25 = 30.7 gives 31.
    EXPECT_EQ(turret._buildingDisplay._animTick, 8); // 94 degrees

    nearer.Kill();
    EXPECT_GT(shotsIn(6), 0);
    EXPECT_EQ(turret._buildingDisplay._animTick, 31); // -15 degrees
}

TEST_F(UnderFire, AJammedTowerOrBunkerFiresAgain) {
    for (const BuildingRecord& record :
         {BuildingRecord{.t = BuildingType::GunTurret},
          BuildingRecord{.t = BuildingType::Bunker, .troops = {{UNIT_FOOT_RIFLE, 100, 0, 1}}}}) {
        clear();
        BuildingBase& tower = putBuilding(record);
        dummy(UNIT_FOOT_RIFLE, tower, {150, 0});
        // The soldier in a bunker takes his target in Tick, so this must come before the jam and
        // the counting.
        tower.Tick();
        tower.Disable(20, 0);
        EXPECT_EQ(shotsIn(20), 0);
        EXPECT_GT(shotsIn(10), 0);
    }
}

TEST_F(UnderFire, TheFightGoesOnWhileThePlayerHoldsTheMap) {
    BuildingBase& bunker = putBuilding({.t = BuildingType::Bunker, .troops = {{UNIT_FOOT_RIFLE, 100, 0, 1}}});
    BuildingBase& jammed = putBuilding({.t = BuildingType::GunTurret, .X = -900});
    const Unit& soldier = dummy(UNIT_FOOT_RIFLE, bunker, {150, 0});
    bunker.Tick();
    jammed.Disable(20, 0);
    GMainDisplay::dragMode = true;
    GLOBAL::_frameNumber = 0;
    for (int frame = 0; frame < 200; ++frame)
        GLOBAL::TickFast();
    GMainDisplay::dragMode = false;
    // At one shot in about 40 steps, 200 frames have room for five; asking for four hits allows
    // for one still in the air.
    EXPECT_GE(wounds(soldier), 4 * 55);
    EXPECT_EQ(jammed._countdownDisable, 0);
}

TEST_F(UnderFire, ASoldierInABunkerLetsGoOfWhomHeCannotReach) {
    BuildingBase& bunker = putBuilding({.t = BuildingType::Bunker, .troops = {{UNIT_FOOT_RIFLE, 100, 0, 1}}});
    Unit& first = dummy(UNIT_FOOT_RIFLE, bunker, {150, 0});
    bunker.Tick();
    // He is moved away before a shot is fired, so a wound on him would mean that the old target
    // was kept. The second Tick makes the soldier choose again.
    first._x += 1400;
    const Unit& next = dummy(UNIT_FOOT_RIFLE, bunker, {-150, 0});
    bunker.Tick();
    shotsIn(100);
    landShots();
    EXPECT_EQ(wounds(first), 0);
    EXPECT_GT(wounds(next), 0);
}

// A volley has four shells: one within 90 steps, and three in the next 60 although the target has
// gone. They are aimed at a place, so a tank put there later is hit.
TEST_F(UnderFire, AVolleyFallsWhereTheUnitStoodEvenIfItIsGone) {
    const BuildingBase& mortar = build(BuildingType::Mortar, {});
    Unit& first = dummy(UNIT_VEHICLE_TANK1, mortar, {200, 0});
    EXPECT_EQ(shotsIn(90), 1);
    first.Remove();
    EXPECT_EQ(shotsIn(60), 3);
    const Unit& next = dummy(UNIT_VEHICLE_TANK1, mortar, {200, 0});
    landShots();
    EXPECT_GT(wounds(next), 0);
}

// Of the three other towers, the one at -150 has no light and the one at -900 is too far, which
// leaves one feeder. A fed shot does 1296 + 648 = 1944, and two do 3888.
TEST_F(UnderFire, PrismTowersInReachFeedTheFirstThatShootsUntilOneFalls) {
    Building46& shooter = prism(0);
    prism(150);
    prism(-150, 0);
    prism(-900);
    const Unit& tank = dummy(UNIT_VEHICLE_TANK1, shooter, {75, 150});
    const std::size_t nodes = GMainDisplay::PROJECTILES_->children().size();
    // A lone tower fires 6 shots in 600 steps, so two in 152 come from the shooter and the feeder
    // adds none of its own.
    EXPECT_EQ(shotsIn(152), 2);
    landShots();
    EXPECT_EQ(wounds(tank), 2 * (1296 + 648));
    FX::Clear();
    EXPECT_EQ(GMainDisplay::PROJECTILES_->children().size(), nodes + 1) << "one line to the one feeder";
    player.wait(std::chrono::seconds(1));
    EXPECT_EQ(GMainDisplay::PROJECTILES_->children().size(), nodes);

    shooter.Damage(shooter._hp);
    // Losing a building may change the power share, and the rate of fire with it.
    BASE::_powerProductivity = 100;
    EXPECT_EQ(shotsIn(100), 1);
    landShots();
    EXPECT_EQ(wounds(tank), 2 * (1296 + 648) + 1296);
}

// The feeders stay bound to the shooter after the first fight. The new target is 330 from the
// feeder but 480 from the shooter, so nobody fires until the fall of the third tower breaks the
// bond.
TEST_F(UnderFire, WhenAPrismTowerFallsAllOthersShootForThemselves) {
    Building46 &shooter = prism(0), &feeder = prism(150), &falling = prism(-150);
    Unit& amongThem = dummy(UNIT_VEHICLE_TANK1, shooter, {75, 150});
    ASSERT_GT(shotsIn(152), 0);
    amongThem.Remove();
    dummy(UNIT_VEHICLE_TANK1, feeder, {330, 0});
    EXPECT_EQ(shotsIn(200), 0) << "only the feeder reaches it";
    falling.Damage(falling._hp);
    BASE::_powerProductivity = 100;
    EXPECT_GT(shotsIn(200), 0);
}

TEST_F(UnderFire, APrismTowerFiresWheneverTheOtherCannot) {
    Building46 &one = prism(0), &other = prism(150);
    dummy(UNIT_VEHICLE_TANK1, one, {75, 150});
    for (int round = 0; round < 2; ++round) {
        for (Building46* fallen : {&one, &other}) {
            ASSERT_GT(shotsIn(400), 0);
            fallen->Damage(fallen->_hp);
            BASE::_powerProductivity = 100;
            EXPECT_GT(shotsIn(400), 0) << "round " << round;
            fallen->Repair();
            fallen->Repaired();
        }
    }
    for (Building46* upgraded : {&one, &other}) {
        ASSERT_GT(shotsIn(400), 0);
        // An upgrade silences a tower as a fall does, so the other one has to take over here too.
        upgraded->_countdownUpgrade = 3600;
        upgraded->Update();
        EXPECT_GT(shotsIn(400), 0);
        upgraded->_countdownUpgrade = 0;
    }
}

TEST_F(UnderFire, SoldiersInABunkerFireTheirOwnWeaponsAndComeOutHurtWhenItFalls) {
    const std::vector<TroopRecord> crew{
        {UNIT_FOOT_RIFLE, 10, 0, 1}, {UNIT_FOOT_MEDIC, 200, STANCE_AGGRESSIVE, 2}, {UNIT_FOOT_MECH, 50, 0, 3}};
    auto& bunker = *putBuilding({.t = BuildingType::Bunker, .troops = crew}).as<Building22>();
    const Unit& soldier = dummy(UNIT_FOOT_RIFLE, bunker, {150, 0});
    bunker.Tick();
    EXPECT_EQ(bunker.housed(), 2) << "a mech has no business there";
    EXPECT_EQ(bunker._range, 234); // 195 and a fifth

    // The rifle has one shot in its clip, and 40 steps of reloading.
    EXPECT_EQ(shotsIn(100), 3);
    landShots();
    EXPECT_EQ(wounds(soldier), 3 * 55);
    bunker.Tick();
    shotsIn(20);
    EXPECT_EQ(bunker._buildingDisplay._animTick, 0) << "its shutters are open";

    bunker.Damage(bunker._hp);
    EXPECT_EQ(bunker.housed(), 0);
    const auto survivor = [](int id) { return *std::ranges::find(Units::_units, id, &Unit::_id); };
    // The fall costs the soldiers a quarter of their health: 10 leaves 7.5, cut to 7, and 200
    // leaves 150.
    EXPECT_EQ(survivor(1)->_health, 7);
    EXPECT_EQ(survivor(2)->_health, 150);
    EXPECT_EQ(survivor(2)->_stance, STANCE_AGGRESSIVE);
}

TEST_F(UnderFire, ABunkerNeedsOnlySomePowerAndAMineNone) {
    constexpr int soldier = UNIT_FOOT_RIFLE, tank = UNIT_VEHICLE_TANK1, aircraft = UNIT_AIR_CHOPPER1;
    for (const int target : {soldier, tank, aircraft}) {
        // A turret slows down as power sinks, but a bunker fires its 3 shots at 25 as at 100 and
        // falls silent at 0.
        for (const int power : {100, 25, 0}) {
            SCOPED_TRACE("type " + std::to_string(target) + " at power " + std::to_string(power));
            for (const bool isDamaged : {false, true}) {
                clear();
                BuildingBase& bunker = putBuilding({.t = BuildingType::Bunker, .troops = {{soldier, 100, 0, 1}}});
                dummy(target, bunker, {150, 0});
                bunker.Tick();
                if (isDamaged)
                    bunker.Damage(bunker._hp - 1);
                BASE::_powerProductivity = power;
                EXPECT_EQ(shotsIn(100), power > 0 ? 3 : 0) << (isDamaged ? "damaged" : "whole");
            }
            clear();
            const Unit& onMine = dummy(target, putBuilding({.t = BuildingType::Mine}), {});
            BASE::_powerProductivity = power;
            shotsIn(100);
            EXPECT_EQ(wounds(onMine) > 0, target != aircraft);
        }
    }
}

// An aircraft overhead, a defender on the spot and tanks 56 and 86 away leave the mine quiet; a
// tank 44 away sets it off. The blast then reaches as far as the soldier at 60, but not the tank
// at 86.
TEST_F(UnderFire, AMineGoesOffOnceUnderGroundAttackersAndHurtsAllAround) {
    auto& mine = *putBuilding({.t = BuildingType::Mine, .l = 5}).as<BuildingTrap>();
    const Unit& aircraft = dummy(UNIT_AIR_CHOPPER1, mine, {});
    const Unit& friendly = frozen(defender(UNIT_FOOT_RIFLE, mine.position()));
    const Unit& beside = dummy(UNIT_VEHICLE_TANK1, mine, {56, 0}, 5000);
    const Unit& beyond = dummy(UNIT_VEHICLE_TANK1, mine, {0, 86});
    shotsIn(100);
    EXPECT_FALSE(mine._fired);

    const Unit& onTop = dummy(UNIT_VEHICLE_TANK1, mine, {44, 0}, 2000);
    dummy(UNIT_FOOT_RIFLE, mine, {0, 60}, 1500);
    shotsIn(200);
    // The harm differs by victim: one tank loses 1500 of 2000, the other 2000 of 5000. Both live
    // and the soldier dies, hence the 2 and the 1 in the log.
    EXPECT_EQ(std::tuple(wounds(onTop), wounds(beside)), std::tuple(1500, 2000));
    EXPECT_EQ(wounds(aircraft) + wounds(friendly) + wounds(beyond), 0);
    EXPECT_EQ(std::tuple(mine.Export().f, mine._hp), std::tuple(1, 0));
    EXPECT_EQ(ATTACK::_AttackLogger.GetLog().back().Message,
              "A Shaped Charge exploded, injuring 2 and killing 1 units.");
}

} // namespace
