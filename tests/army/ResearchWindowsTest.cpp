/*
 * Starts, finishes, cancels and refuses unit research through the windows of the Academy and the
 * Tech Centre, and checks the server's record beside the client's state. Most tests first write
 * levels, times or stock into the record and then reload, because the client takes these over on
 * loading. Prices are read from the window before the tap that spends them, so the tests hold the
 * game to what it shows and need no price table.
 */
#include "army/WithArmy.h"
#include "battle/army/Academy.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "server/army/Research.h"
#include "ui/WindowManager.h"

namespace {

class AtTheAcademy : public WithArmy {
protected:
    void open(const GLOBAL::BuildingRef& building) {
        Academy::Show(*building);
        player.waitFrames();
    }
    // Returns a reference into the server's record, so the tests use it both to prepare a state
    // and to check the outcome.
    server::UnitResearch& researchOf(int type) { return server::researchOf(record(), type); }
};

} // namespace

TEST_F(AtTheAcademy, AResearchIsStartedShownRunningAndFinished) {
    open(GLOBAL::_bAcademy);
    tapAndWait("card1");
    EXPECT_EQ(textOf("mcImage.tName"), "HEAVY GUNNER");
    EXPECT_EQ(textOf("build_tf"), "Start upgrade");
    EXPECT_THAT(textOf("people.upgrade_tf"), testing::MatchesRegex("\\+[0-9]+%"));
    const std::string metal = textOf("resource.t_gold");

    tapAndWait("build");
    EXPECT_FALSE(player.sees("mcImage"));
    // The window shows the price as formatted text, so the metal that left the record is put in
    // the same form before the two are compared.
    EXPECT_EQ(GLOBAL::FormatNumber(double(stock - record().metal())), metal);
    player.wait(2s);
    EXPECT_TRUE(player.sees("card1.process"));
    player.savePicture("army.researching");

    tapAndWait("card1.icon");
    EXPECT_FALSE(player.sees("mcImage")) << "a card under research has no details";
    // One research at a time: while the gunner's runs, even paying credits for another unit is
    // refused. The two closing taps take away the message and then the details beneath it.
    tapAndWait("card0");
    tapAndWait("complete");
    EXPECT_TRUE(reads("Your Academy is busy"));
    tapAndWait("close_btn");
    tapAndWait("close_btn");

    // Must be read before the tap, since the price stands on the running research's card.
    const std::int64_t creditsLeft = BASE::_credits - std::stoi(textOf("card1.credit.tDamage"));
    tapAndWait("card1.complete_bt");
    EXPECT_EQ(researchOf(Units::UNIT_FOOT_SAW).level(), 2);
    EXPECT_EQ(BASE::_credits, creditsLeft);
    EXPECT_EQ(player.get<platform::MovieClip>("card1.level.l2").currentFrame(), 1) << "its second star is reached";

    tapAndWait("exit_bt");
    EXPECT_TRUE(GLOBAL::_render);
}

TEST_F(AtTheAcademy, AResearchOutlastsALoadPausesInARuinAndEndsOnce) {
    researchOf(Units::UNIT_FOOT_SNIPER).set_time_left(30);
    // One point of health makes the Academy a ruin. After five seconds the full 30 are still left,
    // yet the building goes on counting as upgrading.
    recordOf(GLOBAL::_bAcademy).set_health(1);
    reload();
    player.wait(5s);
    EXPECT_EQ(Academy::secondsLeft(Units::UNIT_FOOT_SNIPER), 30);
    EXPECT_TRUE(GLOBAL::_bAcademy->_upgrading);

    // Record and client are repaired separately, so that both sides agree that the research may go
    // on. The limit of 31 seconds is the 30 left and one to spare.
    recordOf(GLOBAL::_bAcademy).clear_health();
    GLOBAL::_bAcademy->Repaired();
    ASSERT_TRUE(player.waitUntil([] { return Academy::secondsLeft(Units::UNIT_FOOT_SNIPER) == 0; }, 31s));
    player.waitFrames(2);
    EXPECT_TRUE(reads("Sniper upgraded to level 1."));
    // Leaves time for a second completion to show itself; if the end were counted twice, the level
    // would be 2 and not 1.
    player.wait(3s);
    EXPECT_EQ(Academy::levelOf(Units::UNIT_FOOT_SNIPER), 1);
    EXPECT_EQ(researchOf(Units::UNIT_FOOT_SNIPER).level(), 1);
    EXPECT_EQ(GLOBAL::_playerCreatureUpgrades[Units::UNIT_FOOT_SNIPER], 1);
    EXPECT_FALSE(GLOBAL::_bAcademy->_upgrading);
}

TEST_F(AtTheAcademy, ACancelledResearchIsPaidBack) {
    open(GLOBAL::_bAcademy);
    tapAndWait("card0");
    tapAndWait("build");
    // Calls the cancel directly instead of tapping for it. Both metal and oil must return to the
    // full starting stock.
    Academy::sendCancelUpgrade(Units::UNIT_FOOT_RIFLE);
    player.waitFrames(2);
    EXPECT_FALSE(player.sees("card0.process") || GLOBAL::_bAcademy->_upgrading);
    EXPECT_EQ(BASE::_resources.r1, stock);
    EXPECT_EQ(BASE::_resources.r2, stock);
}

TEST_F(AtTheAcademy, CreditsBuyALevelThatTheStockCannot) {
    // Without oil the ordinary start fails, whatever the metal. The offer in credits takes its
    // place and raises the level at once, with no research time to wait for.
    record().set_oil(0);
    reload();
    open(GLOBAL::_bAcademy);
    tapAndWait("card0");
    tapAndWait("build");
    EXPECT_TRUE(reads("not have enough metal and oil"));
    tapAndWait("close_btn");

    const std::int64_t creditsLeft = BASE::_credits - std::stoi(textOf("offer.credit.credit_tf"));
    tapAndWait("complete");
    EXPECT_EQ(researchOf(Units::UNIT_FOOT_RIFLE).level(), 2);
    EXPECT_EQ(BASE::_credits, creditsLeft);
}

TEST_F(AtTheAcademy, WhatCannotBeResearchedSaysWhyInPlaceOfItsButtons) {
    // Two different obstacles in one load: the rifleman is at his highest level, 8, and the unit
    // on card3 needs a higher Academy than level 1. Only the second one puts a lock on its card.
    researchOf(Units::UNIT_FOOT_RIFLE).set_level(8);
    researchOf(Units::UNIT_FOOT_FLAME).set_level(0);
    recordOf(GLOBAL::_bAcademy).set_level(1);
    reload();
    open(GLOBAL::_bAcademy);
    const std::pair<std::string_view, std::string> cards[] = {{"card0", "Fully upgraded"},
                                                              {"card3", "Requires a level"}};
    for (const auto& [card, words] : cards) {
        tapAndWait(card);
        EXPECT_THAT(textOf("alert_tf"), testing::HasSubstr(words));
        EXPECT_FALSE(player.sees("build") || player.sees("complete"));
        player.wait(200ms);
        player.savePicture("army.locked");
        tapAndWait("close_btn");
    }
    EXPECT_TRUE(player.sees("card3.lock"));
}

TEST_F(AtTheAcademy, AUnitIsOfferedAsSoonAsTheResearchBeforeItRuns) {
    researchOf(Units::UNIT_FOOT_RPG).set_level(0);
    researchOf(Units::UNIT_FOOT_FLAME).set_level(0);
    // With 0 seconds the earlier research is not running and the window names the Rocket Launcher
    // as the obstacle. With 600 it runs, still at level 0, and that is enough to offer the start,
    // though the card keeps its lock in both rounds.
    for (const int secondsLeft : {0, 600}) {
        researchOf(Units::UNIT_FOOT_RPG).set_time_left(secondsLeft);
        reload();
        open(GLOBAL::_bAcademy);
        EXPECT_TRUE(player.sees("card3.lock"));
        tapAndWait("card3");
        EXPECT_EQ(std::pair(player.sees("build"), reads("The Rocket Launcher is still locked.")),
                  std::pair(secondsLeft > 0, secondsLeft == 0));
        tapAndWait("close_btn");
        tapAndWait("exit_bt");
    }
    // Opened by type and not from a card, this unit gets neither a start button nor a notice.
    WindowManager::getInstance().openWindow(WindowManager::AcademySelectedWindow, int{Units::UNIT_FOOT_KESSARA});
    player.wait(1s);
    EXPECT_FALSE(player.sees("build") || player.sees("alert"));
}

TEST_F(AtTheAcademy, TheTechCentreTurnsAPageForEachSwipeAndEndsWithTheAircraft) {
    open(GLOBAL::_bTechCenter);
    // A positive way drags to the right and turns back, a negative one turns forward. On page 1
    // turning back changes nothing, and a drag of 400 turns a single page just as one of 60 does.
    const auto pageAfterSwipe = [&](double way) {
        player.drag({480, 300}, {480 + way, 300});
        player.wait(1s);
        return textOf("pageNum_txt");
    };
    EXPECT_EQ(pageAfterSwipe(60), "1/3");
    EXPECT_EQ(pageAfterSwipe(-60), "2/3");
    EXPECT_EQ(pageAfterSwipe(-400), "3/3");
    EXPECT_EQ(textOf("card12.tName"), "WING DRONES");
    EXPECT_EQ(pageAfterSwipe(40), "2/3");
    // The swipes begin over the cards' area, and none of them may count as a tap that opens a
    // unit's details.
    EXPECT_FALSE(player.sees("mcImage"));
}
