// The way up the ranks: promotions, feasts and the rank shop.

#include "base/GRID.h"
#include "base/QUESTS.h"
#include "base/yard/Housing.h"
#include "base/yard/Placing.h"
#include "buildings/BuildingBase.h"
#include "buildings/MoveBar.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "display/MapCamera.h"
#include "features/ranks/RankReplies.h"
#include "features/tutorial/ArrowTarget.h"
#include "platform/layout/Controls.h"
#include "ranks/InService.h"
#include "server/Time.h"
#include "server/base/Buildings.h"

namespace {

using Rank = InService;

// Walks a recruit through the rank window and checks each step on both sides, in the server's
// record and in the client. Tests set up merit and reputation with give or serveAs, tap through
// promotions, feasts or the shop, and compare the means that are left with expectMeans. A
// promotion is announced by an effect that takes time, so much depends on what already holds while
// it runs and what waits for its end. Some server answers are pushed by hand, to show how the
// client takes unusual ones.
TEST_F(Rank, IsReachedWithExploitOrCreditsAndRaisesTheCapacities) {
    // Taken before the first promotion, as the checks below look only at what the ranks add.
    const int housing = BASE::GetHousingCapacity(), deployed = BASE::GetAttackCapacity();
    openFromMenu("militaryRank");
    EXPECT_EQ(textOf("rankPage.rankName"), "★Recruit");
    EXPECT_EQ(textOf("rankPage.reputation"), "0/100");

    // One short of the 100 that the first promotion asks of each. Credits replace the merit but
    // not the reputation.
    give({.exploit = 99, .prestige = 99});
    tap({"promoteBtn", "byCredits.btn"});
    EXPECT_TRUE(isTold("not have enough reputation"));
    // Makes 450 reputation, enough for the next three promotions, so that only the price matters
    // from here on.
    give({.prestige = 351});
    EXPECT_FALSE(player.sees("canUpgradeMark")) << "credits play no part in it";
    tap({"byExploit.btn"});
    EXPECT_TRUE(isTold("not have enough merit"));
    give({.exploit = 1});
    EXPECT_TRUE(player.sees("canUpgradeMark"));
    // The bar stops at full, although 450 of 100 would be more than four times that.
    EXPECT_EQ(player.get<platform::Bar>("reputationBar").value(), 1);

    tap({"byExploit.btn"});
    EXPECT_EQ(textOf("newRank"), "★Private");
    EXPECT_EQ(textOf("rankPage.rankName"), "★Recruit") << "until the effect is over";
    player.tapAt(player.centerOf("feastBtn"));
    EXPECT_FALSE(isOpen(WindowManager::MilitaryFeastWindow));
    EXPECT_TRUE(isTold("Congratulations, ★Private!"));
    // The merit has been spent, but reputation is only a threshold and stays at 450.
    EXPECT_EQ(textOf("rankPage.reputation"), "450/250");
    expectMeans(0, 1'000);

    tap({"promoteBtn", "byCredits.btn"});
    // Lets the first effect end. The second is still running at the checks that follow, so the
    // rooms are those of rank 3 while the credits for rank 4 are already gone.
    player.wait(2s);
    tap({"promoteBtn", "byCredits.btn"});
    expectMeans(0, 1'000 - 15 - 20);
    EXPECT_EQ(BASE::GetHousingCapacity(), housing + 20) << "of the rank that has been announced";
    WindowManager::getInstance().clear(); // in the middle of the effect
    // Closing the window breaks off the effect but must not lose the rank: the capacities catch up
    // at once.
    EXPECT_EQ(Ranks::ownRank(), 4);
    EXPECT_EQ(BASE::GetHousingCapacity(), housing + 30);
    EXPECT_EQ(BASE::GetAttackCapacity(), deployed + 20);
    EXPECT_EQ(QUESTS::_global["militaryRankLevel"], 4);
    EXPECT_THAT(textOf("nameTf"), EndsWith("Corporal"));

    // Enlists him 2 days, 5 hours and 59 minutes before his first promotion. The story drops the
    // minutes instead of rounding up to 6 hours.
    record().set_created(record().career().promotions(0).time() - (2 * 24 + 5) * 3600 - 59 * 60);
    // The name holds markup, which the story must show letter by letter and not obey.
    BASE::_myPlayerName = "<b>Ann";
    reload();
    openFromMenu("militaryRank");
    // Cards count from 0, so card4 is the fifth rank and he has the fourth.
    tap({"history.card4"});
    EXPECT_EQ(textOf("story"), "") << "that rank is still ahead";
    tap({"history.card1"});
    EXPECT_THAT(textOf("story"), StartsWith("After 2 days and 5 hours of service, <b>Ann had"));
}

TEST_F(Rank, EndsAtTheTopWhichCreditsCannotBuy) {
    record().set_prestige(31'000);
    serveAs(21, 24'000);
    openFromMenu("militaryRank");
    tap({"promoteBtn"});
    EXPECT_FALSE(player.sees("byCredits"));
    tap({"byExploit.btn"});
    player.wait(2s);
    // At the top there is no next threshold, so the reputation stands alone without a slash.
    EXPECT_EQ(textOf("rankPage.reputation"), "31,000");
    tap({"promoteBtn"});
    EXPECT_TRUE(isToldInBox("no higher rank"));

    // No rank has this number, and the window falls back to the first one.
    push(make<wire::RseGetPrestige>("prestigeinfo { armyrank: 77 history { militaryrank: 77 } }"));
    EXPECT_EQ(textOf("rankPage.rankName"), "★Recruit");
    push(make<wire::RsePrestigeRankUp>("rank: 2"));
    // Comes while the effect of rank 2 is still running. With the entry pushed above, the history
    // then has three.
    push(make<wire::RsePrestigeRankUp>("rank: 3"));
    player.wait(3s);
    EXPECT_EQ(Ranks::getUserMilitaryData().history_size(), 3) << "the second answer does not drop the first";
    // An answer with an error counts as a refusal, whatever rank it carries.
    push(make<wire::RsePrestigeRankUp>("err: 3 rank: 9"));
    player.wait(1s);
    EXPECT_TRUE(isToldInBox("not have enough merit"));
    EXPECT_EQ(Ranks::ownRank(), 3);
}

TEST_F(Rank, KeepsANewcomerOnTheTutorialsRoad) {
    give({.exploit = 100, .prestige = 100});
    openFromMenu("militaryRank");
    WindowManager::getInstance().clear();
    TUTORIAL::_completed = false;
    Ranks::openMilitaryRankWindow();
    player.wait({});
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), player.find("promoteBtn"));
    // The taps go to places on the screen, so a refusal shows only in what stays unchanged below.
    // Even the button under the arrow is refused until the tutorial reaches its step.
    for (const char* refused : {"skillTab", "feastBtn", "exit_bt", "promoteBtn"})
        player.tapAt(player.centerOf(refused));
    EXPECT_TRUE(player.sees("rankPage"));
    EXPECT_EQ(player.find("skillTab")->alpha(), 1) << "it looks as always";
    EXPECT_EQ(WindowManager::getInstance().gameWindowCount(), 1);

    TUTORIAL::_tutorialStep = 57;
    player.tap("promoteBtn");
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), player.find("byExploit.btn"));
    // Tapped before the right button: the 1,000 credits checked below show that it did nothing.
    player.tap("byCredits.btn");
    player.tap("byExploit.btn");
    player.wait({});
    EXPECT_EQ(Ranks::ownRank(), 2) << "at once";
    expectMeans(0, 1'000);
    // The window closes by itself about four seconds after the promotion, and the two waits
    // enclose that moment.
    player.wait(3900ms);
    EXPECT_TRUE(isOpen(WindowManager::MilitaryRankWindow));
    player.wait(200ms);
    EXPECT_FALSE(isOpen(WindowManager::MilitaryRankWindow));
}

TEST_F(Rank, GainsReputationByOneFeastADay) {
    openFromMenu("militaryRank");
    tap({"feastBtn", "feast1.joinBtn"});
    EXPECT_TRUE(isToldInBox("not have enough metal"));
    give({.metal = 2'000});
    tap({"feast1.joinBtn"});
    EXPECT_TRUE(isTold("earned you 40 reputation"));
    expectWealth(1'000, 0, 2'000);
    EXPECT_EQ(textOf("countLine"), "VIP 0: 0 of 1 feasts left");
    player.wait(2s);
    // About two seconds of the day's wait have passed; leaving out the last digit allows for a few
    // more.
    EXPECT_THAT(textOf("timeLine"), HasSubstr("23h59m5"));
    tap({"feast3.joinBtn"});
    EXPECT_TRUE(isToldInBox("all of today's feasts"));
    tap({"exit_bt"});
    EXPECT_EQ(textOf("rankPage.reputation"), "40/100");

    tap({"exit_bt"});
    // Puts the start of the period so far back that ten seconds are left, which the wait below
    // outlasts.
    record().mutable_career()->set_feasts_began(server::unixTime() - feastPeriod + 10);
    openFromMenu("militaryRank");
    tap({"feastBtn"});
    player.wait(12s);
    EXPECT_EQ(textOf("timeLine"), "");
    EXPECT_EQ(textOf("countLine"), "VIP 0: 0 of 1 feasts left") << "until the rank is looked at again";
    tap({"exit_bt", "exit_bt"});
    openFromMenu("militaryRank");
    tap({"feastBtn", "feast3.joinBtn"});
    // The first feast gave 40 and this one 300. It is paid for with 40 credits, not with metal.
    EXPECT_EQ(Ranks::reputation, 340);
    expectMeans(0, 960);
}

TEST_F(Rank, SellsAsManyTowersAsItAllows) {
    server::findBuilding(record(), 1)->set_level(3);
    // One merit short of the price, yet the first refusal below speaks of the rank: the limit is
    // looked at before the merit.
    serveAs(8, 9'999);
    openFromMenu("militaryRank");
    tap({"shopTab", "goods.card1.picture"});
    EXPECT_TRUE(reads("Decoy Mortar Tower\nPrice: 10,000 merit"));
    tap({"goods.card1.buyBtn"});
    EXPECT_TRUE(isToldInBox("rank allows no more"));
    tap({"goods.card0.buyBtn"});
    EXPECT_TRUE(isToldInBox("not have enough merit"));
    give({.exploit = 10'001});
    EXPECT_EQ(textOf("exploitLine"), "Merit: 20,000");

    tap({"goods.card0.buyBtn"});
    // Stops the test here if there is no building, since the next lines reach through the pointer.
    ASSERT_TRUE(GLOBAL::_newBuilding);
    EXPECT_FALSE(isOpen(WindowManager::MilitaryRankWindow));
    const platform::Point grip = GMainDisplay::mapToStage(GLOBAL::_newBuilding->footprintCentre());
    player.drag(grip, GMainDisplay::mapToStage(GRID::ToISO({-300, 60})));
    // Merely choosing a tower does not finish the purchase: it is dragged to a free place and
    // confirmed on its bar, and only then looked for in the record.
    player.tapAt(GMainDisplay::mapToStage(GLOBAL::_newBuilding->moveBar()->okBounds().center()));
    player.wait(3s);
    EXPECT_TRUE(server::findBuilding(record(), BuildingType::MeritGunTurret));
    // 9,999 and 10,001 make 20,000, less the 10,000 of one tower.
    expectMeans(10'000, 1'000);

    openFromMenu("militaryRank");
    tap({"shopTab"});
    EXPECT_EQ(textOf("goods.card0.count"), "1/1");
    tap({"goods.card0.buyBtn"});
    EXPECT_TRUE(isToldInBox("rank allows no more"));
}

} // namespace
