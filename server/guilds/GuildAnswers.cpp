// Guilds: one request for all their operations, and what the other features hear of them.

#include "server/Server.h"
#include "server/Time.h"
#include "server/guilds/GuildOrder.h"
#include "server/guilds/GuildWar.h"
#include "server/social/Channels.h"
#include "server/world/RankLists.h"

namespace server {
namespace {

// Open to players without a guild, so it looks the guild up itself; `order.guild()` would
// dereference null for them. They get an otherwise empty answer that still carries the two limits
// on absence.
GuildError describeOwnGuild(const GuildOrder& order) {
    const Guild* guild = order.server.guilds().guildOf(order.player.id());
    wire::RseGuildOp answer = guild ? guildNews(order.server, *guild, OPT_GUILD_DETAIL_INFO) : order.answer();
    answer.set_cfgdaynum(longestLeaderAbsence);
    answer.set_cfgtransferdaynum(longestSuccessorAbsence);
    return order.reply(answer);
}

// The answer is the pushed standing, not a guild message. `None` tells the caller that no refusal
// has to be sent.
GuildError describeOwnStanding(const GuildOrder& order) {
    pushGuildStanding(order.server, order.player.id());
    return GuildError::None;
}

/// The server's own clock ends an unlock. A client that is a second ahead of it is told the time that is left.
GuildError describeOffices(const GuildOrder& order) {
    return order.reply(guildNews(order.server, order.guild(), OPT_UNLOCK_END));
}

// An `Outsider` order is refused to members and a `Member` order to players without a guild;
// `Anybody` passes both checks.
enum class Asker { Anybody, Outsider, Member };
using Rights = QVGuildPositionCfgItem;

// A row with only a code and a function is for members and needs no special right. Functions in
// `Member` rows may use `order.guild()` and `order.member()`, which do not check for null. A
// function that uses them must therefore not be listed under another asker.
constexpr struct GuildOperationRow {
    GuildOperation code;
    GuildError (*carryOut)(const GuildOrder&);
    Asker asker = Asker::Member;
    // Points to the flag to be read in the rights of the asker's position; null asks for none.
    bool Rights::*right = nullptr;
} guildOperations[] = {
    {OPT_GET_GUILD_LIST, listGuilds, Asker::Anybody},
    {OPT_SEARCH_GUILD, searchGuild, Asker::Anybody},
    {OPT_GUILD_DETAIL_INFO, describeOwnGuild, Asker::Anybody},
    {OPT_GUILD_UPDATE_PERSON_INFO, describeOwnStanding, Asker::Anybody},

    {OPT_CREATE_GUILD, foundGuild, Asker::Outsider},
    {OPT_JOIN_GUILD, applyToGuild, Asker::Outsider},
    {OPT_GUILD_CANCEL_JOIN, withdrawApplication, Asker::Outsider},

    {OPT_DONATE, donate},
    {OPT_BUY_WELFARE, drawGift},
    {OPT_GUILD_FIGHT_INFO, describeFights},
    {OPT_GUILD_BUY_FIGHT_TIMES, buyFights},
    {OPT_DETECT_ENEMY, detectEnemy},
    {OPT_GUILD_KICK_LEADER, relieveLeader},
    {OPT_Abdicate, handOver},

    {OPT_EXIT_GUILD, leaveGuild, Asker::Member, &Rights::canExit},
    {OPT_ACCEPT_JOIN, acceptApplicant, Asker::Member, &Rights::canAgree},
    {OPT_REFUSE_JOIN, refuseApplicant, Asker::Member, &Rights::canAgree},
    {OPT_KICK_MEMBER, expelMember, Asker::Member, &Rights::canKick},
    {OPT_ALTER_ANNOUNCEMENT, changeAnnouncement, Asker::Member, &Rights::canAlterAnnouncement},
    {OPT_UNLOCK_WELFARE, unlockGift, Asker::Member, &Rights::canUnlockWelfare},
    {OPT_GUILD_LEVELUP, raiseGuildLevel, Asker::Member, &Rights::canUpgrade},
    {OPT_UNLOCK_POSITION, unlockOffice, Asker::Member, &Rights::canAdminPosition},
    {OPT_UNLOCK_END, describeOffices, Asker::Member, &Rights::canAdminPosition},
    {OPT_PROMOTE, appointOfficer, Asker::Member, &Rights::canAdminPosition},
    {OPT_DISMISS_POSITION, dismissOfficer, Asker::Member, &Rights::canAdminPosition},
};

// The checks run from the general to the particular: a known operation, membership, then the
// right. The function in the row is called only when all have passed, and its result goes back
// unchanged.
GuildError carryOutGuildOrder(const GuildOrder& order) {
    const auto row = std::ranges::find(guildOperations, order.request.guildop(), &GuildOperationRow::code);
    if (row == std::end(guildOperations))
        return GuildError::BadRequest;
    const bool isMember = order.server.guilds().guildOf(order.player.id()) != nullptr;
    if (row->asker == Asker::Outsider && isMember)
        return GuildError::AlreadyInGuild;
    if (row->asker == Asker::Member && !isMember)
        return GuildError::NotInGuild;
    // `order.member()` is good here only because membership was checked above, so a right belongs
    // in `Member` rows alone.
    if (row->right && !(guildTables().rightsOf(order.member().position()).*row->right))
        return GuildError::NoAuthority;
    return row->carryOut(order);
}

void answerGuildOperation(Session& session, const wire::RceGuildOp& request) {
    const GuildOrder order{session, session.server(), session.player(), request};
    // A function that succeeds has sent its own answer, so only a refusal is answered here. It
    // goes out through `reply` and so also gets what `sendGuildMessage` adds for the recipient.
    if (const GuildError refusal = carryOutGuildOrder(order); refusal != GuildError::None) {
        wire::RseGuildOp answer;
        answer.set_guildop(request.guildop());
        answer.set_err(static_cast<int>(refusal));
        order.reply(answer);
    }
}

// ---- Hooks ----

/// The client asks for the rest.
void pushGuildAtLogin(Session& session) {
    pushGuildStanding(session.server(), session.player().id());
}

/// Whoever's time passes brings all guilds up to this moment.
void passTimeOfGuilds(Server& server, Player& player, std::int64_t seconds) {
    for (const Guild* guild : server.guilds().all()) {
        // Nothing is written through the returned reference; the call is made for its own effect
        // on a guild whose clock is ahead of the present.
        if (guild->clock() > unixTime())
            server.guilds().change(*guild);
        // Finished work is settled first, so that applicants meet a guild that is up to date.
        finishGuildWork(server, *guild);
        answerApplicants(server, *guild);
    }
    // Stands outside the loop because it concerns only this player. The steps above run again for
    // each player whose time passes, so they are not given the seconds.
    sendVolunteer(server, player, seconds);
}

void renewGuildDay(Server& server, Player& player) {
    // Without a record of the day nothing was counted, and there is nothing new to tell.
    if (!player.guild().has_today())
        return;
    // The record must go before the two messages are built, since both read it: the standing takes
    // the gifts and donations from it, the guild message the purchased fights.
    player.mutable_guild()->clear_today();
    pushGuildStanding(server, player.id());
    // The message is empty but for its operation; `sendGuildMessage` fills in the renewed number
    // of fights.
    sendGuildMessage(server, player.id(), guildMessage(OPT_GUILD_INFO_UPDATE));
}

void rankGuilds(Server& server, const Player& viewer, RankLists& lists) {
    for (const Guild* guild : server.guilds().all()) {
        for (const GuildMember& member : guild->members()) {
            const Player* player = server.players().find(member.id());
            // A member whose player is not found is left out of the ranking. If that is the
            // leader, the guild is missing from the list of guilds as well, because its entry is
            // made from the leader's.
            if (!player)
                continue;
            lists.members.push_back(
                {.player = player, .score = static_cast<int>(member.honor()), .guildName = guild->name()});
            if (member.position() == LeaderPositionId)
                lists.guilds.push_back({.player = player,
                                        .score = static_cast<int>(guild->honor()),
                                        .name = guild->name(),
                                        .level = guild->level(),
                                        .hasViewer = findMember(*guild, viewer.id()) != nullptr});
        }
    }
}

// A player without a guild leaves the seat as the caller set it up. `findMember` needs no check,
// as the guild was found through this very player.
void findSeatInGuild(Server& server, const Player& player, GuildSeat& seat) {
    if (const Guild* guild = server.guilds().guildOf(player.id()))
        seat = {.position = findMember(*guild, player.id())->position(), .members = memberIds(*guild)};
}

} // namespace

void addGuildAnswers(Answers& answers) {
    answers.add(answerGuildOperation);
    answers.hook({.login = pushGuildAtLogin,
                  .rankLists = rankGuilds,
                  .findGuildSeat = findSeatInGuild,
                  .passTime = passTimeOfGuilds,
                  .newDay = renewGuildDay});
    hookGuildWar(answers);
}

} // namespace server
