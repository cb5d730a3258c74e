// The arena's fights: the copy of the opponent's base, what a fight does to the ladder, and the turn of the day.

#include "battle.pb.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/prepared/Commanders.h"
#include "server/world/Arena.h"
#include "server/world/Standing.h"
#include "world.pb.h"

namespace server {
namespace {

// True for the one opponent whom `arrangeChallenge` has put on record. Without the first check, an
// absent challenge would match the id 0, which is how its opponent reads.
bool hasChallenged(const Player& player, std::int64_t opponentId) {
    const Arena& arena = player.conquests().arena();
    return arena.has_challenge() && arena.challenge().opponent() == opponentId;
}

// ---- From the challenge to the launch ----

/// The client stands its buildings and defenders up at full health.
std::optional<Player> copyOfOpponent(Server& server, const Player& viewer, std::int64_t baseId) {
    return hasChallenged(viewer, baseId) ? copyForContest(server, baseId) : std::nullopt;
}

std::optional<AttackRefusal> beginArenaFight(Session& session, const wire::RceAttack& request) {
    const bool isArranged = hasChallenged(session.player(), session.hostId());
    // Without a matching challenge, a battle that is announced as an arena battle is refused,
    // since the arrangement no longer stands. Any other battle is not the arena's concern and gets
    // no objection from here.
    if (!isArranged)
        return request.battletype() == arenaBattleType ? std::optional(AttackRefusal::LadderHasChanged) : std::nullopt;
    // Both limits were checked when the challenge was arranged and are checked again at the start
    // of the fight itself.
    if (challengesLeft(session.player()) <= 0)
        return AttackRefusal::NoChallengesLeft;
    return freezeLeft(session.player()) > 0 ? AttackRefusal::Resting : beginContest(session);
}

/// A challenge is spent once troops are launched, however many waves follow.
void spendChallenge(Session& session, const wire::RceStartArena&) {
    Player& player = session.player();
    if (!player.war().has_running() || !hasChallenged(player, session.hostId()))
        return;
    Arena& arena = arenaOf(player);
    if (!arena.challenge().is_launched())
        arena.set_challenges_made(arena.challenges_made() + 1);
    // This mark keeps further waves from being counted, and `settleArenaFight` ignores a fight
    // without it.
    arena.mutable_challenge()->set_is_launched(true);
}

// The check comes first because `arenaOf` would create a record for a player who has none.
void forgetChallenge(Session& session) {
    if (session.player().conquests().arena().has_challenge())
        arenaOf(session.player()).clear_challenge();
}

// The way to the opponent begins with leaving home, so the challenge has to outlast that. Leaving
// any other base drops it.
void forgetChallengeOnLeaving(Session& session) {
    if (!session.isAtHome())
        forgetChallenge(session);
}

// ---- The result ----

/// A winner takes the loser's rank, if that is the better one. Two players change places; commanders move aside.
void settleArenaFight(Server& server, const Outcome& outcome, wire::RseAttack&) {
    Player& attacker = outcome.attacker;
    // Fights that were not arranged here, or in which no troops were launched, leave the ladder
    // alone. The opponent must still be found before `catchUp` is called.
    if (!hasChallenged(attacker, outcome.baseId) || !attacker.conquests().arena().challenge().is_launched() ||
        !server.players().find(outcome.baseId))
        return;
    const Player& defender = server.catchUp(outcome.baseId);
    const Ladder ladder = todaysLadder(server, attacker);
    // Both ranks are taken before either record is changed, so that the exchange below works with
    // the places from before the fight.
    const int ownRank = ladder.rankOf(attacker.id()), theirRank = ladder.rankOf(defender.id());
    const ArenaFight fight{attacker, defender, outcome.damage >= arenaWinningDamage, unixTime()};
    // Rank 0 stands for no rank, so an unranked winner climbs to any ranked loser's place. A
    // winner at rank 12 moves up by beating rank 9, but stays at 12 after beating rank 15.
    const bool climbs = fight.isWon && theirRank > 0 && (ownRank == 0 || theirRank < ownRank);

    Arena& arena = arenaOf(attacker);
    arena.clear_challenge();
    arena.set_rank(climbs ? theirRank : ownRank);
    arena.set_streak(fight.isWon ? arena.streak() + 1 : 0);
    // Uses the streak set on the line above, so a win that makes a new record counts at once.
    arena.set_best_streak(std::max(arena.best_streak(), arena.streak()));
    arena.set_frozen_until(unixTime() + arenaFreeze.length());
    fileArenaFight(attacker, fight, ownRank);
    // A commander's record is neither ranked nor given a report; the attacker's new rank is all
    // that is stored.
    if (isCommander(defender.id()))
        return;
    // An unranked winner has no place to hand over, so the loser goes right behind the end of the
    // ladder: with a size of 500, to rank 501.
    const int rankOfTheBeaten = ownRank > 0 ? ownRank : ladder.size() + 1;
    Player& opponent = server.change(defender.id());
    arenaOf(opponent).set_rank(climbs ? rankOfTheBeaten : theirRank);
    fileArenaFight(opponent, fight, theirRank);
}

// ---- Midnight ----

/// A commander from a little below tries his luck, and wins if he is the more powerful.
void defendRankOvernight(Server& server, Player& player) {
    constexpr int ranksBelow = 3;
    const int rank = player.conquests().arena().rank();
    // The challenger is whoever stands three places below: for a player at rank 9, the holder of
    // rank 12. The lookup means nothing for rank 0, which the next check turns away.
    const std::int64_t challengerId = todaysLadder(server, player).holderOf(rank + ranksBelow);
    if (rank == 0 || !isCommander(challengerId))
        return;
    const Player& challenger = *server.players().find(challengerId);
    // The power must be strictly greater, so the player keeps the rank in a tie.
    const bool isStronger = standingOf(server, challenger).combatPower > standingOf(server, player).combatPower;
    // The fight is dated to the first second of today, however late in the day the record is
    // turned.
    const ArenaFight fight{challenger, player, isStronger, dayOf(unixTime()) * secondsInADay};
    if (fight.isWon)
        arenaOf(player).set_rank(rank + ranksBelow);
    fileArenaFight(player, fight, rank);
}

void turnArenaDay(Server& server, Player& player) {
    const std::int64_t today = dayOf(unixTime());
    // Makes the turn happen once a day at most, and leaves players without an arena record alone.
    if (!player.conquests().has_arena() || player.conquests().arena().day() >= today)
        return;
    Arena& arena = arenaOf(player);
    // Asked of yesterday's ladder, before the rank and the day on record are overwritten below.
    arena.set_yesterdays_rank(Ladder(server, player, today - 1).rankOf(player.id()));
    // The best streak belongs to the day on record. If that was yesterday it is carried over;
    // after a longer absence yesterday had no fights, so it is 0.
    arena.set_yesterdays_best_streak(arena.day() == today - 1 ? arena.best_streak() : 0);
    // Compares the old day with today, so it has to come before `set_day`. A new season starts
    // everyone without a rank.
    if (seasonOf(arena.day()) != seasonOf(today))
        arena.clear_rank();
    arena.set_day(today);
    arena.clear_claimed();
    arena.clear_streak();
    arena.clear_best_streak();
    arena.clear_challenges_made();
    arena.clear_challenges_bought();
    // Comes last, since it needs the rank as the season leaves it: on the first day of a season it
    // is 0 and nobody attacks.
    defendRankOvernight(server, player);
}

} // namespace

void giveVeteranArena(Player& player) {
    constexpr std::int64_t anHour = 60 * 60;
    // Oldest first, as the reports are kept. From the rank of 19 set below, the wins lead to 16,
    // 12 and 9, and each report starts from the rank that the one before ended with.
    constexpr struct { int commander, rankAfter, hoursAgo; } wins[] = {{83, 16, 27}, {87, 12, 5}, {90, 9, 2}};
    Arena& arena = arenaOf(player);
    arena.set_rank(19);
    for (const auto& [commander, rankAfter, hoursAgo] : wins) {
        const int rankBefore = arena.rank();
        arena.set_rank(rankAfter);
        // A report takes no more than the loser's id and name, so the commander's base is not
        // needed.
        const Player loser = commanderWithoutBase(commanderId(commander));
        fileArenaFight(player, {player, loser, true, unixTime() - hoursAgo * anHour}, rankBefore);
    }
    // The win of 27 hours ago counts as yesterday's, so its rank is yesterday's rank. The other
    // two count as today's, which gives the two challenges made and the streak of 2 below.
    arena.set_yesterdays_rank(wins[0].rankAfter);
    arena.set_yesterdays_best_streak(3);
    arena.set_challenges_made(2);
    arena.set_streak(2);
    arena.set_best_streak(2);
}

void addArenaFightAnswers(Answers& answers) {
    answers.add(spendChallenge);
    answers.hook({.login = forgetChallenge,
                  .leave = forgetChallengeOnLeaving,
                  .computerBase = copyOfOpponent,
                  .beginFight = beginArenaFight,
                  .attackEnded = settleArenaFight,
                  .newDay = turnArenaDay});
}

} // namespace server
