/*
 * Rebuilds the arena's ladder for a day from the prepared commanders and the ranks in the players'
 * records. The commanders are put in order first, then the players are inserted among them. Nobody
 * is removed, so each insertion pushes those below down by one.
 */
#include "server/world/Ladder.h"

#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/prepared/Commanders.h"
#include "server/world/Neighbours.h"

#include <ranges>

namespace server {
namespace {

/// A record that time has not caught up with still has the rank of its last day.
int rankWonBy(const Arena& arena, std::int64_t day) {
    if (arena.day() > day)
        return arena.yesterdays_rank();
    // A rank lapses with its season: one won on day 27 counts for nothing on day 28.
    return seasonOf(arena.day()) == seasonOf(day) ? arena.rank() : 0;
}

std::vector<std::int64_t> commandersByForm(std::int64_t day) {
    constexpr double formOfTheDay = 4; ///< in places
    // Seeded with the day, so every ladder built for that day agrees. Higher numbers tend to the
    // top, but number 7 with 3.5 beats number 10 with 0.
    platform::Random random(day);
    std::multimap<double, std::int64_t, std::greater<>> byForm;
    for (int number = 0; number < commanderCount; ++number)
        byForm.emplace(number + random.between(0, formOfTheDay), commanderId(number));
    const auto ids = std::views::values(byForm);
    return {ids.begin(), ids.end()};
}

} // namespace

Ladder::Ladder(Server& server, const Player& player, std::int64_t day) : _holders(commandersByForm(day)) {
    std::multimap<int, std::int64_t> ranked;
    for (const Player* other : playersAround(server, player)) {
        if (const int rank = rankWonBy(other->conquests().arena(), day); rank > 0)
            ranked.emplace(rank, other->id());
    }
    // Ascending order keeps later insertions from shifting better ranks. A rank beyond the end is
    // put last.
    for (const auto& [rank, id] : ranked)
        _holders.insert(_holders.begin() + std::min(rank - 1, size()), id);
}

int Ladder::rankOf(std::int64_t playerId) const {
    const auto holder = std::ranges::find(_holders, playerId);
    return holder == _holders.end() ? 0 : static_cast<int>(holder - _holders.begin()) + 1;
}

/// The steps are long at the foot, and shrink to single ranks at the top.
std::vector<int> Ladder::ranksInReachOf(int rank) const {
    constexpr int stepsInPercent[] = {0, 3, 7, 12, 20};
    const int from = rank > 0 ? rank : size() + 1;
    std::vector<int> ranks;
    int next = from;
    for (const int step : stepsInPercent) {
        // From rank 100 this gives 99, 97, 93, 88 and 80. From rank 3 it gives 2 and 1, and the
        // rest fall below 1.
        next = std::min(next - 1, from - from * step / 100);
        if (next >= 1)
            ranks.push_back(next);
    }
    return ranks;
}

} // namespace server
