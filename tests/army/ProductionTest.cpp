/*
 * Orders units at a barracks by tapping cards, lets the simulated time run and compares three
 * views of the same queue: the window's texts, the client's building and the server's record. The
 * unit being made is held in _inProduction and shown as mcUnit0, while _monsterQueue holds those
 * behind it as pairs of type and count, shown from mcUnit1 on. Metal and oil are taken when a unit
 * is ordered, so the tests can work out the stock from the taps alone. The fixture opens the
 * window before each test.
 */
#include "battle/army/PRODUCTION.h"
#include "army/WithArmy.h"
#include "base/yard/Housing.h"
#include "base/yard/Stock.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/tutorial/ArrowTarget.h"

using testing::ElementsAre;

namespace {

// A rifleman costs 100 metal and 200 oil, takes 10 of housing and 10 seconds; a heavy gunner 350, 600, 20 and 60.
constexpr std::string_view rifleman = "card0.icon", gunner = "card1.icon", sniper = "card7.icon";

class AtTheBarracks : public WithArmy {
protected:
    void SetUp() override {
        WithArmy::SetUp();
        open();
    }

    void open() {
        PRODUCTION::Show(barracks());
        player.waitFrames();
    }
    // Taps whatever names it is given, one after another, so a test can mix cards with buttons.
    // Each tap on a card's icon orders one unit.
    void queue(std::initializer_list<std::string_view> cards) {
        for (const std::string_view card : cards)
            tapAndWait(card);
    }
};

} // namespace

TEST_F(AtTheBarracks, QueuedUnitsArePaidForComeOutInTurnAndWalkToTheFlag) {
    // The first rifleman goes straight into production. The second gunner joins the first one's
    // slot instead of opening another, which leaves two gunners and then one rifleman waiting.
    // Metal comes to 2 × 100 + 2 × 350 = 900, oil to 2 × 200 + 2 × 600 = 1,600 and housing to 10 +
    // 20 + 10 + 20 = 60.
    queue({rifleman, gunner, rifleman, gunner});
    EXPECT_EQ(textOf("mcUnit0.name_tf"), "Rifleman");
    EXPECT_EQ(barracks()._monsterQueue, (std::vector<QueuedUnits>{{3, 2}, {2, 1}}));
    EXPECT_EQ(textOf("mcUnit1.count_tf"), "2");
    EXPECT_EQ(textOf("card0.count_tf"), "0/2");
    EXPECT_THAT(textOf("peopleTotle_tf"), testing::StartsWith("Housing: 60 / "));
    EXPECT_EQ(BASE::_resources.r1, stock - 900);
    EXPECT_EQ(BASE::_resources.r2, stock - 1600);

    // The two waits stand on either side of the rifleman's 10 seconds: at 8 nobody is out, at 11
    // the first unit is.
    player.wait(8s);
    EXPECT_TRUE(Units::_units.empty());
    player.wait(3s);
    ASSERT_NE(unitWithId(30000), nullptr);
    EXPECT_EQ(textOf("card0.count_tf"), "1/2");
    EXPECT_EQ(textOf("mcUnit0.name_tf"), "Heavy Gunner");

    tapAndWait("closeBtn");
    player.wait(40s);
    const platform::Point post = unitWithId(30000)->position();
    EXPECT_LT(PATHING::QuickDistance(post, *barracks()._rallyPoint), 80);
    // The gunner began at about 10 seconds and needs 60, so it is still being made at this load.
    // The load must keep it in production and put the rifleman back near his post.
    reload();
    EXPECT_LT(PATHING::QuickDistance(unitWithId(30000)->position(), post), 35);
    EXPECT_EQ(barracks()._inProduction, Units::UNIT_FOOT_SAW);
}

TEST_F(AtTheBarracks, WhoeverComesOutWhileTheLineIsDownIsThereOnceItIsBack) {
    player.wait(untilLineHolds);
    queue({rifleman, gunner, rifleman});
    // The port closes before the lines drop; in the other order the client could connect again at
    // once. The three units need 10 + 60 + 10 = 80 seconds, so all are due within the two minutes
    // without a line.
    server.closeGamePort();
    server.dropLines();
    player.wait(2min);
    EXPECT_TRUE(Units::_units.empty());
    server.openGamePort();
    player.wait(30s);
    EXPECT_EQ(Units::_units.size(), 3u);
    EXPECT_EQ(barracks()._inProduction, 0);
}

TEST_F(AtTheBarracks, WhatIsTakenOutOfTheQueueIsPaidBack) {
    queue({rifleman, gunner, gunner, rifleman});
    // Takes one gunner from a slot of two and leaves the slot in place.
    tapAndWait("mcUnit1.delete_bt");
    EXPECT_EQ(barracks()._monsterQueue, (std::vector<QueuedUnits>{{3, 1}, {2, 1}}));
    // Removing the unit in production moves the gunner up, and mcUnit0 now shows that unit's full
    // minute.
    tapAndWait("mcUnit0.delete_bt");
    EXPECT_EQ(textOf("mcUnit0.count_tf"), "01m");
    tapAndWait("mcUnit1.delete_bt");
    tapAndWait("mcUnit0.delete_bt");

    EXPECT_EQ(BASE::_resources.r1, stock);
    EXPECT_EQ(BASE::_resources.r2, stock);
    EXPECT_FALSE(player.sees("completeButton"));
}

TEST_F(AtTheBarracks, FinishingCostsWhatIsShownAndBringsAllOutEvenIfTheWindowHasClosed) {
    const std::string_view mech = "card8.icon";
    // Scrolls the row of cards, so that card8 can be tapped.
    player.drag({700, 400}, {500, 400});
    player.wait(1s);
    queue({mech, mech});
    EXPECT_EQ(textOf("needCredit_tf"), "15 Credits") << "an hour";
    const std::int64_t credits = BASE::_credits;

    // With the answer held back for a second, the window is closed before it arrives. The units
    // and the payment must therefore not depend on the open window.
    server.mischief.delay = 1s;
    player.tap("completeButton");
    player.tap("closeBtn");
    player.wait(2s);
    EXPECT_EQ(BASE::_credits, credits - 15);
    EXPECT_TRUE(unitWithId(30000) && unitWithId(30001));
    EXPECT_EQ(barracks()._inProduction, 0);
    EXPECT_EQ(record().army().units_size(), 2);
}

// Each obstacle is lifted before the next is set up, because only one reason is shown at a time.
// Looking at the record for production shows that the refused order left no trace on the server.
TEST_F(AtTheBarracks, EachRefusalSaysWhyAndSendsNothing) {
    const auto expectRefusal = [&](std::string_view card, const std::string& words) {
        tapAndWait(card);
        EXPECT_TRUE(reads(words)) << words;
        EXPECT_FALSE(recordOf(GLOBAL::_bBarracks).has_production());
        tapAndWait("close_btn");
    };
    expectRefusal(sniper, "Sniper is still locked. The Academy can research it.");

    // A rifleman costs 200 oil, so 199 is the closest amount that fails.
    BASE::setStock(Resource::Oil, 199);
    expectRefusal(rifleman, "not have enough metal and oil");
    BASE::setStock(Resource::Oil, 200);

    // Fills the housing until less than a rifleman's 10 is left, with units placed directly so
    // that no production is recorded.
    while (BASE::GetHousingSpace() >= 10)
        Units::Spawn({-900, 0}, Units::UNIT_FOOT_RIFLE, Units::NO_ID);
    expectRefusal(rifleman, "There is no room for this unit.");

    GLOBAL::_bTownhall->_lvl = 1;
    GLOBAL::_bTownhall->_countdownUpgrade = 5 * 3600;
    tapAndWait(rifleman);
    tapAndWait("rightBtn");
    EXPECT_TRUE(player.sees("finishBtn")) << "the Command Centre would make room, once it is ready";
}

TEST_F(AtTheBarracks, FiveSlotsOfTwentyIsAllThatWaits) {
    // The gunner goes into production and the other four cards take four slots. The riflemen get
    // the fifth, and the last of the 21 taps is turned away because 20 fill a slot.
    queue({gunner, "card2.icon", "card3.icon", "card4.icon", "card5.icon"});
    for (int tap = 0; tap < 21; ++tap)
        tapAndWait(rifleman);
    EXPECT_EQ(barracks()._monsterQueue.back(), (QueuedUnits{2, 20}));
    // The record lists every unit singly and includes the one in production: 1 + 4 + 20 = 25.
    EXPECT_EQ(recordOf(GLOBAL::_bBarracks).production().queue_size(), 25);

    // With all five slots taken, a type that already waits can still grow within its own slot.
    tapAndWait("card2.icon");
    EXPECT_EQ(barracks()._monsterQueue.front(), (QueuedUnits{4, 2}));
}

TEST_F(AtTheBarracks, TheInformationShowsOneUnitAndExplainsItsStrengths) {
    tapAndWait("card1.info");
    EXPECT_EQ(textOf("UnitInfoWindow.title_tf"), "HEAVY GUNNER");
    EXPECT_THAT((std::vector{textOf("t_gold"), textOf("t_oil"), textOf("t_time"), textOf("t_people")}),
                ElementsAre("350", "600", "01m", "20"));
    tapAndWait("mcIcon0");
    EXPECT_THAT(textOf("activityBg.txt"), testing::StartsWith("Against infantry: "));
    player.savePicture("army.unitInfo");
    tapAndWait("infoMc");
    EXPECT_FALSE(player.sees("activityBg"));

    tapAndWait("UnitInfoWindow.closeBtn");
    // The information button lies on the card, so this makes sure that a tap on it orders nothing.
    EXPECT_EQ(barracks()._inProduction, 0);
    tapAndWait(gunner);
    EXPECT_EQ(barracks()._inProduction, Units::UNIT_FOOT_SAW);
}

TEST_F(AtTheBarracks, ANewcomerIsHeldToRiflemenAndThenToFinishingThem) {
    TUTORIAL::_completed = false;
    TUTORIAL::_tutorialStep = 20;
    // At step 20 only the two riflemen are accepted. The gunner, the close button and the
    // information are ignored, which is why the record holds two units.
    queue({gunner, rifleman, rifleman, "closeBtn", "card0.info"});
    EXPECT_EQ(GLOBAL::tutorialArrowTarget, player.find("card0"));
    EXPECT_EQ(recordOf(GLOBAL::_bBarracks).production().queue_size(), 2);

    TUTORIAL::_tutorialStep = 21;
    player.wait(1s);
    EXPECT_EQ(GLOBAL::tutorialArrowTarget, player.find("completeButton"));
    // At step 21 even a rifleman is refused. Finishing brings out the two already ordered and
    // closes the window by itself.
    queue({rifleman, "completeButton"});
    EXPECT_FALSE(player.sees("closeBtn"));
    EXPECT_EQ(Units::_units.size(), 2u);
}
