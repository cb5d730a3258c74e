// The machine's clock ran ahead for a while, and is put right.

#include "activities.pb.h"
#include "features/social/rules/ChatRules.h"
#include "features/social/rules/GiftResults.h"
#include "generals.pb.h"
#include "server/Time.h"
#include "server/players/Moments.h"
#include "social.pb.h"
#include "store.pb.h"
#include "support/WithAnswers.h"
#include "weapons.pb.h"

using namespace std::chrono_literals;
using server::unixTime;

namespace {

class WrongClock : public WithAnswers {
protected:
    // Turns the clock in either direction, then gives the server two seconds to notice.
    static void turnBy(std::chrono::seconds time) {
        platform::Clock::setDate(platform::Clock::date() + time);
        wait(2s);
    }
    bool takesDailyGift() {
        return ask<wire::RseRetContinueLandGift, wire::RceAskContinueLandGift>("op: true").result() ==
               static_cast<int>(DailyGiftResult::Taken);
    }
    bool takesVipGift() { return ask<wire::RseVipGetReward, wire::RceVipGetReward>().succ() == 0; }
    ChatResult say(const std::string& line) {
        return ChatResult(ask<wire::RseChat, wire::RceChat>("channel: 1 msg: '" + line + "'").ret());
    }
    wire::RseWPCBaseOpen explorations() { return ask<wire::RseWPCBaseOpen, wire::RceWPCBaseOpen>(); }
};

TEST_F(WrongClock, NoWaitIsLongerThanItsFullLength) {
    player.set_credits_bought(7'600);
    player.set_level(10);
    // All that follows is taken a year ahead, so each waiting time is now counted from a moment
    // that the right clock has yet to reach.
    turnBy(365 * 24h);
    EXPECT_TRUE(takesDailyGift());
    EXPECT_TRUE(takesVipGift());
    (*player.mutable_arsenal()->mutable_free_again_at())[10001] = unixTime() + 5 * server::secondsInAnHour;
    EXPECT_EQ(explorations().leftfreecnt(0), 0);
    EXPECT_EQ((ask<wire::RseAdmiralVisit, wire::RceAdmiralVisit>("type: 2 free: 1").ret()), 0);
    EXPECT_TRUE((ask<wire::RseLuckySign, wire::RceLuckySign>().succ()));

    EXPECT_EQ(say("I come from the future"), ChatResult::Sent);

    // From here the waits must run from the right clock. The daily gift is due after one day, the
    // free visit is had after three and the VIP gift after seven, none of them after a year.
    turnBy(-365 * 24h);
    wait(2s);
    EXPECT_EQ(say("Has anybody missed me?"), ChatResult::Sent);
    EXPECT_FALSE(takesDailyGift()) << "it brings no day twice";
    turnBy(24h);
    EXPECT_TRUE(takesDailyGift());
    EXPECT_TRUE((ask<wire::RseLuckySign, wire::RceLuckySign>().succ()));
    EXPECT_EQ(explorations().leftfreecnt(0), 5);
    EXPECT_FALSE(takesVipGift());
    turnBy(2 * 24h);
    EXPECT_EQ((ask<wire::RseAdmiralVisit, wire::RceAdmiralVisit>("type: 2 free: 1").ret()), 0);
    turnBy(4 * 24h);
    EXPECT_TRUE(takesVipGift());
}

TEST(Moments, OnlyThoseAheadOfTheRightClockMoveBack) {
    // The wrong clock is 2,592,000 seconds ahead, at 1,002,592,000. Moments are moved by that
    // difference and keep their distance from the clock.
    constexpr std::int64_t now = 1'000'000'000, ahead = 30 * server::secondsInADay, wrongNow = now + ahead;
    server::Player player;
    player.set_created(now - 5);
    player.set_clock(wrongNow);
    // An amount that happens to equal the wrong time; it is no moment and must stay as it is.
    player.set_credits(wrongNow);
    player.mutable_vip()->set_next_gift(wrongNow + 100);
    player.mutable_base()->add_buffs()->set_endtime(int(wrongNow + 7));
    (*player.mutable_arsenal()->mutable_free_again_at())[10001] = wrongNow + 60;
    player.mutable_activities()->set_last_roll_call(wrongNow - 8);
    player.mutable_social()->mutable_gifts()->set_last_day(server::dayOf(wrongNow));

    // The creation at now - 5 lies before the right time and stays. The next gift goes from
    // wrongNow + 100 to now + 100, the roll call from wrongNow - 8 to now - 8, and the gift day,
    // counted in days, becomes today's.
    server::moveMomentsBack(player, wrongNow, now);
    EXPECT_THAT(std::tuple(player.created(), player.clock(), player.credits(), player.vip().next_gift(),
                           player.base().buffs(0).endtime(), player.arsenal().free_again_at().at(10001),
                           player.activities().last_roll_call(), player.social().gifts().last_day()),
                testing::FieldsAre(now - 5, now, wrongNow, now + 100, now + 7, now + 60, now - 8, server::dayOf(now)));
}

} // namespace
