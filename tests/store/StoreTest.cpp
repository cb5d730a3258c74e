// The store's window and the speed-up, played against the server.

#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "buildings/BuildingBase.h"
#include "core/global/Fights.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/social/Velmar.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StoreGoods.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "server/base/Buildings.h"
#include "store/AtTheStore.h"
#include "support/StarterBase.h"

using namespace std::chrono_literals;

namespace {

class Store : public AtTheStore {
protected:
    // The window is opened if it is not open yet, so a test can choose several times in a row.
    // Cards above 3 lie outside the first view and are dragged into it; the wait lets the list
    // settle before the tap.
    void choose(std::string_view tab, int card) {
        if (!isOpen(WindowManager::ShopWindow))
            openFromMenu("shop");
        tap({tab});
        if (card > 3)
            player.drag({800, 300}, {150, 300});
        player.wait(2s);
        tap({"goods.card" + std::to_string(card)});
    }
    void buyAndLeave() { tap({"buyBtn", "rightBtn", "exit_bt"}); }
    // The level follows from the credits bought, and 500 make VIP 2. The reload is needed because
    // the change is made in the server's record, which the running game has not read.
    void becomeVip2() {
        record().set_credits_bought(500);
        reload();
    }
};

// The pack is half of the 10,000 that the stores hold: 2,000 + 5,000 = 7,000 for 15 credits. After
// that another 5,000 would not fit, so the card is closed. The second purchase fills the other
// store up to its 10,000.
TEST_F(Store, SellsPacksAtThePriceThatItShows) {
    choose("tab1", 2);
    EXPECT_EQ(textOf("description"), "Delivers 5,000 metal to your stores at once.");
    EXPECT_EQ(textOf("cost.price"), "15");
    tap({"buyBtn"});
    EXPECT_EQ(textOf("title"), "Metal delivered");
    tap({"rightBtn"});
    expectWealth(985, 7'000, 2'000);
    EXPECT_EQ(textOf("goods.card2.soldOut"), "Unavailable");

    choose("tab2", 3);
    buyAndLeave();
    expectWealth(970, 7'000, 10'000);
    // Up to here the game could show its own reckoning; after a reload the numbers come from the
    // server.
    reload();
    expectWealth(970, 7'000, 10'000);
}

// Two goods at 50 leave 900 credits. One step of each gives the 1,200 by 960 map and stores of
// 10,000 × 1.1 = 11,000.
TEST_F(Store, WidensTheBorderAndPacksTheStoresForGood) {
    choose("tab3", 3);
    tap({"buyBtn", "rightBtn"});
    EXPECT_EQ(textOf("goods.card3.cost.price"), "100") << "the second step";
    choose("tab3", 2);
    buyAndLeave();

    // The first round checks the game as it runs, the second the same base loaded again.
    for (int load = 0; load < 2; ++load, reload()) {
        expectWealth(900, 2'000, 2'000);
        EXPECT_THAT(std::tuple(GLOBAL::_mapWidth, GLOBAL::_mapHeight, BASE::_resources.r1max),
                    FieldsAre(1200, 960, 11'000));
    }
}

TEST_F(Store, RaisesAllWalls) {
    server::findBuilding(record(), FirstWall)->set_level(2);
    reload();
    choose("tab3", 5);
    // The price is read off the window before the purchase, and exactly this sum must be gone
    // afterwards.
    const int price = std::stoi(textOf("cost.price"));
    buyAndLeave();

    for (int load = 0; load < 2; ++load, reload()) {
        EXPECT_THAT(BASE::getBuildingsByType(BuildingType::Wall), Each(Pointee(Field(&BuildingBase::_lvl, 3))));
        expectWealth(1'000 - price, 2'000, 2'000);
        // The game and the server count the points for the walls separately, and must come to the
        // same number.
        EXPECT_EQ(BASE::_basePoints, record().points());
    }
}

TEST_F(Store, LaysAGroundForVipsUntilItRunsOut) {
    choose("tab3", 0);
    EXPECT_EQ(textOf("obstacle"), "Your VIP level is too low");
    EXPECT_FALSE(canTap("buyBtn"));

    becomeVip2();
    choose("tab3", 0);
    tap({"buyBtn", "rightBtn", "goods.card1"});
    EXPECT_EQ(GLOBAL::pveGround, 1);
    // A ground lasts 72 hours. The text stops before the last digit, which leaves ten seconds for
    // the taps since the purchase.
    EXPECT_THAT(textOf("wait"), StartsWith("Ends in 71:59:5")) << "the desert waits for the ice";
    EXPECT_FALSE(canTap("buyBtn"));

    reload();
    EXPECT_EQ(GLOBAL::pveGround, 1);
    // The ground must end while the game runs, without a reload. It can then be bought again, and
    // twice 120 leaves 760.
    skip(72h);
    EXPECT_EQ(GLOBAL::pveGround, 0);
    choose("tab3", 0);
    buyAndLeave();
    expectWealth(760, 2'000, 2'000);
}

// The game's end of protection is compared with the server's, as the boost could make them differ.
// The last part keeps the window open while the time passes, so the button has to come back by
// itself.
TEST_F(Store, SellsABoostAgainOnlyOnceItHasRunOut) {
    choose("tab2", 0);
    tap({"buyBtn", "exit_bt"});
    EXPECT_THAT(record().base().buffs(), ElementsAre(testing::Property(&wire::AvailableBuff::type, 2)));
    EXPECT_EQ(BASE::_isProtected, record().base().protected_until());

    reload();
    choose("tab2", 0);
    EXPECT_FALSE(canTap("buyBtn"));
    skip(24h);
    EXPECT_TRUE(canTap("buyBtn"));
    EXPECT_EQ(textOf("cost.price"), "60");
}

// The good costs 50, so 49 is the nearest miss. The button that usually confirms leads to the
// top-up window, and nothing is charged on the way.
TEST_F(Store, OffersATopUpForWhatIsTooDear) {
    record().set_credits(49);
    reload();
    choose("tab3", 3);
    tap({"buyBtn"});
    EXPECT_EQ(textOf("rightBtnTf"), "Get Credits");
    tap({"rightBtn"});
    EXPECT_TRUE(isOpen(WindowManager::Chongzhi_new));
    expectWealth(49, 2'000, 2'000);
}

// The answer carries an error but no type, so the window cannot look up the good by it and still
// has to show the message.
TEST_F(Store, TellsOfARefusalThatDoesNotNameTheGood) {
    server.answers().set<wire::RcePurchase>(
        [](server::Session& line, const wire::RcePurchase&) { line.send(make<wire::RsePurchase>("error: 36")); });
    choose("tab3", 3);
    tap({"buyBtn"});
    EXPECT_EQ(textOf("info"), Locales::Get("qv_purchase_error36"));
    expectWealth(1'000, 2'000, 2'000);
}

// The 45 credits lie between the member's price of 40 and the list price of 50. Testing against
// the list price, before sending or on the answer, would lose the purchase; 45 - 40 leaves the 5
// expected.
TEST_F(Store, AppliesWhatTheServerSoldToAMemberWhoLacksTheListPrice) {
    Velmar::velmarlock = true;
    Velmar::getInstance().velmarLevel = 1;
    BASE::setCredit(45);
    std::string sentPrice;
    server.answers().set<wire::RcePurchase>([&](server::Session& line, const wire::RcePurchase& request) {
        sentPrice = request.credit();
        // A save begins between the request and its answer. It must not keep the good from being
        // applied, as the server has already sold it.
        BASE::_saving = true;
        line.send(make<wire::RsePurchase>("type: 'ENL' credit: '5'"));
    });
    choose("tab3", 3);
    EXPECT_EQ(textOf("cost.price"), "40");
    EXPECT_THAT((std::pair{textOf("goods.card3.cost.price"), textOf("goods.card3.members.price")}), Pair("50", "40"));
    tap({"buyBtn"});
    EXPECT_EQ(sentPrice, "40");
    EXPECT_THAT(std::tuple(GLOBAL::_mapWidth, BASE::_credits, BASE::_resources.r1), FieldsAre(1200, 5, 2'000));
}

// The cards close up: the half pack, elsewhere card 2, moves to the first place and leaves no gap
// behind.
TEST_F(Store, LeavesOutWhatTheCatalogueLacks) {
    STORE::Data({{"BR12", {}}}, {});
    openFromMenu("shop");
    EXPECT_EQ(textOf("goods.card0.title"), "50% Metal");
    EXPECT_FALSE(player.sees("goods.card1"));
}

// The callback must stay silent in the first two attempts, one during a save and one with 4
// credits. The third puts one turret into storage, and the game's credits stay at 1,000.
TEST_F(Store, ChecksAPurchaseThatTheServerHasNotSeen) {
    int done = 0;
    const auto buyTurret = [&] {
        STORE::Purchase(StoreItemMd::CreateBuildBuildingInstant(BuildingType::GunTurret), [&] { ++done; });
    };
    BASE::_saving = true;
    buyTurret();
    BASE::_saving = false;
    BASE::_credits = 4;
    buyTurret();
    EXPECT_EQ(done, 0);

    BASE::_credits = 1'000;
    buyTurret();
    EXPECT_THAT(std::tuple(done, BASE::BuildingStorageCount(BuildingType::GunTurret), BASE::_credits),
                FieldsAre(1, 1, 1'000));
}

// Two hours cost 25, so 975 remain. Level and countdown are checked together, since a raised level
// with time left would be a job half finished.
TEST_F(Store, FinishesAnUpgradeForThePriceThatItShows) {
    server::findBuilding(record(), Factory)->set_work_left(7'200);
    reload();
    const int level = BASE::getBuilding(Factory)->_lvl;
    STORE::QuickSpeedup(*BASE::getBuilding(Factory));
    player.waitFor("finishBtn");
    EXPECT_EQ(textOf("cashTf"), "25");
    tap({"finishBtn"});

    for (int load = 0; load < 2; ++load, reload()) {
        EXPECT_THAT(std::tuple(BASE::getBuilding(Factory)->_lvl, BASE::getBuilding(Factory)->_countdownUpgrade),
                    FieldsAre(level + 1, 0));
        expectWealth(975, 2'000, 2'000);
    }
}

// The factory has two jobs at once, an upgrade with a day left and a repair, and the window offers
// the repair. It ends before the tap, so the button has lost its job and must not turn to the far
// dearer upgrade.
TEST_F(Store, DoesNotFinishAnUpgradeInPlaceOfTheRepairThatItOffered) {
    server::findBuilding(record(), Factory)->set_work_left(86'400);
    reload();
    BuildingBase& factory = *BASE::getBuilding(Factory);
    factory._hp = 1;
    factory._repairing = true;
    TUTORIAL::_completed = false; // so that even a short repair is offered, not finished at once
    STORE::QuickSpeedup(factory);
    TUTORIAL::_completed = true;
    player.waitFor("finishBtn");
    factory.Repaired();
    tap({"finishBtn"});
    EXPECT_TRUE(factory.isUpgrading());
    expectWealth(1'000, 2'000, 2'000);
}

// With 290 seconds left the work is within the free 300. On the platform named here the window
// asks first, and declining leaves the upgrade running; elsewhere it is done at once and costs
// nothing.
TEST_F(Store, FinishesTheLastMinutesWithoutAskingButOnOnePlatform) {
    server::findBuilding(record(), Factory)->set_work_left(290);
    reload();
    // This is a reference into the running configuration, so the assignments below take effect
    // without a reload.
    std::string& platform = GLOBAL::_mainLoader->cfg->platform;
    platform = "drelk";
    STORE::QuickSpeedup(*BASE::getBuilding(Factory));
    tap({"leftBtn"});
    EXPECT_TRUE(BASE::getBuilding(Factory)->isUpgrading());

    platform.clear();
    STORE::QuickSpeedup(*BASE::getBuilding(Factory));
    player.wait(1s);
    EXPECT_FALSE(BASE::getBuilding(Factory)->isUpgrading());
    expectWealth(1'000, 2'000, 2'000);
}

} // namespace
