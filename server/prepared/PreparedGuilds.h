#pragma once

#include <vector>

namespace server {

class Guild;
class Guilds;
class Player;

/// A dozen, with ids from 1, in which four of five prepared commanders serve. Each has room for a newcomer.
std::vector<Guild> preparedGuilds();

/// The veteran leads one of its own, of those commanders that are left.
void giveVeteranGuild(Guilds& guilds, const Player& veteran);

} // namespace server
