#pragma once

// How a feature says something on the system channel or to a guild. Only those who are logged in hear it.

#include "features/social/rules/GuildLine.h"

#include <cstdint>
#include <string>
#include <vector>

namespace server {

class Player;
class Server;

/// A player's place in a guild.
struct GuildSeat {
    int position = 0;
    std::vector<std::int64_t> members; ///< the player too
};

/// News of this player, for his realm: the text "broadcast_message_" + `textId` runs over the ticker and stays in the
/// chat's system tab.
void broadcast(Server& server, const Player& player, int textId, const std::vector<std::string>& values);
/// The same, but not to the player himself.
void broadcastToOthers(Server& server, const Player& player, int textId, const std::vector<std::string>& values);

void tellGuildChannel(Server& server, const std::vector<std::int64_t>& members, GuildLine kind,
                      const std::vector<std::string>& values);

} // namespace server
