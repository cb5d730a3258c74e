/*
 * Covers the state that the whole game shares: modes and the army taken along, settings, the queue
 * of changed units, an attacker's spending, and the clocks behind rewards, logins and the store.
 * The tests write the shared variables directly, call one function and read back what it changed.
 * Several run a sequence in which each step builds on the state left by the one before, so the
 * order of their rows matters. The platform's clock is set or advanced by hand, which makes the
 * limits exact to the second.
 */
#include "CoreSupport.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Saving.h"
#include "battle/Reports.h"
#include "battle/army/Academy.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Stance.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Armies.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Names.h"
#include "core/global/Qualities.h"
#include "core/global/Settings.h"
#include "core/global/Wealth.h"
#include "features/activities/MonthCard.h"
#include "features/activities/OnlineAward.h"
#include "features/defence/DefenceManager.h"
#include "features/store/NewShop.h"
#include "tutorial.pb.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using GlobalState = WithLayers;

// Each row enters its mode from the mode of the row before. The countdown is therefore 300 on the
// way from Build to View but 0 from View to View, and a boss gives 120 only when the step before
// was Build.
TEST_F(GlobalState, TheArmyIsTakenAlongOnlyOnLeavingTheOwnBase) {
    const struct {
        Mode next;
        bool isBoss;
        int countdown; ///< 0 if nothing is taken along
    } road[] = {{Mode::Build, false, 0}, {Mode::Build, false, 0}, {Mode::View, false, 300}, {Mode::View, false, 0},
                {Mode::WmView, true, 0}, {Mode::Build, false, 0}, {Mode::WmView, true, 120}};
    GLOBAL::_playerCreatureUpgrades = {{2, 5}};
    for (const auto& [next, isBoss, countdown] : road) {
        // Cleared before each step, since values left from an earlier departure would look like an
        // army taken along now.
        ATTACK::_countdown = 0;
        GLOBAL::_attackerCreatureUpgrades.clear();
        ATTACK::arrive(isBoss ? "200" : "0");
        // Set so that Setup() has something to switch off.
        GLOBAL::_render = true;
        GLOBAL::Setup(next);
        EXPECT_EQ(ATTACK::_countdown, countdown);
        EXPECT_EQ(GLOBAL::_attackerCreatureUpgrades.size(), countdown ? 1 : 0);
        EXPECT_FALSE(GLOBAL::_render);
    }
    EXPECT_THAT(GLOBAL::_resourceNames, ElementsAre("Metal", "Oil", "Credits", "Time", "Merit"));
    EXPECT_THAT(GLOBAL::_factions, testing::Each(testing::Field(&GLOBAL::Faction::name, testing::Not(""))));
}

// A negative type, here -3, stands for a deployed unit and is left out, while type 0 counts like
// the others. Equal types are added up across the groups: 2 occurs in both and gives 2.
TEST_F(GlobalState, DeployedUnitsAreNotTallied) {
    EXPECT_EQ(GLOBAL::TallyCreaturesAssoc({{"defaults", {{2}, {-3}, {14}, {0}}}, {"more", {{2}}}}),
              (ByUnitType{{0, 1}, {2, 2}, {14, 1}}));
}

// Three stances in a ring: the third call comes back to 0.
TEST_F(GlobalState, TheStanceGoesRound) {
    for (const int stance : {1, 2, 0}) {
        GLOBAL::addUnitStance();
        EXPECT_EQ(GLOBAL::unitStance, stance);
    }
}

TEST_F(GlobalState, SettingsAskForASaveWhenTheyAreWritten) {
    // Before the stored settings have arrived a write is dropped, so it can neither replace them
    // nor ask for a save.
    GLOBAL::StatSet("mutemusic", 1);
    EXPECT_FALSE(GLOBAL::StatExists("mutemusic"));

    GLOBAL::_otherStats = {{"s", "1"}};
    EXPECT_EQ(GLOBAL::StatGet("s"), 1);
    // Writing the value already held asks for no save. A 0 removes an entry that exists, and a 0
    // for a missing entry creates it; both count as changes, which brings the saves to 3 and then
    // 4.
    const struct {
        int value;
        bool exists;
        int saves;
    } changes[] = {{1, true, 1}, {1, true, 1}, {2, true, 2}, {0, false, 3}, {0, true, 4}};
    for (const auto& [value, exists, saves] : changes) {
        GLOBAL::StatSet("mutemusic", value);
        EXPECT_EQ(GLOBAL::StatGet("mutemusic"), value);
        EXPECT_EQ(GLOBAL::StatExists("mutemusic"), exists);
        EXPECT_EQ(BASE::_saveCounterA, saves);
    }
    // Save::No leaves the request to the caller: the counter stays at 4.
    GLOBAL::StatSet("mrls", 3, GLOBAL::Save::No);
    EXPECT_EQ(BASE::_saveCounterA, 4);
}

std::shared_ptr<Unit> unit(int id, bool isAttacker) {
    const Obj_unitData& rifleman = *Units::dataOf(Units::UNIT_FOOT_RIFLE);
    return std::make_shared<Unit>(id, rifleman, Unit::Point{}, isAttacker ? Side::Attacker : Side::Defender);
}

// Units are told apart by id and side together, so defender 5 and attacker 5 both have a place.
// Queuing the defender again neither adds nor moves it, and removing it leaves the attacker with
// the same id.
TEST_F(GlobalState, AChangedUnitIsQueuedOncePerSide) {
    const auto defender = unit(5, false), attacker = unit(5, true), other = unit(6, false);
    for (const auto& changed : {defender, attacker, defender, other})
        GLOBAL::addArmyModify(*changed);
    EXPECT_THAT(GLOBAL::armyModify, ElementsAre(defender, attacker, other));
    GLOBAL::delArmyModify(*defender);
    EXPECT_THAT(GLOBAL::armyModify, ElementsAre(attacker, other));
}

// While the defence event runs in Build mode, attackers and units flagged FLAG_JINNANG stay out of
// the queue. In Attack mode the same attacker is queued although the event is still marked as
// started.
TEST_F(GlobalState, TheDefenceEventsOwnUnitsAreNotQueuedAtHome) {
    const auto attacker = unit(1, true), reinforcement = unit(2, false);
    reinforcement->_flag = Unit::FLAG_JINNANG;
    DefenceManager::getInstance().isStart = true;
    GLOBAL::_mode = Mode::Build;
    GLOBAL::addArmyModify(*attacker);
    GLOBAL::addArmyModify(*reinforcement);
    EXPECT_THAT(GLOBAL::armyModify, IsEmpty());
    GLOBAL::_mode = Mode::Attack;
    GLOBAL::addArmyModify(*attacker);
    EXPECT_THAT(GLOBAL::armyModify, ElementsAre(attacker));
}

// Only a dirty delta is added to the saved sum, but the current one is reset each time. Of three
// rounds with r1 = -10 two are dirty, so -20 is saved.
TEST_F(GlobalState, AnAttackersSpendingAddsUpUntilASaveIsAnswered) {
    for (const bool dirty : {true, false, true}) {
        GLOBAL::_attackersDeltaResources = {.r1 = -10, .r3 = -1, .dirty = dirty};
        GLOBAL::SaveAttackersDeltaResources();
        EXPECT_EQ(GLOBAL::_attackersDeltaResources, ResourceDelta());
    }
    EXPECT_EQ(GLOBAL::_savedAttackersDeltaResources, (ResourceDelta{.r1 = -20, .r3 = -2}));
}

// Qualities run from 1 to 5. Outside that range the colour is 0 and the filter is null, so callers
// have to check the filter before using it.
TEST_F(GlobalState, OnlyFiveQualitiesHaveAColour) {
    EXPECT_EQ(GLOBAL::getColorByQuality(1), 0xB8C0C0);
    EXPECT_EQ(GLOBAL::getColorByQuality(5), 0xF7B413);
    EXPECT_EQ(GLOBAL::getColorByQuality(6), 0);
    EXPECT_EQ(GLOBAL::getColorGFByQuality(0), nullptr);
}

// -1 means that there is no reward, 0 that it can be fetched. The extra second keeps the client
// from asking early: with a countdown of 30 it waits 31 s, and even a countdown of 0 waits one.
// The clock difference of 5000 must not change this, and a null reward clears the state.
TEST_F(GlobalState, TheOnlineRewardComesASecondAfterItsCountdown) {
    EXPECT_EQ(GlobalReference::onlineAwardCanGetTime(), -1);
    GLOBAL::serverClientTimeDiff = 5000;
    for (const int countdown : {30, 0}) {
        wire::LuckyOnlineInfo reward;
        reward.set_countdown(countdown);
        GlobalReference::setOnlineAwardInfo(&reward);
        EXPECT_EQ(GlobalReference::onlineAwardCanGetTime(), countdown + 1);
        Clock::advance(std::chrono::seconds(countdown));
        EXPECT_FALSE(GlobalReference::onlineAwardCanGet());
        Clock::advance(1s);
        EXPECT_EQ(GlobalReference::onlineAwardCanGetTime(), 0);
    }
    GlobalReference::setOnlineAwardInfo(nullptr);
    EXPECT_FALSE(GlobalReference::hasOnlineAward());
}

// The device is 10 s short of midnight and the server 10 s ahead, so for the server day 10 has
// just begun. A last login one second earlier belongs to the day before; one at midnight itself is
// of the same day.
TEST_F(GlobalState, TheFirstLoginOfADayGoesByTheServersClock) {
    Clock::setDate(std::chrono::sys_seconds(10 * 86400s - 10s));
    GLOBAL::serverClientTimeDiff = 10;
    GlobalReference::noteLastLogin(10 * 86400 - 1);
    EXPECT_TRUE(GlobalReference::todayFirstLogin);
    GlobalReference::noteLastLogin(10 * 86400);
    EXPECT_FALSE(GlobalReference::todayFirstLogin);
}

// Both ends of each opening belong to it. The server's difference of 50 is there to be ignored: if
// it were added, the store would already be open at 99 and closed at 200.
TEST_F(GlobalState, TheNewStoreOpensTwiceADayByTheDevicesClock) {
    GLOBAL::_noonBeginTime = 100, GLOBAL::_noonEndTime = 200, GLOBAL::_nightBeginTime = 300,
    GLOBAL::_nightEndTime = 400;
    GLOBAL::serverClientTimeDiff = 50;
    std::vector<int> open;
    for (const int now : {99, 100, 200, 201, 299, 300, 400, 401}) {
        Clock::setDate(std::chrono::sys_seconds(std::chrono::seconds(now)));
        if (GlobalFunction::isNewStoreOpen())
            open.push_back(now);
    }
    EXPECT_THAT(open, ElementsAre(100, 200, 300, 400));
}

} // namespace
