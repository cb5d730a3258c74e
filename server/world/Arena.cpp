/*
 * Keeps a player's arena record for the arena's windows and fights. The record is stamped with a
 * day on first use, and that stamp later decides whether it is due for a new day. Challenges and
 * freeze time left are worked out on demand from stored counts and a stored moment. A finished
 * fight is filed in a short history, after the caller has stored the new rank.
 */
#include "server/world/Arena.h"

#include "server/Time.h"

namespace server {

Arena& arenaOf(Player& player) {
    Arena& arena = *player.mutable_conquests()->mutable_arena();
    // An unset day reads as 0, which would make a record created today look overdue for the turn
    // of the day.
    if (!arena.has_day())
        arena.set_day(dayOf(unixTime()));
    return arena;
}

Ladder todaysLadder(Server& server, const Player& player) {
    return {server, player, dayOf(unixTime())};
}

int challengesLeft(const Player& player) {
    const Arena& arena = player.conquests().arena();
    return arenaFreeChallenges + arena.challenges_bought() - arena.challenges_made();
}

std::int64_t freezeLeft(const Player& player) {
    return player.conquests().arena().frozen_until() - unixTime();
}

void fileArenaFight(Player& side, const ArenaFight& fight, int rankBefore) {
    constexpr int reportsOnFile = 10;
    Arena& arena = arenaOf(side);
    // Reports stand oldest first, so with ten on file the one at index 0 makes room.
    if (arena.reports_size() >= reportsOnFile)
        arena.mutable_reports()->DeleteSubrange(0, 1);
    wire::ArenaReport& report = *arena.add_reports();
    report.set_endtime(static_cast<std::int32_t>(fight.ended));
    report.set_atkuid(std::to_string(fight.attacker.id()));
    report.set_atkname(fight.attacker.name());
    report.set_defuid(std::to_string(fight.defender.id()));
    report.set_defname(fight.defender.name());
    report.set_atkwin(fight.isWon);
    report.set_rankbeforebattle(rankBefore);
    // Read from the record, so the caller must set the new rank before filing the fight.
    report.set_rankafterbattle(arena.rank());
}

} // namespace server
