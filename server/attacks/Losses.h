#pragma once

namespace wire {
class RceBattleModif;
}

namespace server {

class Player;
class Server;

/// Books one report of the attacker's running attack: the units of both sides, the defender's buildings, and the loot
/// of those that have fallen, which no message carries.
void bookLosses(Server& server, Player& attacker, Player& defender, const wire::RceBattleModif& report);

} // namespace server
