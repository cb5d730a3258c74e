/*
 * Opens the game's message boxes and checks what the player reads, when input returns and when the
 * game ends. Boxes wait for each other or lie nested, so the tests tap buttons and let time pass
 * between looks. The later tests cover forced endings: the play-time limit, and uncaught errors,
 * which count only while listening is switched on.
 */
#include "ui/Notices.h"
#include "CoreSupport.h"
#include "base/yard/EnterMode.h"
#include "features/activities/OnlineAward.h"
#include "game/Timekeeper.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/account/PlayTime.h"
#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "tutorial.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/Layers.h"
#include "ui/debug/Debug.h"
#include "ui/debug/ErrorWatch.h"

#include <gtest/gtest-spi.h>

using namespace platform;
using testing::HasSubstr;

namespace {

struct Notices : WithLayers {
    // Empty if no box is open, so one comparison covers both the text and the absence of a box.
    std::string message() { return player.sees("info") ? player.textOf("info") : ""; }

    void tapAndWait(std::string_view button) {
        player.tap(button);
        player.wait(300ms);
    }

    // guarded() turns the exception into a test failure. The macro expects exactly that failure,
    // so the calling test goes on and passes.
    static void failUncaught() {
        EXPECT_NONFATAL_FAILURE(guarded([] { throw std::runtime_error("misfire"); }), "misfire");
    }
};

// Closing the inner box must not free the layer below while the outer one is still open.
TEST_F(Notices, InputComesBackWithTheLastOfNestedBoxes) {
    GLOBAL::confirm("Sure?", {.ok = "Yes"});
    GLOBAL::Message("By the way");
    tapAndWait("close_btn");
    EXPECT_FALSE(GLOBAL::_layerUI->mouseChildren());
    tapAndWait("rightBtn");
    EXPECT_TRUE(GLOBAL::_layerUI->mouseChildren());
}

// A condition that holds and a code without a text open nothing. The two real messages queue up:
// the second is seen only after the first is closed.
TEST_F(Notices, TheAssistantTellsOnlyOfWhatWentWrongAndHasAText) {
    Debug::assertThat(true, "fine");
    GlobalFunction::showErrMsg(-12345);
    EXPECT_EQ(message(), "");

    Debug::assertThat(false, "row 7");
    GlobalFunction::showErrMsg(1);
    EXPECT_THAT(message(), HasSubstr("row 7"));
    tapAndWait("rightBtn");
    EXPECT_EQ(message(), Locales::Get("qv_error_1"));
    player.savePicture("assistant");
    tapAndWait("close_btn");
    EXPECT_EQ(message(), "");
}

// The second box waits behind the first, and its countdown starts when it appears. The 5 s before
// that must not count: there is no press after 1.3 s, one after 2.3 s, and a later tap adds none.
TEST_F(Notices, TheAssistantsButtonActsOnceByHandOrByItself) {
    int presses = 0;
    POPUPS::DisplayZerlbot("", "first");
    POPUPS::DisplayZerlbot("", "second", {.button = "Go", .action = [&] { ++presses; }, .autoExit = true});
    player.wait(5s);
    tapAndWait("rightBtn");
    player.wait(1s);
    EXPECT_EQ(presses, 0);
    player.wait(1s);
    EXPECT_EQ(presses, 1);
    tapAndWait("rightBtn");
    EXPECT_EQ(presses, 1);
}

TEST_F(Notices, TheOnlineRewardListsItsItems) {
    wire::LuckyOnlineInfo info;
    for (const int count : {2, 5})
        info.add_rewards()->set_cardnum(count);
    GlobalReference::setOnlineAwardInfo(&info);
    GlobalReference::showOnlineAward();
    EXPECT_THAT(message(), testing::EndsWith("×2,  ×5"));
    tapAndWait("close_btn");
    EXPECT_EQ(message(), "");
    // Closing the box leaves something on the tip layer, so the reward can still be reached.
    EXPECT_GT(GLOBAL::_layerTip->numChildren(), 0);
}

// Five hours alone do nothing; the limit applies once the flag is "1". The button then opens the
// limit's page and ends the game with code 0.
TEST_F(Notices, FiveHoursOfPlayEndTheGame) {
    GLOBAL::Setup();
    Timekeeper::getInstance().startTicking();
    GLOBAL::setGametotaltime(5 * 3600);
    GLOBAL::setIswallow("0");
    player.wait(2s);
    EXPECT_EQ(message(), "");

    GLOBAL::setIswallow("1");
    player.wait(3s);
    EXPECT_EQ(message(), Locales::Get("wallowwarn_des4"));
    player.savePicture("play-time-limit");
    tapAndWait("sharebtn");
    EXPECT_THAT(Device::openedAddresses(), testing::ElementsAre(EnvironmentParameter::playTimeLimitUrl()));
    EXPECT_EQ(Device::exitCode(), 0);
}

// Neither listening without the server's wish nor listening that was stopped again may record the
// error.
TEST_F(Notices, AnUncaughtErrorCountsOnlyAfterAnErrorMessageAndWhereTheServerWishesIt) {
    GlobalReference::startListeningErr();
    failUncaught();
    GlobalReference::setErrExitFun(true);
    GlobalReference::startListeningErr();
    GlobalReference::stopListeningErr();
    failUncaught();
    EXPECT_FALSE(GlobalReference::ErrOccured);

    // The error message starts the listening, so the next uncaught error opens the final box. The
    // game ends on the tap, not before.
    GLOBAL::ErrorMessage("refused", GLOBAL::ERROR_ORANGE_BOX_ONLY);
    failUncaught();
    EXPECT_EQ(message(), Locales::Get("GameErrorDesc"));
    player.savePicture("game-error");
    EXPECT_FALSE(Device::exitCode());
    tapAndWait("rightBtn");
    EXPECT_TRUE(Device::exitCode());
}

// In this order there is no further box to confirm: the exit code is set without a tap.
TEST_F(Notices, AnErrorMessageAfterAnUncaughtErrorEndsTheGameAtOnce) {
    GlobalReference::ErrOccured = true;
    GLOBAL::ErrorMessage();
    EXPECT_TRUE(Device::exitCode());
}

} // namespace
