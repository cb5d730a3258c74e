#include "server/social/Channels.h"

#include "server/Server.h"
#include "social.pb.h"

namespace server {

void broadcast(Server& server, const Player& player, int textId, const std::vector<std::string>& values) {
    wire::RseBroadcast line;
    line.set_msgid(textId);
    line.mutable_msg()->Add(values.begin(), values.end());
    server.pushAround(player, line);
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
