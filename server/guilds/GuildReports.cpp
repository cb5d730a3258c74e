/*
 * Turns guild records into messages and sends them to players who are online; for others nothing
 * is kept. `guildNews` builds the full picture of a guild, looking up names, ranks and strength
 * from the players each time, and holds nothing that depends on the reader. `sendGuildMessage`
 * adds that part for each recipient, so guild messages should leave through it, as `tellMembers`
 * does. A player's own standing travels separately, in the message of `pushGuildStanding`.
 */
#include "server/guilds/GuildReports.h"

#include "server/Server.h"
#include "server/Time.h"
#include "server/guilds/Members.h"
#include "server/prepared/Commanders.h"
#include "server/social/Channels.h"
#include "server/world/Neighbours.h"
#include "server/world/Standing.h"

namespace server {
namespace {

/// Points are kept within it, and moments fit.
std::int32_t onWire(std::int64_t number) {
    return static_cast<std::int32_t>(number);
}

wire::RequestListInfo describeApplication(Server& server, const GuildApplication& application) {
    const Player& player = playerOrNobody(server, application.id());
    const Standing standing = standingOf(server, player);
    wire::RequestListInfo told;
    // The id travels as text, the form in which `GuildOrder::targetId` reads one from a request.
    told.set_uid(std::to_string(application.id()));
    told.set_requesttime(onWire(application.time()));
    told.set_name(player.name());
    told.set_lv(player.level());
    told.set_piclink(player.picture());
    told.set_armyrank(standing.militaryRank);
    told.set_combatpower(standing.combatPower);
    return told;
}

/// The client wants one state for every slot of the table, the locked ones too.
void describeSlots(Server& server, const Guild& guild, int position, wire::GuildSimpleInfo& told) {
    // Counts every slot added, whatever its state, because the two loops at the end fill up to a
    // total. If the present level has 3 seats and the highest 5, one held and one vacant slot are
    // followed by one unlockable and two locked. The order of the steps therefore matters: the
    // real slots first, then the seats of this level, then those of the highest.
    int slots = 0;
    const auto add = [&](SlotStatus status) -> wire::GuildRankStatus& {
        wire::GuildRankStatus& slot = *told.add_guildallrankstatus();
        slot.set_rank(position);
        slot.set_status(static_cast<int>(status));
        ++slots;
        return slot;
    };
    for (const GuildMember& member : guild.members()) {
        if (member.position() != position)
            continue;
        const wire::GuildInfoMember holder = describeMember(server, member);
        wire::GuildRankStatus& slot = add(SlotStatus::Held);
        slot.set_uid(holder.userid());
        slot.set_name(holder.name());
        slot.set_armyrank(holder.armyrank());
    }
    // A count of zero or less adds nothing.
    for (int vacant = vacancies(guild, position); vacant > 0; --vacant)
        add(SlotStatus::Vacant);
    for (const GuildOffice& office : guild.offices()) {
        // An office that has a moment of opening is still being unlocked, and that moment is sent
        // as text.
        if (office.position() == position && office.has_opens_at())
            add(SlotStatus::Unlocking).set_unlockendtime(std::to_string(office.opens_at()));
    }
    const GuildTables& tables = guildTables();
    // Seats of the present level that no slot has accounted for so far can be unlocked now; the
    // rest wait for a higher level.
    while (slots < tables.levelOrNothing(guild.level()).seatsOf(position))
        add(SlotStatus::Unlockable);
    while (slots < tables.levelOrNothing(tables.getMaxGuildLv()).seatsOf(position))
        add(SlotStatus::Locked);
}

// The wire has a field for every pair of resource and rate, hence the long list. Fields with
// "guild" in their name take the guild's rates, the others those without the prefix.
void describeDonationTerms(wire::DonateCfg& cfg) {
    const DonationTerms metal = termsOf(Donated::Metal), oil = termsOf(Donated::Oil),
                        credits = termsOf(Donated::Credits);
    cfg.set_maxmetal(onWire(metal.limit));
    cfg.set_metalhonor(onWire(metal.rates.honor));
    cfg.set_metalcon(onWire(metal.rates.contribution));
    cfg.set_metalguildhonor(onWire(metal.rates.guildHonor));
    cfg.set_metalguildcon(onWire(metal.rates.guildContribution));
    cfg.set_maxoil(onWire(oil.limit));
    cfg.set_oilhonor(onWire(oil.rates.honor));
    cfg.set_oilcon(onWire(oil.rates.contribution));
    cfg.set_oilguildhonor(onWire(oil.rates.guildHonor));
    cfg.set_oilguildcon(onWire(oil.rates.guildContribution));
    cfg.set_maxcredit(onWire(credits.limit));
    cfg.set_credithonor(onWire(credits.rates.honor));
    cfg.set_creditcon(onWire(credits.rates.contribution));
    cfg.set_creditguildhonor(onWire(credits.rates.guildHonor));
    cfg.set_creditguildcon(onWire(credits.rates.guildContribution));
}

} // namespace

// An unknown id gives the shared empty record, so callers can read a name or level without a check
// and get an empty text or 0.
const Player& playerOrNobody(Server& server, std::int64_t id) {
    const Player* player = server.players().find(id);
    return player ? *player : Player::default_instance();
}

// Commanders and players with a session count as seen right now. For others the later of the two
// stored moments counts, and for an unknown player that is 0.
std::int64_t lastSeen(Server& server, std::int64_t playerId) {
    if (isCommander(playerId) || server.sessionOf(playerId))
        return unixTime();
    const Player& player = playerOrNobody(server, playerId);
    return std::max(player.last_login(), player.last_seen());
}

// ---- The records of the wire ----

wire::GuildSimpleInfo describeBriefly(Server& server, const Guild& guild, const std::vector<const Guild*>& ranking) {
    const Player& leader = playerOrNobody(server, leaderOf(guild).id());
    wire::GuildSimpleInfo told;
    told.set_guildid(guild.id());
    told.set_guildname(guild.name());
    told.set_flag(guild.flag());
    told.set_info(guild.announcement());
    told.set_lv(guild.level());
    told.set_honor(onWire(guild.honor()));
    // The search compares addresses, so the ranking must point to the same guild objects and not
    // to copies. The third entry gives 2 + 1 = 3, and a guild that is not in a ranking of 20 gets
    // 21.
    told.set_rank(onWire(std::ranges::find(ranking, &guild) - ranking.begin() + 1));
    told.set_membersize(guild.members_size());
    told.set_leadername(leader.name());
    told.set_leaderarmyrank(standingOf(server, leader).militaryRank);
    return told;
}

wire::GuildInfoMember describeMember(Server& server, const GuildMember& member) {
    const Player& player = playerOrNobody(server, member.id());
    const Standing standing = standingOf(server, player);
    wire::GuildInfoMember told;
    told.set_userid(std::to_string(member.id()));
    told.set_rank(member.position());
    told.set_honor(onWire(member.honor()));
    told.set_nearconvalue(onWire(recentHonor(member)));
    told.set_name(player.name());
    told.set_lv(player.level());
    told.set_piclink(player.picture());
    told.set_armyrank(standing.militaryRank);
    told.set_combatval(standing.combatPower);
    return told;
}

wire::RseGuildOp guildMessage(GuildOperation operation) {
    wire::RseGuildOp message;
    message.set_guildop(operation);
    return message;
}

wire::RseGuildOp guildNews(Server& server, const Guild& guild, GuildOperation operation) {
    wire::RseGuildOp news = guildMessage(operation);
    describeDonationTerms(*news.mutable_cfg()->mutable_donatecfg());
    // The assignment replaces the whole record, so it has to come before the additions below.
    // `told` then refers to the record inside the message.
    wire::GuildSimpleInfo& told = *news.mutable_guildinfo() =
        describeBriefly(server, guild, guildsAround(server, guild));
    told.set_convaule(onWire(guild.contribution()));
    // The client gets the moment at which the level-up began, not its end; the same holds for the
    // unlocking of a gift below.
    told.set_lvuptime(onWire(guild.upgrade_began()));
    told.set_leaderlastlogintime(onWire(lastSeen(server, leaderOf(guild).id())));
    for (const GuildMember& member : guild.members())
        *told.add_member() = describeMember(server, member);
    for (const GuildApplication& application : guild.applications())
        *told.add_requestinfo() = describeApplication(server, application);
    // Both ends are included, so the leader's position gets its slots too.
    for (int position = LeaderPositionId; position <= MaxPosLv; ++position)
        describeSlots(server, guild, position, told);

    wire::GuildWelfareInfo& welfare = *told.mutable_welfinfo();
    *welfare.mutable_welfareid() = guild.gifts();
    welfare.set_unlockwelfare(guild.gift_unlocking());
    welfare.set_unlocktime(onWire(guild.gift_began()));
    return news;
}

// ---- Telling ----

void sendGuildMessage(Server& server, std::int64_t playerId, wire::RseGuildOp message) {
    Session* session = server.sessionOf(playerId);
    if (!session)
        return;
    if (const Guild* guild = server.guilds().guildOf(playerId)) {
        message.set_combatnum(fightsLeft(*guild, session->player()));
        message.set_buycombatnum(session->player().guild().today().purchases());
        // The fights return at the start of the next day: on day 20,000 that is 20,001 * 86,400 =
        // 1,728,086,400.
        message.set_timetoresetcombatnum(onWire((dayOf(unixTime()) + 1) * secondsInADay));
    } else {
        // A player without a guild is sent the guilds applied to instead of the numbers of fights.
        for (const Guild* applied : server.guilds().appliedToBy(playerId))
            message.add_requestlist()->set_guildid(applied->id());
        if (message.requestlist().empty()) // which would leave the client's applications as they were
            message.add_requestlist()->set_guildid(0);
    }
    session->send(message);
}

void tellMembers(Server& server, const Guild& guild, const wire::RseGuildOp& news, std::int64_t except) {
    for (const GuildMember& member : guild.members()) {
        // The asker is left out because `publish` sends them their own reply. Checking for a
        // session here saves copying the news for members who are away.
        if (member.id() != except && server.sessionOf(member.id()))
            sendGuildMessage(server, member.id(), news);
    }
}

void pushGuildStanding(Server& server, std::int64_t playerId) {
    Session* session = server.sessionOf(playerId);
    if (!session)
        return;
    // This part goes to players without a guild as well. After `renewGuildDay` has cleared the
    // day, its counts read as zero.
    const GuildService& service = session->player().guild();
    wire::RseGuildInfo push;
    push.set_nextjointime(onWire(service.may_join_at()));
    push.mutable_packetinfo()->set_rewardnum(service.today().gifts_drawn());
    *push.mutable_donateinfo() = service.today().donated();
    if (const Guild* guild = server.guilds().guildOf(playerId)) {
        // The guild was found through this player, so the member exists. Without a guild these
        // fields stay unset.
        const GuildMember& member = *findMember(*guild, playerId);
        push.set_guildid(guild->id());
        push.set_guildhonor(onWire(member.honor()));
        push.set_guildcontribution(onWire(member.contribution()));
    }
    session->send(push);
}

void chronicle(Server& server, const Guild& guild, GuildLine kind, std::vector<std::string> values) {
    // The time is put last, after whatever the caller passed, so callers must not add it
    // themselves.
    values.push_back(std::to_string(unixTime()));
    tellGuildChannel(server, memberIds(guild), kind, values);
}

} // namespace server
