#pragma once

#include <vector>

namespace server {

class Guild;
class Player;
class Server;

// Each realm is a world of its own: whoever plays on another is in none of its lists, and nobody meets him. The
// prepared commanders are at home in all of them. Only names are unique everywhere, since some rank lists join the
// realms.

bool canMeet(const Player& one, const Player& other);
/// Those who play on this player's realm, himself among them, without the prepared commanders.
std::vector<const Player*> playersAround(Server& server, const Player& player);
/// All whom the player can meet, the prepared commanders too.
std::vector<const Player*> neighboursOf(Server& server, const Player& player);

/// A guild is at home where its players are. As long as it has only prepared commanders, everybody can meet it.
bool canMeet(Server& server, const Player& player, const Guild& guild);
/// Those that the player can meet, the one with the most honour first.
std::vector<const Guild*> guildsAround(Server& server, const Player& player);
/// The same for one who is in the guild.
std::vector<const Guild*> guildsAround(Server& server, const Guild& guild);

} // namespace server
