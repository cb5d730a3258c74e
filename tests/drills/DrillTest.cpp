// Drills, from their window to the base as it was.

#include "base.pb.h"
#include "base/rules/Area.h"
#include "base/yard/Damage.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Handling.h"
#include "core/global/SingleBuildings.h"
#include "display/GMainDisplay.h"
#include "game/hud/MainUIs.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/prepared/Veteran.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace std::chrono_literals;

namespace {

/// The veteran, at a drill bar of level 3 that holds 1,400 energy.
class Drills : public WithGame {
protected:
    // The queue is static, so it is cleared before the window opens over it. The second of waiting
    // lets the window settle before a test taps on it.
    Drills() {
        startAsVeteran();
        // Set after the start, so this watcher fails a test only for warnings that come from the
        // drill onwards.
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
        GOGOBAR::Clear();
        GOGOBAR::Show();
        player.wait(1s);
    }

    // Writes the same figure to the server's record and to the client, then redraws. With only one
    // of them set, the two would disagree about what a start or a refill may cost.
    void setEnergy(int energy) {
        record().mutable_drill()->set_musk(GOGOBAR::_musk = energy);
        GOGOBAR::Update();
    }

    void launch(int type, int count) {
        for (int added = 0; added < count; ++added)
            GOGOBAR::UnitAdd(type);
        player.tap("start");
    }

    // Waits for the box at the end of a drill, leaves through its right button and gives the base
    // time to load. A failed ASSERT in here leaves only this method, and the calling test goes on.
    void goBackToBase() {
        ASSERT_TRUE(player.waitUntil([] { return POPUPS::_open; }, 120s));
        player.wait(1s);
        player.tap("rightBtn");
        ASSERT_TRUE(player.waitUntil([] { return !GOGOBAR::YanxiMode; }));
        waitForBase();
        player.wait(2s);
    }

    static int attackers() { return Units::AttackerCount(Side::Attacker); }
};

TEST_F(Drills, OneIsPutTogetherFoughtAndForgotten) {
    // With an empty queue there is neither anything to start nor anything to clear.
    EXPECT_FALSE(player.sees("start"));
    EXPECT_FALSE(player.sees("clear"));
    // Three taps on plus and one on minus leave two of the first card, and the second card adds
    // one. The arrow shows its effect further down, in the side the units come from and in the
    // angle that is kept.
    for (const char* button : {"card0.plus", "card0.plus", "card0.plus", "card0.minus", "card1.plus", "Arrow1"})
        player.tap(button);
    EXPECT_EQ(textOf("card0.count_tf"), "2");
    const int cost = 2 * Units::dataOf(Units::UNIT_FOOT_RIFLE)->storage + Units::dataOf(Units::UNIT_FOOT_SAW)->storage;
    EXPECT_EQ(textOf("needEnergy.tSpeed"), std::to_string(cost));
    setEnergy(500);
    // Counted before the fight, to be compared with the record once the base is back.
    const int defenders = record().army().units_size();

    player.tap("start");
    player.wait({});
    EXPECT_NEAR(record().drill().musk(), 500 - cost, 1);
    // The last second of the countdown: nobody may be there yet, and one second later all three
    // are.
    ASSERT_TRUE(player.waitUntil([&] { return textOf("xs_tf") == "1"; }, 6s));
    EXPECT_EQ(attackers(), 0);
    player.wait(1s);
    ASSERT_EQ(attackers(), 3);
    EXPECT_LT(Units::_units.back()->_x, -800) << "from the left";

    // Harms the town hall and kills a unit, so that the return to the base has something to undo.
    GLOBAL::_bTownhall->Damage(500);
    Units::_units.front()->Kill();
    goBackToBase();
    EXPECT_TRUE(BASE::IsUnharmed());
    EXPECT_EQ(record().army().units_size(), defenders);
    EXPECT_EQ(attackers(), 0);
    EXPECT_FALSE(BASE::_blockSave());
    // The queue and the angle outlive the fight, so the same wave can be sent again without being
    // put together anew.
    EXPECT_THAT(GOGOBAR::_queue, ElementsAre(Pair(Units::UNIT_FOOT_RIFLE, 2), Pair(Units::UNIT_FOOT_SAW, 1)));
    EXPECT_EQ(GOGOBAR::_attackAngle, 135);
    EXPECT_NEAR(GOGOBAR::_musk, record().drill().musk(), 2);

    GOGOBAR::Show();
    player.wait(1s);
    player.tap("start");
    EXPECT_TRUE(GOGOBAR::_attacking) << "nothing is left in the way of the next";
}

TEST_F(Drills, AWaveThatIsPutTogetherOutlastsALoad) {
    GOGOBAR::UnitAdd(Units::UNIT_FOOT_RIFLE);
    BASE::Save();
    // The save has to be through before the load, or the base that comes back could know nothing
    // of the queued unit.
    ASSERT_TRUE(player.waitUntil(BASE::isSaved, 10s));
    BASE::LoadBase();
    player.wait(1s);
    waitForBase();
    EXPECT_THAT(GOGOBAR::_queue, ElementsAre(Pair(Units::UNIT_FOOT_RIFLE, 1)));
}

TEST_F(Drills, StoppedDuringItsCountdownItSendsNobody) {
    launch(Units::UNIT_VEHICLE_TANK1, 2);
    // Two seconds fall within the countdown. The six after the stop are long enough for the wave
    // to have come if the stop had not held.
    player.wait(2s);
    player.tap("stopButton");
    player.wait(6s);
    EXPECT_EQ(attackers(), 0);
    goBackToBase();
}

TEST_F(Drills, StoppedInTheFightItLeavesTheFallenWhereTheyStood) {
    launch(Units::UNIT_FOOT_RIFLE, 3);
    ASSERT_TRUE(player.waitUntil([] { return attackers() == 3; }));
    player.tap("stopButton");
    player.wait(1s);
    EXPECT_EQ(attackers(), 0);
    // One body for each of the three: they are removed as attackers, but stay visible on the
    // ground.
    EXPECT_EQ(GMainDisplay::DEADBODYLAYER_->numChildren(), 3);
}

TEST_F(Drills, NothingOfOneIsSavedEvenIfAMoveEndsMeanwhile) {
    // The drill window from the constructor has to go first, as the bar itself is selected and
    // moved next.
    WindowManager::getInstance().clear();
    // Holds back the answer to the move, so that the drill begins while the move is still pending.
    server.mischief.delay = 3s;
    BASE::BuildingSelect(*GLOBAL::_bBar);
    GLOBAL::_bBar->setBuildingPos(toIso(server::veteranParadeGround.center()));
    GOGOBAR::Show();
    player.wait(1s);
    launch(Units::UNIT_FOOT_RIFLE, 3);
    ASSERT_TRUE(GLOBAL::movingMode()) << "the server has yet to answer";
    // The move ends in the middle of the drill. That must not open the way for saves again.
    ASSERT_TRUE(player.waitUntil([] { return !GLOBAL::movingMode(); }, 5s));

    int saves = 0;
    // Counting starts only here, so saves from before the drill do not matter. The explicit Save
    // and ten seconds of play then give the client every occasion to send one.
    server.onRequest = [&](const wire::Message& request) {
        saves += request.GetDescriptor() == wire::RceSave::descriptor();
    };
    BASE::Save();
    player.wait(10s);
    EXPECT_EQ(saves, 0);
}

TEST_F(Drills, ABaseLoadEndsOne) {
    launch(Units::UNIT_VEHICLE_TANK1, 2);
    player.wait(2s);
    // Setup and Load come during the countdown, without the drill being stopped first. The eight
    // seconds after the load would show a wave, a warning or a box that was left behind.
    GLOBAL::Setup();
    BASE::Load("0");
    waitForBase();
    player.wait(8s);
    EXPECT_EQ(attackers(), 0);
    EXPECT_FALSE(GOGOBAR::_attacking || MainUIs::UIWarning_ || POPUPS::_open);
}

TEST_F(Drills, TheQueueIsBoundedByTheBarAndTheStartByTheEnergy) {
    setEnergy(100);
    for (int added = 0; added < 2'000; ++added)
        GOGOBAR::UnitAdd(Units::UNIT_VEHICLE_TANK3);
    // The limit is what the bar holds, not the 100 it has now, and the division rounds down: a
    // unit that takes 90 would stop at 15. The full queue costs more than 100, which is why the
    // start is hidden.
    EXPECT_EQ(GOGOBAR::UnitCount(Units::UNIT_VEHICLE_TANK3), 1'400 / Units::dataOf(Units::UNIT_VEHICLE_TANK3)->storage);
    EXPECT_FALSE(player.sees("start"));
    player.tap("clear");
    EXPECT_THAT(GOGOBAR::_queue, IsEmpty());
}

TEST_F(Drills, ARefillCostsWhatWasShownAndNothingWithoutTheCredits) {
    setEnergy(100);
    // Read before the refill, because the window shows the price only as long as energy is
    // missing.
    const int price = std::stoi(textOf("credit.credit_tf"));
    ASSERT_GT(price, 5);
    const std::int64_t credits = record().credits();
    player.tap("maxEnergy");
    player.wait({});
    EXPECT_EQ(record().credits(), credits - price);
    EXPECT_EQ(record().drill().musk(), 1'400);
    EXPECT_EQ(textOf("speedL2.tSpeed"), "1,400 / 1,400");
    EXPECT_FALSE(player.sees("maxEnergy"));

    setEnergy(100);
    // Changed only in the record, so the client still believes that it can pay and sends the
    // request. A value near 1,400 afterwards would mean that the refused refill has stayed.
    record().set_credits(0); // the client has not heard of it yet
    player.tap("maxEnergy");
    player.wait({});
    EXPECT_LT(GOGOBAR::_musk, 110) << "what the server refuses is taken back";

    int requests = 0;
    server.onRequest = [&](const wire::Message& request) {
        requests += request.GetTypeName().ends_with("BuildingModify");
    };
    // After the refusal the client has to stop by itself: Buy may not even send a request.
    GOGOBAR::Buy();
    player.wait({});
    EXPECT_EQ(requests, 0);
}

TEST_F(Drills, TheServerRefusesEnergyThatIsNotThereAndAMadeUpPrice) {
    using enum CommunicateTypeList::BuildingModify;
    setEnergy(100);
    // The queue is a flat list of a type followed by its count, here 1,000 tanks. The message also
    // claims 1,400 energy, while the record has 100.
    wire::Monsterbaiter horde;
    horde.add_queue(Units::UNIT_VEHICLE_TANK3);
    horde.add_queue(1'000);
    horde.set_musk(1'400);
    int refusals = 0;
    // Goes straight to the exchange, past the checks of the window, so the server alone has to
    // turn both down. Each refusal calls failed once.
    for (const auto code : {BUILDINGMODIFY_GOGOBAR_BEGIN, BUILDINGMODIFY_GOGOBAR_FILL_COSTCREDIT})
        CommunicateWatcher::requestBuildingModify(code, GLOBAL::_bBar.get(), {.credit = 1, .drill = &horde},
                                                  {.failed = [&] { ++refusals; }});
    player.wait({});
    EXPECT_EQ(refusals, 2);
    EXPECT_NEAR(record().drill().musk(), 100, 1);
}

TEST_F(Drills, TheFiguresOfAUnitLieOverTheWindowUntilTheyAreClosed) {
    player.tap("card0.tipBtn");
    player.wait(1s);
    EXPECT_EQ(textOf("title_tf"), "RIFLEMAN");
    // Tapped where the window's own exit lies, but the figures cover it. If the tap went through,
    // the window would close and the plus at the end would add nothing.
    player.tap("exit_bt"); // of the window beneath
    player.tap("closeBtn");
    player.wait(1s);
    player.tap("card0.plus");
    EXPECT_EQ(GOGOBAR::UnitCount(Units::UNIT_FOOT_RIFLE), 1);
}

} // namespace
