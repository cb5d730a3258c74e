/*
 * Taps its way through message boxes, questions and halting errors as a player would and reads
 * back what shows. The actions made by tell leave their word in story, which is compared as a
 * whole, so that a doubled or absent answer fails as surely as a wrong one. Leaving adds a server,
 * to follow the way from the halting error through a save to the exit.
 */
#include "base.pb.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "platform/device/Device.h"
#include "platform/display/Button.h"
#include "support/WithServer.h"
#include "ui/AssistantPopup.h"
#include "ui/Blockers.h"
#include "ui/Dialogs.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"
#include "ui/PopupQueue.h"
#include "ui/WindowArguments.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

class Boxes : public OnTheGlass {
protected:
    // The names come in the order of this list and not in that of the display, so expectations
    // have to keep to it.
    std::vector<std::string> partsShowing() {
        std::vector<std::string> parts;
        for (const char* name : {"title", "npc", "info", "simpleInfo", "leftBtn", "rightBtn", "sharebtn", "close_btn"})
            if (player.sees(name))
                parts.push_back(name);
        return parts;
    }
    static int onTop() { return GLOBAL::_layerTop->numChildren(); }
};

TEST_F(Boxes, AMessageShowsThePartsThatItsOptionsAskFor) {
    // A title or a right button alone brings the npc with its info field. The plain message and
    // the one with a left button use simpleInfo instead, and the latter drops its title.
    const std::pair<MessageOptions, std::vector<std::string>> cases[] = {
        {{}, {"simpleInfo", "close_btn"}},
        {{.button = "Go"}, {"npc", "info", "rightBtn", "close_btn"}},
        {{.title = "News"}, {"title", "npc", "info", "close_btn"}},
        {{.button = "Go", .title = "News", .leftButton = "No"}, {"simpleInfo", "leftBtn", "rightBtn", "close_btn"}},
    };
    for (const auto& [options, parts] : cases) {
        GLOBAL::Message("<b>Hold</b> the line", options);
        EXPECT_EQ(partsShowing(), parts);
        EXPECT_EQ(textOf(player.sees("npc") ? "info" : "simpleInfo"), "Hold the line");
        EXPECT_NEAR(player.centerOf("bg").y, 320, 1);
        player.tap("close_btn");
        EXPECT_EQ(onTop(), 0);
    }
}

TEST_F(Boxes, OnlyTheRightButtonOfAMessageActsButEachMovesThePopupsOn) {
    for (const char* button : {"leftBtn", "close_btn", "rightBtn"}) {
        // Something must lie in the queue, or Done() would be true without the button's help.
        POPUPS::Push(Layouts::make("waitPanel"));
        GLOBAL::Message("Attack?", {.button = "Go", .action = tell(button), .leftButton = "No"});
        player.tap(button);
        EXPECT_TRUE(POPUPS::Done());
    }
    EXPECT_THAT(story, ElementsAre("rightBtn"));
}

TEST_F(Boxes, AMessageTakesItsOwnDimmerAlongAndNotThatOfWhatItsActionShows) {
    // The action opens a wait while the message is closing. The two dimmers have different names,
    // so the test can tell that popup_bg went and popup_bg2 stayed.
    GLOBAL::Message("Load?", {.button = "Go", .action = [] { PLEASEWAIT::Show(WaitText::RandomTip, Dim::Dark); }});
    player.tap("rightBtn");
    EXPECT_FALSE(player.sees("popup_bg"));
    EXPECT_TRUE(player.sees("popup_bg2"));

    // Now the message lies over the wait, and the wait goes first. It must take its own dimmer and
    // leave the message to be closed by the player.
    GLOBAL::Message("Meanwhile");
    PLEASEWAIT::Hide();
    EXPECT_FALSE(player.sees("popup_bg2"));
    player.tap("close_btn");
    EXPECT_EQ(onTop(), 0);
    EXPECT_TRUE(GLOBAL::_layerUI->mouseChildren());
}

TEST_F(Boxes, AMessageSurvivesAnActionThatThrowsItsLayerAway) {
    // The action throws away the layer that holds the very box whose button is being handled, so
    // closing the box must not count on that layer still being there.
    GLOBAL::Message("Home?", {.button = "Go", .action = [] {
                                  GLOBAL::_layerTop->removeFromParent();
                                  GLOBAL::_layerTop = nullptr;
                              }});
    player.tap("rightBtn");
    EXPECT_FALSE(GLOBAL::BlockerActive());
}

TEST_F(Boxes, QuestionsStackAndAnswerOnThePress) {
    // The action looks at the top layer while it runs. The word "closed" below shows that the
    // question is taken away before its action is called.
    GLOBAL::confirm("First?", {.ok = "Yes", .action = [this] { story.push_back(onTop() == 0 ? "closed" : "open"); }});
    EXPECT_THAT(partsShowing(), ElementsAre("simpleInfo", "rightBtn"));
    for (const char* button : {"leftBtn", "close_btn"}) {
        // The second question lies on the first. Both leftBtn and close_btn answer "no" and bring
        // the first to light again, with the map still locked because a question remains.
        GLOBAL::confirm("Second?", {.ok = "Yes", .cancel = "No", .action = tell("yes"), .cancelAction = tell("no")});
        player.tap(button);
        EXPECT_EQ(textOf("simpleInfo"), "First?");
        EXPECT_FALSE(GLOBAL::_layerMap->mouseChildren());
    }

    // There is no release here: the press alone must answer the question and free the map.
    player.input().press(player.centerOf("rightBtn"));
    EXPECT_THAT(story, ElementsAre("no", "no", "closed"));
    EXPECT_TRUE(GLOBAL::_layerMap->mouseChildren());
}

TEST_F(Boxes, TheReleaseThatAnswersAQuestionDoesNotTapWhatLayBeneath) {
    GLOBAL::Message("Beneath", {.button = "Go", .action = tell("message")});
    GLOBAL::confirm("Above?", {.ok = "Yes", .action = tell("question")});
    player.wait(1s);
    // The question goes on the press, so the release lands on the message's button at the same
    // spot. Without care that would answer the message too.
    player.tap("rightBtn");
    EXPECT_THAT(story, ElementsAre("question"));
}

TEST_F(Boxes, ADoubleTapReachesNeitherWhatItOpensNorWhatLiesBeneathWhatItCloses) {
    const std::pair<const char*, Action> cases[] = {
        {"rightBtn", [] { GLOBAL::Message("Above", {.button = "Go"}); }},
        {"rightBtn", [] { GLOBAL::confirm("Above?", {.ok = "Yes"}); }},
        {"rightBtn", [] { POPUPS::DisplayZerlbot("Above", "It goes."); }},
        {"exit_bt",
         [this] {
             windows.openWindow(WindowManager::LONG_TEXT_WINDOW, LongTextArguments{"Above", "Go"});
         }},
    };
    // The stage hears the clicks that get through once the box has gone, so story can count them.
    player.stage().addEventListener(MouseEvent::click, tell("click"));
    for (const auto& [button, open] : cases) {
        open();
        player.wait(1s);
        const Point spot = player.centerOf(button);
        player.tapAt(spot);
        EXPECT_FALSE(player.sees(button));

        player.wait(1s);
        // This tap falls on the empty spot just before the box opens there. The press 300 ms later
        // plays the second half of a double tap, and the box must still be there after it.
        player.tapAt(spot);
        open();
        player.wait(300ms);
        player.input().press(spot);
        player.input().release(spot);
        EXPECT_TRUE(player.sees(button));
        player.tapAt(spot);
        EXPECT_FALSE(player.sees(button));
        // The taps so far were noted too, and only those after the closing are to be counted.
        story.clear();
        // The pauses add up: the first tap comes about 100 ms after the box has closed and is
        // swallowed, the second about 600 ms after and counts.
        for (const Duration pause : {100ms, 500ms}) {
            player.wait(pause);
            player.input().press(spot);
            player.input().release(spot);
        }
        EXPECT_THAT(story, SizeIs(1)) << "only the later tap is meant for what has come to light";
    }
}

TEST_F(Boxes, ShowOnTheLoginLayerBeforeTheGameHasLayers) {
    // Without a top layer the question has to find another place where it shows and can be tapped.
    GLOBAL::_layerTop = nullptr;
    GLOBAL::confirm("Update?", {.ok = "Yes", .action = tell("yes")});
    player.tap("rightBtn");
    EXPECT_THAT(story, ElementsAre("yes"));
}

TEST_F(Boxes, TheHaltingErrorKeepsItsCauseToItselfAndLeaves) {
    // The given cause does not reach the player, who reads the general text of "error_popup"
    // instead.
    GLOBAL::ErrorMessage("socket 12 closed");
    EXPECT_THAT(textOf("info"), AllOf(Not(IsEmpty()), Eq(Locales::getMsg("error_popup"))));
    EXPECT_EQ(textOf("btnTf"), Locales::Get("btn_reconnect"));
    EXPECT_TRUE(GLOBAL::BlockerActive());
    player.wait(1s);
    player.tap("btn");
    EXPECT_EQ(Device::exitCode(), 0);
}

/// The player has pressed the button of the halting box, with a base to save and a line to save it on.
class Leaving : public WithServer {
protected:
    // Brings the game to the point where the exit is under way. The flags for loading and catching
    // up are cleared before the button is tapped, and the server ignores the save request, so the
    // save stays unanswered until a test ends it.
    Leaving() {
        Samples::setStage();
        logIn();
        BASE::_loading = GLOBAL::_catchup = false;
        server.mischief.ignored.insert(wire::RceSave::descriptor());
        GLOBAL::ErrorMessage();
        eyes.wait(1s);
        eyes.tap("btn");
    }

    harness::Player eyes;
};

TEST_F(Leaving, WaitsForTheAnswerToTheSave) {
    eyes.wait(1s);
    EXPECT_GT(BASE::_saveCounterA, 0);
    EXPECT_FALSE(Device::exitCode());
    // The disabled button keeps an impatient player from starting the exit twice.
    EXPECT_FALSE(eyes.get<Button>("btn").enabled());

    // Takes the place of the server's answer: once the flag falls, the exit goes through within a
    // few frames.
    BASE::_saving = false;
    eyes.waitFrames();
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(Boxes, TheFinalErrorCoversEverythingAndGrowsWithItsText) {
    GLOBAL::Message("Beneath");
    GLOBAL::ErrorMessage("", GLOBAL::ERROR_ORANGE_BOX_ONLY);
    EXPECT_THAT(textOf("info"), AllOf(Not(IsEmpty()), Eq(Locales::Get("error_waitAndTryagain"))));
    EXPECT_FALSE(player.sees("btn"));
    // The close button of the message beneath is covered, and tap throws when it cannot reach its
    // target.
    EXPECT_ANY_THROW(player.tap("close_btn"));

    GLOBAL::ErrorMessage("1<br>2<br>3<br>4<br>5<br>6<br>7<br>8<br>9", GLOBAL::ERROR_ORANGE_BOX_ONLY);
    const auto& info = player.get<TextField>("info");
    // Nothing left to scroll means that all nine lines fit, and the box still has its middle at
    // 320 after growing.
    EXPECT_EQ(info.maxScrollY(), 0);
    EXPECT_LT(info.y() + info.height(), player.get("bg").height());
    EXPECT_NEAR(player.centerOf("bg").y, 320, 1);
}

} // namespace
