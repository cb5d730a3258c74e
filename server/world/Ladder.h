#pragma once

#include <cstdint>
#include <vector>

namespace server {

class Player;
class Server;

/// The arena's ladder is wiped after so many days.
constexpr int daysInASeason = 28;

constexpr std::int64_t seasonOf(std::int64_t day) {
    return day / daysInASeason;
}

/// The arena's ladder on one day. It is kept nowhere: each player's record has the rank that was won, and the prepared
/// commanders fill the ranks between them, the strong ones at the top and in another order each day.
class Ladder {
public:
    /// On the player's realm. Records tell of today and of yesterday.
    Ladder(Server& server, const Player& player, std::int64_t day);

    int size() const { return static_cast<int>(_holders.size()); }
    /// The player's id; 0 if the ladder has no such rank.
    std::int64_t holderOf(int rank) const { return rank >= 1 && rank <= size() ? _holders[rank - 1] : 0; }
    /// From 1; 0 for one who is not on it.
    int rankOf(std::int64_t playerId) const;

    /// The ranks that this one may challenge, the nearest first. Whoever has none begins at the foot.
    std::vector<int> ranksInReachOf(int rank) const;

private:
    std::vector<std::int64_t> _holders;
};

} // namespace server
