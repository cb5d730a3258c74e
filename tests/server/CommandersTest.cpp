// The prepared commanders, and the bases of every strength that they are made of.

#include "server/prepared/Commanders.h"

#include "harness/Matchers.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/prepared/BasePlan.h"
#include "support/WithAnswers.h"

namespace {

// Tests that vary level and seed build their players with made(), which returns a player apart
// from those of the server. The others look up the prepared commanders by commanderId().
class Commanders : public WithAnswers {
protected:
    static server::Player made(server::Strength strength) {
        server::Player owner;
        server::makeCommander(owner, strength);
        return owner;
    }

    // Sums the full health of each tower, not its present one, so damage does not lower the
    // figure. Buildings of other kinds add nothing, and a base without towers gives 0.
    static std::int64_t healthOfTowers(const server::Player& owner) {
        std::int64_t health = 0;
        for (const server::Building& building : owner.base().buildings())
            health += server::propsOf(building).type == BuildingKind::Tower ? server::fullHealth(owner, building) : 0;
        return health;
    }
};

TEST_F(Commanders, EachHasALegalBaseOfItsLevelAndNoTwoAreAlike) {
    std::set<std::string> names, layouts;
    for (int number = 0; number < server::commanderCount; ++number) {
        const server::Player& commander = *server.players().find(server::commanderId(number));
        SCOPED_TRACE(commander.name());
        EXPECT_THAT(server::faultsOfBase(commander), IsEmpty());
        // The level can be told without building the base, so the two ways must agree.
        EXPECT_EQ(commander.level(), server::commanderWithoutBase(commander.id()).level());
        EXPECT_EQ(server::productivityOf(commander), 100);
        EXPECT_GE(server::freeHousing(commander, *UnitCatalogue::find(UnitTypes::UNIT_FOOT_RIFLE)), 0);

        // Joins the positions of the buildings in their order. Two bases whose buildings stand
        // alike would give the same string and count once in the set.
        std::string layout;
        for (const server::Building& building : commander.base().buildings())
            layout += std::to_string(building.x()) + "," + std::to_string(building.y()) + " ";
        layouts.insert(layout);
        names.insert(commander.name());
    }
    EXPECT_THAT(names, SizeIs(server::commanderCount));
    EXPECT_THAT(layouts, SizeIs(server::commanderCount));
}

TEST_F(Commanders, StrengthRisesFromNoDefenceToAllThatCanBeBuilt) {
    EXPECT_EQ(healthOfTowers(made({.level = 1})), 0);
    EXPECT_THAT(made({.level = 1}).army().units(), IsEmpty());
    // Compares level 5 with 1, 10 with 6 and so on. Strength need not rise with each single level,
    // but it must have risen after four.
    for (int level = 5; level <= server::fullStrength; level += 5)
        EXPECT_GT(healthOfTowers(made({.level = level})), healthOfTowers(made({.level = level - 4}))) << level;

    for (std::uint64_t seed = 0; seed < 20; ++seed) {
        const auto yard = server::yardOf(made({.level = server::fullStrength, .seed = seed}));
        EXPECT_EQ(countIn(yard, BuildingType::GunTurret, 10), 6) << seed;
        EXPECT_EQ(countIn(yard, BuildingType::WeaponCentre), 1) << "the last to be placed still finds room: " << seed;
    }
}

TEST_F(Commanders, TheTowersOfEveryLevelHaveAllThePowerThatTheyNeed) {
    for (int level = 1; level <= server::fullStrength; ++level) {
        for (std::uint64_t seed = 0; seed < 12; ++seed)
            EXPECT_EQ(server::productivityOf(made({.level = level, .seed = seed})), 100) << level << ", " << seed;
    }
}

TEST_F(Commanders, HardlyATowerStandsOnTheOpenFlanksOfTheirBases) {
    int onOpenFlanks = 0, all = 0;
    for (int number = 0; number < server::commanderCount; ++number) {
        std::array<int, 4> towers{}; // to the right, below, to the left and above
        for (const server::Building& building :
             server.players().find(server::commanderId(number))->base().buildings()) {
            // The angle in quarter turns lies between -2 and 2. Rounding picks the nearest side,
            // and the mask turns -1 into 3 and both -2 and 2 into 2. A building at (-10, -1) gives
            // about -1.94, thus -2, thus 2: to the left.
            const double quarters = std::atan2(building.y(), building.x()) / platform::toRadians(90);
            towers[std::lround(quarters) & 3] += server::propsOf(building).type == BuildingKind::Tower;
        }
        const auto front = std::ranges::max_element(towers) - towers.begin();
        // Of the two sides next to the front, the one with fewer towers counts as open. With
        // towers {6, 1, 0, 2} the front is 0, its neighbours have 1 and 2, and 1 is added.
        onOpenFlanks += std::min(towers[(front + 1) % 4], towers[(front + 3) % 4]);
        all += std::accumulate(towers.begin(), towers.end(), 0);
    }
    // Fewer than one tower in twenty, taken over all commanders together and not for each base.
    EXPECT_LT(20 * onOpenFlanks, all) << onOpenFlanks;
}

TEST_F(Commanders, AFactionsBaseIsOfTheLevelThatTheMapRoomNames) {
    const auto home = ask<wire::RseLoad, wire::RceLoad>("baseid: '0' type: 'build' hn: '' h: ''");
    const wire::WmStatus& weakest = home.wmstatus(0);
    const auto base =
        ask<wire::RseLoad, wire::RceLoad>("baseid: '" + weakest.baseid() + "' type: 'wmview' hn: '' h: ''");
    EXPECT_EQ(base.level(), std::to_string(weakest.level()));
}

TEST_F(Commanders, HaveNoRecordUntilSomethingHappensToThem) {
    EXPECT_THAT((ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 1").bases()), SizeIs(50));
    // Listing the fifty bases must not store them, so a single player has a record.
    EXPECT_THAT(server.records().all("players/"), SizeIs(1));
}

} // namespace
