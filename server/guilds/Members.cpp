/*
 * Reads and changes a single guild record: its members, offices, applications and points. Apart
 * from the tables, which are loaded once, nothing is kept here; whoever calls a changing function
 * such as `enrol` or `award` must have got the record through `Guilds::change`, or the change is
 * neither written nor reverted. A lower position number means a higher office throughout.
 */
#include "server/guilds/Members.h"

#include "player.pb.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/players/Goods.h"

namespace server {
namespace {

bool isRecent(const DaysHonor& earned) {
    constexpr int recentDays = 3;
    // On day 100 this takes in days 98, 99 and 100.
    return earned.day() > dayOf(unixTime()) - recentDays;
}

std::int64_t pointsAfter(std::int64_t points, std::int64_t gain) {
    // A loss greater than the balance leaves 0: 30 points less 50 give 0, not -20.
    return std::clamp<std::int64_t>(points + gain, 0, greatestBalance);
}

void noteRecentHonor(GuildMember& member, std::int64_t gain) {
    auto& days = *member.mutable_recent_honor();
    // Drops the days before the first recent one, which works because days are appended in order
    // and so the oldest stand first.
    days.erase(days.begin(), std::ranges::find_if(days, isRecent));
    // One entry a day: later gains of today are added to the last entry. A loss may take a day's
    // sum below 0.
    if (days.empty() || days.rbegin()->day() != dayOf(unixTime()))
        days.Add()->set_day(dayOf(unixTime()));
    days.rbegin()->set_honor(days.rbegin()->honor() + gain);
}

} // namespace

const GuildTables& guildTables() {
    static const GuildTables tables(tableText);
    return tables;
}

// ---- Who is in it ----

const GuildMember* findMember(const Guild& guild, std::int64_t playerId) {
    const auto member = std::ranges::find(guild.members(), playerId, &GuildMember::id);
    return member == guild.members().end() ? nullptr : &*member;
}

GuildMember* findMember(Guild& guild, std::int64_t playerId) {
    // `as_const` chooses the other overload; without it this would call itself without end. The
    // constness may be cast away since the guild came in as one that can be changed.
    return const_cast<GuildMember*>(findMember(std::as_const(guild), playerId));
}

const GuildMember& leaderOf(const Guild& guild) {
    // The guild must have members, or this would dereference the end of the list.
    return *std::ranges::min_element(guild.members(), {}, &GuildMember::position);
}

std::vector<std::int64_t> memberIds(const Guild& guild) {
    std::vector<std::int64_t> ids;
    std::ranges::transform(guild.members(), std::back_inserter(ids), &GuildMember::id);
    return ids;
}

bool isFull(const Guild& guild) {
    return guild.members_size() >= guildTables().levelOrNothing(guild.level()).memberSize;
}

bool hasApplied(const Guild& guild, std::int64_t playerId) {
    return std::ranges::count(guild.applications(), playerId, &GuildApplication::id) > 0;
}

int officesPaidFor(const Guild& guild, int position) {
    return static_cast<int>(std::ranges::count(guild.offices(), position, &GuildOffice::position));
}

int vacancies(const Guild& guild, int position) {
    const auto isOpen = [position](const GuildOffice& office) {
        return office.position() == position && !office.has_opens_at();
    };
    const auto holders = std::ranges::count(guild.members(), position, &GuildMember::position);
    // An office with `opens_at` is paid for but not open yet. Three offices, one of them still
    // opening, and one holder leave 2 - 1 = 1 vacancy.
    return static_cast<int>(std::max<std::ptrdiff_t>(std::ranges::count_if(guild.offices(), isOpen) - holders, 0));
}

/// An officer who comes with a position brings its office along.
GuildMember& enrol(Guild& guild, std::int64_t playerId, int position) {
    if (position != NormalPosition)
        guild.add_offices()->set_position(position);
    GuildMember& member = *guild.add_members();
    member.set_id(playerId);
    member.set_position(position);
    return member;
}

// ---- What they earn ----

void award(Guild& guild, GuildMember& member, const GuildPoints& points) {
    guild.set_honor(pointsAfter(guild.honor(), points.guildHonor));
    guild.set_contribution(pointsAfter(guild.contribution(), points.guildContribution));
    member.set_honor(pointsAfter(member.honor(), points.honor));
    member.set_contribution(pointsAfter(member.contribution(), points.contribution));
    // Notes the gain as it came, even if the balance was cut off at 0 or at the top. `recentHonor`
    // makes up for that by not giving more than the member's present honour.
    noteRecentHonor(member, points.honor);
}

std::int64_t recentHonor(const GuildMember& member) {
    std::int64_t sum = 0;
    for (const DaysHonor& earned : member.recent_honor())
        sum += isRecent(earned) ? earned.honor() : 0;
    return std::clamp<std::int64_t>(sum, 0, member.honor());
}

DonationTerms termsOf(Donated kind) {
    if (kind == Donated::Credits)
        return {.limit = 200, .rates = {.honor = 20, .contribution = 20, .guildHonor = 25, .guildContribution = 10}};
    return {.limit = 100'000,
            .rates = {.honor = 20'000, .contribution = 25'000, .guildHonor = 25'000, .guildContribution = 12'500}};
}

int fightsLeft(const Guild& guild, const Player& player) {
    const GuildDay& today = player.guild().today();
    const GuildExtraFightCfg* extra = guildTables().extraFights();
    const int bought = extra ? today.purchases() * extra->timesPerBuy : 0;
    // With 3 fights a day, 2 bought and 4 fought, 1 is left. The count of fights is the player's
    // but the allowance is his guild's, so after a move to another guild he may have fought more
    // than it grants; that gives 0.
    return std::max(guildTables().levelOrNothing(guild.level()).fightTimesPerDay + bought - today.fights_fought(), 0);
}

} // namespace server
