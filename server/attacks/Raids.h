#pragma once

// The prepared commanders come for a player who is away. Who comes and when follows from the player's record, the clock
// and chance; how it ends, from the strength of both sides. The battle is then booked and filed like any other.

#include <cstdint>

namespace server {

class Player;
class Server;

/// In each hour since the last login somebody may come.
std::int64_t untilNextRaid(const Player& player);
/// So many seconds pass from the player's `clock` on.
void passTimeOfRaids(Server& server, Player& player, std::int64_t seconds);

/// What stands in the way of attackers, and who fights them off, as health of buildings.
double strengthOf(const Player& owner);
/// The percentage of the defender's base that falls to a raider. How much he dares follows from his works: here
/// he has all that his level allows, though the base in which he can be attacked may be armed less well.
int damageOfRaid(const Player& raider, const Player& defender);

} // namespace server
