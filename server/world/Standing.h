#pragma once

namespace wire {
class PlayerBase;
}

namespace server {

class Player;
class Server;

/// What the lists and ladders tell of a player beside the name. The features fill it in: see `Hooks::standing`.
struct Standing {
    int combatPower = 0;
    int militaryRank = 1;
};

Standing standingOf(Server& server, const Player& player);
/// What is told of a player's base as a target, whoever looks at it.
wire::PlayerBase asListedBase(Server& server, const Player& owner);

} // namespace server
