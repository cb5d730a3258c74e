// What top-ups earn in the timed activities, and the tower shop.

#include "base.pb.h"
#include "buildings.pb.h"
#include "buildings/rules/BuildingType.h"
#include "player.pb.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/activities/Calendar.h"
#include "server/activities/MonthCard.h"
#include "server/activities/Prizes.h"
#include "server/store/TopUps.h"
#include "store.pb.h"

namespace server {
namespace {

// ---- The first top-up ----

void answerFirstPay(Session& session, const wire::RceQVFirstPay& request) {
    // Another operation code gets no answer at all.
    if (static_cast<TopUpOperation>(request.optcode()) != TopUpOperation::kOptGetAward)
        return;
    wire::RseQVFirstPayAward answer;
    answer.set_succ(static_cast<int>(grantFirstTopUpGift(session)));
    session.send(answer);
}

// ---- The month card ----

bool isMonthCardPayDue(const Activities& activities) {
    // Due once in the day's record, and only while the card's end still lies ahead.
    return activities.month_card_end() > unixTime() && !activities.today().has_month_card_pay();
}

void sendMonthCard(Session& session, const wire::RceLuckyMonthCardGetInfo&) {
    const Activities& activities = session.player().activities();
    wire::RseLuckyMonthCardGetInfo answer;
    answer.set_succ(true);
    answer.set_cardendtime(static_cast<std::int32_t>(activities.month_card_end()));
    answer.set_cangetcredit(isMonthCardPayDue(activities));
    answer.set_recredit(MonthCard::creditsAtOnce);
    answer.set_getcredit(MonthCard::creditsEachDay);
    answer.set_cost(MonthCard::dollars);
    answer.set_remaindays(MonthCard::daysLeftToRenew);
    session.send(answer);
}

void payMonthCard(Session& session, const wire::RceLuckyMonthCardGetCredit&) {
    constexpr int noCard = 1, alreadyPaid = 2;
    Activities& activities = *session.player().mutable_activities();
    wire::RseLuckyMonthCardGetCredit answer;
    if (isMonthCardPayDue(activities)) {
        activities.mutable_today()->set_has_month_card_pay(true);
        grant(session, {.credits = MonthCard::creditsEachDay});
    } else {
        // The pay is not due for one of two reasons: no card is running, or today's pay has been
        // taken. On success err keeps its default of 0.
        answer.set_err(activities.month_card_end() > unixTime() ? alreadyPaid : noCard);
    }
    session.send(answer);
}

// ---- The rebate for one large top-up ----

constexpr int smallestRebatedTopUp = 1'000, rebateDays = 7, rebatePerDay = 60;

// Called through the toppedUp hook. A top-up of 1000 credits starts the rebates, one of 999 does
// not. While a period runs, a further large top-up neither extends nor restarts it.
void beginRebates(Session& session, int credits) {
    Activities& activities = *session.player().mutable_activities();
    if (credits < smallestRebatedTopUp || activities.rebates_end() > unixTime() ||
        !isRunning(session.player(), ActivityType::ACTIVITY_TYPE_SINGLE_PAY))
        return;
    // Rebates lie at least one interval apart and the end itself is excluded, so a period pays at
    // most 7 of them, 7 * 60 = 420 credits. The time of the last rebate is not reset, so a recent
    // one from an earlier period still delays the first.
    activities.set_rebates_end(unixTime() + rebateDays * secondsBetweenRebates);
    wire::RseQVSinglePay period;
    period.set_endawardtime(static_cast<std::int32_t>(activities.rebates_end()));
    session.send(period);
}

void sendRebateTerms(Session& session) {
    wire::RseQVSinglePayGetInfo terms;
    terms.set_minpay(smallestRebatedTopUp);
    terms.set_rebatedays(rebateDays);
    terms.set_rebateperday(rebatePerDay);
    session.send(terms);
}

void payRebate(Session& session) {
    Activities& activities = *session.player().mutable_activities();
    wire::RseQVSinglePayAward answer;
    if (activities.rebates_end() <= unixTime()) {
        answer.set_succ(static_cast<int>(Error::Over));
    } else if (unixTime() < activities.last_rebate() + secondsBetweenRebates) {
        answer.set_succ(static_cast<int>(Error::NotReady));
    } else {
        // The next wait runs from this claim, so a late claim puts off the following ones and can
        // cost the player a rebate before the period ends.
        activities.set_last_rebate(unixTime());
        grant(session, {.credits = rebatePerDay});
        answer.set_rebate(rebatePerDay);
        answer.set_lastgettime(static_cast<std::int32_t>(activities.last_rebate()));
    }
    session.send(answer);
}

void answerSinglePay(Session& session, const wire::RceQVSinglePay& request) {
    // A code other than kOptGetAward is taken as a request for the terms.
    static_cast<TopUpOperation>(request.optcode()) == TopUpOperation::kOptGetAward ? payRebate(session)
                                                                                   : sendRebateTerms(session);
}

// ---- The tower shop ----

constexpr int towersOnOffer = 2, towersPrice = 1'500, levelForTowers = 15;

// Sold once per player, since the mark lies in the activities and not in the day's record. Both
// marks and level are checked before chargePlay takes the credits, so these refusals cost nothing.
Error sellTowers(Session& session) {
    Player& player = session.player();
    if (player.activities().has_bought_towers())
        return Error::SoldOut;
    if (player.level() < levelForTowers)
        return Error::LevelTooLow;
    if (const Error error = chargePlay(session, ActivityType::ACTIVITY_TYPE_TOWER_SHOP, {.credits = towersPrice});
        error != Error::None)
        return error;

    player.mutable_activities()->set_has_bought_towers(true);
    auto& limits = *player.mutable_base()->mutable_extra_limits();
    // An existing entry for the building is raised, and one is added only when there is none. A
    // new entry goes from 0 to 2, one that stands at 3 goes to 5.
    const auto held = std::ranges::find(limits, numberOf(BuildingType::GoldenGun), &wire::ExtraBld::bid);
    wire::ExtraBld& limit = held == limits.end() ? *limits.Add() : *held;
    limit.set_bid(numberOf(BuildingType::GoldenGun));
    limit.set_num(limit.num() + towersOnOffer);
    // The client gets the new total, not the increase, and gets it before the answer to the
    // purchase.
    wire::RseExtraBld push;
    *push.add_extrabld() = limit;
    session.send(push);
    return Error::None;
}

void answerTowerShop(Session& session, const wire::RceBuyTower& request) {
    wire::RseBuyTower answer;
    // Without a purchase succ keeps its default of 0, and the answer serves to tell the terms.
    if (static_cast<TowerOperation>(request.opid()) == TowerOperation::Buy)
        answer.set_succ(static_cast<int>(sellTowers(session)));
    answer.set_opid(request.opid());
    answer.set_medal(towersPrice);
    answer.set_cnt(towersOnOffer);
    session.send(answer);
}

void describeOffers(const Load& load, wire::RseLoad& answer) {
    const Activities& activities = load.viewer.activities();
    answer.set_cangetcredit(isMonthCardPayDue(activities));
    answer.set_lastsinglepaygettime(static_cast<std::int32_t>(activities.last_rebate()));
    answer.set_endsinglepaytime(static_cast<std::int32_t>(activities.rebates_end()));
    // Once the towers are bought, -1 takes the place of the level.
    answer.set_minleveltobuytower(activities.has_bought_towers() ? -1 : levelForTowers);
}

} // namespace

void addOfferAnswers(Answers& answers) {
    answers.add(answerFirstPay, sendMonthCard, payMonthCard, answerSinglePay, answerTowerShop);
    answers.hook({.load = describeOffers, .toppedUp = beginRebates});
}

/// Its days run from the start of today, or from the end of the card that the player still holds.
void issueMonthCard(Session& session) {
    creditTopUp(session, {.credits = MonthCard::creditsAtOnce});
    Activities& activities = *session.player().mutable_activities();
    // A card issued on day 100 ends as day 130 begins, so day 100 itself counts and there are 30
    // days to claim on. If an older card still runs to day 105, the new end is day 135 and no day
    // is lost.
    const std::int64_t start = std::max(activities.month_card_end(), dayOf(unixTime()) * secondsInADay);
    activities.set_month_card_end(start + MonthCard::days * secondsInADay);
    wire::RseGetMonthCard card;
    card.set_cardendtime(static_cast<std::int32_t>(activities.month_card_end()));
    // On a renewal this is false if today's pay has already been taken, since renewing does not
    // clear that mark.
    card.set_cangetcredit(isMonthCardPayDue(activities));
    card.set_recredit(MonthCard::creditsAtOnce);
    session.send(card);
}

} // namespace server
