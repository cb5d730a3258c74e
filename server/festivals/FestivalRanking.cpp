/*
 * Builds a ranking in the constructor: it gathers the counts of the players around the viewer,
 * adds commanders with drawn counts, drops those with nothing, sorts, and cuts to the rewarded
 * length. The result is a snapshot; placeOf reads a position from it, and prizeForPlace turns such
 * a position into goods.
 */
#include "server/festivals/FestivalRanking.h"

#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/festivals/Festivals.h"
#include "server/prepared/Commanders.h"
#include "server/world/Neighbours.h"

namespace server {
namespace {

constexpr std::size_t festivalPlaces = 20;

// Entries are found by the beginning of the period, so candies need the period of a day and the
// other two that of a festival.
int gatheredBy(const Player& player, Gathered what, const FestivalPeriod& period) {
    if (what == Gathered::Candies)
        return lampsOn(player, period).candies();
    return what == Gathered::Socks ? runIn(player, period).socks() : runIn(player, period).turned_in();
}

/// What the keenest commander has by the end.
int mostOfACommander(Gathered what) {
    constexpr int candies = 320, socks = 480, snowballs = 130;
    return what == Gathered::Candies ? candies : what == Gathered::Socks ? socks : snowballs;
}

} // namespace

std::optional<Counted> prizeForPlace(Gathered ranking, int place) {
    for (const FestivalPrize& prize : table<FestivalPrize>().rows())
        if (prize.ranking == ranking && prize.place == place)
            return Counted{prize.item, prize.count};
    return std::nullopt;
}

FestivalRanking::FestivalRanking(Server& server, const Player& viewer, Gathered what, const FestivalPeriod& period) {
    for (const Player* player : playersAround(server, viewer))
        _entries.push_back(
            {player->id(), player->name(), gatheredBy(*player, what, period), player->social().membership().level()});
    // The test is on the period's own beginning, not on the present, so a ranking of a past
    // festival still has its commanders.
    if (latestFestival(viewer, period.begin).period.holds(period.begin))
        addCommanders(what, period);
    std::erase_if(_entries, [](const Entry& entry) { return entry.count == 0; });
    // Players were added first and the sort is stable, so at equal counts they stay ahead of
    // commanders.
    std::ranges::stable_sort(_entries, std::greater(), &Entry::count);
    _entries.resize(std::min(_entries.size(), festivalPlaces));
}

int FestivalRanking::placeOf(const Player& player) const {
    const auto entry = std::ranges::find(_entries, player.id(), &Entry::id);
    // The position counts from 0, hence the + 1. A player who fell below the cut gets 0, like one
    // who gathered nothing.
    return entry == _entries.end() ? 0 : static_cast<int>(entry - _entries.begin()) + 1;
}

/// Some take part, and gather at an even pace. The same period always tells the same.
void FestivalRanking::addCommanders(Gathered what, const FestivalPeriod& period) {
    constexpr double shareTakingPart = 0.3;
    // The share of the period that has passed: 0.5 after 7 of 14 days. The cap at 1.0 keeps the
    // counts fixed once the period is over.
    const double elapsed =
        std::min(static_cast<double>(unixTime() - period.begin) / static_cast<double>(period.end - period.begin), 1.0);
    // Adding the kind to the seed gives the rankings of one festival different draws.
    platform::Random random(static_cast<std::uint64_t>(period.begin) + static_cast<int>(what));
    for (int number = 0; number < commanderCount; ++number) {
        if (random.next() >= shareTakingPart)
            continue;
        const Player commander = commanderWithoutBase(commanderId(number));
        // At half of fullStrength a draw of 0.8 gives a zeal of 0.4. For socks, halfway through
        // the period, that makes about 480 * 0.4 * 0.5 = 96.
        const double zeal = random.between(0.2, 1) * commander.level() / fullStrength;
        _entries.push_back(
            {commander.id(), commander.name(), static_cast<int>(mostOfACommander(what) * zeal * elapsed)});
    }
}

} // namespace server
