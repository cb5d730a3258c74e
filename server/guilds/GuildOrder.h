#pragma once

// One `RceGuildOp` on its way through the server. GuildAnswers.cpp has the table of who may give which order;
// the functions below are called for those who may. Each either refuses and changes nothing, or tells all concerned.

#include "server/guilds/GuildReports.h"
#include "server/guilds/Members.h"

namespace server {

class Session;

struct GuildOrder {
    Session& session;
    Server& server;
    Player& player;
    const wire::RceGuildOp& request;

    /// These two are for the orders of members.
    const Guild& guild() const;
    const GuildMember& member() const;
    /// For an order that has passed its last check.
    Guild& changeGuild() const;

    /// The player whom the request names; 0 if it names none.
    std::int64_t targetId() const;
    /// Null unless that is a member of the same guild.
    const GuildMember* target() const { return findMember(guild(), targetId()); }

    /// Still empty.
    wire::RseGuildOp answer() const { return guildMessage(GuildOperation(request.guildop())); }
    /// The two good ends: only the asker hears of it, or all members get their guild as it is now.
    GuildError reply(const wire::RseGuildOp& answer) const;
    GuildError publish() const;
};

// Finding a guild, coming and going (Membership.cpp)
GuildError listGuilds(const GuildOrder&);
GuildError searchGuild(const GuildOrder&);
GuildError foundGuild(const GuildOrder&);
GuildError applyToGuild(const GuildOrder&);
GuildError withdrawApplication(const GuildOrder&);
GuildError acceptApplicant(const GuildOrder&);
GuildError refuseApplicant(const GuildOrder&);
GuildError leaveGuild(const GuildOrder&);
GuildError expelMember(const GuildOrder&);
GuildError relieveLeader(const GuildOrder&);
/// A guild that is led by a prepared commander takes whoever applies, after a moment's thought.
void answerApplicants(Server& server, const Guild& guild);
/// While a player leads a guild, the commanders who serve in none apply to it, one every few minutes.
void sendVolunteer(Server& server, const Player& leader, std::int64_t seconds);

// Who commands (Offices.cpp)
GuildError handOver(const GuildOrder&);
GuildError unlockOffice(const GuildOrder&);
GuildError appointOfficer(const GuildOrder&);
GuildError dismissOfficer(const GuildOrder&);
GuildError changeAnnouncement(const GuildOrder&);

// What the guild takes in and spends (Treasury.cpp)
GuildError donate(const GuildOrder&);
GuildError raiseGuildLevel(const GuildOrder&);
GuildError unlockGift(const GuildOrder&);
GuildError drawGift(const GuildOrder&);
/// Honour must be reached, contribution is spent. Changes nothing unless the guild has both.
GuildError payFromTreasury(const GuildOrder& order, int honor, int contribution);
/// Ends the level-up and the unlocks whose time has come.
void finishGuildWork(Server& server, const Guild& guild);

// Fights (GuildWar.cpp)
GuildError describeFights(const GuildOrder&);
GuildError buyFights(const GuildOrder&);
GuildError detectEnemy(const GuildOrder&);

} // namespace server
