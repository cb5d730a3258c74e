/*
 * Gives the functions that carry out guild orders the asker's guild, the named player and the ways
 * to answer. Nothing is cached: `guild()` and `member()` look things up at each call and need an
 * asker who is in a guild.
 */
#include "server/guilds/GuildOrder.h"

#include "platform/foundation/Numbers.h"
#include "server/Server.h"

namespace server {

const Guild& GuildOrder::guild() const {
    return *server.guilds().guildOf(player.id());
}

const GuildMember& GuildOrder::member() const {
    return *findMember(guild(), player.id());
}

Guild& GuildOrder::changeGuild() const {
    return server.guilds().change(guild());
}

std::int64_t GuildOrder::targetId() const {
    return platform::parseInteger(request.uid()).value_or(0);
}

GuildError GuildOrder::reply(const wire::RseGuildOp& answer) const {
    sendGuildMessage(server, player.id(), answer);
    return GuildError::None;
}

GuildError GuildOrder::publish() const {
    // The other members get the news under the default operation. Only the asker's copy then takes
    // the code of the request.
    wire::RseGuildOp news = guildNews(server, guild());
    tellMembers(server, guild(), news, player.id());
    news.set_guildop(request.guildop());
    return reply(news);
}

} // namespace server
