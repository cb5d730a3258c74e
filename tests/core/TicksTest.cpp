/*
 * Checks which steps a second and a frame of the game run, and in what order. The fixture collects
 * the step names that the tick code announces, mixed with lines beginning "> " from listeners and
 * buildings. A test sets global flags, moves the test clock or calls the frame tick, and compares
 * the collected list. The last test leaves the fixture aside and counts seconds in a play time
 * limit directly.
 */
#include "game/Ticks.h"
#include "CoreSupport.h"
#include "base/yard/Buildings.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Saving.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/drills/DrillRun.h"
#include "battle/effects/Projectiles.h"
#include "buildings/BuildingBase.h"
#include "core/MyEventManager.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/PlayTimeLimit.h"
#include "core/global/TutorialProgress.h"
#include "display/MapPointer.h"
#include "features/defence/DefenceManager.h"
#include "game/TickSteps.h"
#include "game/Timekeeper.h"

#include <gtest/gtest-spi.h>

using namespace platform;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

namespace {

using Steps = std::vector<std::string>;

struct Ticks : WithLayers {
    /// Notes its turns among the steps.
    struct Witness : BuildingBase {
        Witness() : BuildingBase(BuildingType::Wall) {}
        void Tick() override { onTurn("second"); }
        void TickFast() override { onTurn("frame"); }
        void TickAttack() override { onTurn("fight"); }
        std::function<void(const std::string& turn)> onTurn;
    };

    Ticks() {
        TUTORIAL::_completed = false;
        GLOBAL::Setup();
        Timekeeper::getInstance().startTicking();
        tickStepWatcher = [this](std::string_view step) { steps.emplace_back(step); };
        GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, [this] { steps.push_back("> windows"); });
        MyEventManager::getInstance().addEventListener(MyEvent::TICKEVENT, this, [this] { steps.push_back("> tick"); });
    }

    // Enters the building in three maps under one id, so that it gets second, frame and fight
    // turns. A test that replaces onTurn also silences the building's own "> " lines.
    Witness& addBuilding(int id) {
        const auto building = std::make_shared<Witness>();
        building->_id = id;
        building->onTurn = [this, id](const std::string& turn) { steps.push_back("> " + turn + std::to_string(id)); };
        BASE::_buildingsAll[id] = BASE::_buildingsTowers[id] = BASE::_buildingsFast[id] = building;
        return *building;
    }

    // The exchange empties the list, so each call returns only what has been noted since the one
    // before.
    Steps nextSecond() {
        Clock::advance(1s);
        return std::exchange(steps, {});
    }

    Steps nextFrame() {
        GLOBAL::TickFast();
        return std::exchange(steps, {});
    }

    Steps steps;
};

TEST_F(Ticks, ASecondInItsOrder) {
    addBuilding(1);
    // The next second is the 60th, which brings the usage log and the troop report; the 61st
    // brings neither.
    GLOBAL::t = GLOBAL::shijian = 59;
    DefenceManager::getInstance().isStart = true;
    EXPECT_THAT(nextSecond(), ElementsAre("clock", "usage log", "troop report", "buildings", "> second1",
                                          "timed updates", "mines", "production", "store effects", "base", "research",
                                          "weapon centre", "military ranks", "HUD", "second event", "> windows",
                                          "drill", "building pop-up", "buffs", "ground", "play time", "> tick"));
    EXPECT_EQ(GLOBAL::Timestamp(), 60);
    EXPECT_EQ(GLOBAL::shijian, 60);
    EXPECT_EQ(GLOBAL::_timePlayed, 1);
    EXPECT_THAT(nextSecond(), Not(Contains(testing::AnyOf("usage log", "troop report"))));

    GLOBAL::t = 64;
    GLOBAL::_mode = Mode::View;
    EXPECT_THAT(nextSecond(), Not(Contains(testing::AnyOf("troop report", "weapon centre", "attack"))));
}

TEST_F(Ticks, ACatchUpHoldsTheClock) {
    // While catching up, only the ground, the play time and the tick event still run, and the
    // timestamp stays at 0.
    GLOBAL::_catchup = true;
    EXPECT_THAT(nextSecond(), ElementsAre("ground", "play time", "> tick"));
    EXPECT_EQ(GLOBAL::Timestamp(), 0);
}

TEST_F(Ticks, MissedSecondsAreNotReplayedNorDoubledByAnotherSetup) {
    // A jump of three seconds yields one tick. The second Setup must not start a second ticking:
    // ten more seconds then give 11, not 21.
    Clock::jumpTo(Clock::now() + 3s);
    EXPECT_EQ(GLOBAL::Timestamp(), 1);
    GLOBAL::Setup(Mode::View);
    Clock::advance(10s);
    EXPECT_EQ(GLOBAL::Timestamp(), 11);
}

TEST_F(Ticks, TheTimeToSendTroopsRunsUntilTheFirstAreSent) {
    GLOBAL::_mode = Mode::WmAttack;
    ATTACK::sendArmyCount = 300;
    Clock::advance(10s);
    // The count falls only while this flag is off: 300 to 290, no change for ten seconds, then 295
    // seconds that stop at 0 instead of reaching -5.
    GLOBAL::attackTickStart = true;
    Clock::advance(10s);
    EXPECT_EQ(ATTACK::sendArmyCount, 290);
    GLOBAL::attackTickStart = false;
    Clock::advance(295s);
    EXPECT_EQ(ATTACK::sendArmyCount, 0);
}

TEST_F(Ticks, BuildingsMayLeaveDuringTheirTurn) {
    addBuilding(1).onTurn = [](const std::string&) {
        // The erased range ends before building 3, so building 1 removes itself and building 2
        // while the buildings are being gone through. Building 3 must still get its turn, and
        // building 2 none.
        for (BASE::BuildingMap* map : {&BASE::_buildingsAll, &BASE::_buildingsTowers, &BASE::_buildingsFast})
            map->erase(map->begin(), map->find(3));
    };
    addBuilding(2);
    addBuilding(3);
    EXPECT_THAT(nextSecond(), testing::AllOf(Contains("> second3"), Not(Contains("> second2"))));
}

TEST_F(Ticks, AStepThatFailsDoesNotStopTheRest) {
    addBuilding(1).onTurn = [](const std::string&) { throw std::runtime_error("jammed"); };
    // The exception has to surface as a test failure that carries its text, while the steps after
    // the buildings still run.
    EXPECT_NONFATAL_FAILURE(Clock::advance(1s), "jammed");
    EXPECT_THAT(steps, IsSupersetOf({"base", "> tick"}));
}

TEST_F(Ticks, AFrameInItsOrder) {
    addBuilding(1);
    for (int frame = 1; frame < 20; ++frame)
        EXPECT_THAT(nextFrame(), ElementsAre("sound", "map"));
    EXPECT_EQ(GLOBAL::_frameNumber, 19);

    // This is the twentieth frame: it adds the forced cull, and the frame counter returns from 19
    // to 0.
    GLOBAL::_render = Projectiles::_activity = true;
    EXPECT_THAT(nextFrame(),
                ElementsAre("sound", "map", "forced cull", "cull", "units", "shots", "> fight1", "effects", "tutorial",
                            "paths", "fires", "shake", "jams", "building animations", "> frame1", "depth sort"));
    EXPECT_EQ(GLOBAL::_frameNumber, 0);

    Projectiles::_activity = false;
    TUTORIAL::_completed = GMainDisplay::dragMode = true;
    EXPECT_THAT(nextFrame(),
                ElementsAre("sound", "map", "cull", "units", "effects", "paths", "fires", "shake", "jams"));
    // Buildings get their frame turn again in this mode, although dragging is still on.
    GOGOBAR::YanxiMode = true;
    EXPECT_THAT(nextFrame(), Contains("> frame1"));
}

TEST(PlayTimeLimit, WarnsOncePerHourThenEveryHalfHourAndStopsAtFive) {
    using enum PlayTimeLimit::Warning;
    using Warnings = std::map<int, PlayTimeLimit::Warning>;
    const auto warningsAfter = [](int playedBefore) {
        PlayTimeLimit limit;
        limit.setPlayedBefore(playedBefore);
        Warnings warnings;
        // Runs one second past 18000 to show that Stop is repeated, unlike the earlier warnings.
        for (int total = playedBefore + 1; total <= 18001; ++total)
            if (const auto warning = limit.countSecond(); warning != None)
                warnings[total] = warning;
        return warnings;
    };
    const auto withTheLateOnes = [](Warnings early) {
        for (const int total : {10800, 12600, 14400, 16200})
            early[total] = ThreeHours;
        early[18000] = early[18001] = Stop;
        return early;
    };
    EXPECT_EQ(warningsAfter(0), withTheLateOnes({{3600, OneHour}, {7200, TwoHours}}));
    // Starting at 9000, the two-hour mark of 7200 is already past, so its warning comes with the
    // first second counted, and the one-hour warning is left out.
    EXPECT_EQ(warningsAfter(9000), withTheLateOnes({{9001, TwoHours}}));
}

} // namespace
