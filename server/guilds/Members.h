#pragma once

// Questions about one guild's record, and the points of its members.

#include "features/guild/rules/GuildRules.h"
#include "features/guild/rules/GuildTables.h"
#include "guild_record.pb.h"

namespace server {

class Player;

/// The server's own copy.
const GuildTables& guildTables();

/// Null if there is none.
const GuildMember* findMember(const Guild& guild, std::int64_t playerId);
GuildMember* findMember(Guild& guild, std::int64_t playerId);
/// Of a guild that has members.
const GuildMember& leaderOf(const Guild& guild);
std::vector<std::int64_t> memberIds(const Guild& guild);
bool isFull(const Guild& guild);
bool hasApplied(const Guild& guild, std::int64_t playerId);

/// Open or being opened.
int officesPaidFor(const Guild& guild, int position);
int vacancies(const Guild& guild, int position);

GuildMember& enrol(Guild& guild, std::int64_t playerId, int position = NormalPosition);
/// Points may be negative; no count falls below 0.
void award(Guild& guild, GuildMember& member, const GuildPoints& points);
/// Of today and the two days before.
std::int64_t recentHonor(const GuildMember& member);

DonationTerms termsOf(Donated kind);
int fightsLeft(const Guild& guild, const Player& player);

} // namespace server
