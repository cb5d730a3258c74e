// The fights against a world boss: its base, the buffs, and the damage that counts. See world/Siege.h.

#include "base.pb.h"
#include "base/rules/BuyBuffRow.h"
#include "battle.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/base/Buildings.h"
#include "server/social/Channels.h"
#include "server/world/Neighbours.h"
#include "server/world/Siege.h"
#include "world.pb.h"

namespace server {
namespace {

/// The present one, or the one in which the player's running attack began. Nothing if the base is no boss's.
std::optional<Round> roundAtBase(const Player& player, std::int64_t baseId) {
    // Whoever handles a report after the rounds have changed must still book it where the attack
    // started, so the time the attack began outweighs the clock.
    const BossKind* boss = findBoss(std::to_string(baseId));
    const War& war = player.war();
    if (!boss)
        return std::nullopt;
    return Round::at(*boss, war.has_running() ? war.running().battle().began() : unixTime());
}

// ---- Before the battle ----

std::optional<Player> bossBase(Server& server, const Player& viewer, std::int64_t baseId) {
    const std::optional<Round> round = roundAtBase(viewer, baseId);
    // A viewer below the needed level gets the same empty result as one who asks for a base that
    // is no boss's.
    if (!round || viewer.level() < bossNeedLevel)
        return std::nullopt;
    return Siege(server, viewer, *round).base();
}

void describeBuffs(const Load& load, wire::RseLoad& answer) {
    // For other bases the answer stays untouched. Reading goes through assaultIn here, while the
    // code that writes to the record takes it from joinRound.
    if (const std::optional<Round> round = roundAtBase(load.viewer, load.owner.id()))
        answer.set_buybuffcount(assaultIn(load.viewer, *round).buffs());
}

void sellBuff(Session& session, const wire::RceBuyBuff& request) {
    constexpr int refused = 1;
    wire::RseBuyBuff answer;
    // The answer starts out refused and turns to 0 after the purchase is booked, so whichever
    // check fails, the client still gets a reply.
    answer.set_err(refused);
    const std::optional<Round> round = roundAtBase(session.player(), session.hostId());
    // A running attack is enough by itself. Without one the siege must be open, and it is not even
    // built if there is no round.
    const bool isOfUse =
        round && (session.player().war().has_running() || Siege(session.server(), session.player(), *round).isOpen());
    if (isOfUse && round->boss.id() == request.npcid()) {
        // Rows are found by the count after the purchase: a player with 2 buffs pays the price of
        // the row with cnt 3. Where the table has no such row, the sale is refused, so its last
        // row sets the limit.
        const auto* next = table<BuyBuffRow>().find(&BuyBuffRow::cnt, assaultIn(session.player(), *round).buffs() + 1);
        // The order matters: no charge is tried for a count without a row, and no buff is booked
        // unless the charge reports that nothing is lacking.
        if (next && charge(session, {.credits = next->price}) == Lack::Nothing) {
            joinRound(session.player(), *round).set_buffs(next->cnt);
            answer.set_err(0);
            answer.set_times(next->cnt);
        }
    }
    session.send(answer);
}

std::optional<AttackRefusal> beginBossFight(Session& session, const wire::RceAttack&) {
    const std::optional<Round> round = roundAtBase(session.player(), session.hostId());
    if (!round)
        return std::nullopt;
    if (!Siege(session.server(), session.player(), *round).isOpen())
        return AttackRefusal::EnemyHasGone;
    // The comparison is strict, so an attack may begin in the very second in which the rest ends.
    // The contest is not begun for one who still rests.
    const bool rests = assaultIn(session.player(), *round).rests_until() > unixTime();
    return rests ? AttackRefusal::Resting : beginContest(session);
}

/// An attack counts once troops are launched, however many waves follow.
void launchAtBoss(Session& session, const wire::RceStartBoss&) {
    const std::optional<Round> round = roundAtBase(session.player(), session.hostId());
    if (!round || !session.player().war().has_running())
        return;
    Assault& assault = joinRound(session.player(), *round);
    // The flag must be read before the next line sets it. With 3 battles, the first launch makes
    // 4, and later waves add 0 until restAfterBossFight clears the flag.
    assault.set_battles(assault.battles() + !assault.is_launched());
    assault.set_is_launched(true);
}

// ---- The battle ----

void rewardTowerKill(Session& session, const Round& round, const Building& tower) {
    constexpr int towerFell = 705;
    constexpr Counted prize{.id = 30128, .count = 2};
    grant(session, {.items = {prize}});
    wire::RseKillTowe push;
    // add_items creates the entry that the next line fills through index 0, so these two cannot
    // change places.
    push.add_items()->set_itemid(prize.id);
    push.mutable_items(0)->set_itemcouont(prize.count);
    session.send(push);
    broadcast(session.server(), session.player(), towerFell,
              {round.boss.id(), session.player().name(), std::to_string(tower.type()), "1", std::to_string(prize.id),
               std::to_string(prize.count)});
}

void honourFirstTower(Session& session, const Round& round) {
    joinRound(session.player(), round).set_took_first_tower(true);
    wire::RseFirstKillTower push;
    push.set_npcid(round.boss.id());
    push.set_firstkilluser(session.player().name());
    session.server().pushAround(session.player(), push);
}

/// All others would fight on for nothing.
void endOtherFights(Session& victor, const Round& round) {
    for (const Player* besieger : playersAround(victor.server(), victor.player())) {
        const Battle& battle = besieger->war().running().battle();
        // Both must match: the same base attacked in another round is another fight and goes on.
        // One without a running attack reads as an empty battle, whose defender id is 0.
        const bool isHere =
            battle.defender().id() == round.boss.baseId && Round::at(round.boss, battle.began()).number == round.number;
        // The victor's own attack is left alone, because followBossFight is still working through
        // his report.
        if (isHere && besieger != &victor.player())
            endAttack(victor.server(), besieger->id(), Ending::ByServer);
    }
}

void honourLastBlow(Session& session, const Round& round) {
    constexpr int bossFell = 704;
    joinRound(session.player(), round).set_took_centre_at(unixTime());
    wire::RseKillCenter push;
    push.set_npcid(round.boss.id());
    push.set_killuser(session.player().name());
    session.server().pushAround(session.player(), push);
    broadcast(session.server(), session.player(), bossFell, {round.boss.id(), session.player().name()});
    endOtherFights(session, round);
}

/// `building` is the attacker's own copy, which others' damage since the load has not reached.
void bookBossDamage(Session& session, Siege& siege, Building& building, int healthLeft) {
    const Round& round = siege.round();
    const int damage = building.health() - healthLeft;
    const bool isCentre = typeOf(building) == BuildingType::CommandCentre;
    // Taken before siege.hit, to measure the blow against the health it met. Both conditions are
    // needed: with 600 in the player's copy and 200 left in the siege, a report of 0 deals 600 and
    // destroys the building, but a report of 100 deals 500 and does not, since his copy still
    // stands.
    const bool isDestroyed = healthLeft == 0 && damage >= siege.healthOf(building.id());
    siege.hit(building.id(), damage);
    building.set_health(healthLeft);
    Assault& assault = joinRound(session.player(), round);
    (*assault.mutable_damage_by_building())[building.id()] += damage;
    assault.set_damage(assault.damage() + damage);
    // Damage to the centre is part of the total as well: a blow of 50 there adds 50 to both sums.
    assault.set_centre_damage(assault.centre_damage() + (isCentre ? damage : 0));

    if (!isDestroyed)
        return;
    if (isCentre)
        return honourLastBlow(session, round);
    if (propsOf(building).type != BuildingKind::Tower)
        return;
    rewardTowerKill(session, round, building);
    // The player's own flag is asked too, so that a second tower he fells in this round does not
    // honour him again.
    if (siege.firstTowerBy().empty() && !assault.took_first_tower())
        honourFirstTower(session, round);
}

/// The command centre comes last, since its fall ends the round.
void followBossFight(Session& session, const wire::RceBattleModif& report) {
    const std::optional<Round> round = roundAtBase(session.player(), session.hostId());
    // Damage reported before launchAtBoss has marked the attack as launched is not booked.
    if (!round || report.enemyprc().build().empty() || !assaultIn(session.player(), *round).is_launched())
        return;
    Siege siege(session.server(), session.player(), *round);
    if (siege.hasFallen())
        return;
    const int centreId = Stronghold::of(round->boss).centre().id();
    std::vector changes(report.enemyprc().build().begin(), report.enemyprc().build().end());
    // The partition is stable, so the rest keep the order in which they were told: centre, tower,
    // wall becomes tower, wall, centre.
    std::ranges::stable_partition(changes, [&](const wire::BuildingData& told) { return told.id() != centreId; });
    for (const wire::BuildingData& told : changes) {
        Building* building = findBuilding(session.hostToChange(), told.id());
        // A missing hp would read as 0 and pass for a destroyed building, hence has_hp. Negative
        // values count as 0. Health that is equal or higher than in the copy is skipped, so a
        // repeated report books nothing twice.
        if (const int healthLeft = std::max(told.hp(), 0); building && told.has_hp() && healthLeft < building->health())
            bookBossDamage(session, siege, *building, healthLeft);
    }
}

/// The buffs were for this battle.
void restAfterBossFight(Server&, const Outcome& outcome, wire::RseAttack&) {
    // Asked through the reading getter first, since mutable_conquests would create the field for a
    // player who has none.
    if (outcome.attacker.conquests().assaults().empty())
        return;
    for (Assault& assault : *outcome.attacker.mutable_conquests()->mutable_assaults()) {
        // No round is worked out here, so the flag tells which assault was fought. An attack that
        // ended before any launch keeps its buffs and costs no rest.
        if (!assault.is_launched())
            continue;
        assault.clear_is_launched();
        assault.clear_buffs();
        assault.set_rests_until(unixTime() + bossCooldown);
    }
}

} // namespace

void addBossFightAnswers(Answers& answers) {
    answers.add(sellBuff, launchAtBoss);
    // These hooks must cope with bases that are no boss's: those that take a base look for its
    // round first, and the one for the end goes by the launched flag.
    answers.hook({.computerBase = bossBase,
                  .load = describeBuffs,
                  .beginFight = beginBossFight,
                  .contestReport = followBossFight,
                  .attackEnded = restAfterBossFight});
}

} // namespace server
