// Each bonus in a real fight: it counts for its own side, and for no other.

#include "base/yard/Buildings.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/paths/GridPoints.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingTower.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/weapons/BookSystem.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/TechSystem.h"
#include "generals.pb.h"
#include "platform/foundation/Random.h"
#include "support/Messages.h"
#include "units/OnTheField.h"
#include "weapons.pb.h"

namespace {

/// The player attacks the base of `foe`.
class ArmedBattle : public OnTheField {
protected:
    // Bonuses are stored by owner. The attacking player's go under "0", although the login id is
    // set to "5", and the defender's under the id of the base, which is `foe`.
    static inline const std::string me = "0", foe = "77";
    // A million health lets a target outlive the hit, so that what is missing afterwards is the
    // whole damage.
    static constexpr int tank = UnitTypes::UNIT_VEHICLE_TANK3, soldier = UnitTypes::UNIT_FOOT_RIFLE, sturdy = 1'000'000;

    ArmedBattle() {
        BASE::_loginID = "5";
        BASE::_baseID = foe;
        BASE::_powerProductivity = 100;
    }

    // `levels` is a message in text form, such as "techinfo {type: 101 lv: 10}".
    static void giveTechs(const std::string& owner, const std::string& levels) {
        TechSystem::getInstance().processTechData(owner, make<wire::Tech>(levels));
    }

    /// With the same luck each time, since shells scatter.
    static void startAfresh() {
        // Clears the field but not the line-ups, signets or techs, which the tests set before they
        // measure. The seed is set again each time, so equal bonuses give exactly equal damage.
        clear();
        platform::Random::shared() = platform::Random(1);
    }
    // Overwrites the maximum too, so a health bonus of the target's side has no part in the
    // measured wound.
    Unit& target(Side side, int type, Point at) {
        Unit& unit = frozen(side == Side::Attacker ? attacker(type, at) : defender(type, at));
        unit._health = unit._maxHealth = sturdy;
        return unit;
    }
    // Expects a unit from `target`, whose health starts at `sturdy`. Returns the damage of the
    // first hit and leaves the number of steps it took in `stepsToHit`. If nothing hits, the
    // expectation fails and the result is 0.
    double firstWound(const Unit& unit) {
        stepsToHit = 0;
        const auto isHit = [&] {
            ++stepsToHit;
            // The buildings get their fast tick here, once for each check, so that towers act
            // along with the units.
            BASE::tickEach(BASE::_buildingsFast, &BuildingBase::TickFast);
            return unit._health < sturdy;
        };
        EXPECT_TRUE(stepUntil(isHit));
        return sturdy - unit._health;
    }

    /// Of a tank on a tank.
    double shotOf(Side side) {
        startAfresh();
        // The target stands on the other side from the shooter, 150 away from it. Both are tanks,
        // so bonuses for a group and against a group can be seen in one shot.
        const Unit& hit = target(side == Side::Attacker ? Side::Defender : Side::Attacker, tank, {150, 0});
        side == Side::Attacker ? attacker(tank, {}) : defender(tank, {});
        return firstWound(hit);
    }
    /// On an attacking soldier.
    double blowOf(BuildingType type) {
        startAfresh();
        const BuildingBase& building = putBuilding({.t = type, .l = 5});
        // A mine is given a soldier right on top of it, other defences one 200 away from their
        // centre. The sum is in grid coordinates and is converted at the end.
        const Point way{type == BuildingType::Mine ? 0.0 : 200.0, 0};
        return firstWound(target(Side::Attacker, soldier,
                                 PATHING::ToISO(building.gridPoint() + building.footprint().center() + way)));
    }
    /// Of an attacking tank on a command centre.
    double shotAtBuilding() {
        // Measures the loss from the centre's own maximum, since buildings are not given the
        // `sturdy` health.
        startAfresh();
        const BuildingBase& centre = build(BuildingType::CommandCentre, {});
        attacker(tank, {300, 0});
        EXPECT_TRUE(stepUntil([&] { return centre._hp < centre._hpMax; }));
        return centre._hpMax - centre._hp;
    }
    // The unit starts at the origin, so its distance from there after 400 steps is the way it has
    // covered. The order point at 900 must stay out of reach, or faster units would all stop at
    // the same place.
    double marchOf(Side side) {
        startAfresh();
        const Unit& unit =
            *Units::Spawn({}, tank, UnitTypes::FIRST_SERVER_ID, {.side = side, .orderPoint = Point{900, 0}});
        step(400);
        return unit.position().length();
    }

    // Set back to 0 by `firstWound`, so it must be read before the next measurement.
    int stepsToHit = 0; ///< of the latest wound
};

TEST_F(ArmedBattle, ComponentsChangeShotHealthRangeAndSpeedOfTheirSideAndGroup) {
    // Taken before anyone is armed, as the yardstick for all four combinations of armed side and
    // measured side.
    const double shot = shotOf(Side::Attacker), march = marchOf(Side::Attacker);
    const auto lineUp = make<wire::WeaponComInUse>("tankCom {comID: 1015 level: 10} tankCom {comID: 1025 level: 10}"
                                                   "tankCom {comID: 1035 level: 10} tankCom {comID: 1045 level: 10}"
                                                   "tankCom {comID: 1085 level: 10} tankCom {comID: 1075 level: 10}"
                                                   "tankCom {comID: 9 level: 1} tankCom {comID: 1014 level: 11}");
    for (const Side armed : {Side::Attacker, Side::Defender}) {
        WeaponCenterSystem::setUserInUse(armed == Side::Attacker ? me : foe, lineUp);
        // The empty line-up takes away what the previous round gave this owner, so just one side
        // is armed at a time.
        WeaponCenterSystem::setUserInUse(armed == Side::Attacker ? foe : me, {});
        for (const Side side : {Side::Attacker, Side::Defender}) {
            const bool counts = side == armed;
            // The two bonuses multiply: 1.135 * 1.18 is about 1.34, so a shot of 100 would become
            // 134.
            EXPECT_NEAR(shotOf(side), counts ? shot * 1.135 * 1.18 : shot, 2); // barrel, and shell against vehicles
            // Comparing the two truths checks both directions: the armed side must get more than 5
            // percent further, and the other side must not.
            EXPECT_EQ(marchOf(side) > march * 1.05, counts);
            const Unit& unit = side == Side::Attacker ? attacker(tank, {}) : defender(tank, {});
            EXPECT_EQ(std::pair(unit._maxHealth, unit._attackRange),
                      counts ? std::pair(3500 + 216, 295 + 27) : std::pair(3500, 295));
        }
        // The line-up is for tanks, so foot soldiers keep their 390 even while the attackers are
        // armed.
        EXPECT_EQ(attacker(soldier, {})._maxHealth, 390);
    }

    // The last round left `foe` armed, and now the player is as well. In build mode the base is
    // the player's own: his line-up serves the defenders, 3500 + 216 = 3716, and attackers get
    // nothing.
    WeaponCenterSystem::setUserInUse(me, lineUp);
    GLOBAL::_mode = Mode::Build;
    EXPECT_EQ(std::pair(defender(tank, {})._maxHealth, attacker(tank, {})._maxHealth), std::pair(3716, 3500));
}

TEST_F(ArmedBattle, OnlyTheSignetsOfTheBasesOwnerCount) {
    // A new turret is placed for each reading, so its range is worked out under the signets of
    // that moment.
    const auto turretRange = [] { return putBuilding({.t = BuildingType::GunTurret}).as<BuildingTower>()->_range; };
    const double turret = blowOf(BuildingType::GunTurret), mortar = blowOf(BuildingType::Mortar),
                 shot = shotAtBuilding();
    const int range = turretRange();
    const auto lineUp =
        make<wire::WeaponEmblemInuse>("earthTowerEmblem {emblemID: 2025} earthTowerEmblem {emblemID: 2015}"
                                      "otherEmblem {emblemID: 2085} otherEmblem {emblemID: 2075}");
    // Given to the attacker, the signets change nothing. The values can be compared exactly
    // because each measurement starts from the same seed.
    SignetSystem::processEmblemInUse(lineUp, me);
    EXPECT_EQ(std::tuple(blowOf(BuildingType::GunTurret), shotAtBuilding(), turretRange()),
              std::tuple(turret, shot, range));

    SignetSystem::processEmblemInUse(lineUp, foe);
    // Now that the owner has them, the turret hits 17 percent harder and reaches 28 further, and
    // the command centre takes 11 percent less damage. The mortar's blow stays the same.
    EXPECT_NEAR(blowOf(BuildingType::GunTurret), turret * 1.17, 2);
    EXPECT_EQ(blowOf(BuildingType::Mortar), mortar);
    EXPECT_NEAR(shotAtBuilding(), shot * 0.89, 2);
    EXPECT_EQ(turretRange(), range + 28);

    // Called for the step count alone. The next signet makes the mortar's shell arrive in fewer
    // steps.
    blowOf(BuildingType::Mortar);
    const int slowShell = stepsToHit;
    SignetSystem::processEmblemInUse(make<wire::WeaponEmblemInuse>("airTowerEmblem {emblemID: 2055}"), foe);
    blowOf(BuildingType::Mortar);
    EXPECT_LT(stepsToHit, slowShell);
}

TEST_F(ArmedBattle, BooksCountThroughThePostedGenerals) {
    const auto books =
        make<wire::WeaponBookInuse>("book {bookID: 3015 level: 10} book {bookID: 3025 level: 0} book {bookID: 1}");
    // Both owners get the same generals, so a difference that appears later comes from the books.
    const auto post = [](const std::string& generals) {
        for (const std::string& owner : {me, foe})
            AdmiralSystem::processAdmiralData(owner, make<wire::AdmiralInuse>(generals));
    };
    const std::string one = "admiral {admiralId: 1 level: 1 useType: 1 finalAtk: 20 finalDef: 20 finalHP: 20}";
    post("");
    const double plain = shotOf(Side::Attacker);
    post(one);
    const double ours = shotOf(Side::Attacker), theirs = shotOf(Side::Defender);

    BookSystem::processEmblemInUse(books, me);
    // One of the four figures is filled. The book of level 0 and the one with id 1 add nothing to
    // the others.
    EXPECT_EQ(BookSystem::getAbilityAdd(), (ByAbility{23, 0, 0, 0}));
    // The generals are posted again after each change of books, since the books take effect
    // through them.
    post(one);
    EXPECT_GT(shotOf(Side::Attacker), ours);

    BookSystem::processEmblemInUse({}, me);
    // The books change hands: the player's are emptied first, then the defender's shots must grow.
    BookSystem::processEmblemInUse(books, foe);
    post(one);
    EXPECT_GT(shotOf(Side::Defender), theirs);
    post("");
    // Without generals the shot is exactly the plain one again, so neither books nor generals
    // leave anything behind.
    EXPECT_EQ(shotOf(Side::Attacker), plain);
}

TEST_F(ArmedBattle, TheTechsOfTowersAndMinesCountLessThoseOfTheAttacker) {
    const double shot = shotOf(Side::Attacker);
    // Each side also holds a tech of the other role. For the attacker's tanks 101 counts and for
    // the defender's 201, at 1 percent a level: 10 levels give 1.10 and 5 give 1.05. The 201 of
    // the player and the 101 of the foe must not show.
    giveTechs(me, "techinfo {type: 101 lv: 10} techinfo {type: 201 lv: 3}");
    giveTechs(foe, "techinfo {type: 201 lv: 5} techinfo {type: 101 lv: 2}");
    EXPECT_NEAR(shotOf(Side::Attacker), shot * 1.10, 2);
    EXPECT_NEAR(shotOf(Side::Defender), shot * 1.05, 2);

    // Building, number of its tech, and share of the damage for each level. The defender's tech is
    // 200 plus the number and the attacker's 100 plus it.
    const std::tuple<BuildingType, int, double> defences[] = {
        {BuildingType::GunTurret, 2, 0.015}, {BuildingType::Mortar, 3, 0.015}, {BuildingType::Mine, 4, 0.025}};
    for (const auto& [type, number, eachLevel] : defences) {
        // Sets both owners on every call, even to level 0, so no level of an earlier call remains.
        const auto blowAt = [&, type = type, number = number](int defenders, int attackers) {
            giveTechs(foe,
                      "techinfo {type: " + std::to_string(200 + number) + " lv: " + std::to_string(defenders) + "}");
            giveTechs(me,
                      "techinfo {type: " + std::to_string(100 + number) + " lv: " + std::to_string(attackers) + "}");
            return blowOf(type);
        };
        const double plain = blowAt(0, 0);
        // The levels are subtracted: 10 - 2 = 8, which for a mine means 8 * 0.025 = 0.2 and a blow
        // of 1.2 times the plain one. The other way round it sinks to 0.8 times.
        EXPECT_NEAR(blowAt(10, 2), plain * (1 + 8 * eachLevel), 2) << number;
        EXPECT_NEAR(blowAt(2, 10), plain * (1 - 8 * eachLevel), 2) << number;
    }
}

} // namespace
