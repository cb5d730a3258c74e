// Who commands a guild, and what they announce.

#include "features/social/rules/ChatRules.h"
#include "platform/foundation/Strings.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/guilds/GuildOrder.h"
#include "server/social/Channels.h"
#include "server/world/Standing.h"

namespace server {
namespace {

// The numbers are sent as they are in the channel message of changeOfficer, so renumbering changes
// what its receivers read.
enum class OfficerChange { Appointed = 1, Dismissed = 2 };

/// Only the positions below an officer's own are in that officer's gift.
GuildError changeOfficer(const GuildOrder& order, OfficerChange change) {
    const int position = order.request.position();
    // Smaller numbers rank higher. An officer at position 2 may fill or empty 3, but neither 2 nor
    // 1.
    if (position <= order.member().position())
        return GuildError::NoAuthority;
    // Dereferenced untested, because both callers have already returned NotAMember for a missing
    // target.
    findMember(order.changeGuild(), order.targetId())
        ->set_position(change == OfficerChange::Appointed ? position : NormalPosition);
    // For a dismissal this is the position just lost: dismissOfficer has made sure that the
    // request names it.
    tellGuildChannel(order.server, memberIds(order.guild()), GuildLine::OfficerChange,
                     asValues(playerOrNobody(order.server, order.targetId()).name(), position, unixTime(),
                              static_cast<int>(change)));
    return order.publish();
}

} // namespace

GuildError handOver(const GuildOrder& order) {
    if (order.member().position() != LeaderPositionId)
        return GuildError::NoAuthority;
    // Without the second test, a leader naming himself would be demoted, promoted again and still
    // chronicled as having abdicated.
    if (!order.target() || order.targetId() == order.player.id())
        return GuildError::NotAMember;
    Guild& guild = order.changeGuild();
    // The old leader becomes an ordinary member and doesn't inherit the successor's former office.
    findMember(guild, order.player.id())->set_position(NormalPosition);
    findMember(guild, order.targetId())->set_position(LeaderPositionId);
    chronicle(order.server, guild, GuildLine::Abdication, {playerOrNobody(order.server, order.targetId()).name()});
    return order.publish();
}

GuildError unlockOffice(const GuildOrder& order) {
    const int position = order.request.position();
    const QVGuildPositionCfgItem* row = guildTables().getPosition(position);
    if (!row)
        return GuildError::BadRequest;
    // Equality refuses too: with two seats at this guild level and two offices paid for, a third
    // has to wait for a higher level.
    if (officesPaidFor(order.guild(), position) >=
        guildTables().levelOrNothing(order.guild().level()).seatsOf(position))
        return GuildError::GuildLevelTooLow;
    // Payment comes after the other checks because it takes the contribution at once; a later
    // refusal would leave the guild charged for nothing.
    if (const GuildError lack = payFromTreasury(order, row->unlockhonor, row->unlockcontri); lack != GuildError::None)
        return lack;
    GuildOffice& office = *order.changeGuild().add_offices();
    office.set_position(position);
    // The office is paid for now but opens later. Bought at 1000 with an unlocktime of 600, it is
    // due at 1600, when finishOffices can clear this mark.
    office.set_opens_at(unixTime() + row->unlocktime);
    return order.publish();
}

GuildError appointOfficer(const GuildOrder& order) {
    const GuildMember* candidate = order.target();
    if (!candidate)
        return GuildError::NotAMember;
    if (vacancies(order.guild(), order.request.position()) == 0)
        return GuildError::NoVacancy;
    const int militaryRank = standingOf(order.server, playerOrNobody(order.server, candidate->id())).militaryRank;
    // Someone who already holds an office must be dismissed before getting another. Honor comes
    // from the guild's record of the member, military rank from the player's own standing.
    if (candidate->position() != NormalPosition ||
        !guildTables().rightsOf(order.request.position()).admits(candidate->honor(), militaryRank))
        return GuildError::NotQualified;
    return changeOfficer(order, OfficerChange::Appointed);
}

GuildError dismissOfficer(const GuildOrder& order) {
    if (!order.target())
        return GuildError::NotAMember;
    // changeOfficer judges authority by the requested position, not by the one the target holds.
    // This match ties the two together; without it an officer could name a low position to dismiss
    // someone above him.
    if (order.target()->position() != order.request.position() || order.target()->position() == NormalPosition)
        return GuildError::BadRequest;
    return changeOfficer(order, OfficerChange::Dismissed);
}

GuildError changeAnnouncement(const GuildOrder& order) {
    const std::string& text = order.request.info();
    // Text passes if decoding it to code points and encoding it again gives back the very same
    // bytes.
    const bool isText = platform::toUtf8(platform::toCodePoints(text)) == text;
    if (text.empty() || !isText || weightOfLine(text) > longestAnnouncement)
        return GuildError::BadRequest;
    order.changeGuild().set_announcement(text);
    return order.publish();
}

} // namespace server
