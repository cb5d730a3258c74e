// Finding a guild, founding one, and the ways in and out.

#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/guilds/GuildOrder.h"
#include "server/prepared/Commanders.h"
#include "server/store/TopUps.h"
#include "server/world/Neighbours.h"
#include "server/world/Standing.h"

namespace server {
namespace {

// The limit on the guild's side; `mostApplications` is the one on the player's.
constexpr int mostApplicants = 30;
// In seconds, like the two below.
constexpr std::int64_t waitAfterLeaving = 60 * 60;
constexpr std::int64_t commandersDeliberation = 10;
constexpr std::int64_t secondsBetweenVolunteers = 5 * 60;
// A commander of level 40 joins with 1000.
constexpr int honorOfACommanderPerLevel = 25;

wire::RseGuildOp newsOf(Server& server, const Guild& guild, GuildOperation operation, std::int64_t targetId) {
    wire::RseGuildOp news = guildNews(server, guild, operation);
    news.set_targetuid(std::to_string(targetId));
    return news;
}

void fileApplication(Server& server, const Guild& guild, std::int64_t playerId) {
    // Checks nothing: callers must have ruled out a second application by the same player and a
    // guild without room. New ones go to the end, so the list runs from the oldest to the newest,
    // which `answerApplicants` counts on.
    GuildApplication& application = *server.guilds().change(guild).add_applications();
    application.set_id(playerId);
    application.set_time(unixTime());
    tellMembers(server, guild, guildNews(server, guild));
}

/// However it ends, the members' clients strike a request off only if they are told of it as of a refusal.
void strikeApplication(Server& server, const Guild& guild, std::int64_t playerId) {
    auto& applications = *server.guilds().change(guild).mutable_applications();
    // The application must exist, as erasing the end of the list is not allowed. Callers check
    // this first.
    applications.erase(std::ranges::find(applications, playerId, &GuildApplication::id));
    tellMembers(server, guild, newsOf(server, guild, OPT_REFUSE_JOIN, playerId));
}

void turnDown(Server& server, const Guild& guild, std::int64_t playerId) {
    // Struck off before the player is told, because the message to him also lists the applications
    // he still has.
    strikeApplication(server, guild, playerId);
    wire::RseGuildOp refusal = guildMessage(OPT_REFUSE_JOIN);
    refusal.set_targetuid(std::to_string(playerId));
    refusal.set_opid(guild.id());
    sendGuildMessage(server, playerId, refusal);
}

void withdrawAllApplications(Server& server, std::int64_t playerId) {
    // `appliedToBy` returns a list of its own, so striking applications off does not disturb the
    // loop.
    for (const Guild* guild : server.guilds().appliedToBy(playerId))
        strikeApplication(server, *guild, playerId);
}

/// The first player whom a prepared guild takes in brings it to his realm.
void turnDownWhoeverPlaysElsewhere(Server& server, const Guild& guild) {
    // A copy, since `turnDown` erases from the guild's list while this one is walked.
    const auto applications = guild.applications();
    for (const GuildApplication& application : applications) {
        if (!canMeet(server, playerOrNobody(server, application.id()), guild))
            turnDown(server, guild, application.id());
    }
}

// The player must have applied here, and callers must have made sure that there is room.
void admit(Server& server, Guild& guild, std::int64_t playerId) {
    auto& applications = *guild.mutable_applications();
    // Erased here without news. Left in, it would be struck off by the next call together with
    // those to other guilds, and the members would hear of a refusal just before the admission.
    applications.erase(std::ranges::find(applications, playerId, &GuildApplication::id));
    withdrawAllApplications(server, playerId);
    GuildMember& recruit = enrol(guild, playerId);
    if (isCommander(playerId)) // they never donate, and without honour none could be given an office
        recruit.set_honor(playerOrNobody(server, playerId).level() * honorOfACommanderPerLevel);
    // Has to follow `enrol`, as the recruit may be the one who settles which realm the guild
    // belongs to.
    turnDownWhoeverPlaysElsewhere(server, guild);
    pushGuildStanding(server, playerId);
    tellMembers(server, guild, newsOf(server, guild, OPT_ACCEPT_JOIN, playerId));
}

/// The member hears of it like the others, who find the name first in the list.
void removeMember(const GuildOrder& order, Guild& guild, std::int64_t playerId) {
    auto& members = *guild.mutable_members();
    const auto leaving = std::ranges::find(members, playerId, &GuildMember::id);
    // Described while still in the list; the news needs him after he is gone.
    const wire::GuildInfoMember removed = describeMember(order.server, *leaving);
    members.erase(leaving);

    wire::RseGuildOp news = order.answer();
    // When the last member goes, no guild is left to describe, and the plain answer serves as the
    // news.
    if (!members.empty()) {
        news = guildNews(order.server, guild, GuildOperation(order.request.guildop()));
        auto& listed = *news.mutable_guildinfo()->mutable_member();
        *listed.Add() = removed;
        // Appended and then swapped to the front: A B C and the removed D become D B C A.
        listed.SwapElements(0, listed.size() - 1);
    }
    news.set_targetuid(removed.userid());
    tellMembers(order.server, guild, news);
    // He is no longer among the members whom `tellMembers` reaches, so he is told separately.
    sendGuildMessage(order.server, playerId, news);
    pushGuildStanding(order.server, playerId);
}

GuildError whyNotFound(const GuildOrder& order) {
    const std::string& name = order.request.guildname();
    const GuildCreateLimitCfg limit = guildTables().createLimit();
    if (const GuildError fault = whyNotGuildName(name); fault != GuildError::None)
        return fault;
    // A name with white space to strip is refused, not corrected. Flags count from 1.
    if (withoutWhiteSpace(name) != name || order.request.flag() < 1 || order.request.flag() > guildFlagCount)
        return GuildError::BadRequest;
    if (order.player.level() < limit.needLv)
        return GuildError::LevelTooLow;
    if (standingOf(order.server, order.player).militaryRank < limit.needPositionLv)
        return GuildError::RankTooLow;
    if (vipLevelOf(order.player) < limit.needVipLv)
        return GuildError::VipLevelTooLow;
    // The comparison ignores case, so a guild called Wolves bars wolves. The name of a guild that
    // everyone has left is free again.
    return order.server.guilds().named(name) ? GuildError::NameTaken : GuildError::None;
}

GuildError whyNotApply(const GuildOrder& order, const Guild& guild) {
    if (order.player.level() < guildTables().createLimit().needLv)
        return GuildError::LevelTooLow;
    // `leaveGuild` sets this moment.
    if (unixTime() < order.player.guild().may_join_at())
        return GuildError::TooSoonToJoin;
    if (hasApplied(guild, order.player.id()))
        return GuildError::AlreadyUnderWay;
    // Counts the applications across all guilds that have members, whereas the next check counts
    // those that this guild has received.
    if (std::ssize(order.server.guilds().appliedToBy(order.player.id())) >= mostApplications)
        return GuildError::TooManyApplications;
    if (guild.applications_size() >= mostApplicants)
        return GuildError::TooManyApplicants;
    return isFull(guild) ? GuildError::GuildFull : GuildError::None;
}

/// The senior member who still plays; at worst it is the one who asks.
GuildMember& successorIn(Server& server, Guild& guild) {
    return *std::ranges::min_element(*guild.mutable_members(), {}, [&](const GuildMember& member) {
        const bool isAway = unixTime() - lastSeen(server, member.id()) > longestSuccessorAbsence * secondsInADay;
        // The smallest tuple wins, and false comes before true: a present member of low office
        // goes before an absent one of high office. Then the lower position number decides, then
        // the greater honour, hence the minus. The leader to be replaced is still in the list and
        // loses only because he counts as away, so `longestLeaderAbsence` must stay above
        // `longestSuccessorAbsence`.
        return std::tuple(isAway, member.position(), -member.honor());
    });
}

} // namespace

// ---- Outsiders ----

GuildError listGuilds(const GuildOrder& order) {
    if (order.request.opid() < 0)
        return GuildError::BadRequest;
    const std::vector<const Guild*> guilds = guildsAround(order.server, order.player);
    wire::RseGuildOp answer = order.answer();
    wire::GuildList& page = *answer.mutable_guildlist();
    // The number of all guilds in reach, not of those on this page.
    page.set_num(static_cast<int>(guilds.size()));
    // Worked out in 64 bits, as a large page number from the client could overflow an int. Pages
    // count from 0, and one past the end comes back empty.
    const std::int64_t first = std::int64_t{order.request.opid()} * guildsPerPage;
    for (std::int64_t at = first; at < first + guildsPerPage && at < std::ssize(guilds); ++at)
        *page.add_guildlist() = describeBriefly(order.server, *guilds[at], guilds);
    return order.reply(answer);
}

GuildError searchGuild(const GuildOrder& order) {
    wire::RseGuildOp answer = order.answer();
    const Guild* guild = order.server.guilds().named(order.request.guildname());
    // A guild that is not found, or cannot be met, gives an answer without guild info and no
    // error.
    if (guild && canMeet(order.server, order.player, *guild))
        *answer.mutable_guildinfo() = describeBriefly(order.server, *guild, guildsAround(order.server, order.player));
    return order.reply(answer);
}

GuildError foundGuild(const GuildOrder& order) {
    if (const GuildError refusal = whyNotFound(order); refusal != GuildError::None)
        return refusal;
    // The last step that can refuse. The applications are withdrawn and the guild made only after
    // it, so a founder short of credits loses nothing.
    if (charge(order.session, {.credits = guildTables().createLimit().needMedal}) != Lack::Nothing)
        return GuildError::TooFewCredits;
    withdrawAllApplications(order.server, order.player.id());
    Guild& guild = order.server.guilds().create();
    guild.set_name(order.request.guildname());
    guild.set_flag(order.request.flag());
    // Until this line the guild has no members and no lookup finds it, so it must come before
    // anything that asks for the player's guild.
    enrol(guild, order.player.id(), LeaderPositionId);
    pushGuildStanding(order.server, order.player.id());
    return order.publish();
}

GuildError applyToGuild(const GuildOrder& order) {
    const Guild* guild = order.server.guilds().find(order.request.guildid());
    if (!guild || !canMeet(order.server, order.player, *guild))
        return GuildError::NoSuchGuild;
    if (const GuildError refusal = whyNotApply(order, *guild); refusal != GuildError::None)
        return refusal;
    fileApplication(order.server, *guild, order.player.id());
    return order.reply(order.answer());
}

GuildError withdrawApplication(const GuildOrder& order) {
    const Guild* guild = order.server.guilds().find(order.request.guildid());
    if (!guild || !hasApplied(*guild, order.player.id()))
        return GuildError::NoSuchApplication;
    strikeApplication(order.server, *guild, order.player.id());
    return order.reply(order.answer());
}

// ---- Applicants ----

GuildError acceptApplicant(const GuildOrder& order) {
    if (!hasApplied(order.guild(), order.targetId()))
        return GuildError::NoSuchApplication;
    // Asked again, as the guild may have filled up since the application was made.
    if (isFull(order.guild()))
        return GuildError::GuildFull;
    admit(order.server, order.changeGuild(), order.targetId());
    // There is no separate reply: the news that `admit` sends to the members reaches the one who
    // accepted as well.
    return GuildError::None;
}

GuildError refuseApplicant(const GuildOrder& order) {
    if (!hasApplied(order.guild(), order.targetId()))
        return GuildError::NoSuchApplication;
    turnDown(order.server, order.guild(), order.targetId());
    return GuildError::None;
}

void answerApplicants(Server& server, const Guild& guild) {
    // Only for a guild with members, since `leaderOf` needs one. The oldest application stands
    // first, so if it is too young, so are the others: one made at 1000 is answered from 1010 on.
    // Both branches below take it off the list, which ends the loop.
    while (!guild.applications().empty() && isCommander(leaderOf(guild).id()) &&
           unixTime() >= guild.applications(0).time() + commandersDeliberation) {
        // Copied, because the application is erased before its id was last used.
        const std::int64_t applicant = guild.applications(0).id();
        isFull(guild) ? turnDown(server, guild, applicant) : admit(server, server.guilds().change(guild), applicant);
    }
}

void sendVolunteer(Server& server, const Player& leader, std::int64_t seconds) {
    if (!intervalFilled(leader, seconds, secondsBetweenVolunteers) || isCommander(leader.id()))
        return;
    const Guild* guild = server.guilds().guildOf(leader.id());
    // Volunteers come only to a player who leads a guild with room and without applications, so
    // they do not pile up if he leaves them unanswered.
    if (!guild || leaderOf(*guild).id() != leader.id() || !guild->applications().empty() || isFull(*guild))
        return;
    std::vector<std::int64_t> volunteers;
    for (int number = 0; number < commanderCount; ++number) {
        // A commander who already serves in a guild is passed over, so none is in two at once.
        if (!server.guilds().guildOf(commanderId(number)))
            volunteers.push_back(commanderId(number));
    }
    if (volunteers.empty())
        return;
    const int chosen = platform::Random::shared().below(static_cast<int>(volunteers.size()));
    fileApplication(server, *guild, volunteers[chosen]);
}

// ---- Going ----

GuildError leaveGuild(const GuildOrder& order) {
    const bool isLast = order.guild().members_size() == 1;
    if (order.member().position() == LeaderPositionId && !isLast)
        return GuildError::LeaderMustStay;
    Guild& guild = order.changeGuild();
    // Has to happen while the guild still has a member. Afterwards lookups skip it, and applicants
    // could no longer withdraw, nor would joining elsewhere strike their applications off.
    while (isLast && !guild.applications().empty())
        turnDown(order.server, guild, guild.applications(0).id());
    // Set before `removeMember`, which sends the player his record.
    order.player.mutable_guild()->set_may_join_at(unixTime() + waitAfterLeaving);
    removeMember(order, guild, order.player.id());
    return GuildError::None;
}

GuildError expelMember(const GuildOrder& order) {
    if (!order.target())
        return GuildError::NotAMember;
    // A lower number is a higher office, so this refuses those of equal or higher rank, and with
    // them the member himself.
    if (order.target()->position() <= order.member().position())
        return GuildError::NoAuthority;
    removeMember(order, order.changeGuild(), order.targetId());
    // Written after the removal; the name comes from the player's record, not from the list he has
    // left.
    chronicle(order.server, order.guild(), GuildLine::Expulsion,
              {playerOrNobody(order.server, order.targetId()).name()});
    return GuildError::None;
}

GuildError relieveLeader(const GuildOrder& order) {
    const std::int64_t leaderId = leaderOf(order.guild()).id();
    // The request must name the present leader, so one that comes after he has already been
    // replaced does not hit his successor.
    if (order.targetId() != leaderId)
        return GuildError::BadRequest;
    if (unixTime() - lastSeen(order.server, leaderId) < longestLeaderAbsence * secondsInADay)
        return GuildError::LeaderIsPresent;
    Guild& guild = order.changeGuild();
    GuildMember& successor = successorIn(order.server, guild);
    // Promoted before the old leader is removed, so the guild that the news describes already has
    // its new leader.
    successor.set_position(LeaderPositionId);
    // Both names are taken first, as `successor` refers into the list of members that
    // `removeMember` changes.
    const std::vector<std::string> names{playerOrNobody(order.server, successor.id()).name(),
                                         playerOrNobody(order.server, leaderId).name()};
    removeMember(order, guild, leaderId);
    chronicle(order.server, guild, GuildLine::LeaderOusted, names);
    return GuildError::None;
}

} // namespace server
