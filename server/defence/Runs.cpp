/*
 * Finds a player's defence run by day number, opens today's, and builds the ranking of a day.
 * Rankings are not stored: each call works one out from the runs of the players around the viewer
 * and from commander results drawn with the day as seed. A day can therefore be ranked only while
 * its runs are still in the players' records.
 */
#include "server/defence/Runs.h"

#include "defence.pb.h"
#include "features/defence/rules/DefenceTables.h"
#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/prepared/Commanders.h"
#include "server/world/Neighbours.h"

#include <algorithm>

namespace server {
namespace {

// The result points into the player's record or at protobuf's shared default instance, so a
// missing day reads as wave 0 and callers need no null check.
const DefenceRun& runOn(const Player& player, std::int64_t day) {
    const auto run = std::ranges::find(player.defence_runs(), day, &DefenceRun::day);
    return run == player.defence_runs().end() ? DefenceRun::default_instance() : *run;
}

wire::DefenseActiveRank entrant(const Player& player, int wave, int stars) {
    wire::DefenseActiveRank entry;
    entry.set_uid(std::to_string(player.id()));
    entry.set_name(player.name());
    entry.set_wave(wave);
    entry.set_star(stars);
    entry.set_drelksglv(player.social().membership().level());
    return entry;
}

/// Some take part, and get about as far as their level carries them. The same day always tells the same.
void addCommanderRuns(std::int64_t day, std::vector<wire::DefenseActiveRank>& entries) {
    constexpr double shareTakingPart = 0.3;
    platform::Random random(static_cast<std::uint64_t>(day));
    for (int number = 0; number < commanderCount; ++number) {
        // One skipped commander uses up one draw and one who takes part uses three, so another
        // draw, or another order of them, would change the results of those who follow.
        if (random.next() >= shareTakingPart)
            continue;
        const Player commander = commanderWithoutBase(commanderId(number));
        // A commander of level 50 who draws 0.8 and then 2.0 reaches wave 40 with 80 stars.
        const int wave = int(commander.level() * random.between(0.6, 1));
        entries.push_back(entrant(commander, wave, int(wave * random.between(1.4, 2.8))));
    }
}

wire::DefenseActiveRankList rankingOn(Server& server, const Player& viewer, std::int64_t day) {
    std::vector<wire::DefenseActiveRank> entries;
    for (const Player* player : playersAround(server, viewer)) {
        if (const DefenceRun& run = runOn(*player, day); run.wave() > 0)
            entries.push_back(entrant(*player, run.wave(), run.stars()));
    }
    addCommanderRuns(day, entries);
    // Stars count first and the wave only breaks ties. The sort is stable, so a player stays ahead
    // of a commander with the same result, having been added earlier.
    std::ranges::stable_sort(entries, std::greater(),
                             [](const auto& entry) { return std::pair(entry.star(), entry.wave()); });
    // Cutting to the number of gift rows is what makes a place in this list mean a gift; min keeps
    // a shorter list from being padded with blank entries.
    entries.resize(std::min(entries.size(), table<DefenceRankGiftData>().rows().size()));

    wire::DefenseActiveRankList ranking;
    for (wire::DefenseActiveRank& entry : entries) {
        // The size is read before the entry is added, hence the + 1 for ranks that begin at 1.
        entry.set_rank(ranking.ranklist_size() + 1);
        *ranking.add_ranklist() = entry;
    }
    return ranking;
}

} // namespace

const DefenceRun& todaysRun(const Player& player) {
    return runOn(player, dayOf(unixTime()));
}

const DefenceRun& yesterdaysRun(const Player& player) {
    return runOn(player, dayOf(unixTime()) - 1);
}

DefenceRun* findTodaysRun(Player& player) {
    auto& runs = *player.mutable_defence_runs();
    const auto run = std::ranges::find(runs, dayOf(unixTime()), &DefenceRun::day);
    return run == runs.end() ? nullptr : &*run;
}

DefenceRun& openTodaysRun(Player& player) {
    if (DefenceRun* run = findTodaysRun(player))
        return *run;
    // This must be a copy: clearing the list below would destroy the entry that a reference points
    // to.
    const DefenceRun yesterday = yesterdaysRun(player);
    player.clear_defence_runs();
    // The default instance has no day, so a missed yesterday is not stored as a blank entry.
    if (yesterday.has_day())
        *player.add_defence_runs() = yesterday;
    DefenceRun& run = *player.add_defence_runs();
    run.set_day(dayOf(unixTime()));
    return run;
}

std::int64_t startOfToday() {
    return dayOf(unixTime()) * secondsInADay;
}

wire::DefenseActiveRankList rankingOfToday(Server& server, const Player& viewer) {
    return rankingOn(server, viewer, dayOf(unixTime()));
}

wire::DefenseActiveRankList rankingOfYesterday(Server& server, const Player& viewer) {
    return rankingOn(server, viewer, dayOf(unixTime()) - 1);
}

int yesterdaysPlace(Server& server, const Player& player) {
    const wire::DefenseActiveRankList ranking = rankingOfYesterday(server, player);
    const auto entry =
        std::ranges::find(ranking.ranklist(), std::to_string(player.id()), &wire::DefenseActiveRank::uid);
    // 0 covers both a player who did not take part and one who fell below the cut.
    return entry == ranking.ranklist().end() ? 0 : entry->rank();
}

} // namespace server
