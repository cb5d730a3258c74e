/*
 * Plays the tutorial as a newcomer would, by looking at the screen and tapping what it points to,
 * and then checks the state he ends up in. playUntil repeats followTheScreen until a step is
 * reached, with random taps in between if strayTaps asks for them. The server is set up to run the
 * tutorial and to offer the social network, so that the game has to hide its pleas. The stages the
 * client reports are collected in stagesReported.
 */
#include "tests/tutorial/Beginner.h"
#include "base/yard/Buildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/ranks/RankRecords.h"
#include "session.pb.h"
#include "ui/Layers.h"

using namespace platform;

Beginner::Beginner(Size screen) : Game(screen) {
    server.skipsTutorial = false;
    server.offersSocialNetwork = true;
    server.onRequest = [this](const wire::Message& request) {
        if (const auto* report = dynamic_cast<const wire::RceTutorialStage*>(&request))
            stagesReported.push_back(report->stage());
    };
}

void Beginner::playUntil(int step) {
    constexpr Duration patience = 90s;
    int lastStep = 0;
    for (Duration lastProgress{}; TUTORIAL::_tutorialStep < step; followTheScreen()) {
        // The exchange stores the current step and gives the former one, so the clock restarts
        // when the step has changed. Without a change, stray taps stop after 30 seconds and the
        // run fails after 90.
        if (std::exchange(lastStep, TUTORIAL::_tutorialStep) != TUTORIAL::_tutorialStep)
            lastProgress = Clock::now();
        const Duration idle = Clock::now() - lastProgress;
        if (idle < patience / 3) // who never left his troops alone would win no battle
            tapAstray();
        if (idle < patience)
            continue;
        player.savePicture("tutorial_stuck");
        throw std::runtime_error("the tutorial stands still at step " + std::to_string(lastStep));
    }
}

void Beginner::tapAstray() {
    const Size screen = player.stage().size();
    for (int stray = 0; stray < strayTaps && !TUTORIAL::_completed; ++stray)
        player.tapAt({_whim.between(0, screen.width), _whim.between(0, screen.height)});
}

void Beginner::followTheScreen() {
    const int step = TUTORIAL::_tutorialStep;
    player.wait(onLook ? 1100ms : 300ms);
    // The game may have moved on during the wait; what is on the screen is then left for the next
    // call.
    if (TUTORIAL::_tutorialStep != step)
        return;

    for (const char* socialPlea : {"fb_btn", "zhanghu"})
        EXPECT_FALSE(player.sees(socialPlea)) << socialPlea << " at step " << step;
    const bool showsSomething = player.sees("tutorialFinger") || player.sees("TUTORIAL_MC") || player.sees("nameTxt");
    // onLook is called once for a step, and not before there is something to see.
    if (onLook && showsSomething && std::exchange(_lookedAt, step) != step)
        onLook(step);

    // The order matters: a message is closed before the finger is followed, and the finger goes
    // before the plain next button.
    if (player.sees("messageWindow.close_btn")) {
        player.tap("messageWindow.close_btn");
    } else if (player.sees("tutorialFinger")) {
        const Point spot = fingertip();
        // The finger must not point into the tutorial's own panel, where it would cover the text
        // or send the tap to the wrong place.
        if (player.sees("TUTORIAL_MC")) {
            for (const char* part : {"TUTORIAL_MC.panel.slip", "TUTORIAL_MC.panel.monitor"})
                EXPECT_FALSE(player.get(part).boundsIn(player.stage()).contains(spot)) << "step " << step;
        }
        player.tapAt(spot);
    } else if (player.sees("panel.next")) {
        player.tap("panel.next");
    } else if (player.sees("nameTxt")) {
        if (strayTaps > 0) // one of them has left the field
            player.tap("nameTxt");
        player.type("Monty");
        player.press(Key::Enter);
    }
}

Point Beginner::fingertip() {
    const auto& hand = player.get<Sprite>("tutorialFinger.tutorialHand");
    // The point is at the glove's x and the top edge of the hand, turned into stage coordinates
    // for the tap.
    return hand.localToGlobal({hand.get("glove").x(), 0});
}

void Beginner::expectGraduate() {
    player.wait(2s);
    EXPECT_TRUE(TUTORIAL::_completed);
    EXPECT_EQ(record().tutorial_stage(), 120);
    EXPECT_EQ(MilitaryRankManager::ownRank(), 2);
    EXPECT_THAT(record().missions().collected(), ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(record().credits(), 100) << "nothing in the tutorial costs credits";
    EXPECT_EQ(record().conquests().stages_cleared(), 1);

    // These two stop the check at a wrong count, as the loop over the levels would pass over
    // missing buildings.
    ASSERT_EQ(record().base().buildings_size(), 26);
    ASSERT_THAT(BASE::_buildingsAll, SizeIs(26));
    for (const server::Building& building : record().base().buildings())
        EXPECT_EQ(building.level(), building.id() == Plant ? 2 : 1) << "building " << building.id();
    EXPECT_EQ(BASE::_resources.r1, record().metal());
    EXPECT_EQ(BASE::_resources.r2, record().oil());

    EXPECT_EQ(GLOBAL::_layerTop->numChildren(), 0) << "or the map would take no taps";
    for (const char* control : {"missionBtn", "mainMenuBtn", "freshBtn", "headBar"})
        EXPECT_TRUE(player.sees(control)) << control;
}
