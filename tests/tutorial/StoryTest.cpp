/*
 * Plays the tutorial through the screen as a newcomer would and checks what he has at the end,
 * where he goes on after a break, and which name he is left with. A Beginner plays up to a given
 * step, and onLook lets a test inspect each step before it is answered. To start elsewhere, a test
 * writes a stage into the server's record and then loads the base again, because the client takes
 * up that stage on loading. Which checkpoint a stage leads to is spelled out in the table of the
 * last test.
 */
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/Switching.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "display/MapCamera.h"
#include "features/ranks/RankRecords.h"
#include "features/tutorial/Lesson.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/text/TextField.h"
#include "server/base/Buildings.h"
#include "tests/tutorial/Beginner.h"
#include "ui/Blockers.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// The newcomer sees what he attacks, and it does not fall before he is told what that brings.
void expectBorderPost(Beginner& game, int step) {
    // Steps other than these three ask nothing of the buildings: at the landing only the command
    // centre has to be clear of the panel, in the battle each building has to be in sight, and at
    // the plunder each has to be standing still.
    constexpr int landing = 31, battle = 33, plunder = 35;
    Stage& stage = game.player.stage();
    for (const auto& [id, building] : BASE::_buildingsAll) {
        const Point place = GMainDisplay::mapToStage(building->footprintCentre());
        if (step == landing && building.get() == GLOBAL::_bTownhall.get()) {
            EXPECT_LT(place.y, game.player.get("selectMc").boundsIn(stage).y) << "the panel hides it";
        } else if (step == battle) {
            EXPECT_TRUE(Rect(0, 0, stage.size().width, stage.size().height).contains(place)) << building->name();
        } else if (step == plunder) {
            EXPECT_GT(building->_hp, 0) << building->name();
        }
    }
}

/// With TUTORIAL_PICTURES set, each step is also written to build/pictures/.
void playWholeTutorialOn(Size screen) {
    Beginner game(screen);
    std::vector<int> seen;
    game.onLook = [&](int step) {
        seen.push_back(step);
        if (std::getenv("TUTORIAL_PICTURES"))
            game.player.savePicture("tutorial_" + std::to_string(int(screen.width)) + "_" + GLOBAL::dd(step));
        expectBorderPost(game, step);
    };
    game.enterBase();
    game.playToTheEnd();

    game.expectGraduate();
    game.onLook(120);
    EXPECT_EQ(game.record().army().units_size(), 6 + 5) << "neither guard nor riflemen have fallen";
    EXPECT_EQ(game.record().name(), "Monty");
    EXPECT_THAT(game.player.textOf("headBar.nameTf"), StartsWith("Monty"));
    EXPECT_THAT(seen, IsSupersetOf({1,  2,  3,  5,  6,  18, 19, 20, 21, 22, 23, 25, 26, 27, 28, 30,  31, 32,
                                    33, 35, 36, 40, 41, 46, 47, 48, 50, 52, 53, 55, 56, 57, 58, 111, 119}));

    // The barracks stands already, and coming home from the battle is a new start at step 40.
    std::vector<int> stages;
    for (const auto& [first, last] : {std::pair(2, 9), {14, 14}, {16, 36}, {41, 120}}) {
        for (int stage = first; stage <= last; ++stage)
            stages.push_back(stage);
    }
    // Compared as a whole, so a stage reported twice or out of order fails as well as a missing
    // one.
    EXPECT_EQ(game.stagesReported, stages);
}

TEST(Tutorial, LeadsFromTheRaidToTheNameByItsFingerAlone) {
    playWholeTutorialOn({960, 640});
}

TEST(Tutorial, LeadsTheSameWayOnAWideScreen) {
    playWholeTutorialOn({1280, 720});
}

TEST(Tutorial, IsNotPutOffByStrayTaps) {
    Beginner game;
    // The taps come from a generator with a fixed seed, so each run gets the same series of them.
    game.strayTaps = 6;
    game.enterBase();
    game.playToTheEnd();
    game.expectGraduate();
}

// Takes the place of enterBase for a login through the social network. The name goes into the
// field that has the focus after the first tap, while the second field needs a tap of its own;
// then server, session and base are waited for in turn.
void enterAsAnnThroughTheSocialNetwork(Beginner& game) {
    game.launch();
    game.player.waitFor("fb_btn");
    game.player.wait(1s);
    game.player.tap("fb_btn");
    game.player.type("Ann Longstocking");
    game.player.tap("mima");
    game.player.type("madeup99");
    game.player.press(Key::Enter);
    game.enterServer();
    game.waitForSession();
    game.waitForBase();
}

TEST(Tutorial, TakesTheNameOfANewcomerWhoCameThroughTheSocialNetwork) {
    Beginner game;
    enterAsAnnThroughTheSocialNetwork(game);
    game.onLook = [&](int step) {
        EXPECT_FALSE(game.player.sees("nameTxt") ||
                     WindowManager::getInstance().getWindowLabel(WindowManager::ConfirmWindow))
            << "step " << step;
    };
    game.playToTheEnd();
    game.expectGraduate();

    const auto headline = [&] { return game.player.textOf("headBar.nameTf"); };
    const std::string nameWithRank = "Ann Longstocking" + MilitaryRankManager::getPlayerMilitaryRankName();
    EXPECT_EQ(game.record().name(), "Ann Longstocking");
    EXPECT_EQ(BASE::_myPlayerName, "Ann Longstocking");
    EXPECT_EQ(headline(), nameWithRank);
    BASE::LoadBase();
    game.waitForBase();
    EXPECT_EQ(headline(), nameWithRank) << "a name of more than ten letters is looked at again with every load";
}

/// Its promotion takes the rewards of all four missions.
TEST(Tutorial, OffersAMissionAgainWhoseRewardDidNotCome) {
    Beginner game;
    std::set<std::string> asked;
    // The first request for each mission goes wrong, Q1 by a refusal and the others by silence,
    // and the next one for the same mission gets through. The mischief is cleared with each
    // message first, so that it strikes only the request at hand.
    game.server.onRequest = [&](const wire::Message& request) {
        const auto* quest = dynamic_cast<const wire::RceQuest*>(&request);
        const bool isFirstTime = quest && asked.insert(quest->type()).second;
        game.server.mischief = {};
        if (isFirstTime && quest->type() == "Q1")
            game.server.mischief.refusal = 2;
        else if (isFirstTime)
            game.server.mischief.ignored = {wire::RceQuest::descriptor()};
    };
    game.enterBase();
    game.playToTheEnd();
    game.expectGraduate();
}

struct Break {
    int closedAt, goesOnAt;
};

/// One whole tutorial, in which the program is closed and started again at each of these steps.
void playWithBreaks(std::initializer_list<Break> breaks) {
    int checkpoint = 1;
    for (const Break& each : breaks) {
        harness::inEarlierRun([&] {
            Beginner game;
            game.enterBase();
            EXPECT_EQ(TUTORIAL::_tutorialStep, checkpoint);
            game.playUntil(each.closedAt);
            // Gives the report of the last deed time to reach the server before the program is
            // closed.
            game.player.wait(200ms);
        });
        checkpoint = each.goesOnAt;
    }

    Beginner game;
    game.enterBase();
    EXPECT_EQ(TUTORIAL::_tutorialStep, checkpoint);
    game.playToTheEnd();
    game.expectGraduate();
    EXPECT_EQ(game.record().name(), "Monty");
}

// Each time at the end of a section, when its deed is done and would be asked for again.

TEST(Tutorial, GoesOnWhereverTheGameWasClosedBeforeTheCampaign) {
    // Closed at step 4 the tutorial starts over at 1, at 6 it goes on from 5, and at 17, which is
    // a checkpoint itself, it loses nothing.
    playWithBreaks({{4, 1}, {6, 5}, {17, 17}, {21, 17}, {23, 22}});
}

TEST(Tutorial, GoesOnWhereverTheGameWasClosedInTheCampaign) {
    // A battle is not taken up halfway: closed at 33 or 35, the campaign begins anew at 25. Once
    // he is home, at 41, he goes back no further than 40.
    playWithBreaks({{33, 25}, {35, 25}, {41, 40}});
}

TEST(Tutorial, GoesOnWhereverTheGameWasClosedAfterTheCampaign) {
    playWithBreaks({{48, 45}, {50, 49}, {53, 52}, {58, 55}, {111, 111}, {119, 119}});
}

TEST(Tutorial, SkipsWhatWasDoneJustBeforeTheLineWasLost) {
    Beginner game;
    game.enterBase();
    // In each pair the deed is done while the record falls back to an older stage. Stage 6 alone
    // would lead to checkpoint 5, but as what was done before step 17 is in the record too, the
    // tutorial has to run on to 17 or beyond by itself.
    for (const auto& [doneAt, stageKept] : {std::pair(17, 6), {36, 35}, {50, 48}, {55, 53}, {111, 58}}) {
        game.playUntil(doneAt);
        game.player.wait(100ms);
        game.record().set_tutorial_stage(stageKept);
        BASE::LoadBase();
        game.waitForBase();
        game.player.wait(100ms);
        EXPECT_GE(TUTORIAL::_tutorialStep, doneAt) << "from stage " << stageKept;
    }
    game.playToTheEnd();
    game.expectGraduate();
}

TEST(Tutorial, HasALostBattleFoughtAgain) {
    Beginner game;
    game.enterBase();
    // Stage 25 with an empty army brings the player straight to the campaign without playing what
    // comes before.
    game.record().set_tutorial_stage(25);
    game.record().clear_army();
    BASE::LoadBase();
    game.waitForBase();
    game.playUntil(33);
    game.player.tap("AttackUI.returnBtn");
    EXPECT_FALSE(game.player.sees("attackResultWindow")) << "a beginner has to stay";

    for (const auto& unit : Units::List(Units::_units))
        unit->Kill();
    game.player.waitFor("attackResultWindow.btn");
    game.player.tap("attackResultWindow.btn");
    game.waitForBase();

    EXPECT_EQ(TUTORIAL::_tutorialStep, 25);
    EXPECT_THAT(Units::_units, SizeIs(5));
    game.playUntil(40);
    EXPECT_EQ(game.record().conquests().stages_cleared(), 1);
}

TEST(Tutorial, HasABarracksBuiltWhereThereIsNone) {
    Beginner game;
    game.enterBase();
    server::removeBuilding(game.record(), Barracks);
    // Stage 7 leads to checkpoint 9, and with no barracks in the record the steps for building one
    // are not passed over.
    game.record().set_tutorial_stage(7);
    BASE::LoadBase();
    game.waitForBase();
    game.onLook = [&](int step) {
        if (std::getenv("TUTORIAL_PICTURES"))
            game.player.savePicture("tutorial_960_" + GLOBAL::dd(step));
    };

    for (const auto& [leftAt, checkpoint] : {std::pair(13, 9), {15, 14}}) {
        game.playUntil(leftAt);
        BASE::Load();
        game.waitForBase();
        EXPECT_EQ(TUTORIAL::_tutorialStep, checkpoint);
    }
    game.playUntil(17);
    EXPECT_THAT(game.stagesReported, IsSupersetOf({10, 11, 12, 13, 14, 15, 16}));
    EXPECT_EQ(server::findBuilding(game.record(), FirstNew)->level(), 1);
    EXPECT_EQ(GLOBAL::_bBarracks->_id, FirstNew);
    game.playUntil(20);
}

TEST(Tutorial, PutsTheStarterBaseOnEmptyGroundAndLetsMessagesBeClosed) {
    Beginner game;
    game.enterBase();
    // An account without buildings is given the starter base on loading, and its stock with it:
    // the 5 metal become 2,000.
    game.record().mutable_base()->clear_buildings();
    game.record().set_metal(5);
    BASE::LoadBase();
    game.waitForBase();

    EXPECT_THAT(BASE::_buildingsWalls, SizeIs(20));
    EXPECT_THAT(BASE::_buildingsMain, SizeIs(6));
    EXPECT_EQ(BASE::getBuilding(Factory)->Export().st, 1500);
    EXPECT_EQ(BASE::_resources.r1, 2000);

    GLOBAL::Message("The line is down", {.button = "OK"});
    game.player.wait(1s);
    game.player.tap("rightBtn");
    EXPECT_FALSE(GLOBAL::BlockerActive());
}

TEST(Tutorial, CanBeIgnoredAllButTheName) {
    EnvironmentParameter::ignoreTutorial = true;
    Beginner game;
    game.enterBase();
    game.player.waitFor("nameTxt");

    const auto errorAfter = [&](const std::string& name) {
        game.player.get<TextField>("nameTxt").setText(name);
        game.player.tap("sure");
        game.player.wait(1s);
        return game.player.textOf("errorTxt");
    };
    // Eleven letters are too many, and so are six Chinese characters, though six Latin ones pass
    // as Monty2 in the next test: wide characters count for more.
    for (const auto& [name, error] : {std::pair("", "enter a name"),
                                      {"Al", "too short"},
                                      {"Montgomery1", "too long"},
                                      {"一二三四五六", "too long"},
                                      {"De Gaulle", "spaces"}})
        EXPECT_THAT(errorAfter(name), HasSubstr(error)) << name;
    game.server.endpoints().set("/login_server.php",
                                [](auto&, auto&) { return server::HttpServer::Answer{.body = "error,nickname"}; });
    EXPECT_THAT(errorAfter("Monty"), HasSubstr("not accepted"));

    game.player.tap("exit_bt");
    // The two waits enclose the moment: after 4.9 seconds the closing words still stand, after 5.1
    // they are gone and the tutorial is complete.
    game.player.wait(4900ms);
    EXPECT_FALSE(TUTORIAL::_completed);
    game.player.wait(200ms);
    EXPECT_TRUE(TUTORIAL::_completed) << "the last words go by themselves";
    EXPECT_EQ(game.record().name(), "Commander 1");

    const auto said = [&] { return game.player.textOf("TUTORIAL_MC.panel.text"); };
    TUTORIAL::showSay("Hill #7 ^ 5 ~ @ dawn");
    EXPECT_EQ(said(), "Hill #7 ^ 5 ~ @ dawn") << "only the lessons have marks";
    EXPECT_FALSE(game.player.sees("mainMenuBtn"));
    game.player.wait(2100ms);
    EXPECT_FALSE(game.player.sees("TUTORIAL_MC"));
    EXPECT_TRUE(game.player.sees("mainMenuBtn"));

    // In a lesson the first # becomes a line break and the second stays, ^ and ~ vanish, and the
    // first @ becomes a row of signs while the second stays. showSay above leaves the same marks
    // untouched.
    TUTORIAL::AddTurtorial({.text = "One#two # ^red~ @ @"});
    EXPECT_EQ(said(), "One\ntwo # red @#$% @");
}

TEST(Tutorial, GoesOnWithWhoeverWantedANameThatIsTaken) {
    EnvironmentParameter::ignoreTutorial = true;
    Beginner game;
    // The other spelling shows that capitals do not make a different name, and as this player is
    // created first, the newcomer is Commander 2.
    game.server.players().create("monty");
    game.enterBase();
    game.player.waitFor("nameTxt");
    game.player.type("Monty");
    game.player.press(Key::Enter);
    game.player.wait(1s);
    EXPECT_THAT(game.player.textOf("errorTxt"), HasSubstr("choose another"));
    EXPECT_EQ(game.record().name(), "Commander 2");

    // The tap puts the cursor back into the field, which still holds Monty, so the 2 is added to
    // it.
    game.player.tap("nameTxt");
    game.player.type("2");
    game.player.press(Key::Enter);
    game.player.wait(6s);
    EXPECT_TRUE(TUTORIAL::_completed);
    EXPECT_EQ(game.record().name(), "Monty2");
    EXPECT_THAT(BASE::BaseNameWithRank(), StartsWith("Monty2"));
}

TEST(Tutorial, LeavesTheNameAsItIsIfThatOfTheSocialNetworkIsTaken) {
    EnvironmentParameter::ignoreTutorial = true;
    Beginner game;
    game.server.players().create("Ann Longstocking");
    enterAsAnnThroughTheSocialNetwork(game);
    game.player.wait(10s);
    EXPECT_TRUE(TUTORIAL::_completed);
    EXPECT_EQ(game.record().name(), "Commander 2");
    EXPECT_THAT(game.player.textOf("headBar.nameTf"), StartsWith("Commander 2"));
    EXPECT_FALSE(game.player.sees("nameTxt"));
}

TEST(TutorialStages, GoBackToTheBeginningOfTheirSection) {
    // The stage kept is the last one done. In the middle of a section it leads back, as 13 to 9;
    // at its end it leads forward, as 16 to 17 or 36 to 40. Below 1 the tutorial starts at 1, and
    // past its end, at 121, the number stays as it is.
    for (const auto& [stage, checkpoint] : {std::pair(-1, 1),
                                            {0, 1},
                                            {3, 1},
                                            {6, 5},
                                            {7, 9},
                                            {13, 9},
                                            {15, 14},
                                            {16, 17},
                                            {24, 25},
                                            {36, 40},
                                            {42, 45},
                                            {59, 111},
                                            {118, 111},
                                            {119, 119},
                                            {121, 121}})
        EXPECT_EQ(TutorialStage::checkpointOf(stage), checkpoint) << stage;
}

} // namespace
