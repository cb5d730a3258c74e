/*
 * Wraps texts into system-channel or guild-channel messages and hands them to the server for
 * delivery. The two broadcasts build the same line from a text number and its values; they differ
 * in whether the player himself is left out. A guild line goes to exactly the ids that the caller
 * passes in.
 */
#include "server/social/Channels.h"

#include "server/Server.h"
#include "server/world/Neighbours.h"
#include "social.pb.h"

namespace server {
namespace {

wire::RseBroadcast systemLine(int textId, const std::vector<std::string>& values) {
    wire::RseBroadcast line;
    line.set_msgid(textId);
    line.mutable_msg()->Add(values.begin(), values.end());
    return line;
}

} // namespace

void broadcast(Server& server, const Player& player, int textId, const std::vector<std::string>& values) {
    server.pushAround(player, systemLine(textId, values));
}

void broadcastToOthers(Server& server, const Player& player, int textId, const std::vector<std::string>& values) {
    const wire::RseBroadcast line = systemLine(textId, values);
    for (const Player* other : playersAround(server, player)) {
        // The test is on the address, not the id, so a copy of the player would not be recognised
        // here.
        if (other != &player)
            server.push(other->id(), line);
    }
}

void tellGuildChannel(Server& server, const std::vector<std::int64_t>& members, GuildLine kind,
                      const std::vector<std::string>& values) {
    wire::RseGuildChannelMsg line;
    line.set_msgtype(static_cast<int>(kind));
    line.mutable_msg()->Add(values.begin(), values.end());
    for (const std::int64_t member : members)
        server.push(member, line);
}

} // namespace server
