#pragma once

// A guild as the clients get it, and the ways in which its members hear of a change. Only those who are logged in do.

#include "features/guild/rules/GuildOperation.h"
#include "features/social/rules/GuildLine.h"
#include "guild.pb.h"
#include "guild_record.pb.h"

namespace server {

class Player;
class Server;

/// Any member may remove a leader who has been away for so many days.
constexpr int longestLeaderAbsence = 7;
/// The post then goes to a member who was seen within so many.
constexpr int longestSuccessorAbsence = 3;

/// One whose record cannot be read has no name.
const Player& playerOrNobody(Server& server, std::int64_t id);
/// Now, for a player who is logged in and for a prepared commander.
std::int64_t lastSeen(Server& server, std::int64_t playerId);

/// What an outsider sees. `ranking` has the guilds of the realm, as `guildsAround` gives them.
wire::GuildSimpleInfo describeBriefly(Server& server, const Guild& guild, const std::vector<const Guild*>& ranking);
wire::GuildInfoMember describeMember(Server& server, const GuildMember& member);

wire::RseGuildOp guildMessage(GuildOperation operation);
/// With all that members see of their guild.
wire::RseGuildOp guildNews(Server& server, const Guild& guild, GuildOperation operation = OPT_GUILD_INFO_UPDATE);

/// Adds what every such message tells of its receiver: a member's counts of the day, an outsider's applications (guild
/// 0 stands for none).
void sendGuildMessage(Server& server, std::int64_t playerId, wire::RseGuildOp message);
void tellMembers(Server& server, const Guild& guild, const wire::RseGuildOp& news, std::int64_t except = 0);
/// The player's own record. It goes ahead of any message after which the client would read it.
void pushGuildStanding(Server& server, std::int64_t playerId);

/// A line of the guild's channel; the moment is added as its last value.
void chronicle(Server& server, const Guild& guild, GuildLine kind, std::vector<std::string> values);
/// For its values.
std::vector<std::string> asValues(const auto&... values) {
    const auto asText = []<class T>(const T& value) -> std::string {
        if constexpr (std::is_integral_v<T>)
            return std::to_string(value);
        else
            return value;
    };
    return {asText(values)...};
}

} // namespace server
