/*
 * Gives a realm to players who have none, then undoes the ties that now cross realms. Realms come
 * from the accounts, and friendships, requests, guild members and applications are checked against
 * them with canMeet. If no player lacked a realm, nothing else is touched, so it can run again
 * without effect.
 */
#include "server/world/PartedRealms.h"

#include "server/Server.h"
#include "server/guilds/Members.h"
#include "server/prepared/Commanders.h"
#include "server/social/Friends.h"
#include "server/world/Neighbours.h"

#include <ranges>

namespace server {
namespace {

std::vector<Player*> fillInRealms(Server& server) {
    std::vector<Player*> changed;
    for (const Account& account : server.accounts().all()) {
        for (const auto& [realm, id] : account.players) {
            const Player* player = server.players().find(id);
            if (!player || player->has_realm())
                continue;
            changed.push_back(&server.change(id));
            changed.back()->set_realm(realm);
        }
    }
    return changed;
}

void removeIf(auto& entries, const auto& isOut) {
    entries.erase(std::remove_if(entries.begin(), entries.end(), isOut), entries.end());
}

/// What such friends have given already stays.
void partFriends(const Server& server, Player& player) {
    const auto playsElsewhere = [&](std::int64_t id) {
        // An id that is not among these players, such as a commander's, does not count as playing
        // elsewhere and stays.
        const auto other = server.players().all().find(id);
        return other != server.players().all().end() && !canMeet(player, other->second);
    };
    if (!player.social().has_friends())
        return;
    removeIf(*friendsOf(player).mutable_circle(), [&](const auto& other) { return playsElsewhere(other.id()); });
    removeIf(*friendsOf(player).mutable_requests(), playsElsewhere);
}

/// It stays with its oldest player. If that takes its leader, the senior player leads it.
void partGuild(Server& server, const Guild& guild) {
    std::set<std::int64_t> strangers;
    for (const Player& player : std::views::values(server.players().all())) {
        const bool hasToDoWithIt = findMember(guild, player.id()) || hasApplied(guild, player.id());
        // The guild's realm is that of the first player found among its members.
        if (hasToDoWithIt && !canMeet(server, player, guild))
            strangers.insert(player.id());
    }
    if (strangers.empty())
        return;
    const auto isStranger = [&](const auto& entry) { return strangers.contains(entry.id()); };
    Guild& parted = server.guilds().change(guild);
    removeIf(*parted.mutable_members(), isStranger);
    removeIf(*parted.mutable_applications(), isStranger);
    if (leaderOf(parted).position() == LeaderPositionId)
        return;
    const auto seniority = [](const GuildMember& member) {
        // False sorts before true, so players come before commanders, and then the lowest position
        // wins: a player at 3 goes before a commander at 1.
        return std::pair(isCommander(member.id()), member.position());
    };
    // The list cannot be empty: there are strangers only if a player stands for the guild, and he
    // can meet himself, so he stayed.
    std::ranges::min_element(*parted.mutable_members(), {}, seniority)->set_position(LeaderPositionId);
}

} // namespace

void partRealms(Server& server) {
    // All realms must be filled in before anything is parted, since a player without one would
    // still pass as able to meet everybody.
    const std::vector<Player*> changed = fillInRealms(server);
    if (changed.empty())
        return;
    for (Player* player : changed)
        partFriends(server, *player);
    for (const Guild* guild : server.guilds().all())
        partGuild(server, *guild);
    // Comes last, so that the changed players are handed over with their friends already parted.
    server.keep({changed.begin(), changed.end()});
}

} // namespace server
