/*
 * Builds the arena's texts: reward lines, battle report lines and the time that is left. The
 * functions keep no state and take their words from the locale tables. A report line joins both
 * parties, the winner, the age of the fight and the change of rank; several results carry markup,
 * so they belong in fields that read it.
 */
#include "features/world/ArenaTexts.h"

#include "core/global/GameClock.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "world.pb.h"

namespace {

// All in seconds, the unit of the timestamps used here.
constexpr std::int64_t oneMinute = 60, oneHour = 60 * oneMinute, oneDay = 24 * oneHour;

std::string counted(std::int64_t count, std::string_view unitKey) {
    return std::to_string(count) + Locales::Get(unitKey);
}

std::string ageOf(const wire::ArenaReport& report) {
    constexpr std::pair<std::int64_t, std::string_view> units[] = {
        {oneDay, "global_days"}, {oneHour, "global_hours"}, {oneMinute, "global_minutes"}};
    // If the client's clock is behind the end of the fight, the age is 0 and not negative.
    const std::int64_t age = std::max<std::int64_t>(GLOBAL::Timestamp() - report.endtime(), 0);
    for (const auto& [seconds, key] : units) {
        // The first unit that the age exceeds is used and the rest is dropped: 7300 seconds give 2
        // hours. Exactly 60 seconds still show as seconds.
        if (age > seconds)
            return counted(age / seconds, key);
    }
    return counted(age, "global_seconds_short");
}

std::string rankChangeOf(const wire::ArenaReport& report) {
    const int before = report.rankbeforebattle(), after = report.rankafterbattle();
    // A smaller number is a better place, so 8 to 5 is a rise. From 0 to 40 is one too, as 0 or
    // less before the fight means no place yet.
    if (before > after || (before <= 0 && after > 0))
        return Locales::Get("arena_rankUp", positional(after));
    return before == after ? Locales::Get("arena_rankUnchanging") : Locales::Get("arena_rankDown", positional(after));
}

/// The player is cyan, and whoever fought the player red.
std::string partyIn(const wire::ArenaReport& report, const std::string& uid, const std::string& name) {
    if (uid == BASE::_loginID)
        return "<font color=\"#00FFFF\">" + Locales::Get("arena_report_self") + "</font>";
    // The name is escaped because it goes into markup, where its own characters could be read as
    // tags.
    const std::string escaped = PlayerName{name}.asMarkup();
    const bool foughtThePlayer = report.atkuid() == BASE::_loginID || report.defuid() == BASE::_loginID;
    return foughtThePlayer ? "<font color=\"#FF0000\">" + escaped + "</font>" : escaped;
}

} // namespace

// Returns an empty string when there is nothing to show, so callers can append the result
// unchecked.
std::string arenaRewardLine(const std::string& name, int count) {
    return name.empty() || count <= 0 ? "" : Locales::counted(name, count) + "<br />";
}

std::string arenaReportLine(const wire::ArenaReport& report) {
    const std::string attacker = partyIn(report, report.atkuid(), report.atkname());
    const std::string defender = partyIn(report, report.defuid(), report.defname());
    return Locales::Get("arena_report", {{"name1", attacker},
                                         {"name2", defender},
                                         {"name3", report.atkwin() ? attacker : defender},
                                         {"time", ageOf(report)},
                                         {"result", rankChangeOf(report)}});
}

std::string arenaClearTime(std::int64_t seconds) {
    // A time that has run out shows as 0 minutes.
    seconds = std::max<std::int64_t>(seconds, 0);
    const std::int64_t days = seconds / oneDay, hours = seconds % oneDay / oneHour,
                       minutes = seconds % oneHour / oneMinute;
    const std::string hoursText = hours > 0 ? counted(hours, "global_hours") : "";
    if (days > 0)
        return counted(days, "global_days") + hoursText;
    // Minutes appear only below one day: 90000 seconds give 1 day and 1 hour, 3660 give 1 hour and
    // 1 minute. Zero minutes are left out after an hour but kept when they are all there is, so
    // the text is not empty.
    return hoursText + (hours == 0 || minutes > 0 ? counted(minutes, "global_minutes") : "");
}
