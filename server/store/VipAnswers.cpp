// The VIP club and its store, and the rewards of top-ups. The top-up itself is in server/store/TopUps.cpp.

#include "base.pb.h"
#include "features/activities/rules/ActivityRules.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/answers/Errors.h"
#include "server/store/TopUps.h"

namespace server {
namespace {

// Serves both as the wait between two weekly gifts and as the length of a round of single top-up
// rewards.
constexpr std::int64_t secondsInAWeek = 7 * secondsInADay;

// ---- The club ----

void sendVipInfo(Session& session, const wire::RceVipGet&) {
    session.send(describeVip(session.player()));
}

Error drawWeeklyGift(Session& session) {
    Player& player = session.player();
    // Levels in the table start at 1, so a player at level 0 finds no row and is refused.
    const VipOffer* offer = table<VipOffer>().find(&VipOffer::level, vipLevelOf(player));
    if (!offer)
        return Error::VipLevelTooLow;
    // A player who has never drawn, or has just been promoted, has 0 here and passes.
    if (unixTime() < player.vip().next_gift())
        return Error::AlreadyDrawn;
    // The week runs from the moment of drawing, not from a fixed weekday, so a gift drawn two days
    // late moves the next one by two days.
    player.mutable_vip()->set_next_gift(unixTime() + secondsInAWeek);
    grant(session, offer->weeklyGift);
    return Error::None;
}

void answerVipGift(Session& session, const wire::RceVipGetReward&) {
    wire::RseVipGetReward answer;
    answer.set_succ(static_cast<int>(drawWeeklyGift(session)));
    // Read after the draw: a success reports the new time, a refusal the one that still stands.
    answer.set_nexttime(static_cast<std::int32_t>(session.player().vip().next_gift()));
    session.send(answer);
}

Error buyVipGood(Session& session, int level) {
    Player& player = session.player();
    const VipOffer* offer = table<VipOffer>().find(&VipOffer::level, level);
    // A level without a row is answered like a good that was already bought.
    if (!offer || std::ranges::count(player.vip().goods_bought(), level) > 0)
        return Error::SoldOut;
    if (vipLevelOf(player) < level)
        return Error::VipLevelTooLow;
    // Charging is the last check, so that no refusal can follow once the credits are gone.
    if (charge(session, {.credits = offer->price}) != Lack::Nothing)
        return Error::TooFewCredits;
    // This entry blocks a second purchase and takes the good off the list that describeVip sends.
    player.mutable_vip()->add_goods_bought(level);
    grant(session, offer->good);
    return Error::None;
}

void answerVipGood(Session& session, const wire::RceVipBuyGood& request) {
    wire::RseVipBuyGood answer;
    answer.set_succ(static_cast<int>(buyVipGood(session, request.level())));
    session.send(answer);
}

// ---- Single top-ups: the offer ends with each week, and begins again with the next ----

void sendTopUpRewards(Session& session, const wire::RceSingleRecharge&) {
    wire::RseSingleRecharge answer;
    // Rounds up to the end of the current week, counted from the Unix epoch and the same for all
    // players. With 86,400 seconds to a day, the time 1,000,000 lies in week 1, and (1 + 1) *
    // 604,800 gives 1,209,600. A time exactly on a boundary gets the end of the week just begun.
    answer.set_overtime(static_cast<std::int32_t>((unixTime() / secondsInAWeek + 1) * secondsInAWeek));
    for (const auto& [credits, reward] : table<TopUpReward>().rows()) {
        wire::RechargeInfo& tier = *answer.add_rechargeinfo();
        tier.set_credit(credits);
        tier.set_rewardcredit(static_cast<std::int32_t>(reward.credits));
        for (const auto& [type, count] : reward.troops) {
            wire::RechargeArmy& units = *tier.add_armys();
            units.set_army(type);
            units.set_cnt(count);
        }
        for (const auto& [id, count] : reward.items) {
            wire::RechargeItem& cards = *tier.add_items();
            cards.set_item(id);
            cards.set_cnt(count);
        }
    }
    session.send(answer);
}

// ---- The first top-up: a gift at once, and a fifth of its credits a day later ----

int rebateOf(const FirstTopUp& first) {
    // Whole-number division drops the remainder: 500 and 504 credits both give 100, and fewer than
    // 5 give nothing.
    return first.credits() / 5;
}

std::int64_t secondsToRebate(const FirstTopUp& first) {
    // Never negative, so that 0 means due, however long ago the day ran out.
    return std::max<std::int64_t>(first.time() + secondsInADay - unixTime(), 0);
}

/// `status` of `RseFirstPay`, and `firstpay` of a load.
int firstTopUpState(const Player& player) {
    constexpr int notMade = 0, made = 2;
    return player.vip().has_first_top_up() ? made : notMade;
}

// Looks at the gift alone: once that is taken the offer is over, even while the rebate is still to
// come.
int firstTopUpOffer(const Player& player) {
    if (!player.vip().has_first_top_up())
        return FirstPayStatus::noTopUpYet;
    return player.vip().first_top_up().is_gift_taken() ? FirstPayStatus::over : FirstPayStatus::rewardWaits;
}

void sendFirstTopUp(Session& session, const wire::RceFirstPay&) {
    // The read-only access yields an empty record when there was no top-up, so the answer then
    // carries a rebate of 0 and no wait, and nothing is created in the player.
    const FirstTopUp& first = session.player().vip().first_top_up();
    wire::RseFirstPay answer;
    answer.set_status(firstTopUpState(session.player()));
    answer.set_tianqi(first.is_gift_taken());
    answer.set_credit(first.is_rebate_taken());
    answer.set_credittime(static_cast<std::int32_t>(secondsToRebate(first)));
    answer.set_creditcount(rebateOf(first));
    session.send(answer);
}

/// Hands over whatever is due. There is no answer but the pushes.
void drawFirstTopUp(Session& session, const wire::RceFirstPayDraw&) {
    // Without this check the mutable access below would create a first top-up that was never made.
    if (!session.player().vip().has_first_top_up())
        return;
    FirstTopUp& first = *session.player().mutable_vip()->mutable_first_top_up();
    // The result is ignored on purpose: a gift taken earlier must not keep the rebate from being
    // paid. A player who first asks after more than a day gets both from one request.
    grantFirstTopUpGift(session);
    if (!first.is_rebate_taken() && secondsToRebate(first) == 0) {
        // Set before the grant, so that the rebate is paid once.
        first.set_is_rebate_taken(true);
        grant(session, {.credits = rebateOf(first)});
    }
}

void describeViewersVip(const Load& load, wire::RseLoad& answer) {
    answer.mutable_funcflags()->set_isvipon(true);
    // All of these fields describe the viewer, whoever owns the base being loaded.
    answer.set_viplevel(vipLevelOf(load.viewer));
    answer.set_visitantcreditnum(load.viewer.credits_bought());
    answer.set_firstpay(firstTopUpState(load.viewer));
    answer.set_firstpaystatus(firstTopUpOffer(load.viewer));
}

} // namespace

void addVipAnswers(Answers& answers) {
    answers.add(sendVipInfo, answerVipGift, answerVipGood, sendTopUpRewards, sendFirstTopUp, drawFirstTopUp);
    answers.hook({.load = describeViewersVip});
}

/// VIP 5, with the week's gift and the first top-up's rewards still to be drawn.
void giveVeteranVip(Player& player) {
    player.set_credits_bought(7'600);
    FirstTopUp& first = *player.mutable_vip()->mutable_first_top_up();
    // Dating the top-up to the account's creation makes the rebate due as soon as the account is a
    // day old.
    first.set_time(player.created());
    first.set_credits(500);
}

} // namespace server
