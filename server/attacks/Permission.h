#pragma once

// Who may attack whom. The map room's mark and the refusal of an attack come from the same question.

#include "features/world/rules/AttackPermission.h"

#include <cstdint>

namespace server {

class Player;
class Server;

/// Without a storm card, at that moment.
AttackRefusal whyNotAttack(Server& server, const Player& attacker, const Player& defender, std::int64_t moment);
constexpr bool yieldsToStorm(AttackRefusal refusal) {
    return refusal == AttackRefusal::Protected || refusal == AttackRefusal::Destroyed;
}

/// What a lookup says of the base. That its owner is online, it says apart from this.
AttackPermission permissionFor(Server& server, const Player& attacker, const Player& defender);

/// Whoever has a running attack on this player; null if nobody has.
const Player* attackerOf(Server& server, std::int64_t defenderId);

} // namespace server
