// The list of the timed activities, and the two sign-ins.

#include "base.pb.h"
#include "player.pb.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/activities/Calendar.h"
#include "server/activities/Prizes.h"
#include "server/activities/Winners.h"

namespace server {
namespace {

void describeActivities(const Load& load, wire::RseLoad& answer) {
    listActivities(load.viewer, answer);
}

void beginActivityDay(Server&, Player& player) {
    Activities& activities = *player.mutable_activities();
    activities.clear_today();
    // The week's plays go once their week is over. A new player has no `week` yet, so the day of
    // creation stands in for it and plays made since then are kept.
    if (std::max(activities.week(), player.created()) < startOfWeek(unixTime()))
        activities.clear_this_week();
    activities.set_week(startOfWeek(unixTime()));
    // `hasSignedIn` and `describeTiers` count the list without a look at the month, so a new month
    // has to empty it here, together with the tiers taken for it. The first sign-in is enough to
    // tell the month.
    if (!activities.sign_ins().empty() && startOfMonth(activities.sign_ins(0)) != startOfMonth(unixTime())) {
        activities.clear_sign_ins();
        activities.clear_tiers_taken();
    }
}

// ---- The roll call: days in a row. Past a full series, every day brings the reward of its last. ----

constexpr int rollCallSeries = 7;

wire::RseLuckySignGetInfo describeStreak(const Player& player) {
    // Calendar days are compared, not spans of 24 hours: a call at 23:59 counts as yesterday's two
    // minutes later. A clock that was set back gives a negative number, which counts as today, so
    // no second reward is due.
    const std::int64_t daysAgo = dayOf(unixTime()) - dayOf(player.activities().last_roll_call());
    wire::RseLuckySignGetInfo streak;
    streak.set_success(true);
    streak.set_lastsigntoday(daysAgo <= 0);
    streak.set_yesterdaysigned(daysAgo == 1);
    streak.set_continuoussigntimes(player.activities().roll_calls_in_a_row());
    streak.set_maxsign(rollCallSeries);
    return streak;
}

void sendStreak(Session& session, const wire::RceLuckySignGetInfo&) {
    session.send(describeStreak(session.player()));
}

void answerRollCall(Session& session, const wire::RceLuckySign&) {
    const wire::RseLuckySignGetInfo before = describeStreak(session.player());
    wire::RseLuckySign answer;
    answer.set_succ(!before.lastsigntoday());
    if (answer.succ()) {
        // A streak of 4 goes on to 5, a full one of 7 stays at 7, and a missed day starts again at
        // 1. The result also picks the prize, so it must stay within 1 to 7.
        const int day = before.yesterdaysigned() ? std::min(before.continuoussigntimes() + 1, rollCallSeries) : 1;
        Activities& activities = *session.player().mutable_activities();
        activities.set_last_roll_call(unixTime());
        activities.set_roll_calls_in_a_row(day);
        *answer.mutable_reward() = prizesOf(ActivityType::ACTIVITY_TYPE_LOGIN, day).at(0).reward();
        grantReward(session, answer.reward());
    }
    *answer.mutable_info() = describeStreak(session.player());
    session.send(answer);
}

// ---- The month's calendar ----

/// The sign-ins that tier 1, 2 and so on take.
constexpr int signInsForTier[ActivitySize::signInTiers] = {2, 5, 10, 17, 26};

// A tier goes by the number of sign-ins in the month, not by days in a row. With 10 sign-ins,
// tiers 1 to 3 can be had, less those already taken. The entries stand in the order of their ids,
// which `answerTier` relies on.
wire::LuckyCalendarStatusList describeTiers(const Activities& activities) {
    wire::LuckyCalendarStatusList list;
    for (int id = 1; id <= ActivitySize::signInTiers; ++id) {
        wire::LuckyCalendarStatus& status = *list.add_statuslist();
        status.set_id(id);
        status.set_haveget(std::ranges::count(activities.tiers_taken(), id) > 0);
        status.set_canget(!status.haveget() && activities.sign_ins_size() >= signInsForTier[id - 1]);
    }
    return list;
}

// The answers to a look at the calendar and to a sign-in are separate messages with the same
// fields, so one template fills both.
template <class Answer>
Answer describeCalendar(const Activities& activities) {
    Answer answer;
    answer.set_succ(true);
    *answer.mutable_days()->mutable_timelist() = activities.sign_ins();
    *answer.mutable_status() = describeTiers(activities);
    return answer;
}

void sendCalendar(Session& session, const wire::RceLuckyCalendarGetInfo&) {
    auto answer = describeCalendar<wire::RseLuckyCalendarGetInfo>(session.player().activities());
    // The prizes go only with this answer; the one to a sign-in carries just the days and the
    // states of the tiers.
    for (int id = 1; id <= ActivitySize::signInTiers; ++id) {
        wire::LuckyCalendarReward& tier = *answer.mutable_rewardslist()->add_rewardslist();
        tier.set_id(id);
        tier.set_day(signInsForTier[id - 1]);
        for (const Prize& prize : prizesOf(ActivityType::ACTIVITY_TYPE_MONTH_SIGNED, id))
            *tier.add_rewards() = prize.reward();
    }
    session.send(answer);
}

bool hasSignedIn(const Activities& activities) {
    // Sign-ins are stored as moments, so each is turned into its day before it is compared with
    // today.
    return std::ranges::count(activities.sign_ins(), dayOf(unixTime()), dayOf) > 0;
}

/// A refusal would halt the client, so a second sign-in of a day just changes nothing.
void answerSignIn(Session& session, const wire::RceLuckyCalendarRegister&) {
    Activities& activities = *session.player().mutable_activities();
    if (!hasSignedIn(activities))
        activities.add_sign_ins(static_cast<std::int32_t>(unixTime()));
    session.send(describeCalendar<wire::RseLuckyCalendarRegister>(activities));
}

void answerTier(Session& session, const wire::RceLuckyCalendarAward& request) {
    Activities& activities = *session.player().mutable_activities();
    const int id = request.rewardid();
    wire::RseLuckyCalendarAward answer;
    // The range is tested first, since the id comes from the request and is used as an index.
    // `canget` is false once a tier is taken, so it pays once a month.
    answer.set_succ(id >= 1 && id <= ActivitySize::signInTiers &&
                    describeTiers(activities).statuslist(id - 1).canget());
    if (answer.succ()) {
        // The tier is noted before the states are described again, so the answer already shows it
        // as taken.
        activities.add_tiers_taken(id);
        for (const Prize& prize : prizesOf(ActivityType::ACTIVITY_TYPE_MONTH_SIGNED, id))
            grantReward(session, prize.reward());
    }
    *answer.mutable_statuslist() = describeTiers(activities);
    session.send(answer);
}

} // namespace

void addCalendarAnswers(Answers& answers) {
    answers.add(sendStreak, answerRollCall, sendCalendar, answerSignIn, answerTier);
    answers.hook({.load = describeActivities, .passTime = tellOfWins, .newDay = beginActivityDay});
}

/// Every activity runs. She has missed few days, but not signed in today, and holds a month card.
void giveVeteranActivities(Player& player) {
    Activities& activities = *player.mutable_activities();
    activities.set_has_every_week(true);
    activities.set_week(startOfWeek(unixTime()));
    // A roll call yesterday keeps the streak alive, so today's makes it 5.
    activities.set_last_roll_call(unixTime() - secondsInADay);
    activities.set_roll_calls_in_a_row(4);
    // Leaves out the days whose number since 1970 divides by 6, so five of six are signed. On the
    // first of a month the loop adds nothing.
    for (std::int64_t day = startOfMonth(unixTime()); dayOf(day) < dayOf(unixTime()); day += secondsInADay)
        if (dayOf(day) % 6 != 0)
            activities.add_sign_ins(static_cast<std::int32_t>(day));
    activities.set_month_card_end(unixTime() + 12 * secondsInADay);
}

} // namespace server
