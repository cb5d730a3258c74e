#pragma once

#include <vector>

namespace server {

class Player;
class Server;

// Each realm is a world of its own: whoever plays on another is in none of its lists, and nobody meets him. The
// prepared commanders are at home in all of them.

bool canMeet(Server& server, const Player& one, const Player& other);
/// Those who play on this player's realm, himself among them, without the prepared commanders.
std::vector<const Player*> playersAround(Server& server, const Player& player);
/// All whom the player can meet, the prepared commanders too.
std::vector<Player*> neighboursOf(Server& server, const Player& player);

} // namespace server
