#include "server/world/Neighbours.h"

#include "server/Server.h"

namespace server {

bool canMeet(Server& server, const Player& one, const Player& other) {
    const std::optional<int> realm = server.accounts().realmOf(one.id()),
                             othersRealm = server.accounts().realmOf(other.id());
    return !realm || !othersRealm || realm == othersRealm;
}

std::vector<const Player*> playersAround(Server& server, const Player& player) {
    std::vector<const Player*> players;
    for (const auto& [id, other] : server.players().all()) {
        if (canMeet(server, player, other))
            players.push_back(&other);
    }
    return players;
}

std::vector<Player*> neighboursOf(Server& server, const Player& player) {
    std::vector<Player*> neighbours = server.players().everyone();
    std::erase_if(neighbours,
                  [&](const Player* other) { return other == &player || !canMeet(server, player, *other); });
    return neighbours;
}

} // namespace server
