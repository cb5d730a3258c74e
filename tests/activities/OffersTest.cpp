/*
 * Buys and claims the paid offers through their windows, then checks buttons, credits and bag
 * after each step. Top-ups are credited straight on the server session and reach the client during
 * the wait that follows, so a check made without that wait could read old values. Most of the
 * credit sums are running totals, in which each claim and each purchase counts.
 */
#include "activities/AtTheFair.h"
#include "buildings/ExtraBuildings.h"
#include "buildings/rules/BuildingType.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/global/Wealth.h"
#include "features/activities/TopUpRewards.h"
#include "server/store/TopUps.h"

using namespace std::chrono_literals;

namespace {

class Offers : public AtTheFair {
protected:
    // The change goes through the session's change call rather than a payment in the client; the
    // wait gives the news time to arrive.
    void topUp(int credits) {
        session().change([&] { server::creditTopUp(session(), {.credits = credits}); });
        player.wait(1s);
    }
    void openWindow(WindowManager::Name name) {
        WindowManager::getInstance().openWindow(name);
        player.wait(1s);
    }
};

} // namespace

TEST_F(Offers, TheFirstTopUpBringsWhatItsPanelShows) {
    tap({"mainMenuBtn", "tab0", "firstPay"});
    tap({"btn_play"});
    EXPECT_TRUE(isOpen(WindowManager::Chongzhi_new));
    tap({"firstPayBtn", "btn_play"}); // there and back
    EXPECT_FALSE(isOpen(WindowManager::DYInnerActivityWindow));
    topUp(100);
    tap({"firstPayBtn", "btn_play"});
    EXPECT_TRUE(isTold("welcome gift"));
    EXPECT_THAT(std::tuple(textOf("txt_btnplay"), canTap("btn_play")), FieldsAre("Collected", false));
    for (const auto& [item, count] :
         std::map<int, int>{{MegaTankCard, 1}, {30115, 1}, {30122, 2}, {DrawTicket, 5}, {StormOrder, 2}})
        expectInBag(item, count);

    // Sets back only the client's status, which makes the button work again although the gift is
    // gone. The second claim must be refused, close the window and leave one card in the bag.
    GlobalReference::setFirstPayStatus(2);
    tap({"btn_play"});
    EXPECT_THAT(hearAssistant(), HasSubstr("already drawn"));
    EXPECT_FALSE(isOpen(WindowManager::DYInnerActivityWindow));
    expectInBag(MegaTankCard, 1);
}

TEST_F(Offers, AMonthCardPaysOnceADayAndCanBeRenewedInItsLastWeek) {
    open(ACTIVITY_TYPE_MONTHCARD);
    EXPECT_FALSE(canTap("getBtn"));
    tap({"buyBtn"});
    tap({"rightBtn"});
    EXPECT_EQ(textOf("LONGTEXTWINDOW.title"), Locales::Get("monthCard_buySucc"));
    WindowManager::getInstance().closeWindow(WindowManager::LONG_TEXT_WINDOW);
    tap({"getBtn"});
    EXPECT_THAT(std::tuple(textOf("leftTime_txt"), canTap("buyBtn"), canTap("getBtn")), FieldsAre("30d", false, false));
    expectWealth(1'330, 2'000, 2'000);

    // After 22 days 8 of the 30 are left and renewal is still shut; one day later 7 are left and
    // it opens. Both rounds also claim, and the two claims of 30 credits lift 1,330 to 1,390.
    for (const auto& [later, mayRenew] : {std::pair(22 * 24h, false), std::pair(24h, true)}) {
        skip(later);
        open(ACTIVITY_TYPE_MONTHCARD);
        EXPECT_EQ(canTap("buyBtn"), mayRenew);
        tap({"getBtn"});
    }
    EXPECT_EQ(BASE::_credits, 1'390);
}

TEST_F(Offers, ALargeTopUpEarnsARebateEveryDay) {
    int changes = 0;
    GlobalReference::dispatcher.addEventListener(GameEvent::SINGLE_PAY_VALUE_CHANGED, [&changes] { ++changes; });
    EXPECT_TRUE(GlobalReference::shouldShowSinglePayIcon());
    openWindow(WindowManager::QVSinglePay);
    // 500 is too small for the offer, so the button goes on asking for a top-up; the 1,000 after
    // it turns the button into a claim.
    topUp(500);
    EXPECT_EQ(textOf("playBtn_tf"), "Top up");
    topUp(1'000);
    tap({"playBtn"});
    EXPECT_EQ(hearAssistant(), "Your rebate of 60 credits has been paid.");
    EXPECT_EQ(changes, 2) << "its end, and the last claim";
    // An hour short of a full day the claim stays shut and the text counts down. The next hour
    // opens it, so the wait runs from the last claim.
    skip(23h);
    EXPECT_THAT(std::tuple(canTap("playBtn"), textOf("choose_level_txt")),
                FieldsAre(false, HasSubstr("Next rebate in 59m")));
    skip(1h);
    EXPECT_EQ(textOf("choose_level_txt"), "60 credits are waiting. Full days left: 5.");
    tap({"playBtn"});
    hearAssistant();
    // The sum is 1,000 at the start, 1,500 topped up, the pack's 50 and two rebates of 60.
    EXPECT_EQ(BASE::_credits, 2'670) << "the larger pack has brought 50 of its own";
    skip(6 * 24h);
    reload();
    openWindow(WindowManager::QVSinglePay);
    EXPECT_THAT(std::pair(textOf("playBtn_tf"), canTap("playBtn")), Pair("Top up", true)) << "it runs this week too";
}

using TowerShop = AtTheControls;

// Runs on the plain controls fixture, without the fair. Closing the question costs nothing, while
// agreeing takes 1,500 credits and raises the limit by 2. The second attempt is refused, so the
// final balance shows exactly one payment.
TEST_F(TowerShop, RaisesTheLimitOnce) {
    startAsVeteran();
    player.wait(2s);
    const std::int64_t credits = BASE::_credits;
    WindowManager::getInstance().openWindow(WindowManager::QVTowerShop);
    player.wait(1s);
    tap({"btn_buy", "close_btn"});
    EXPECT_EQ(BASE::_credits, credits);
    tap({"btn_buy", "rightBtn"});
    EXPECT_THAT(textOf("info"), HasSubstr("2 more Golden Guns"));
    EXPECT_FALSE(isOpen(WindowManager::QVTowerShop));
    EXPECT_EQ(GlobalReference::getBldExtraLimit(numberOf(BuildingType::GoldenGun)), 2);

    tap({"rightBtn"});
    WindowManager::getInstance().openWindow(WindowManager::QVTowerShop);
    tap({"btn_buy", "rightBtn"});
    EXPECT_THAT(textOf("info"), HasSubstr("none of these left"));
    EXPECT_EQ(BASE::_credits, credits - 1'500);
}
