#pragma once

// What the arena's windows and its fights both need to know of a player.

#include "features/world/rules/ArenaRules.h"
#include "player.pb.h"
#include "server/world/Ladder.h"

namespace server {

constexpr int arenaNeedLevel = 10;
constexpr int arenaFreeChallenges = 8; ///< a day
constexpr int arenaWinningDamage = 50; ///< percent
constexpr ArenaFreeze arenaFreeze{.fullPrice = 5, .totalFreezeTime = 300};

/// The player's record, to be changed today.
Arena& arenaOf(Player& player);
Ladder todaysLadder(Server& server, const Player& player);

int challengesLeft(const Player& player);
/// 0 or less without a freeze.
std::int64_t freezeLeft(const Player& player);

struct ArenaFight {
    const Player& attacker;
    const Player& defender;
    bool isWon = false; ///< by the attacker
    std::int64_t ended = 0;
};

/// Files the fight in one side's record, which has gone from `rankBefore` to the rank that it has now.
void fileArenaFight(Player& side, const ArenaFight& fight, int rankBefore);

} // namespace server
