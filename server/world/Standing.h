#pragma once

namespace server {

class Player;
class Server;

/// What the lists and ladders tell of a player beside the name. The features fill it in: see `Hooks::standing`.
struct Standing {
    int combatPower = 0;
    int militaryRank = 1;
};

Standing standingOf(Server& server, const Player& player);

} // namespace server
