#pragma once

#include "server/world/Stronghold.h"

#include <map>

namespace server {

class Server;

constexpr int bossNeedLevel = 15;
/// Seconds of rest after each attack, and the credits that a minute of it costs.
constexpr int bossCooldown = 180, bossCooldownPricePerMinute = 5;

/// One event of one boss: an hour and a half of fighting, then half an hour in which the results show. The two bosses
/// are an hour apart, so one of them can always be fought.
struct Round {
    static Round at(const BossKind& boss, std::int64_t moment);
    static Round of(const Assault& assault);

    std::int64_t start() const;
    std::int64_t endOfFight() const;
    std::int64_t end() const { return Round{boss, number + 1}.start(); }

    BossKind boss;
    std::int64_t number = 0;
};

/// The player's share in the round; an empty one if there is none.
const Assault& assaultIn(const Player& player, const Round& round);
/// The same, to be changed.
Assault& joinRound(Player& player, const Round& round);

/// How a round stands at this moment. It is kept nowhere: each player's record has the damage that the player has done,
/// and what some of the prepared commanders have done follows from the clock. They never take the command centre.
class Siege {
public:
    struct Besieger {
        std::int64_t id = 0;
        std::string name;
        std::int64_t damage = 0;
        int cooldown = 0; ///< seconds left
    };

    /// Of the realm on which this player fights.
    Siege(Server& server, const Player& player, const Round& round);

    /// Gives what the building had left to lose.
    std::int64_t hit(int buildingId, std::int64_t damage);

    const Round& round() const { return _round; }
    bool hasFallen() const { return !_centreTakenBy.empty(); }
    bool isOpen() const;

    /// With the damage that has been done to it.
    Player base() const;
    int healthOf(int buildingId) const;
    std::int64_t healthLeft() const;

    /// Those who have done damage, the greatest first.
    std::vector<Besieger> ranking(BossRanking target) const;
    /// From 1; 0 for one who is not in that ranking.
    int placeOf(std::int64_t playerId, BossRanking target) const;
    /// Those who rest between two attacks; whose turn is next comes first.
    std::vector<Besieger> waiting() const;

    /// Each is empty while nobody has done it.
    const std::string& firstTowerBy() const { return _firstTowerBy; }
    const std::string& centreTakenBy() const { return _centreTakenBy; }

private:
    void addPlayer(const Player& player, const Assault& assault);
    void addCommanders(double progress);

    Round _round;
    std::map<int, int> _health; ///< by the building's id
    std::map<BossRanking, std::vector<Besieger>> _besiegers{{BossRanking::WholeBase, {}}, {BossRanking::Centre, {}}};
    std::string _firstTowerBy, _centreTakenBy;
};

} // namespace server
