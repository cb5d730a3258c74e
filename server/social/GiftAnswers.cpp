// What a player is given: for coming each day, for reaching a level, by friends, and for a gift code.

#include "base/rules/LevelGifts.h"
#include "features/social/rules/FriendRules.h"
#include "features/social/rules/GiftResults.h"
#include "platform/foundation/Strings.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/players/Goods.h"
#include "server/social/Friends.h"
#include "session.pb.h"
#include "social.pb.h"
#include "tutorial.pb.h"

namespace server {
namespace {

Gifts& giftsOf(Player& player) {
    return *player.mutable_social()->mutable_gifts();
}

// ---- The daily gift ----

struct DailyGiftRow {
    // The row holds from this level up to the next row for the same day.
    int fromLevel = 0;
    int day = 0;
    Goods cards; ///< three items: metal, oil, troops

    static constexpr std::string_view table = "DailyGifts";
    static Columns<DailyGiftRow> columns() {
        return {{"level", &DailyGiftRow::fromLevel}, {"day", &DailyGiftRow::day}, {"cards", &DailyGiftRow::cards}};
    }
};

/// What was given stays what it was, though the player has risen since.
Goods dailyGiftOf(const Player& player, int day) {
    const auto& levels = player.social().gifts().daily_gift_levels();
    const auto taken = levels.find(day);
    const int level = taken == levels.end() ? player.level() : taken->second;
    Goods gift;
    // The last row that fits wins, so the rows of a day must stand in the table by rising level.
    // With rows from 1, 10 and 20, a player at 15 gets the one from 10. If none fits, the gift
    // stays empty.
    for (const DailyGiftRow& row : table<DailyGiftRow>().rows()) {
        if (row.day == day && row.fromLevel <= level)
            gift = row.cards;
    }
    return gift;
}

/// After the last of them, that gift comes again each day.
int dayOfGift(const Gifts& gifts) {
    return std::min(gifts.days_in_a_row(), daysOfLoginGifts);
}

/// A day without the player ends the run. A clock that was set back brings no day twice.
void countToday(Player& player) {
    Gifts& gifts = giftsOf(player);
    const std::int64_t today = dayOf(unixTime());
    if (today <= gifts.last_day())
        return;
    // With the last day at 100, coming on 101 lengthens the run, while coming on 102 starts a new
    // one at 1.
    gifts.set_days_in_a_row(today == gifts.last_day() + 1 ? gifts.days_in_a_row() + 1 : 1);
    gifts.set_last_day(today);
    gifts.clear_is_daily_gift_taken();
    // A new run forgets the levels of the old one, so the coming days are shown for the player's
    // present level.
    if (gifts.days_in_a_row() == 1)
        gifts.clear_daily_gift_levels();
    // Beyond the last gift day the same day number comes again, and the level noted for it
    // yesterday must go, or today's gift would be fixed at that level. This has to follow the new
    // count, which dayOfGift reads.
    gifts.mutable_daily_gift_levels()->erase(dayOfGift(gifts));
}

void sendDailyGifts(Session& session) {
    const Gifts& gifts = giftsOf(session.player());
    wire::RseCoutinueLandGift answer;
    answer.set_usecarddaycout(gifts.days_in_a_row());
    answer.set_usecard_giftbit(gifts.is_daily_gift_taken());
    for (int day = 1; day <= daysOfLoginGifts; ++day) {
        std::vector<Counted> cards = dailyGiftOf(session.player(), day).items;
        // Makes sure that places 0 to 2 exist, even for a day without a fitting row.
        cards.resize(3);
        answer.add_usecarddaymetalnum(cards[0].id);
        answer.add_usecarddaymetalcount(cards[0].count);
        answer.add_usecarddayoilnum(cards[1].id);
        answer.add_usecarddayoilcount(cards[1].count);
        answer.add_usecardday_army(cards[2].id);
        answer.add_usecarddayarmycount(cards[2].count);
    }
    session.send(answer);
}

DailyGiftResult handOutDailyGift(Session& session) {
    Player& player = session.player();
    Gifts& gifts = giftsOf(player);
    if (gifts.is_daily_gift_taken())
        return DailyGiftResult::TakenBefore;
    // Marked as taken before anything is granted, so a second request on the same day ends at the
    // test above.
    gifts.set_is_daily_gift_taken(true);
    (*gifts.mutable_daily_gift_levels())[dayOfGift(gifts)] = player.level();
    // dailyGiftOf finds the level noted just above, so what is granted is also what the list goes
    // on showing for this day.
    grant(session, dailyGiftOf(player, dayOfGift(gifts)));
    return DailyGiftResult::Taken;
}

void answerDailyGift(Session& session, const wire::RceAskContinueLandGift& request) {
    // Comes before both branches: it brings the run up to date and opens the new day's gift, which
    // the list and the handing out rely on. A second call on the same day changes nothing.
    countToday(session.player());
    if (!request.op())
        return sendDailyGifts(session);
    wire::RseRetContinueLandGift answer;
    answer.set_result(static_cast<int>(handOutDailyGift(session)));
    session.send(answer);
}

// ---- The level gifts ----

LevelGiftResult handOutLevelGift(Session& session, int number) {
    Gifts& gifts = giftsOf(session.player());
    // Gifts are numbered from 1. The range is tested before the level because that test already
    // uses the number as an index.
    if (number < 1 || number > std::ssize(_levelGiftConfig) ||
        session.player().level() < _levelGiftConfig[number - 1].level)
        return LevelGiftResult::NotReached;
    // One bit for each gift, the first in the lowest place: gift 3 has 1 << 2 = 4. The client gets
    // the same bits through describeGifts.
    const int bit = 1 << (number - 1);
    if (gifts.level_gifts_taken() & bit)
        return LevelGiftResult::TakenBefore;
    gifts.set_level_gifts_taken(gifts.level_gifts_taken() | bit);
    Goods gift;
    for (const auto& [id, count] : _levelGiftConfig[number - 1].items)
        gift.items.push_back({id, count});
    grant(session, gift);
    return LevelGiftResult::Taken;
}

void answerLevelGift(Session& session, const wire::RceLeveGift& request) {
    wire::RseLeveGift answer;
    answer.set_result(static_cast<int>(handOutLevelGift(session, request.no())));
    session.send(answer);
}

// ---- Friends' gifts ----

void sendFriendsGifts(Session& session, const wire::RceGetFriendGift&) {
    // Brings in levels that friends have reached since the last pass of time, so the list is
    // complete when it is opened.
    gatherFriendsGifts(session.server(), session.player());
    wire::RseFriendLevelupGift answer;
    for (const FriendGift& gift : session.player().social().friends().gifts()) {
        if (auto giver = describeFriend(session.server(), gift.giver())) {
            // The record shows the giver as he is now, but the gift belongs to the level he had
            // reached then. The client sends this level back to name the gift, so it must not be
            // the present one.
            giver->set_level(gift.level());
            *answer.add_giftfriends() = *giver;
        }
    }
    session.send(answer);
}

void answerFriendsGift(Session& session, const wire::RceAcceptFriendGift& request) {
    auto& gifts = *friendsOf(session.player()).mutable_gifts();
    // A gift stays unless all are asked for, or both its giver and its level match; one friend may
    // have several waiting.
    const auto stays = [&](const FriendGift& gift) {
        return request.id() != allFriends &&
               (request.id() != std::to_string(gift.giver()) || request.level() != gift.level());
    };
    // Brings those that stay to the front in their old order, which leaveGift needs to find the
    // oldest. Those taken remain whole behind them, so that their amounts can be added up before
    // they are erased.
    const auto taken = std::stable_partition(gifts.begin(), gifts.end(), stays);
    std::int64_t amount = 0;
    for (const FriendGift& gift : std::ranges::subrange(taken, gifts.end()))
        amount += friendGiftAmount(gift.level());
    gifts.erase(taken, gifts.end());
    grant(session, {.metal = amount, .oil = amount});

    wire::RseAcceptFriendGiftResult answer;
    // If nothing matched, as when the same request comes twice, the amount is 0 and the answer
    // says that it failed.
    answer.set_succ(amount > 0);
    answer.set_id(request.id());
    answer.set_level(request.level());
    session.send(answer);
    pushGiftCount(session.server(), session.player());
}

// ---- Gift codes. They are no table, since every client gets the tables. ----

const struct GiftCode {
    // Must be written in capitals, since redeem turns what was typed into capitals before it
    // compares.
    std::string_view code;
    int fromLevel;
    std::vector<Counted> items;
} giftCodes[] = {
    {"WELCOME", 1, {{30122, 1}, {30128, 3}, {10001, 3}}},
    {"FIELDPOST", 1, {{30128, 5}}},
    {"IRONRAIN", 10, {{30114, 2}, {30213, 2}}},
    {"OLDGUARD", 25, {{30115, 2}, {30123, 1}}},
};

/// Capitals, and blanks at the ends, make no difference.
GiftCodeResult redeem(Session& session, const std::string& typed, wire::RseUseCDKey& answer) {
    const std::string code = platform::toUpper(platform::trim(typed));
    const GiftCode* gift = std::ranges::find(giftCodes, code, &GiftCode::code);
    if (gift == std::end(giftCodes))
        return GiftCodeResult::Unknown;
    if (std::ranges::count(session.player().social().gifts().codes_used(), code) > 0)
        return GiftCodeResult::UsedBefore;
    // Returns before the code is noted, so a player who is still too low can use it later.
    if (session.player().level() < gift->fromLevel)
        return GiftCodeResult::LevelTooLow;

    // Noted in the form that the test above looks for, so other capitals or added blanks do not
    // make the code good a second time.
    giftsOf(session.player()).add_codes_used(code);
    grant(session, {.items = gift->items});
    // The reward is filled in on success alone; the other results leave it out of the answer.
    for (const auto& [id, count] : gift->items) {
        wire::RewardItemInfo& item = *answer.mutable_reward()->add_rewardinfo();
        item.set_itemid(id);
        item.set_itemcnt(count);
    }
    return GiftCodeResult::Redeemed;
}

void answerGiftCode(Session& session, const wire::RceUseCDKey& request) {
    wire::RseUseCDKey answer;
    answer.set_err(static_cast<int>(redeem(session, request.key(), answer)));
    session.send(answer);
}

void describeGifts(const Player& player, wire::RseUserData& data) {
    data.set_levelgiftflag(player.social().gifts().level_gifts_taken());
    data.set_friendlvlupgiftcount(player.social().friends().gifts_size());
    data.set_friendcount(player.social().friends().circle_size());
}

} // namespace

void addGiftAnswers(Answers& answers) {
    answers.add(answerDailyGift, answerLevelGift, sendFriendsGifts, answerFriendsGift, answerGiftCode);
    // Friends' gifts gather for players who are away too, but a day counts only for one who has a
    // session.
    answers.hook({.userData = describeGifts, .passTime = [](Server& server, Player& player, std::int64_t) {
                      gatherFriendsGifts(server, player);
                      if (server.sessionOf(player.id()))
                          countToday(player); // who stays over midnight need not ask
                  }});
}

/// On the third day of a run, with the last two level gifts still to be taken.
void giveVeteranGifts(Player& player) {
    Gifts& gifts = giftsOf(player);
    // With today as the last day, countToday finds nothing to do until tomorrow, and the gift of
    // the third day is still open. Tomorrow then becomes the fourth day of the run.
    gifts.set_last_day(dayOf(unixTime()));
    gifts.set_days_in_a_row(3);
    gifts.set_level_gifts_taken(0b00111);
}

} // namespace server
