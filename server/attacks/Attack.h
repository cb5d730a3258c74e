#pragma once

// An attack from its grant to its end. The client fights the battle; each of its reports is booked on both records at
// once, so an attack can be closed at any moment with what is known of it.

#include "server/attacks/Permission.h"

#include <optional>

namespace wire {
class RceBattleModif;
}

namespace server {

class Attack;
class Player;
class Server;
class Session;

enum class Ending {
    Won,
    Retreat,
    OutOfTime,
    ByServer, ///< it has taken too long, the owner has come home, or the enemy has fallen to another
    Abandoned ///< the line was lost, or the client has loaded another base
};

/// What the features hear of an attack that is over: see `Hooks::attackEnded`.
struct Outcome {
    Player& attacker;
    std::int64_t baseId = 0;
    std::int64_t began = 0;
    bool isComputerBase = false;
    int damage = 0;    ///< percent of the base, with that of earlier fights; 0 if this one has added nothing
    int destroyed = 0; ///< percent; what this attack has added
    /// Half of a player's base, or the command centre of a computer's.
    bool hasFallen = false;
    int kills = 0;
    std::int64_t loot = 0; ///< metal and oil, before tax
};

enum class StormCard { No, Yes };

/// Five minutes to land the troops, five to fight, and one for a slow client. Then the server ends it.
constexpr std::int64_t longestAttack = 11 * 60;
/// With so many percent destroyed, a player's base has fallen.
constexpr int damageOfAFallenBase = 50;

/// Begins an attack on the base that the session has loaded, which is then the player's `war().running()`.
[[nodiscard]] AttackRefusal beginAttack(Session& session, StormCard card);
/// The same for a contest: it is fought on a computer's base, costs no troops and brings no loot.
[[nodiscard]] AttackRefusal beginContest(Session& session);
/// A player's base as the computer's for a contest, with nothing in it to loot. Nothing if there is no such player.
std::optional<Player> copyForContest(Server& server, std::int64_t playerId);
/// Books losses, damage and loot. A report without a running attack is passed over.
void followReport(Session& session, const wire::RceBattleModif& report);
/// The defender hears of it at the next load, and is left in peace for a while after its end.
void settleWithDefender(Player& defender, const Attack& attack, std::int64_t ended);
/// Files the fight reports, protects the defender, ends the attacker's own protection, and answers him. If there was no
/// fight, it has cost and brought him nothing. Does nothing unless an attack is running.
void endAttack(Server& server, std::int64_t attackerId, Ending ending);

} // namespace server
