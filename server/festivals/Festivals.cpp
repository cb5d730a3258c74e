/*
 * Works out which festival applies to a player at a moment, and finds or opens the player's
 * entries for festivals and lamp days. Periods are computed from the calendar, and an entry is
 * tied to its period only by the second at which that begins. The const functions hand out an
 * empty default for a missing entry, while the open ones create it.
 */
#include "server/festivals/Festivals.h"

#include "server/Time.h"
#include "server/activities/Calendar.h"

namespace server {
namespace {

struct Holiday {
    std::chrono::month_day firstDay;
    int days;
    bool hasSnow;
};

/// In the order of the year. None begins on the first of a month, since a festival is known by its beginning.
constexpr Holiday holidays[] = {
    {std::chrono::February / 5, 14, true},  {std::chrono::March / 20, 14, false},
    {std::chrono::May / 2, 14, false},      {std::chrono::June / 20, 14, false},
    {std::chrono::August / 8, 14, false},   {std::chrono::September / 18, 14, false},
    {std::chrono::October / 20, 14, false}, {std::chrono::December / 15, 21, true},
};

Festival wholeMonth(std::int64_t moment) {
    // From the first of a month, 31 days always lead into the next one, whatever its length: from
    // 1 April to 2 May, for example. Taking the start of that month and stepping back a second
    // gives the last second of this one.
    constexpr std::int64_t intoNextMonth = 31 * secondsInADay;
    const std::int64_t begin = startOfMonth(moment);
    return {.period = {begin, startOfMonth(begin + intoNextMonth) - 1}};
}

template <class Entry>
const Entry& entryFor(const google::protobuf::RepeatedPtrField<Entry>& entries, const FestivalPeriod& period) {
    // Only the beginning is compared, so a changed end would still find the same entry.
    const auto entry = std::ranges::find(entries, period.begin, &Entry::begin);
    return entry == entries.end() ? Entry::default_instance() : *entry;
}

template <class Entry>
Entry& openEntry(google::protobuf::RepeatedPtrField<Entry>& entries, const FestivalPeriod& period) {
    if (const auto entry = std::ranges::find(entries, period.begin, &Entry::begin); entry != entries.end())
        return *entry;
    // At most two entries are kept. The front one, which was opened first, makes way for the new
    // one, so entries should be opened in order of time.
    if (entries.size() > 1)
        entries.erase(entries.begin());
    Entry& entry = *entries.Add();
    entry.set_begin(period.begin);
    return entry;
}

} // namespace

Festival latestFestival(const Player& player, std::int64_t moment) {
    if (player.festivities().has_every_month())
        return wholeMonth(moment);
    const std::chrono::year year = std::chrono::year_month_day(dayAt(moment)).year();
    Festival latest;
    // Last year is needed for the first weeks of January: the festival of 15 December lasts 21
    // days, to the end of 4 January, and stays the latest until 5 February.
    for (const std::chrono::year each : {year - std::chrono::years(1), year}) {
        for (const auto& [firstDay, days, hasSnow] : holidays) {
            const std::int64_t begin =
                std::chrono::sys_days(each / firstDay).time_since_epoch().count() * secondsInADay;
            // Each later beginning replaces the one before, so the result is right only while the
            // table is in the order of the year. The end is the last second inside: 14 days from 5
            // February end with 18 February.
            if (begin <= moment)
                latest = {{begin, begin + days * secondsInADay - 1}, hasSnow};
        }
    }
    return latest;
}

Festival latestFestival(const Player& player) {
    return latestFestival(player, unixTime());
}

Festival lastFinishedFestival(const Player& player) {
    const Festival latest = latestFestival(player);
    // While a festival runs, the second before its beginning leads to the one before it; otherwise
    // the latest has itself finished.
    return latest.period.holds(unixTime()) ? latestFestival(player, latest.period.begin - 1) : latest;
}

bool isFestivalRunning(const Player& player) {
    return latestFestival(player).period.holds(unixTime());
}

bool isSnowing(const Player& player) {
    return isFestivalRunning(player) && latestFestival(player).hasSnow;
}

FestivalPeriod dayAround(std::int64_t moment) {
    // Rounds down to midnight: a moment of 90000 is in day 1, which gives 86400 to 172799.
    const std::int64_t begin = dayOf(moment) * secondsInADay;
    return {begin, begin + secondsInADay - 1};
}

const FestivalRun& runIn(const Player& player, const FestivalPeriod& festival) {
    return entryFor(player.festivities().runs(), festival);
}

const FestivalRun& latestRun(const Player& player) {
    // After a festival has ended this still gives its run, until the next one begins.
    return runIn(player, latestFestival(player).period);
}

const LampDay& lampsOn(const Player& player, const FestivalPeriod& day) {
    return entryFor(player.festivities().lamp_days(), day);
}

FestivalRun& openRun(Player& player, const FestivalPeriod& festival) {
    return openEntry(*player.mutable_festivities()->mutable_runs(), festival);
}

FestivalRun& openLatestRun(Player& player) {
    return openRun(player, latestFestival(player).period);
}

LampDay& openLampDay(Player& player, const FestivalPeriod& day) {
    return openEntry(*player.mutable_festivities()->mutable_lamp_days(), day);
}

} // namespace server
