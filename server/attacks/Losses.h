#pragma once

namespace wire {
class RceBattleModif;
}

namespace server {

class Player;
class Session;

/// Books one report of the session's running attack: the units of both sides, the defender's buildings, and the loot
/// of those that have fallen, which no message carries.
void bookLosses(Session& session, Player& defender, const wire::RceBattleModif& report);

} // namespace server
