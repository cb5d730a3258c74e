/*
 * Decides who can meet whom by comparing realms, and filters the lists of players and guilds by
 * that. A guild has no realm of its own here, so one of its players stands for it. Whoever has no
 * realm yet can meet everybody.
 */
#include "server/world/Neighbours.h"

#include "server/Server.h"
#include "server/prepared/Commanders.h"

namespace server {
namespace {

/// One of the guild's players; nobody if it has none.
const Player& playerIn(Server& server, const Guild& guild) {
    for (const GuildMember& member : guild.members()) {
        // Commanders are passed over because they would tell nothing about the guild's realm.
        if (const Player* player = isCommander(member.id()) ? nullptr : server.players().find(member.id()))
            return *player;
    }
    // The default player has no realm, so canMeet lets everybody through.
    return Player::default_instance();
}

} // namespace

bool canMeet(const Player& one, const Player& other) {
    return !one.has_realm() || !other.has_realm() || one.realm() == other.realm();
}

std::vector<const Player*> playersAround(Server& server, const Player& player) {
    std::vector<const Player*> players;
    for (const auto& [id, other] : server.players().all()) {
        if (canMeet(player, other))
            players.push_back(&other);
    }
    return players;
}

std::vector<const Player*> neighboursOf(Server& server, const Player& player) {
    std::vector<const Player*> neighbours = server.players().everyone();
    // The player is recognised by address, so `player` must be the stored record, not a copy.
    std::erase_if(neighbours, [&](const Player* other) { return other == &player || !canMeet(player, *other); });
    return neighbours;
}

bool canMeet(Server& server, const Player& player, const Guild& guild) {
    return canMeet(player, playerIn(server, guild));
}

std::vector<const Guild*> guildsAround(Server& server, const Player& player) {
    std::vector<const Guild*> guilds = server.guilds().all();
    // Erasing keeps the order in which the guilds came.
    std::erase_if(guilds, [&](const Guild* guild) { return !canMeet(server, player, *guild); });
    return guilds;
}

std::vector<const Guild*> guildsAround(Server& server, const Guild& guild) {
    return guildsAround(server, playerIn(server, guild));
}

} // namespace server
