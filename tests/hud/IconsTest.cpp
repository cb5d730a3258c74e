// The event icons and the main menu.

#include "base/rules/LevelGifts.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/ViewControl.h"
#include "core/global/Switches.h"
#include "core/global/TutorialProgress.h"
#include "features/activities/MonthCard.h"
#include "features/activities/OnlineAward.h"
#include "features/activities/TopUpRewards.h"
#include "features/social/DailyGifts.h"
#include "features/social/NoticeData.h"
#include "features/store/NewShop.h"
#include "features/tutorial/ArrowTarget.h"
#include "game/menu/MenuEntries.h"
#include "game/menu/Wnd_UI.h"
#include "hud/WithHud.h"
#include "launcher/GlobalConfig.h"
#include "platform/device/Device.h"
#include "platform/layout/Layouts.h"
#include "social.pb.h"
#include "tutorial.pb.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

class Icons : public WithHud {
protected:
    Icons() {
        // Building 1 is the barracks that the menu tests work with. There is no airfield, and they
        // rely on that too.
        enterHome(std::string(centre) + "buildingdata { id: 1 t: 29 l: 1 X: 200 Y: 0 }");
        // All five level gifts are claimed and no daily one is there, so the gift icon stays away
        // until a test gives it a reason.
        BASE::levelGiftflag = "11111";
        BASE::dailyGiftData = nullptr;
    }

    // The three share one place, and which of them gets it is settled in the update, so that has
    // to come first. A result with two names would mean that they overlap.
    std::vector<std::string> rewardSlot() {
        MainUIs::Update();
        return seenOf({"onlinerewardIcon", "giftIcon", "monthCardIcon"});
    }
    static void offerOnlineReward(int seconds) {
        const auto award = make<wire::LuckyOnlineInfo>("countDown: " + std::to_string(seconds));
        GlobalReference::setOnlineAwardInfo(&award);
    }
    // An icon scrolled out of the row still counts as seen, so its centre must also lie within the
    // row's frame. The first check has to come first, as there is no centre to ask for without an
    // icon.
    bool isInView(const char* icon) {
        return player.sees(icon) && player.get("container").boundsIn(player.stage()).contains(player.centerOf(icon));
    }
};

TEST(LevelGifts, WaitFromTheirLevelOnUntilTheyAreClaimed) {
    const struct {
        // The flags are read from the right, with 0 for a gift not yet claimed. "11110" at level 3
        // leaves the first gift. At level 8 three are reached, and "00001" has claimed one, which
        // leaves 2. Flags missing from a short string count as unclaimed, so "1" gives the same.
        const char* flags;
        int level, pending;
    } cases[] = {{"11110", 3, 1}, {"00000", 20, 5}, {"00000", 7, 2}, {"00001", 8, 2}, {"1", 8, 2}, {"11111", 50, 0}};
    for (const auto& [flags, level, pending] : cases)
        EXPECT_EQ(pendingLevelGifts(flags, level), pending) << flags << " at " << level;
}

TEST_F(Icons, TheOnlineRewardGoesBeforeAGiftAndAGiftBeforeTheMonthCard) {
    GlobalReference::setOnlineAwardInfo(nullptr);
    // The month card has the lowest rank and stays due throughout, so each step above it shows
    // that the higher one pushes it out.
    GlobalReference::monthCardOpen = GlobalReference::todayFirstLogin = true;
    EXPECT_THAT(rewardSlot(), ElementsAre("monthCardIcon"));
    BASE::levelGiftflag = "11110";
    EXPECT_THAT(rewardSlot(), ElementsAre("giftIcon"));
    offerOnlineReward(59);
    EXPECT_THAT(rewardSlot(), ElementsAre("onlinerewardIcon"));
    GlobalReference::setOnlineAwardInfo(nullptr);
    // Looks without an update in between: taking the reward away has to renew the place itself.
    EXPECT_TRUE(player.sees("giftIcon")) << "at once";

    BASE::levelGiftflag = "11111";
    rewardSlot();
    // Once looked at, the card's icon goes away. It comes back below when there is a reward to
    // collect.
    player.tap("monthCardIcon");
    WindowManager::getInstance().clear();
    POPUPS::Setup();
    EXPECT_THAT(rewardSlot(), IsEmpty());
    GlobalReference::canGetMonthCardReward = true;
    EXPECT_THAT(rewardSlot(), ElementsAre("monthCardIcon"));
}

TEST_F(Icons, TheColumnClosesUpWithoutTheNewShop) {
    BASE::friendGiftNum = 1;
    GLOBAL::_displayAlwaysVIPLv = 0;
    GLOBAL::_drelkWenhuashu = false;
    // Gives the heights of the two icons under the shop's, with or without it.
    const auto heights = [this](bool hasShop) {
        GLOBAL::_openNewStore = hasShop;
        MainUIs::Update();
        MainUIs::Update();
        return std::pair(player.centerOf("InneractivityIcon").y, player.centerOf("giftIcon").y);
    };
    const auto withShop = heights(true);
    const double top = player.centerOf("newShopIcon").y;
    // Each icon moves up to where the one above it stood. With the shop at 100 and the others at
    // 170 and 240, they would go to 100 and 170.
    EXPECT_THAT(heights(false), Pair(top, withShop.first));
    EXPECT_EQ(heights(true), withShop);
}

TEST_F(Icons, TheOnlineRewardCountsDownAndIsAskedForOnlyWhenItIsDue) {
    // The server takes this request and never answers, so that the wait at the end has to give up
    // by itself.
    server.mischief.ignored.insert(wire::RceLuckyOnlineAward::descriptor());
    offerOnlineReward(59);
    // The 59 seconds sent are shown as a full minute. The 62 seconds waited below are enough for
    // both.
    EXPECT_EQ(textOf("onlinerewardIcon.time_tf"), "00:01:00");
    player.tap("onlinerewardIcon");
    EXPECT_THAT(textOf("tipTxt"), HasSubstr("will be yours in"));
    // A tap before the time is up explains and must not bother the server.
    EXPECT_THAT(sent<wire::RceLuckyOnlineAward>(), IsEmpty());

    player.wait(62s);
    EXPECT_EQ(textOf("onlinerewardIcon.time_tf"), "Collect");
    player.tap("onlinerewardIcon");
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    // The waiting sign has to give up within this time, or a lost answer would block the player
    // for good.
    player.wait(21s);
    EXPECT_FALSE(player.sees("WAITING_MOVIE")) << "the answer was lost";
}

TEST_F(Icons, TheWaitsForChatAndTargetsEndIfTheirAnswersAreLost) {
    server.mischief.ignored.insert({wire::RceChatOpen::descriptor(), wire::RceNewTask::descriptor()});
    // Each button with the sign it puts up while it waits for its answer.
    for (const auto& [button, wait] : {std::pair{"chatBtn", "WAITING_MOVIE"}, {"freshBtn", "waitPanel"}}) {
        player.tap(button);
        EXPECT_TRUE(player.sees(wait));
        player.wait(21s);
        EXPECT_FALSE(player.sees(wait));
        // What the button opened may outlast the wait and would lie over the next button.
        if (player.sees("close_btn"))
            player.tap("close_btn");
    }
}

TEST_F(Icons, TheHornShowsANoticeOnceAndFollowsOnlyLinksToTheWeb) {
    // One link to a file and one to the web. Both are tapped, and only the second may reach the
    // device.
    for (const std::string link : {"file:///etc/passwd", "https://example.org/news"}) {
        // A new notice each time, marked as new, since the horn goes away once it has been read.
        NoticeData::getInstance() = {"<a href='" + link + "'>Read all about it</a>", 2, 77, true};
        ViewControl::tell(ViewControl::STANDINGCHANGE);
        player.tap("laba");
        EXPECT_FALSE(player.sees("laba"));
        // A point just inside the upper left corner of the text, where the link's words begin.
        player.tapAt(player.get("gonggaoWindow.info").localToGlobal({30, 10}));
        player.tap("close_btn");
    }
    EXPECT_THAT(Device::openedAddresses(), ElementsAre("https://example.org/news"));
    // Opening the notice is reported both times, whatever its link, and carries the notice's own
    // time, 77.
    ASSERT_THAT(sent<wire::RceOpenMsg>(), SizeIs(2));
    EXPECT_EQ(sent<wire::RceOpenMsg>()[0].noticetime(), 77);
}

using Menu = Icons;

TEST_F(Menu, EveryIconHasACaptionAndAPictureOfItsOwn) {
    std::vector<ImagePtr> pictures;
    for (int tab = 0; tab < menuTabCount; ++tab) {
        for (const MenuEntry& entry : menuEntriesOf(tab)) {
            EXPECT_THAT(entry.caption(), Not(IsEmpty())) << entry.name;
            const ImagePtr picture = Layouts::make("ui_" + std::string(entry.name))->snapshot().image;
            // Compared with all the pictures before it, so each pair is looked at once. More than
            // a tenth of the pixels must differ, which a shared placeholder would not manage.
            for (const ImagePtr& other : pictures)
                EXPECT_GT(harness::difference(*picture, *other), 0.1) << entry.name;
            pictures.push_back(picture);
        }
    }
    // Without any entries the loops above would check nothing and pass.
    EXPECT_THAT(pictures, Not(IsEmpty()));
}

TEST_F(Menu, AnIconClosesItAndOpensItsFeature) {
    player.tap("mainMenuBtn");
    player.tap("build");
    EXPECT_FALSE(Wnd_UI::open());
    EXPECT_TRUE(isOpen(WindowManager::BuildingWindow));
}

TEST_F(Menu, OffersWhatWasOnOfferWhenItOpened) {
    GlobalReference::setFirstPayStatus(0);
    player.tap("mainMenuBtn");
    // Changed while the menu is open, which must go on showing what it had gathered when it
    // opened. Showing it anew takes in the change.
    GlobalReference::setFirstPayStatus(1);
    player.tap("tab0");
    // "build" belongs to another tab; its absence proves that the tab has really changed.
    EXPECT_THAT(seenOf({"gift", "firstPay", "build"}), ElementsAre("gift"));
    Wnd_UI::show();
    player.tap("tab0");
    player.savePicture("hud_menu_offers");
    EXPECT_THAT(seenOf({"gift", "firstPay", "preArrow"}), ElementsAre("gift", "firstPay"));
}

TEST_F(Menu, ALongRowRestsAtItsRightEndAndADragOpensNothing) {
    // Adds one icon, which makes the row one longer than its frame.
    GlobalConfig::SuperHeroSwtich = true;
    player.tap("mainMenuBtn");
    EXPECT_TRUE(isInView("hero"));
    EXPECT_FALSE(isInView("friend"));

    const Point start = player.centerOf("bag");
    // Begins on an icon, to make sure that letting go after a drag does not count as a tap on it.
    // The menu would have closed then.
    player.drag(start, start + Point{300, 0});
    player.wait(600ms);
    ASSERT_TRUE(Wnd_UI::open());
    // The finger went 300 but the row only 96, the width of one icon, as it stops at its end.
    EXPECT_EQ(player.centerOf("bag").x, start.x + 96) << "one icon was out of view";

    // One tap is enough to get back. The others must not push the row past its resting place.
    for (int taps = 0; taps < 3; ++taps)
        player.tap("preArrow");
    player.wait(600ms);
    EXPECT_EQ(player.centerOf("bag"), start);
}

TEST_F(Menu, TheArmysIconsCountDownWhatTheirBuildingsWorkOn) {
    player.tap("mainMenuBtn");
    auto& barracks = *building(1).as<BuildingProducer>();
    barracks._inProduction = 1;
    // 3725 seconds are 3600 + 120 + 5, shown as 01:02:05.
    barracks._countdownProduce = 3725;
    player.tap("tab1");
    player.savePicture("hud_menu_army");
    EXPECT_EQ(textOf("barracks.time_txt"), "01:02:05");
    EXPECT_EQ(textOf("airfield.time_txt"), "");
    // The menu stays open, so the icon has to drop its time by itself within the second.
    barracks._inProduction = 0;
    player.wait(1s);
    EXPECT_EQ(textOf("barracks.time_txt"), "");
}

TEST_F(Menu, ABuildingsIconLeadsToItsWindowOrToItsCardOrToASpeedup) {
    // Opens the menu afresh for each choice, because choosing an icon closes it.
    const auto choose = [this](const char* icon) {
        WindowManager::getInstance().clear();
        player.tap("mainMenuBtn");
        player.tap("tab1");
        player.tap(icon);
    };
    choose("barracks");
    EXPECT_TRUE(isOpen(WindowManager::ZaobingWindow));
    // No airfield has been built, so its icon leads to the window for building one.
    choose("airfield");
    EXPECT_TRUE(isOpen(WindowManager::BuildingWindow));
    // An upgrade in progress comes before the building's own window: the tap now offers to finish
    // it.
    building(1)._countdownUpgrade = 7200;
    choose("barracks");
    EXPECT_FALSE(isOpen(WindowManager::ZaobingWindow));
    EXPECT_TRUE(player.sees("finishBtn"));
}

TEST_F(Menu, InTheTutorialTheArrowsWorkToo) {
    GlobalConfig::SuperHeroSwtich = true;
    TUTORIAL::_completed = false;
    TUTORIAL::_tutorialStep = 55;
    Wnd_UI::show();
    // The row opens where the lesson's icon is wanted. The arrows may move it away, but must also
    // bring it back to the very same place.
    const Point lesson = player.centerOf("militaryRank");
    player.tap("nextArrow");
    player.wait(600ms);
    EXPECT_GT(player.centerOf("militaryRank").x, lesson.x);
    player.tap("preArrow");
    player.wait(600ms);
    EXPECT_EQ(player.centerOf("militaryRank"), lesson);
}

TEST_F(Menu, InTheTutorialOnlyTheLessonsIconWorks) {
    TUTORIAL::_completed = false;
    TUTORIAL::_tutorialStep = 8;
    // At step 8 even the menu's button is refused; step 9 is the first to let it open.
    player.tap("mainMenuBtn");
    EXPECT_FALSE(Wnd_UI::open());
    TUTORIAL::_tutorialStep = 9;
    player.tap("mainMenuBtn");
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), player.find("build"));

    // The centres are worked out before the first tap. None of the three may do anything at step
    // 9, not even the icon the arrow points at: had the menu closed or changed its tab, the tap on
    // militaryRank below would throw.
    for (const Point tap : {player.centerOf("tab0"), Point{480, 200}, player.centerOf("build")})
        player.tapAt(tap);
    TUTORIAL::_tutorialStep = 10;
    // At step 10 the wrong icon is still ignored and the menu stays open, while the lesson's own
    // icon now works.
    player.tap("militaryRank");
    ASSERT_TRUE(Wnd_UI::open());
    player.tap("build");
    EXPECT_TRUE(isOpen(WindowManager::BuildingWindow));
}

} // namespace
