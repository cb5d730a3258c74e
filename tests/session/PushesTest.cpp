/*
 * Checks what messages that the server sends unasked do to balances, gifts, quests and listeners.
 * The fixture logs in, sets known balances and counts the announced changes of credits, and each
 * test then pushes messages and reads the globals. Much of it turns on the difference between a
 * field that is left out and one that is sent as zero.
 */
#include "base/QUESTS.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "features/ranks/RankRecords.h"
#include "features/social/DailyGifts.h"
#include "session.pb.h"
#include "store.pb.h"
#include "support/Messages.h"
#include "support/WithServer.h"
#include "tutorial.pb.h"

using namespace platform;

namespace {

class Pushes : public WithServer {
protected:
    Pushes() {
        // The login comes first, because its own answers would overwrite the balances set below.
        logIn();
        BASE::_resources.r1 = 1000;
        BASE::_resources.r2 = 300;
        GLOBAL::_credits = BASE::_credits = 50;
        ViewControl::getInstance().addEventListener(ViewControl::CREDITCHANGE, [this] { ++creditChanges; });
    }

    int creditChanges = 0;
};

} // namespace

TEST_F(Pushes, CreditsAreAWholeNumber) {
    // A fraction is cut off, a text that is no number counts as 0, and 5000000000 shows that the
    // balance does not have to fit into 32 bits.
    const std::pair<std::string, std::int64_t> cases[] = {
        {"credit: '12.7'", 12},
        {"logcredits: 5", 12}, // a balance that is left out stays
        {"credit: 'many'", 0},
        {"credit: '5000000000'", 5000000000},
    };
    for (const auto& [fields, credits] : cases) {
        push(make<wire::RseCredit>(fields));
        EXPECT_EQ(GLOBAL::_credits, credits) << fields;
        EXPECT_EQ(BASE::_credits, credits) << fields;
    }
    // One announcement for each push, including the one that left the balance as it was.
    EXPECT_EQ(creditChanges, 4);
}

TEST_F(Pushes, AwayFromHomeCreditsAreDroppedButAGrantIsAdded) {
    GLOBAL::_mode = Mode::View;
    push(make<wire::RseCredit>("credit: '7'"));
    EXPECT_EQ(BASE::_credits, 50);
    EXPECT_EQ(creditChanges, 0);

    // 1000 + 2147483647 goes beyond a signed 32-bit number, and 300 - 500 goes below zero. Both
    // sums must come out in full.
    push(make<wire::RseRes>("metal: 2147483647 oil: -500"));
    EXPECT_EQ(BASE::_resources.r1, 2147484647) << "no cap";
    EXPECT_EQ(BASE::_resources.r2, -200) << "no floor";
}

TEST_F(Pushes, TotalsReplaceOnlyTheBalancesThatTheyName) {
    push(make<wire::RseUserInfo>("metal: 1 oil: 2 prestige: 3 armymoney: 4"));
    // Oil is named with the value 0 and so replaces the 2 from before, while the metal is not
    // named and stays at 1.
    push(make<wire::RseUserInfo>("credit: 9 oil: 0"));
    EXPECT_EQ(BASE::_credits, 9);
    // Unlike RseCredit, this message changes only the balance in BASE.
    EXPECT_EQ(GLOBAL::_credits, 50);
    EXPECT_EQ(BASE::_resources.r1, 1);
    EXPECT_EQ(BASE::_resources.r2, 0);
    EXPECT_EQ(MilitaryRankManager::reputation, 3);
    EXPECT_EQ(MilitaryRankManager::exploit, 4);
    EXPECT_EQ(creditChanges, 2);
}

TEST_F(Pushes, ClaimedLevelGiftsNeverFallBack) {
    // The number is written in binary with at least five digits: 7 becomes 00111 and 37 becomes
    // 100101. A 2 would be 00010 and lose the gift already claimed in 00011, so the stored text
    // stays, as it does for -1.
    const struct {
        const char* stored;
        int pushed;
        const char* result;
    } cases[] = {
        {"0", 0, "00000"},     {"00011", 7, "00111"},   {"00011", 3, "00011"},
        {"00011", 2, "00011"}, {"00000", 37, "100101"}, {"00001", -1, "00001"},
    };
    for (const auto& [stored, pushed, result] : cases) {
        BASE::levelGiftflag = stored;
        push(make<wire::RseUserData>("levelGiftflag: " + std::to_string(pushed)));
        EXPECT_EQ(BASE::levelGiftflag, result) << stored << " and " << pushed;
    }
}

TEST_F(Pushes, TheTopUpTotalCountsForQuestsOnceThereAreAny) {
    const auto counters = make<wire::RseUserData>("totalpercharge: 600 friendlvlupgiftcount: 2");
    // Without any quest counters the total must not create one; it is taken over only once the
    // table has been filled.
    QUESTS::_global.clear();
    push(counters);
    EXPECT_EQ(BASE::friendGiftNum, 2);
    EXPECT_TRUE(QUESTS::_global.empty());

    QUESTS::_global = {{"_recharge", 0}};
    push(counters);
    EXPECT_EQ(QUESTS::_global["_recharge"], 600);
}

TEST_F(Pushes, CountersAskForTheDailyGiftUntilItIsKnown) {
    // An answer would fill in the daily gift and end the asking after the first push.
    server.mischief.ignored = {wire::RceAskContinueLandGift::descriptor()};
    BASE::dailyGiftData = nullptr;
    // Drops what the login sent, so that only requests caused by the two pushes are counted.
    requests.clear();
    push(wire::RseUserData());
    push(wire::RseUserData());
    EXPECT_EQ(received<wire::RceAskContinueLandGift>().size(), 2u);

    BASE::dailyGiftData = std::make_shared<DailyGifts>();
    push(wire::RseUserData());
    EXPECT_EQ(received<wire::RceAskContinueLandGift>().size(), 2u);
}

TEST_F(Pushes, NewsOfSingleTopUpsIsAnnouncedToWhoeverListens) {
    // Sent while nobody listens, so the 1 must be missing from what is heard later.
    push(make<wire::RseSingleRecharge>("overtime: 1"));
    std::vector<int> heard;
    GlobalReference::dispatcher.addEventListener(GameEvent::EVENT_SINGLE_PAY_INFO,
                                                 [&](const auto& info) { heard.push_back(info.value->overtime()); });
    GlobalReference::dispatcher.addEventListener(GameEvent::EVENT_SINGLE_PAY_RESPONSE,
                                                 [&](const auto& result) { heard.push_back(result.value->lv()); });
    push(make<wire::RseSingleRecharge>("overtime: 600"));
    push(make<wire::RseSingleRechargeReq>("lv: 3"));
    EXPECT_THAT(heard, testing::ElementsAre(600, 3));
}
