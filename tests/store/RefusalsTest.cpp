// What no window would send: the server refuses it, and its record stays as it was.

#include "harness/Matchers.h"
#include "platform/network/Http.h"
#include "server/Time.h"
#include "server/store/TopUps.h"
#include "support/WithAnswers.h"

namespace {

// The bag is emptied before the grant, so the cases below can name its rows: id 1 holds five of
// 30121, id 2 one of 10003 and id 3 two of 10201. The 45 credits are just short of a good that
// costs 50.
class StoreRefusals : public WithAnswers {
protected:
    StoreRefusals() {
        player.set_credits(45);
        player.clear_bag();
        server::grant(session(), {.items = {{30121, 5}, {10003, 1}, {10201, 2}}});
    }

    // The getter is a parameter because the answers keep their code under different names: error,
    // ret or succ. The record is printed anew before each request, so a change shows up under the
    // request that caused it.
    template <class Answer, class Request>
    void expectRefused(std::int32_t (Answer::*code)() const, std::vector<std::pair<const char*, int>> cases) {
        for (const auto& [fields, expected] : cases) {
            const std::string before = player.DebugString();
            EXPECT_EQ((ask<Answer, Request>(fields).*code)(), expected) << fields;
            EXPECT_EQ(player.DebugString(), before) << fields;
        }
    }
};

// A wrong price and a thin purse get different codes. ENL for 5 or for x gets 8, while the right
// 50 gets 7, being more than the 45 held. ICEWORLD's 120 is beyond the purse too, yet gets 37, so
// that check comes before the one for credits.
TEST_F(StoreRefusals, OfGoods) {
    expectRefused<wire::RsePurchase, wire::RcePurchase>(&wire::RsePurchase::error, {
        {"type: 'NONE' credit: '5'", 1},
        {"type: 'ENL' credit: '5'", 8},
        {"type: 'ENL' credit: 'x'", 8},
        {"type: 'ENL' credit: '50'", 7},
        {"type: 'BR11' r1: 9000 credit: '15'", 4},
        {"type: 'BR11' r1: -1000 credit: '5'", 4},
        {"type: 'BR11' r1: 1000 credit: '5'", 8},
        {"type: 'ICEWORLD' credit: '120'", 37},
    });
}

// Row 1 asked for 30123 gets the same code 1 as a row that does not exist. Code 2 is about the
// count: six of five, a negative one, and also both 10201 at once, although two are there.
TEST_F(StoreRefusals, OfTheBag) {
    expectRefused<wire::RseBagItemUse, wire::RceBagItemUse>(&wire::RseBagItemUse::ret, {
        {"id: 99 itemID: 30121 count: 1", 1},
        {"id: 1 itemID: 30123 count: 1", 1},
        {"id: 1 itemID: 30121 count: 1 optType: 2", 1},
        {"id: 1 itemID: 30121 count: 6", 2},
        {"id: 1 itemID: 30121 count: -1 optType: 1", 2},
        {"id: 3 itemID: 10201 count: 2", 2},
        {"id: 2 itemID: 10003 count: 1", 3},
        {"id: 1 itemID: 30121 count: 1 optType: 9", 3},
    });
    expectRefused<wire::RseBagUpgrade, wire::RceBagUpgrade>(&wire::RseBagUpgrade::ret, {{"credit: 0", 1}, {"credit: 50", 3}});
    // The request for 0 credits got 1 before this and gets 2 after it, so the highest level is
    // noticed before the price is compared.
    player.mutable_bag()->set_level(8);
    expectRefused<wire::RseBagUpgrade, wire::RceBagUpgrade>(&wire::RseBagUpgrade::ret, {{"credit: 0", 2}});
}

// The negative order agrees with itself, as -1 times 20 is -20. Comparing the total with the price
// cannot catch it, so the count needs a check of its own.
TEST_F(StoreRefusals, OfTheShopAndTheClub) {
    expectRefused<wire::RseNewStoreOp, wire::RceNewStoreOp>(&wire::RseNewStoreOp::ret, {
        {"opType: 2 index: 99 itemid: 30114 itemcnt: 1 res: 20 priceType: 1", 1},
        {"opType: 2 index: 1 itemid: 30114 itemcnt: -1 res: -20 priceType: 1", 2},
        {"opType: 2 index: 1 itemid: 30114 itemcnt: 1 res: 20 priceType: 3", 3},
        {"opType: 2 index: 1 itemid: 30114 itemcnt: 3 res: 60 priceType: 1", 4},
        {"opType: 2 index: 2 itemid: 30128 itemcnt: 9000 res: 90000 priceType: 1", 5},
    });
    expectRefused<wire::RseVipGetReward, wire::RceVipGetReward>(&wire::RseVipGetReward::succ, {{"", 10}});
    expectRefused<wire::RseVipBuyGood, wire::RceVipBuyGood>(&wire::RseVipBuyGood::succ, {{"level: 1", 10}, {"level: -3", 9}});
}

// Credits and a VIP level are given first, and the purchases must succeed, or the refusals at the
// end could have another cause than the goods already bought.
TEST_F(StoreRefusals, OfWhatIsStillRunningAndOfWhatIsSoldOnce) {
    player.set_credits(1'000);
    player.set_credits_bought(500);
    const std::int64_t protectedUntil = server::unixTime() + 30 * server::secondsInADay;
    player.mutable_base()->set_protected_until(protectedUntil);
    const std::string boost = "type: 'ACCMETAL1' credit: '60'";
    for (const std::string& good : {boost, std::string("type: 'ICEWORLD' credit: '120'")})
        ASSERT_EQ((ask<wire::RsePurchase, wire::RcePurchase>(good).error()), 0) << good;
    ASSERT_EQ((ask<wire::RseVipBuyGood, wire::RceVipBuyGood>("level: 1").succ()), 0);
    EXPECT_EQ(player.base().protected_until(), protectedUntil) << "the boost's two hours do not shorten it";

    // DESERT was not bought, but ICEWORLD is still running, and one ground keeps out the other.
    expectRefused<wire::RsePurchase, wire::RcePurchase>(&wire::RsePurchase::error,
                                                        {{boost.c_str(), 36}, {"type: 'DESERT' credit: '120'", 36}});
    expectRefused<wire::RseVipBuyGood, wire::RceVipBuyGood>(&wire::RseVipBuyGood::succ, {{"level: 1", 9}});
}

TEST_F(StoreRefusals, OfARebateBeforeItsDayAndASecondTime) {
    server::creditTopUp(session(), {.credits = 100});
    // The hours add up, since the clock moves on from where it stands: nothing after 23, the 20
    // credits after 24, and nothing more after 48.
    for (const auto& [hours, rebate] : {std::pair{23, 0}, {1, 20}, {24, 0}}) {
        platform::Clock::setDate(platform::Clock::date() + std::chrono::hours(hours));
        const std::int64_t credits = player.credits();
        Transport::Send(wire::RceFirstPayDraw());
        wait();
        EXPECT_EQ(player.credits() - credits, rebate) << hours;
    }
}

// The account in u is the stranger's, while uid is the player's record, so the two do not belong
// together. The reply starts empty, which makes a request without an answer fail as well.
TEST_F(StoreRefusals, OfStrangersOnTheWeb) {
    server::Account& stranger = server.accounts().ofGuest("somebody else");
    const std::string before = player.DebugString();
    for (const char* script : {"setUser.php?name=Thief", "freeTopUp.php?productId=credits_100"}) {
        std::string reply;
        platform::Http::get(server.webAddress() + script + "&u=" + stranger.id + "&uid=" + std::to_string(player.id()),
                            platform::Owner::none(), [&](const platform::Http::Result& result) { reply = result.body; });
        wait();
        EXPECT_THAT(reply, AnyOf("error on card", "refused"));
    }
    EXPECT_EQ(player.DebugString(), before);
}

// The log accounts for all 7,927 pieces: 60 stacks of 99, or 5,940, go on to the second bag and 7
// fit nowhere, which leaves 20 stacks, or 1,980, in the first. A charge for 1,981 is thus one too
// many, and the credit asked for along with it must stay in the purse.
TEST_F(StoreRefusals, OfMoreThanBothBagsHold) {
    player.clear_bag();
    server::grant(session(), {.items = {{10001, 80 * 99 + 7}}});
    std::vector<std::pair<int, int>> log;
    for (const wire::BagItemLog& line : player.bag().log())
        log.emplace_back(line.logtype(), line.count());
    EXPECT_THAT(log, ElementsAre(Pair(0, 7927), Pair(4, 5940), Pair(5, 7)));
    EXPECT_EQ(server::charge(session(), {.credits = 1, .items = {{10001, 1981}}}), server::Lack::Items);
    EXPECT_EQ(player.credits(), 45);
}

} // namespace
