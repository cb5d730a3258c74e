/*
 * Fires shots at units and buildings placed on the field and compares the health they lose with
 * fixed numbers. A test either calls PerformHit, which applies a blow at once, or spawns a
 * projectile and repeats Tick until none is in flight. The helpers measure wounds as maximum minus
 * current health, so blows on the same victim add up, and a test that hits one twice has to
 * subtract what was there before.
 */
#include "battle/effects/FX.h"
#include "battle/effects/Hit.h"
#include "battle/effects/Projectile.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "display/GMainDisplay.h"
#include "effects/OnTheField.h"

using enum ProjectileType;

namespace {

// Returns the number of Tick calls until the count is zero. The limit of 1000 turns a projectile
// that never lands into a failed expectation instead of a hanging test.
int stepsUntilAllHaveLanded() {
    int steps = 0;
    for (; Projectiles::count() > 0 && steps < 1000; ++steps)
        Projectiles::Tick();
    return steps;
}

int woundsOf(const Unit& unit) {
    return unit._maxHealth - unit._health;
}

int woundsOf(const BuildingBase& building) {
    return building._hpMax - building._hp;
}

} // namespace

TEST_F(OnTheField, ADirectHitCountsByTheArmourOfWhatItHits) {
    Unit& soldier = spawn(Units::UNIT_FOOT_SAW, {300, 0});
    Unit& tank = spawn(Units::UNIT_VEHICLE_MEGATANK, {300, 0});
    BuildingBase& barracks = build(BuildingType::Barracks, {0, 0}, 5);
    ASSERT_EQ(tank._unitData.armorType, 3);

    // The soldier takes the whole 30, while armour type 3 leaves the tank 10 of 100. The barracks
    // takes four times the bullet's 100 but a tenth of the sniper's 10, hence 400 + 1.
    PerformHit({.type = BULLET_KESSARA, .targetUnit = &soldier, .damage = 30}, {});
    PerformHit({.type = BULLET_KESSARA, .targetUnit = &tank, .damage = 100}, {});
    PerformHit({.type = BULLET_KESSARA, .targetBuilding = &barracks, .damage = 100}, {});
    PerformHit({.type = BULLET_SNIPE, .targetBuilding = &barracks, .damage = 10}, {});
    EXPECT_EQ(woundsOf(soldier), 30);
    EXPECT_EQ(woundsOf(tank), 10);
    EXPECT_EQ(woundsOf(barracks), 400 + 1);
    EXPECT_EQ(FX::particleCount(), 0);
}

TEST_F(OnTheField, ASplashFallsOffAndSparesFriendsAndAircraft) {
    Unit& inTheMiddle = spawn(Units::UNIT_FOOT_SAW, {0, 0}, Side::Attacker);
    Unit& halfWay = spawn(Units::UNIT_FOOT_SAW, {15, 0}, Side::Attacker);
    Unit& below = spawn(Units::UNIT_FOOT_SAW, {0, 22}, Side::Attacker);
    Unit& aircraft = spawn(Units::UNIT_AIR_CHOPPER1, {0, 0}, Side::Attacker);
    Unit& comrade = spawn(Units::UNIT_FOOT_SAW, {0, 0});
    BuildingBase& ownWall = build(BuildingType::Wall, {0, 0});

    // The soldier in the middle loses 10 of 100, and at 15, half the reach of 30, he loses 5. The
    // one 22 below goes unhurt although 22 is less than 30, so distance up and down weighs more
    // than distance sideways.
    PerformHit({.type = ROCKET, .damage = 100}, {0, 0});
    EXPECT_EQ(woundsOf(inTheMiddle), 10);
    EXPECT_EQ(woundsOf(halfWay), 5);
    EXPECT_EQ(woundsOf(below) + woundsOf(aircraft) + woundsOf(comrade) + woundsOf(ownWall), 0);
    EXPECT_EQ(FX::particleCount(), 1);

    // The aircraft stands where it stood before, so the flag alone makes the difference.
    PerformHit({.type = ROCKET, .damage = 100, .canTargetAir = true}, {0, 0});
    EXPECT_GT(woundsOf(aircraft), 0);
}

TEST_F(OnTheField, ASplashDoesNotReachTheAircraftInTheHangar) {
    Unit& aircraft = spawn(Units::UNIT_AIR_CHOPPER1, {});
    // The shot is an attacker's and may hit aircraft, so neither its side nor its kind of target
    // can be what spares the machine.
    PerformHit({.type = ROCKET, .damage = 100, .attacker = true, .canTargetAir = true}, aircraft.position());
    EXPECT_EQ(woundsOf(aircraft), 0);
}

TEST_F(OnTheField, FromThirtyUnitsOnASplashReachesFurtherSideways) {
    Unit& bystander = spawn(Units::UNIT_FOOT_SAW, {35, 0});
    // The bystander counts towards the 29. The extras stand at 600, far out of reach, because
    // their number is what matters and not their place.
    while (Units::_units.size() < 29)
        spawn(Units::UNIT_FOOT_SAW, {600, 0});
    const Shot rocket{.type = ROCKET, .damage = 1000, .attacker = true};

    PerformHit(rocket, {0, 0});
    EXPECT_EQ(woundsOf(bystander), 0);
    spawn(Units::UNIT_FOOT_SAW, {600, 0});
    PerformHit(rocket, {0, 0});
    // Sideways distance is now divided by the root of two: 35 becomes 24.75. That leaves 1 - 24.75
    // / 30 = 0.175 of half the 1000, which is 87, and a fifth of it is 17.
    EXPECT_EQ(woundsOf(bystander), 17) << "24.75 from the middle of 30: 87, of which the armour lets a fifth through";
}

TEST_F(OnTheField, AnAttackersSplashHitsItsTargetInFullAndTheBuildingsThatItTouches) {
    BuildingBase& target = build(BuildingType::Barracks, {400, 400}, 5);
    BuildingBase& wall = build(BuildingType::Wall, {0, 0}, 3);
    const Shot rocket{.type = ROCKET, .targetBuilding = &target, .damage = 100, .attacker = true};

    // The rocket's 30 and the wall's 10 make a reach of 40.
    const struct {
        double distance;
        int damage;
    } cases[] = {{0, 50}, {20, 35}, {40, 1}, {41, 0}};
    for (const auto [distance, damage] : cases) {
        const int before = woundsOf(wall);
        // The rocket bursts at the wall while its target stands far away at {400, 400}, yet the
        // target takes 50 from each of the four shots. The wall keeps its earlier wounds, so the
        // difference is compared.
        PerformHit(rocket, wall.footprintCentre() + Point{distance, 0});
        EXPECT_EQ(woundsOf(wall) - before, damage) << distance;
    }
    EXPECT_EQ(woundsOf(target), 4 * 50);

    const int before = woundsOf(wall);
    PerformHit({.type = ROCKET, .damage = -100, .attacker = true}, wall.footprintCentre());
    EXPECT_EQ(woundsOf(wall) - before, 1) << "the generals on its side outweigh the whole shot";
}

TEST_F(OnTheField, ABulletHitsItsTargetWhereverThatHasGoneAndLandsWithoutIt) {
    Unit& runner = spawn(Units::UNIT_FOOT_SAW, {190, 0});
    Unit& vanishing = spawn(Units::UNIT_FOOT_SAW, {190, 0});
    Projectiles::Spawn({.aim = {190, 0}, .targetUnit = &runner, .damage = 7});
    Projectiles::Spawn({.aim = {190, 0}, .targetUnit = &vanishing, .damage = 7});
    runner._x = 250;
    // The second bullet is still in flight when its target is deleted. It has to land without
    // touching the unit, and the test must not use the reference again.
    Units::deleteUnit(vanishing);

    // For a way of 190, a speed of 22 needs 9 steps and a speed of 20 needs 10.
    EXPECT_THAT(stepsUntilAllHaveLanded(), testing::AnyOf(9, 10)) << "at 20 to 22 a step";
    EXPECT_EQ(woundsOf(runner), 7);
    EXPECT_FALSE(Projectiles::_activity);
    EXPECT_EQ(GMainDisplay::PROJECTILES_->numChildren(), 0);
}

TEST_F(OnTheField, AShotOfNoLengthHitsAtOnce) {
    Unit& victim = spawn(Units::UNIT_FOOT_SAW, {50, 50});
    // With start and aim the same there is no direction to fly in. The shell still waits for the
    // first Tick to land.
    Projectiles::Spawn({.type = SHELL, .start = {50, 50}, .aim = {50, 50}, .damage = 100, .attacker = true});
    EXPECT_EQ(stepsUntilAllHaveLanded(), 1);
    EXPECT_EQ(woundsOf(victim), 20);
}

TEST_F(OnTheField, AShellBurstsOnTheFigureThatItWasAimedAtAndABeamEndsThere) {
    Unit* tank = nullptr;
    // Spawns tanks until one has its figure at least 30 from its position. A burst at the position
    // would then miss the limit of 20 below, so the test can tell the two points apart.
    while (!tank || (tank->figurePosition() - tank->position()).length() < 30)
        tank = &spawn(Units::UNIT_VEHICLE_MEGATANK, {300, 0}, Side::Attacker);
    Projectiles::Spawn({.type = SHELL, .aim = tank->position(), .targetUnit = tank, .damage = 1});
    stepsUntilAllHaveLanded();
    // The flight is over, but the burst stays on the display for a while and shows where the shell
    // ended.
    ASSERT_EQ(GMainDisplay::PROJECTILES_->numChildren(), 1);
    const Point burst = GMainDisplay::PROJECTILES_->children().front()->position();
    EXPECT_LT((burst - tank->figurePosition()).length(), 20);

    Projectiles::Spawn({.type = BULLET_PRISIMTOWER, .aim = tank->position(), .targetUnit = tank, .damage = 1});
    const auto& beam = *GMainDisplay::PROJECTILES_->children().back();
    // The beam runs from the origin to the figure and its position is taken as the middle, so the
    // tip lies half the length further along its rotation.
    const double half = tank->figurePosition().length() / 2;
    const Point tip = beam.position() + Point{std::cos(beam.rotation()), std::sin(beam.rotation())} * half;
    EXPECT_LT((tip - tank->figurePosition()).length(), 5);
}

TEST_F(OnTheField, AFlameHitsOnceAndBurnsOnBeyondItsAim) {
    Unit& victim = spawn(Units::UNIT_VEHICLE_MEGATANK, {100, 0});
    Projectiles::Spawn({.type = FIRE, .aim = {100, 0}, .targetUnit = &victim, .damage = 1000, .attacker = true});
    // Stops at the first wound. Should the flame die without one, no steps remain to be counted
    // and the expectation of more than 15 fails.
    while (woundsOf(victim) == 0 && Projectiles::count() > 0)
        Projectiles::Tick();
    const int wounds = woundsOf(victim);
    EXPECT_GT(stepsUntilAllHaveLanded(), 15);
    EXPECT_EQ(woundsOf(victim), wounds);
    EXPECT_EQ(FX::particleCount(), 0);
}

TEST_F(OnTheField, AGrenadeArcsAndCanBeShotDown) {
    Unit& victim = spawn(Units::UNIT_FOOT_SAW, {300, 0}, Side::Attacker);
    Projectiles::Spawn({.type = GRENADE, .aim = {300, 0}, .targetUnit = &victim, .damage = 100});
    Projectile& grenade = *Projectiles::targetable(false).at(0);
    while (grenade.position().x < 150)
        Projectiles::Tick();
    // Halfway along its 300 the grenade is at the top of its arc.
    EXPECT_NEAR(grenade.height(), 50 + 30, 2);
    EXPECT_EQ(Projectiles::FindTargets({150, 0}, 20, false).size(), 1u);
    EXPECT_TRUE(Projectiles::FindTargets({150, 0}, 20, true).empty());

    grenade.Damage(-5);
    PerformHit({.targetProjectile = &grenade, .damage = 0}, {});
    EXPECT_EQ(grenade.health(), 9);
    // This exceeds the 9 that are left. The grenade goes at the next Tick, without hurting its
    // target, and the reference is not to be used after that.
    grenade.Damage(100);
    EXPECT_EQ(stepsUntilAllHaveLanded(), 1);
    EXPECT_EQ(woundsOf(victim), 0);
}
