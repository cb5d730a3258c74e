#pragma once

// Who may attack whom. The map room's mark and the refusal of an attack come from the same question.

#include "features/world/rules/AttackPermission.h"

#include <cstdint>

namespace server {

class Player;
class Server;

/// `errorid` of the answer to the start of an attack.
enum class AttackRefusal {
    None = 0,
    UnderAttack = 1,
    OwnerAtHome = 4,
    Newcomer = 5,
    Protected = 6,
    Destroyed = 7,
    InBattle = 8, ///< the attacker is
    TooWeak = 9,
    TooOften = 10,
    NoTarget = 11,
    NoStormCard = 12,
    NoRival = 13, ///< a storm card is for those who struck first
    NoSuchFight = 14,
    NoChallengesLeft = 15,
    Resting = 16,
    LadderHasChanged = 18,
    BossIsOver = 19
};

/// Without a storm card, at that moment.
AttackRefusal whyNotAttack(Server& server, const Player& attacker, const Player& defender, std::int64_t moment);
constexpr bool yieldsToStorm(AttackRefusal refusal) {
    return refusal == AttackRefusal::Protected || refusal == AttackRefusal::Destroyed;
}

/// What a lookup says of the base. That its owner is online, it says apart from this.
AttackPermission permissionFor(Server& server, const Player& attacker, const Player& defender);

/// Whoever has a running attack on this player; null if nobody has.
Player* attackerOf(Server& server, std::int64_t defenderId);

} // namespace server
