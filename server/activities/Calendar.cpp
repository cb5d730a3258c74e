/*
 * Works out from the clock which activities run for a player, and lists them with their begin and
 * end. `runsAt` is the one test of a season against a moment. `listedAt` uses it to pick a moment
 * in the period worth telling, and `listActivities` widens that moment to its whole week or month.
 * Nothing is stored but what goes into the answer.
 */
#include "server/activities/Calendar.h"

#include "base.pb.h"
#include "player.pb.h"
#include "server/Time.h"

namespace server {
namespace {

using enum ActivityType;

constexpr std::int64_t secondsInAWeek = 7 * secondsInADay;
// `allMonth` lies outside the remainders 0 to 2, so it cannot be taken for a week of the turn.
constexpr int weeksInTurn = 3, allMonth = -1;

struct Season {
    ActivityType type;
    int week; ///< of the turn
};

/// In the order of the hub's menu. The two that have no panel come last, since the hub opens at the first.
constexpr Season seasons[] = {
    {ACTIVITY_TYPE_MONTH_SIGNED, allMonth},
    {ACTIVITY_TYPE_LOGIN, allMonth},
    {ACTIVITY_TYPE_WHEELING, allMonth},
    {ACTIVITY_TYPE_CARD, 0},
    {ACTIVITY_TYPE_RES_CARD, 1},
    {ACTIVITY_TYPE_LUCKY, 2},
    {ACTIVITY_TYPE_KNOCK_EGG, 0},
    {ACTIVITY_TYPE_LOTTERY, 2},
    {ACTIVITY_TYPE_MAGIC_BOX, 1},
    {ACTIVITY_TYPE_MONTHCARD, allMonth},
    {ACTIVITY_TYPE_FIRST_PAY, allMonth},
    {ACTIVITY_TYPE_SINGLE_PAY, 0},
    {ACTIVITY_TYPE_TOWER_SHOP, 1},
};

// Numbers the weeks since 1970 by their Mondays. The first Monday was day 4, which gives week 0;
// days 11 and 18 give 1 and 2, and day 25 gives 3, which is turn 0 again.
bool runsAt(const Player& player, const Season& season, std::int64_t moment) {
    return season.week == allMonth || player.activities().has_every_week() ||
           startOfWeek(moment) / secondsInAWeek % weeksInTurn == season.week;
}

/// A moment in the period that the player is told of; nothing if he is told of none.
std::optional<std::int64_t> listedAt(const Player& player, const Season& season) {
    const std::int64_t now = unixTime();
    if (runsAt(player, season, now))
        return now;
    if (hasPlaysLeft(player, season.type)) {
        // This week is not the season's, so one of the two before it is, and the loop steps back
        // once at most.
        std::int64_t lastWeek = now - secondsInAWeek;
        while (!runsAt(player, season, lastWeek))
            lastWeek -= secondsInAWeek;
        return lastWeek;
    }
    const std::int64_t tomorrow = now + secondsInADay;
    return runsAt(player, season, tomorrow) ? std::optional(tomorrow) : std::nullopt;
}

std::int64_t momentOf(std::chrono::sys_days day) {
    return day.time_since_epoch().count() * secondsInADay;
}

} // namespace

// The type needs a row in `seasons`, since the search result is used directly.
bool isRunning(const Player& player, ActivityType type) {
    return runsAt(player, *std::ranges::find(seasons, type, &Season::type), unixTime());
}

bool hasPlaysLeft(const Player& player, ActivityType type) {
    const Activities& activities = player.activities();
    if (type == ACTIVITY_TYPE_MAGIC_BOX)
        return activities.box().plays_left() > 0 || activities.box().is_next_free();
    return type == ACTIVITY_TYPE_LOTTERY &&
           std::ranges::count(activities.sheet().cards(), 1, &wire::LotteryInfo::show) > 0;
}

void listActivities(const Player& player, wire::RseLoad& answer) {
    constexpr std::int64_t intoNextMonth = 31 * secondsInADay;
    for (const Season& season : seasons) {
        const std::optional<std::int64_t> moment = listedAt(player, season);
        if (!moment)
            continue;
        const std::int64_t begin = season.week == allMonth ? startOfMonth(*moment) : startOfWeek(*moment);
        // No month is longer than 31 days, so the first plus 31 days falls early in the next
        // month: 1 February leads to 3 or 4 March, and from there back to 1 March.
        const std::int64_t end = season.week == allMonth ? startOfMonth(begin + intoNextMonth) : begin + secondsInAWeek;
        wire::LuckyActivityInfo& activity = *answer.add_luckyactivity();
        activity.set_type(static_cast<int>(season.type));
        activity.set_begintime(static_cast<std::int32_t>(begin));
        activity.set_endtime(static_cast<std::int32_t>(end));
        if (season.type == ACTIVITY_TYPE_LUCKY)
            activity.set_times(player.activities().this_week().rolls());
    }
    answer.set_luckytimediff(0);
}

std::int64_t startOfWeek(std::int64_t moment) {
    // Weekdays subtract in a circle, with results from 0 to 6. A Sunday thus goes back six days,
    // not forward one.
    return momentOf(dayAt(moment) - (std::chrono::weekday(dayAt(moment)) - std::chrono::Monday));
}

std::int64_t startOfMonth(std::int64_t moment) {
    const std::chrono::year_month_day date = dayAt(moment);
    return momentOf(date.year() / date.month() / 1);
}

} // namespace server
