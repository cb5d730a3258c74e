/*
 * Buys from the shop with daily limits and checks the count left, the price shown and the goods
 * delivered. The server has the last word: the window sends an order and changes its counts by the
 * answer. Slow, refused and unrequested answers are therefore tried as well as the plain purchase.
 */
#include "features/ranks/RankRecords.h"
#include "features/store/NewShop.h"
#include "features/store/rules/ShopRules.h"
#include "store/AtTheStore.h"

using namespace std::chrono_literals;

namespace {

using Bargains = AtTheStore;

TEST_F(Bargains, SellSoManyADayAtTheTotalThatShows) {
    tap({"newShopIcon"});
    EXPECT_THAT(std::tuple(textOf("card0.cell1.name"), textOf("card0.cell1.left"), textOf("card0.cell1.discount.text")),
                FieldsAre("Supply Drop", "Left today: 5", "-20%"));
    EXPECT_FALSE(player.sees("card0.cell2.left") || player.sees("card0.cell2.discount"));

    // Five taps would raise the count from 1 to 6, but it stops at the 5 left today. At 20 credits
    // each the total is 100.
    tap({"card0.cell1", "moreBtn", "moreBtn", "moreBtn", "moreBtn", "moreBtn"});
    EXPECT_THAT(std::pair(textOf("count"), textOf("total")), Pair("5", "100"));
    tap({"buyBtn"});
    EXPECT_TRUE(isTold("Bought"));
    EXPECT_EQ(textOf("credits"), "900");
    expectInBag(SupplyDrop, 5);

    reload();
    expectWealth(900, 2'000, 2'000);
    tap({"newShopIcon", "card0.cell1"});
    EXPECT_FALSE(canTap("buyBtn"));
    tap({"cancelBtn", "exit_bt"});
    skip(24h);
    tap({"newShopIcon"});
    EXPECT_EQ(textOf("card0.cell1.left"), "Left today: 5");
}

TEST_F(Bargains, CountDownTheGoodThatWasBoughtOfTwoWithOneItem) {
    give({.exploit = 500});
    tap({"newShopIcon"});
    player.drag({700, 300}, {600, 300});
    player.wait(1s);
    // Both goods sell item 10003, this one for exploit. The answer must lower the good that was
    // ordered, so the other still has 3 left.
    tap({"card8.cell2", "buyBtn"});
    EXPECT_THAT(std::pair(textOf("card8.cell2.name"), textOf("card8.cell2.left")), Pair("Storm Order", "Left today: 0"));
    tap({"prevBtn"});
    EXPECT_THAT(std::pair(textOf("card1.cell2.name"), textOf("card1.cell2.left")), Pair("Storm Order", "Left today: 3"));
    EXPECT_EQ(MilitaryRankManager::exploit, 100);

    push(make<wire::RseNewStoreOp>("opType: 2 goodinfo { itemid: 10003 leftcnt: 1 }"));
    EXPECT_EQ(textOf("card1.cell2.left"), "Left today: 1") << "without a request, the item decides";
}

TEST_F(Bargains, LeaveItToTheServerToRefuse) {
    // Five at 500 make 2,500, more than the 1,000 credits in hand. The total turns red, but the
    // order can still be sent.
    tap({"newShopIcon", "card3.cell1", "moreBtn", "moreBtn", "moreBtn", "moreBtn"});
    EXPECT_EQ(textOf("total"), "2,500");
    EXPECT_EQ(player.get<platform::TextField>("total").format().color.rgb, 0xff0000u);
    tap({"buyBtn"});
    EXPECT_TRUE(isTold("cannot afford"));
    EXPECT_EQ(textOf("card3.cell1.left"), "Left today: 20");
    expectWealth(1'000, 2'000, 2'000);
}

TEST_F(Bargains, AreOpenedAndSoldOnceHoweverLateTheAnswerComes) {
    int opened = 0, sold = 0;
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* order = dynamic_cast<const wire::RceNewStoreOp*>(&request))
            ++(order->optype() == int(ShopOperation::Open) ? opened : sold);
    };
    server.mischief.delay = 2s;
    const auto tapTwice = [this](const char* name) {
        // Keeps the place before tapping, so the second tap lands there whatever the window has
        // done since. It comes after one second, while the answer takes at least two.
        const platform::Point place = player.centerOf(name);
        player.tapAt(place);
        player.wait(1s);
        player.tapAt(place);
        player.wait(4s);
    };
    tapTwice("newShopIcon");
    tap({"card0.cell1"});
    tapTwice("buyBtn");
    EXPECT_EQ(std::pair(opened, sold), std::pair(1, 1));
    expectInBag(SupplyDrop, 1);
}

TEST_F(Bargains, MayBeEmptyOrClosed) {
    // An opening without goods is a valid answer and shows a text in place of the shelves.
    push(make<wire::RseNewStoreOp>("opType: 1"));
    EXPECT_EQ(textOf("empty"), "The shelves are bare today.");
    tap({"exit_bt"});

    GLOBAL::_displayAlwaysVIPLv = 3;
    NewShop::showNewShopWindow();
    EXPECT_TRUE(isTold("Closed at this hour"));
    EXPECT_FALSE(isOpen(WindowManager::ShopNewWindow));
}

} // namespace
