// Top-ups, the VIP club and its store, played against the server.

#include "base/yard/Housing.h"
#include "core/global/VipInfo.h"
#include "features/activities/TopUpRewards.h"
#include "features/store/BUY.h"
#include "features/store/PayRewardManager.h"
#include "features/store/StorePrices.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "game/hud/MainUIs.h"
#include "launcher/GMainLoader.h"
#include "launcher/web/AddressInfo.h"
#include "store/AtTheStore.h"

using namespace std::chrono_literals;

namespace {

class Vip : public AtTheStore {
protected:
    void openTopUp() {
        BUY::Show();
        player.wait(1s);
    }
    void topUp(const std::string& pack) {
        player.wait(5s);
        player.input().press(player.centerOf(pack + ".buyBtn"));
        player.input().release(player.centerOf(pack + ".buyBtn"));
        player.wait(1s);
        EXPECT_THAT(textOf("simpleInfo"), HasSubstr("no money is taken"));
        tap({"rightBtn"});
    }
    // Sets the total ever bought, not the credits to spend, and reloads so that the game learns of
    // the new level before the club opens.
    void enterClubAs(int creditsBought) {
        record().set_credits_bought(creditsBought);
        reload();
        tap({"VIPMC"});
    }
    // The loader and the window show a wait in different ways, and either one counts.
    bool isWaiting() { return GLOBAL::_mainLoader->isWaiting() || player.sees("spinner"); }
};

// The pack brings 525 credits, but only 500 count towards the level, hence 500 of 1,500 and 1,000
// missing. The purse goes from 1,000 to 1,525.
TEST_F(Vip, RisesWithEachTopUp) {
    const int housing = BASE::GetHousingCapacity();
    openTopUp();
    EXPECT_EQ(textOf("level"), "You are not a VIP yet");
    EXPECT_FALSE(player.sees("ctl_item0.reward"));
    tap({"ctl_item1.reward"});
    EXPECT_EQ(textOf("contenttf"), "Supply Drop ×2\nDraw Ticket ×2");

    topUp("ctl_item1");
    EXPECT_TRUE(isTold("525 credits have been added"));
    EXPECT_FALSE(isWaiting());
    EXPECT_THAT(std::tuple(textOf("level"), textOf("progress"), textOf("missing")),
                FieldsAre("You are VIP 2", "500/1,500", "Top up 1,000 more to reach VIP 3"));

    for (int load = 0; load < 2; ++load, reload()) {
        expectWealth(1'525, 2'000, 2'000);
        expectInBag(SupplyDrop, 2);
        EXPECT_EQ(VIPManager::getInstance().VIPLevel(), 2);
        EXPECT_EQ(VipInfo::getInstance().totalMedalsEverPay(), 500);
        EXPECT_EQ(BASE::GetHousingCapacity(), housing + 10);
        // Without a top-up only 300 seconds are free; 480 at no cost shows that the new terms have
        // reached the prices.
        EXPECT_EQ(STORE::TimeToCredits(480), 0);
        EXPECT_EQ(GlobalReference::firstPayStatus(), 2);
    }
}

// The first top-up has two rewards with their own times: the card at once, the rebate after 24
// hours. 1,000 + 100 + 20 makes 1,120, and then there is nothing left to claim.
TEST_F(Vip, RewardsTheFirstTopUpOnce) {
    const auto openRewards = [&] {
        MainUIs::UITop_->showShouchong();
        player.wait(1s);
    };
    openRewards();
    tap({"topUpBtn"});
    topUp("ctl_item0");
    tap({"exit_bt"});

    openRewards();
    EXPECT_EQ(textOf("rebate"), "Your rebate of 20 credits is due in 24 h 0 min.");
    tap({"claimBtn"});
    expectInBag(MegaTankCard, 1);
    skip(24h);
    openRewards();
    tap({"claimBtn"});
    openRewards();
    EXPECT_FALSE(canTap("claimBtn"));
    expectWealth(1'120, 2'000, 2'000);

    reload();
    openTopUp();
    topUp("ctl_item0");
    // A second top-up must not start the rewards again: the status stays 0 and the bag keeps its
    // single card.
    EXPECT_EQ(GlobalReference::firstPayStatus(), 0);
    expectInBag(MegaTankCard, 1);
}

// Without an address there is nothing to ask, so the player is told at once and no wait may be
// left open.
TEST_F(Vip, HasNoStandInStoreOnAnotherServer) {
    AddressInfo::StandInStore_Url.clear();
    openTopUp();
    tap({"ctl_item0.buyBtn"});
    EXPECT_TRUE(isTold(Locales::Get("chongzhi_noStore")));
    EXPECT_FALSE(isWaiting());
}

// With 100 credits bought the player is VIP 1, whose gift is on card 0. After the reload the
// remaining time starts with 6, for six days and some hours, and a tap changes nothing. Seven days
// later three more crates make six.
TEST_F(Vip, GivesItsGiftOnceAWeek) {
    enterClubAs(100);
    EXPECT_EQ(textOf("levels.card0.gift.state.time"), "Collect");
    tap({"levels.card1.gift"});
    EXPECT_THAT(textOf("contenttf"), StartsWith("Gift of VIP 2\nSupply Drop ×1"));
    tap({"levels.card0.gift"});
    EXPECT_THAT(textOf("info"), HasSubstr("Ration Crate ×3"));
    tap({"rightBtn"});

    enterClubAs(100);
    EXPECT_THAT(textOf("levels.card0.gift.state.time"), StartsWith("6"));
    tap({"levels.card0.gift"});
    expectInBag(RationCrate, 3);
    skip(7 * 24h);
    tap({"levels.card0.gift"});
    expectInBag(RationCrate, 6);
}

// The total lies far beyond the last level. There is no next level to point to, so its card and
// the line on what is missing must both be gone.
TEST_F(Vip, EndsAtItsTopLevel) {
    enterClubAs(123'456);
    EXPECT_THAT(std::tuple(textOf("level"), textOf("levelUp")),
                FieldsAre("VIP 10", "You have reached the highest level."));
    EXPECT_FALSE(player.sees("levels.card1"));
    tap({"topUpBtn"});
    EXPECT_FALSE(player.sees("missing"));
}

// A package that is sold leaves the list, and the next one moves up to card 0. That is checked at
// once, after opening the store again and after a reload, as each gets the list in its own way.
TEST_F(Vip, SellsEachPackageOnce) {
    enterClubAs(100);
    tap({"storeBtn"});
    EXPECT_FALSE(canTap("goods.card1.buyBtn"));
    EXPECT_EQ(textOf("goods.card0.cost.price"), "40");
    const std::string contents = "Metal ×50,000\nOil ×50,000\nHeavy Gunner ×5";
    tap({"goods.card0.gift"});
    EXPECT_THAT(textOf("contenttf"), StartsWith(contents));
    tap({"goods.card0.buyBtn"});
    EXPECT_THAT(textOf("info"), HasSubstr(contents));
    tap({"rightBtn"});
    EXPECT_THAT(std::pair(textOf("goods.card0.name"), textOf("credits")), Pair("VIP 2 Package", "960"));
    tap({"exit_bt", "storeBtn"});
    EXPECT_EQ(textOf("goods.card0.name"), "VIP 2 Package");

    enterClubAs(100);
    tap({"storeBtn"});
    EXPECT_EQ(textOf("goods.card0.name"), "VIP 2 Package");
    // 2,000 + 50,000 is far more than the stores hold, so the goods of a package are not cut to
    // the room left.
    expectWealth(960, 52'000, 52'000);
}

// The goods in the answer name no level, which reads as 0. That must not be taken for "no
// package": it can be bought, and the list is empty afterwards.
TEST_F(Vip, SellsAPackageOfLevel0LikeAnyOther) {
    enterClubAs(0);
    push(make<wire::RseVipGet>("succ: 0 goods { price: 1000 rewardoil: 5 }"));
    server.answers().set<wire::RceVipBuyGood>(
        [](server::Session& line, auto&) { line.send(make<wire::RseVipBuyGood>("succ: 0")); });
    tap({"storeBtn", "goods.card0.buyBtn", "rightBtn"});
    EXPECT_TRUE(player.sees("empty"));
}

// The lost purchase must end its wait by itself and bring the base back with the credits
// untouched. The later cases lose one question or file at a time, since each alone is enough to
// keep the packs away.
TEST_F(Vip, LeavesNobodyWaitingForAnAnswerThatIsLost) {
    enterClubAs(100);
    server.mischief.ignored = {wire::RceVipBuyGood::descriptor()};
    tap({"storeBtn", "goods.card0.buyBtn"});
    EXPECT_TRUE(isWaiting());
    player.wait(20s);
    EXPECT_FALSE(isWaiting());
    waitForBase();
    player.wait(2s);
    EXPECT_EQ(BASE::_credits, 1'000);
    tap({"close_btn"});

    // The spinner may stay in place of the packs, but the exit has to work in spite of it.
    const auto expectNoPacks = [&] {
        EXPECT_TRUE(player.sees("spinner") && !player.sees("ctl_item0"));
        tap({"exit_bt"});
        EXPECT_FALSE(isOpen(WindowManager::Chongzhi_new));
    };
    for (const wire::MessageClass* question : {wire::RceVipGet::descriptor(), wire::RceSingleRecharge::descriptor()}) {
        // The assignment replaces the whole setting, so what was ignored in the round before is
        // answered again.
        server.mischief = {.ignored = {question}};
        openTopUp();
        player.wait(30s);
        tap({"close_btn"});
        expectNoPacks();
    }
    server.mischief = {.deadPaths = {"/assets/operator/Globe_En_Items_test.xml"}};
    openTopUp();
    player.wait(30s);
    expectNoPacks();

    server.mischief = {.ignored = {wire::RceVipGet::descriptor()}};
    tap({"VIPMC"});
    player.wait(30s);
    tap({"close_btn", "topUpBtn"});
    EXPECT_TRUE(isOpen(WindowManager::QVVipClub)) << "nothing works there before the answer";
    tap({"exit_bt"});
    openTopUp();
    expectNoPacks(); // the window can be left at once
}

// Two messages carry a level, but only RseVipLevel changes the rights: after 3 and then an
// information of 6, the level in force is 3. With the function off a new level is not taken over,
// and the bonus drops from 5 to 0 though the level still reads 3.
TEST_F(Vip, IsFrozenWhileItsFunctionIsOff) {
    VIPManager& vip = VIPManager::getInstance();
    push(make<wire::RseVipLevel>("vipLevel: 3"));
    EXPECT_EQ(vip.getCapacityBuf(CapacityKind::Attack), 5);
    push(make<wire::RseVipGet>("succ: 0 viplevel: 6"));
    EXPECT_THAT(std::pair(GlobalReference::vipLv, vip.VIPLevel()), Pair(6, 3)) << "an information changes no rights";
    GlobalReference::isVipFuncOn = false;
    push(make<wire::RseVipLevel>("vipLevel: 4"));
    EXPECT_THAT(std::pair(vip.VIPLevel(), vip.getCapacityBuf(CapacityKind::Attack)), Pair(3, 0));
}

// The tiers come unsorted, and a single one counts: 499 gets that of 100, 5,000 that of 1,000,
// without the lower ones added. At 500 the tier holds just a unit with count 0, so the list is
// empty and does not fall back to the tier below. Credits come first, then units, then cards,
// whatever their order in the message.
TEST(PayRewards, AreThoseOfTheHighestTierReached) {
    using enum PayRewardManager::Reward::Type;
    PayRewardManager rewards;
    rewards.init(make<wire::RseSingleRecharge>(
        "rechargeinfo { credit: 1000 items { item: 7 cnt: 2 } armys { army: 3 cnt: 1 } rewardcredit: 50 }"
        "rechargeinfo { credit: 100 items { item: 8 cnt: 1 } } rechargeinfo { credit: 500 armys { army: 3 cnt: 0 } }"));
    EXPECT_THAT(rewards.getRewards(99), IsEmpty());
    EXPECT_THAT(rewards.getRewards(499), ElementsAre(FieldsAre(Card, 8, 1)));
    EXPECT_THAT(rewards.getRewards(500), IsEmpty());
    EXPECT_THAT(rewards.getRewards(5000),
                ElementsAre(FieldsAre(Credit, 0, 50), FieldsAre(Unit, 3, 1), FieldsAre(Card, 7, 2)));
}

} // namespace
