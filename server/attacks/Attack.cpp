/*
 * Opens an attack, books what the client reports of it, and settles it at the end. Between
 * beginAttack and endAttack the attack lives in the attacker's war record as the running one, and
 * the other steps find it there. Reports change the defender's record as they arrive, except in a
 * contest, where they go to the hooks. At the end the attack is taken out of the record, and
 * settle files the battle for both players and lets the hooks add to the answer before it is sent.
 */
#include "server/attacks/Attack.h"

#include "battle.pb.h"
#include "battle/rules/LootTerms.h"
#include "features/store/rules/Items.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Battles.h"
#include "server/attacks/Losses.h"
#include "server/players/Goods.h"
#include "server/prepared/Commanders.h"

namespace server {
namespace {

/// The first row that the damage reaches holds.
constexpr struct Respite {
    int damage;
    int hours;
} respites[] = {{75, 12}, {damageOfAFallenBase, 8}, {25, 1}};

/// A card that is not needed, or does not help, is not taken.
AttackRefusal admitAttackOnPlayer(Session& session, const Player& defender, StormCard& card) {
    // The card is passed by reference and may be turned to No here; beginAttack reads it
    // afterwards to mark the battle as a storm.
    const AttackRefusal refusal = whyNotAttack(session.server(), session.player(), defender, unixTime());
    if (!yieldsToStorm(refusal))
        card = StormCard::No;
    if (card == StormCard::No && refusal != AttackRefusal::None)
        return refusal;
    // The count of visits was noted when the attacker loaded the base. If it differs now, somebody
    // has been there since.
    if (session.player().war().visits_seen() != visitsTo(defender))
        return AttackRefusal::UnderAttack; // what the attacker sees there is gone
    if (card == StormCard::No)
        return AttackRefusal::None;
    if (!isRival(session.player(), defender.id()))
        return AttackRefusal::NoRival;
    // The charge comes last, so no refusal can follow once the card is taken.
    const Lack lack = charge(session, {.items = {{ItemId::stormAttackCard, 1}}}, Tell::InAnswer);
    return lack == Lack::Nothing ? AttackRefusal::None : AttackRefusal::NoStormCard;
}

void leaveInPeace(Player& defender, int damage, std::int64_t from) {
    // The rows must run from high to low, since the search stops at the first match: 80 percent
    // gives 12 hours, 60 gives 8, 30 gives 1, and 10 gives none.
    const auto respite = std::ranges::find_if(respites, [&](const Respite& row) { return damage >= row.damage; });
    Base& base = *defender.mutable_base();
    // The later of the two times is kept, so a light attack does not shorten a longer protection.
    if (respite != std::end(respites))
        base.set_protected_until(std::max(base.protected_until(), from + respite->hours * secondsInAnHour));
    // A commander recovers when the protection ends, but no sooner than an hour after the attack:
    // 60 percent gives at least 8 hours, 10 percent at least 1.
    if (isCommander(defender.id()))
        defender.mutable_war()->set_recovers_at(std::max(base.protected_until(), from + secondsInAnHour));
}

/// Whoever goes home before anybody has landed or anything has fallen has only looked at the base. The damage does not
/// tell: it may be from an earlier fight.
bool wasFought(const Battle& battle) {
    return battle.attacker().events_size() > 0 || battle.defender().events_size() > 0;
}

AttackMessage answerTo(Ending ending) {
    switch (ending) {
    case Ending::Won:
        return AttackMessage::Won;
    case Ending::Retreat:
        return AttackMessage::Retreat;
    case Ending::OutOfTime:
        return AttackMessage::OutOfTime;
    default:
        return AttackMessage::EndedByServer;
    }
}

} // namespace

AttackRefusal beginAttack(Session& session, StormCard card) {
    Player& attacker = session.player();
    const Player* defender = session.host();
    if (!defender || session.isAtHome())
        return AttackRefusal::NoTarget;
    if (attacker.war().has_running())
        return AttackRefusal::InBattle;

    // Built apart and moved into the war record only when nothing can refuse any more, so a
    // refusal leaves no running attack and no count behind.
    Attack attack;
    *attack.mutable_battle() = battleBetween(attacker, *defender, unixTime());
    attack.set_is_on_computer(session.isAtComputerBase());
    if (!attack.is_on_computer()) {
        if (const AttackRefusal refusal = admitAttackOnPlayer(session, *defender, card); refusal != AttackRefusal::None)
            return refusal;
        attack.mutable_battle()->set_is_storm(card == StormCard::Yes);
        const LootTerms terms =
            lootTermsFor(attacker.level(), defender->level(), vengeanceLeft(attacker, defender->id()) > 0);
        // The terms are fixed at the grant, so a level gained during the battle does not alter
        // them. On a computer's base they stay unset.
        attack.set_tax(terms.tax);
        attack.set_attack_ratio(terms.attackRatio);
    }
    War& war = *attacker.mutable_war();
    *war.mutable_running() = std::move(attack);
    war.set_attacks_made(war.attacks_made() + 1);
    return AttackRefusal::None;
}

AttackRefusal beginContest(Session& session) {
    const AttackRefusal refusal =
        session.isAtComputerBase() ? beginAttack(session, StormCard::No) : AttackRefusal::NoTarget;
    if (refusal == AttackRefusal::None)
        session.player().mutable_war()->mutable_running()->set_is_contest(true);
    return refusal;
}

std::optional<Player> copyForContest(Server& server, std::int64_t playerId) {
    if (!server.players().find(playerId))
        return std::nullopt;
    Player copy = server.catchUp(playerId);
    // Only the copy is emptied; the player's own record keeps its war, protection and goods.
    copy.clear_war();
    copy.mutable_base()->clear_protected_until();
    emptyStores(copy);
    return copy;
}

void followReport(Session& session, const wire::RceBattleModif& report) {
    if (!session.host() || !session.player().war().has_running())
        return;
    if (Attack& attack = *session.player().mutable_war()->mutable_running(); attack.is_contest()) {
        // The client's figure is held within 0 to 100. This branch returns before the host is
        // opened for change, so a contest books no losses.
        attack.set_damage(std::clamp(report.damage(), 0, 100));
        return session.server().answers().run(&Hooks::contestReport, session, report);
    }
    Player& defender = session.hostToChange();
    catchUp(session.server(), defender); // its factories work on, as they do on the attacker's screen
    bookLosses(session.server(), session.player(), defender, report);
}

void settleWithDefender(Player& defender, const Attack& attack, std::int64_t ended) {
    defender.mutable_war()->set_attacks_suffered(defender.war().attacks_suffered() + 1);
    // Only the defender's filed report is marked as news; the attacker's is filed in settle
    // without the mark.
    fileBattle(defender, attack.battle()).set_is_news(true);
    leaveInPeace(defender, attack.damage(), ended);
}

namespace {

void settle(Server& server, Player& attacker, Attack& attack, Ending ending, wire::RseAttack& answer) {
    const Party& defender = attack.battle().defender();
    // From 30 percent before to 55 now, 25 are destroyed, the damage counts as 55, and a player's
    // base has fallen. If it was 55 before and still is, both figures are 0, so an attack that
    // adds nothing is not credited with the fall.
    const int destroyed = std::max(attack.damage() - attack.damage_before(), 0);
    const int damage = destroyed > 0 ? attack.damage() : 0;
    const Outcome outcome{.attacker = attacker,
                          .baseId = defender.id(),
                          .began = attack.battle().began(),
                          .isComputerBase = attack.is_on_computer(),
                          .damage = damage,
                          .destroyed = destroyed,
                          .hasFallen =
                              attack.is_on_computer() ? attack.is_centre_down() : damage >= damageOfAFallenBase,
                          .kills = unitsLostBy(defender),
                          .loot = defender.metal() + defender.oil()};
    War& war = *attacker.mutable_war();
    war.set_bases_destroyed(war.bases_destroyed() + outcome.hasFallen);
    // Noted before the battle is filed, so that both players' reports include it.
    if (ending != Ending::Won)
        noteWithdrawal(*attack.mutable_battle());
    if (!outcome.isComputerBase) {
        attacker.mutable_base()->clear_protected_until();
        fileBattle(attacker, attack.battle());
        if (server.players().find(defender.id()))
            settleWithDefender(server.change(defender.id()), attack, unixTime());
    }
    server.answers().run(&Hooks::attackEnded, server, outcome, answer);
}

} // namespace

void endAttack(Server& server, std::int64_t attackerId, Ending ending) {
    if (!server.players().find(attackerId)->war().has_running())
        return;
    Player& attacker = server.change(attackerId); // it may be another's request that ends the attack
    // Taken out before settling, so a further call for this attacker finds nothing running and
    // returns.
    Attack attack = std::move(*attacker.mutable_war()->mutable_running());
    attacker.mutable_war()->clear_running();

    wire::RseAttack answer;
    answer.set_type(static_cast<int>(answerTo(ending)));
    // An attack on a computer's base is settled even without a fight. On a player's base a look
    // alone is not, and a storm card spent on it is given back.
    if (attack.is_on_computer() || wasFought(attack.battle()))
        settle(server, attacker, attack, ending, answer);
    else if (attack.battle().is_storm())
        grant(server, attacker, {.items = {{ItemId::stormAttackCard, 1}}});
    // Sent after settling because the hooks may still write to the answer. An abandoned attack is
    // settled in the same way but gets no message.
    if (Session* session = server.sessionOf(attackerId); session && ending != Ending::Abandoned)
        session->send(answer);
}

} // namespace server
