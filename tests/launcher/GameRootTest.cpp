// From the hand-over on: the loading screen, the update offer, the waiting indicator and the ways to leave.

#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "game/GameModule.h"
#include "game/Tavelk.h"
#include "harness/Matchers.h"
#include "launcher/GMainLoader.h"
#include "launcher/OnTheRoad.h"
#include "launcher/PlatformManager.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/operator/TongjiEvent.h"
#include "launcher/screens/AndroidUpdateTool.h"
#include "ui/Dialogs.h"
#include "ui/Layers.h"

using namespace platform;

namespace {

// The exit code stays empty until the game leaves, so having any value, even 0, means it has left.
bool hasLeft() {
    return Device::exitCode().has_value();
}

class GameRoot : public OnTheRoad {
protected:
    /// What the load of the own base does to the loading screen.
    static void baseArrives() {
        // The loading screen holds at its first step until this text and flag are set, which
        // normally happens when the base has come.
        Tavelk::UpdateLoader(Locales::getLoadingTip("get_user_info"), 50);
        Tavelk::_textComplete = true;
    }

    void startWithoutLoadingScreen() {
        startSession();
        // Takes the loading screen away directly, without running through its steps.
        Tavelk::RemoveLoader();
    }

    /// By the back key, which may have to close a newcomer's greeting first.
    bool isAskedWhetherToLeave() {
        // One press counts as asking only if the box shows the exit text, since other messages use
        // the same box. The second press happens only when the first did not ask.
        const auto isAskedAfterPress = [this] {
            player.press(Key::Back);
            player.wait(1s);
            return player.sees("simpleInfo") && textOf("simpleInfo") == Locales::Get("exit_info");
        };
        return isAskedAfterPress() || isAskedAfterPress();
    }

    // Replaces the whole configuration, so only the texts given here exist afterwards. A null
    // value leaves its row out. Values go into the XML unescaped and must not contain quotes or
    // angle brackets.
    static void configureTexts(const Json& texts) {
        std::string rows;
        for (const auto& [name, value] : texts.items())
            rows += value.is_null() ? "" : "<ln name='" + name + "' value='" + value.get<std::string>() + "'/>";
        GLOBAL::_mainLoader->cfg = ConfigDecoder::decode("<c><language>" + rows + "</language></c>");
    }

    // An offer that is due; the cases below change single entries of it. The running game counts
    // as 1.0.0 or later, since that version brings no offer.
    const Json newerVersion{{"version", "1.0.1"},
                            {"updateInfo", "New!"},
                            {"updateUrl", "https://example.org/get"},
                            {"updateOk", "Get"},
                            {"updateCancel", "Later"}};
};

TEST_F(GameRoot, LoadingScreenWaitsForTheBaseAndThenRunsThroughItsSteps) {
    // With this answer held back the base never comes, so the loading screen stays until
    // baseArrives() is called.
    server.mischief.ignored = {wire::RceInit::descriptor()};
    launch();
    enterAsGuest();
    enterServer();
    player.waitFor("preloader");
    player.wait(1s);
    EXPECT_EQ(textOf("loadingTxt"), Locales::getLoadingTip("loadAsset") + " 76%");
    player.wait(9s);
    // Waiting alone brings the number up to 99 and no further; the rest depends on the base.
    EXPECT_THAT(textOf("loadingTxt"), EndsWith(" 99%"));
    // The bar does not follow the number in the text: at 99 percent it covers 0.39 of the track
    // less 50.
    EXPECT_NEAR(player.get("progressbar.bar").width(), (player.get("bar_length").width() - 50) * 0.39, 0.01);

    int announcements = 0;
    player.stage().addEventListener(TongjiEvent::GooglePush, [&] { ++announcements; });
    baseArrives();
    std::vector<std::string> steps;
    // Looks once per frame so that no short step is missed; the limit on the clock ends the loop
    // if the screen never goes.
    for (player.waitFrames(); player.sees("preloader") && Clock::now() < 1min; player.waitFrames()) {
        // Cuts off the percentage after the last space. Otherwise each new number would count as a
        // step of its own.
        const std::string step = textOf("loadingTxt").substr(0, textOf("loadingTxt").rfind(' '));
        if (steps.empty() || steps.back() != step)
            steps.push_back(step);
    }
    player.wait(1s);
    EXPECT_THAT(steps,
                ElementsAre(Locales::getLoadingTip("get_user_info"), Locales::getLoadingTip("get_friend_info"),
                            Locales::getLoadingTip("create_gamescreen"), Locales::getLoadingTip("create_units")));
    EXPECT_TRUE(GLOBAL::_loaderRemoved);
    EXPECT_EQ(announcements, 1);
}

TEST_F(GameRoot, UpdateIsOfferedWhenTheLoadingScreenGoes) {
    startSession();
    // Has to follow startSession(), whose own configuration would otherwise take the place of this
    // one.
    configureTexts(newerVersion);
    TUTORIAL::_completed = true;
    baseArrives();
    player.waitFor("rightBtn");
    EXPECT_FALSE(player.sees("preloader"));
    player.wait(1s);
    player.tap("rightBtn");
    EXPECT_THAT(Device::openedAddresses(), ElementsAre("https://example.org/get"));
}

TEST_F(GameRoot, UpdateOfferFollowsTheConfiguration) {
    using enum AndroidUpdateTool::Occasion;
    const struct {
        Json changes;
        AndroidUpdateTool::Occasion occasion;
        int buttons;
    } cases[] = {
        {{{"version", "1.0.0"}}, AfterLoading, 0},
        {{{"version", "0.999.5"}}, AfterLoading, 0},
        {{{"forceUpdate", "TRUE"}}, AfterLoading, 2},
        {{{"forceUpdate", "true"}}, AfterLoading, 1},
        {{{"forceUpdate", "true"}, {"updateCancel", nullptr}}, AfterLoading, 0},
        {Json::object(), TopUp, 0},
        {{{"chongzhiShowUpdate", "true"}}, TopUp, 2},
    };
    // The versions compare part by part: 0.999.5 is older than 1.0.0 in spite of its 999. Only
    // "true" in small letters forces the update and leaves one button, while "TRUE" still gives
    // two. For a top-up the offer needs a switch of its own.
    startWithoutLoadingScreen();
    for (const auto& [changes, occasion, buttons] : cases) {
        Json texts = newerVersion;
        texts.update(changes);
        // Put in after the changes so that it holds for each case. It is no web address, so
        // tapping the button must open nothing, which the last line of the test confirms.
        texts["updateUrl"] = "file:///etc/passwd";
        configureTexts(texts);
        TUTORIAL::_completed = false;
        AndroidUpdateTool::startUpdate();
        EXPECT_FALSE(player.sees("rightBtn")) << "during the tutorial";

        TUTORIAL::_completed = true;
        // Starts once after loading and then for the occasion itself, tapping the first offer away
        // in between. This shows that an offer can return in the same run, and that a top-up
        // without its switch stays quiet even after one.
        for (const auto now : {AfterLoading, occasion}) {
            if (player.sees("rightBtn"))
                player.tap("rightBtn");
            AndroidUpdateTool::startUpdate(now);
            player.wait(1s);
        }
        EXPECT_EQ(player.sees("rightBtn") + player.sees("leftBtn"), buttons) << changes;
        // Clears the screen for the next case, whose buttons would otherwise be counted together
        // with these.
        if (player.sees("rightBtn"))
            player.tap("rightBtn");
        player.wait(1s);
    }
    EXPECT_THAT(Device::openedAddresses(), IsEmpty());
}

TEST_F(GameRoot, WaitingIndicatorLiesAboveTheGameAndEndsAtOnce) {
    startWithoutLoadingScreen();
    GMainLoader& launcher = *GLOBAL::_mainLoader;
    // Ending without a start must do no harm.
    launcher.endWaiting();
    GLOBAL::Message("Hello", {.button = "OK"});
    launcher.startWaiting(GMainLoader::Cover::Yes);
    // Starts are not counted: after two of them a single endWaiting() empties the layer.
    launcher.startWaiting(GMainLoader::Cover::Yes);
    EXPECT_EQ(launcher.loginLayer->numChildren(), 2);
    // A touch in the corner lands on the launcher's layer, so nothing reaches the message that
    // lies below.
    EXPECT_EQ(&player.stage().targetAt({10, 10}), launcher.loginLayer.get());
    launcher.endWaiting();
    EXPECT_EQ(launcher.loginLayer->numChildren(), 0);
}

TEST_F(GameRoot, SoundRestsInTheBackground) {
    startSession();
    Device::setActive(false);
    EXPECT_TRUE(SOUNDS::mutedMUSIC());
    Device::setActive(true);
    EXPECT_FALSE(SOUNDS::mutedMUSIC());
}

// ---- Leaving ----

TEST_F(GameRoot, BackKeyAsksAfterTheTutorialAndTakesTheQuestionBack) {
    startWithoutLoadingScreen();
    TUTORIAL::_completed = false;
    // During the tutorial the key neither asks nor leaves, even when pressed twice.
    EXPECT_FALSE(isAskedWhetherToLeave());
    EXPECT_FALSE(Device::exitCode());

    TUTORIAL::_completed = true;
    EXPECT_TRUE(isAskedWhetherToLeave());
    // A press while the question is open counts as "no": the box closes and the game goes on.
    player.press(Key::Back);
    player.wait(1s);
    EXPECT_FALSE(player.sees("rightBtn"));
    EXPECT_FALSE(Device::exitCode());

    player.press(Key::Back);
    player.wait(1s);
    player.tap("rightBtn");
    // Leaving takes its time after the tap, so the exit is polled for rather than expected at
    // once.
    EXPECT_TRUE(player.waitUntil(hasLeft, 6s));
}

TEST_F(GameRoot, ExitQuestionThatALoadHasSweptAwayCanBeAskedAgain) {
    startWithoutLoadingScreen();
    TUTORIAL::_completed = true;
    // renewLayers() runs after each question and sweeps it away unanswered. If the game still
    // believed it to be open, the second round would fail.
    for (int load = 0; load < 2; ++load, renewLayers())
        EXPECT_TRUE(isAskedWhetherToLeave());
}

TEST_F(GameRoot, InsideAnOuterLauncherTheBackKeyAsksUntilTheLoadingScreenGoes) {
    // The outer launcher passes the configuration in as text, which is why no request for the file
    // may be seen below.
    startTavelk(&player.stage().add<Sprite>(), R"(<c><params><p name="lang" value="lang/en.json"/></params>
        <language><ln name="exit_info" value="Go?"/><ln name="appVersion" value="7.1"/></language></c>)");
    player.waitFor("Quicklylogin");
    EXPECT_EQ(textOf("versionTxt"), "version: 7.1");
    EXPECT_THAT(requestsFor("/assets/config.xml"), IsEmpty());
    // Three presses must give one alert and not three, since a single tap on cancel has to clear
    // them all.
    for (int press = 0; press < 3; ++press)
        player.press(Key::Back);
    EXPECT_EQ(textOf("downLoadAlert.tA"), "Go?");
    player.tap("bCancel");
    EXPECT_FALSE(player.sees("downLoadAlert"));

    enterAsGuest();
    enterServer();
    waitForSession();
    player.press(Key::Back);
    // A question raised by this press has to go together with the loading screen, without counting
    // as a wish to leave.
    Tavelk::RemoveLoader();
    EXPECT_FALSE(player.sees("downLoadAlert"));
    EXPECT_FALSE(Device::exitCode());
}

class Leaving : public GameRoot {
protected:
    /// The window's close button, with a save that is under way.
    void closeWhileSaving() {
        startSession();
        // The base is made to look loaded, with a save still unanswered; that is the state in
        // which closing has to wait.
        BASE::_loading = false;
        BASE::_saving = true;
        // A result of false means that the closing was held back, so the window stays open for
        // now.
        EXPECT_FALSE(player.stage().dispatchEvent(Stage::closing));
        // Four of the five seconds are used up here, which the tests that build on this have to
        // reckon with.
        player.wait(4s);
        EXPECT_FALSE(Device::exitCode());
    }
};

TEST_F(Leaving, IsAtOnceWithoutABase) {
    launch();
    player.stage().dispatchEvent(Stage::closing);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(Leaving, WaitsForTheAnswerToTheSave) {
    closeWhileSaving();
    BASE::_saving = false;
    // Clearing the flag is not the whole answer: the second counter also has to catch up with the
    // first for the save to count as done.
    BASE::_saveCounterB = BASE::_saveCounterA;
    player.waitFrames(2);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(Leaving, WaitsFiveSecondsAtMost) {
    closeWhileSaving();
    // Together with the four seconds in closeWhileSaving() this makes five, after which the game
    // leaves although the save is still open.
    player.wait(1s);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(Leaving, FollowsASocialLogoutAfterTwoSeconds) {
    startWithoutLoadingScreen();
    PlatformManager::showWaitAfterLogout();
    // Just short of the two seconds, so the notice is still up and the game still running.
    player.wait(1900ms);
    EXPECT_EQ(textOf("waitPanel.tA"), Locales::Get("changeId_body"));
    EXPECT_FALSE(Device::exitCode());
    EXPECT_TRUE(player.waitUntil(hasLeft, 6s));
}

} // namespace
