// The wave spawner, the history of raids, and their cycle when somebody drives it.

#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle/drills/WMATTACK.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/GameClock.h"
#include "harness/Matchers.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

namespace {

class Raiding : public WithGame {
protected:
    Raiding() { enterBase(); }

    // Empties the list of units first, so the spots belong to this group alone. They are the
    // points the units head for, not where they stand.
    static std::vector<platform::Point> spotsOf(const WaveGroup& group) {
        Units::Clear();
        WMATTACK::SpawnB(group);
        std::vector<platform::Point> spots;
        for (const auto& unit : Units::_units)
            spots.push_back(unit->targetPoint().value());
        return spots;
    }
};

TEST_F(Raiding, AGroupSpreadsOverItsDropZone) {
    // A size of 200 is the width of the zone, so the bound below takes 100 as its radius and adds
    // 40.
    const WaveGroup group{.at = {900, 0}, .size = 200, .type = Units::UNIT_FOOT_RIFLE, .count = 12};
    const std::vector<platform::Point> spots = spotsOf(group);
    ASSERT_THAT(spots, SizeIs(12));
    for (const platform::Point spot : spots)
        EXPECT_LT(PATHING::QuickDistance(spot, group.at), 100 + 40) << "its radius, and room for one another";
    EXPECT_THAT(spotsOf({.at = {900, 0}, .type = 30, .count = 3}), IsEmpty()) << "no unit has that number";
}

TEST_F(Raiding, TheHistoryIsKeptAndAnUnknownRaidIsReplaced) {
    // Two days are 172,800 seconds, and ten minutes less make 172,200.
    constexpr int twoDaysLessWarning = 172'200;
    EXPECT_NEAR(WMATTACK::Export()->nextAttack - GLOBAL::Timestamp(), twoDaysLessWarning, 20);
    BASE::LoadBase();
    waitForBase();
    EXPECT_EQ(record().base().raids().nextattack(), WMATTACK::Export()->nextAttack);

    BASE::_baseLevel = 45;
    // No raid has the number 28 at this level, so Setup has to pick one from 24 to 27 instead of
    // keeping it.
    WMATTACK::Setup(RaidHistory{.currentid = 28, .nextAttack = 7, .queued = RaidHistory::Raid{}});
    EXPECT_THAT(WMATTACK::Export()->currentid, testing::AnyOf(24, 25, 26, 27));
    WMATTACK::ResetAttacks();
    EXPECT_FALSE(WMATTACK::Export()->queued);
    EXPECT_NEAR(WMATTACK::Export()->nextAttack - BASE::_currentTime, twoDaysLessWarning, 18'000);
}

TEST_F(Raiding, ARaidComesWaveByWaveAndIsRepelled) {
    constexpr int heavyLifting = 4;
    // Steps the game's clock by hand, one Tick for each second, so ten minutes pass without the
    // player waiting.
    const auto driveFor = [&](int seconds) {
        for (int second = 0; second < seconds; ++second, ++GLOBAL::t)
            WMATTACK::Tick();
    };
    Units::Spawn({}, Units::UNIT_FOOT_RIFLE, Units::NO_ID);
    WMATTACK::Setup(RaidHistory{.currentid = heavyLifting});
    driveFor(40);
    ASSERT_TRUE(WMATTACK::Export()->queued);
    WMATTACK::ActivateQueue(WMATTACK::Warning::Given);
    // The 600 seconds of warning pass without a fight. Three ticks later the first seven are
    // there, and four more bring the second wave, 14 in all.
    driveFor(600);
    EXPECT_FALSE(WMATTACK::_inProgress);
    driveFor(3);
    EXPECT_EQ(Units::AttackerCount(Side::Attacker), 7);
    driveFor(4);
    EXPECT_EQ(Units::AttackerCount(Side::Attacker), 14);
    EXPECT_TRUE(BASE::_blockSave());

    driveFor(120);
    EXPECT_FALSE(WMATTACK::_inProgress || BASE::_blockSave() || WMATTACK::Export()->queued);
    // 42 hours are 151,200 seconds, a little below the earliest time that the test above allows,
    // 172,200 less 18,000.
    EXPECT_GT(WMATTACK::Export()->nextAttack, GLOBAL::Timestamp() + 42 * 3'600);
}

} // namespace
