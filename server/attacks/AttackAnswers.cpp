// Attacks on other bases: the grant, the reports of the battle, the result, and all the other ways in which one ends.

#include "base.pb.h"
#include "battle.pb.h"
#include "net/Verdict.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/attacks/Attack.h"
#include "server/attacks/Battles.h"
#include "server/attacks/Raids.h"
#include "server/prepared/Commanders.h"
#include "session.pb.h"

namespace server {
namespace {

// ---- What the attacker sends ----

AttackRefusal tryToBegin(Session& session, const wire::RceAttack& request) {
    if (const auto forced = session.server().mischief.attackRefusal)
        return AttackRefusal{*forced};
    if (platform::parseInteger(request.baseid()) != session.hostId())
        return AttackRefusal::NoTarget;
    for (const Hooks& hooks : session.server().answers().hooks()) {
        if (const auto verdict = hooks.beginFight ? hooks.beginFight(session, request) : std::nullopt)
            return *verdict;
    }
    if (request.has_battletype()) // a guild fight or a challenge in the arena that nobody has arranged
        return AttackRefusal::NoSuchFight;
    return beginAttack(session, request.coststrikecmd() ? StormCard::Yes : StormCard::No);
}

void answerStart(Session& session, const wire::RceAttack& request) {
    const AttackRefusal refusal = tryToBegin(session, request);
    wire::RseAttack answer;
    answer.set_type(request.type());
    answer.set_baseid(request.baseid());
    answer.set_canattack(refusal == AttackRefusal::None);
    if (answer.canattack()) {
        Attack& attack = *session.player().mutable_war()->mutable_running();
        attack.set_damage_before(std::clamp(request.damage(), 0, 100));
        answer.set_tax(attack.tax());
        answer.set_attackratio(attack.attack_ratio());
        answer.set_isstrike(attack.battle().is_storm());
    } else {
        answer.set_errorid(static_cast<int>(refusal));
    }
    session.send(answer);
}

/// The result of an attack that was never granted, or is closed already, is answered and changes nothing.
void answerResult(Session& session, const wire::RceAttack& request, Ending ending) {
    if (session.player().war().has_running())
        return endAttack(session.server(), session.player().id(), ending);
    wire::RseAttack answer;
    answer.set_type(request.type());
    session.send(answer);
}

void answerAttack(Session& session, const wire::RceAttack& request) {
    switch (AttackMessage{request.type()}) {
    case AttackMessage::Start:
        return answerStart(session, request);
    case AttackMessage::Won:
        return answerResult(session, request, Ending::Won);
    case AttackMessage::Retreat:
        return answerResult(session, request, Ending::Retreat);
    case AttackMessage::OutOfTime:
        return answerResult(session, request, Ending::OutOfTime);
    case AttackMessage::EndedByServer:
        return;
    }
}

void tellReinforcement(Session& session, const wire::RceGetReinforce&) {
    wire::RseGetReinforce answer;
    answer.set_id(session.player().war().reinforced_at());
    session.send(answer);
}

void keepReinforcement(Session& session, const wire::RceSetReinforce& report) {
    War& war = *session.player().mutable_war();
    war.set_reinforced_at(std::max(war.reinforced_at(), report.id()));
    wire::RseSetReinforce answer;
    answer.set_id(war.reinforced_at());
    session.send(answer);
}

// ---- The other ends ----

void abandonAttack(Session& session) {
    endAttack(session.server(), session.player().id(), Ending::Abandoned);
}

/// An attack of the player's own may be left from a run that ended in its middle. One on the player ends, since no
/// base is fought over while its owner is at home.
void endAttacksAtLogin(Session& session) {
    abandonAttack(session);
    while (const Player* attacker = attackerOf(session.server(), session.player().id()))
        endAttack(session.server(), attacker->id(), Ending::ByServer);
}

/// What they have done there, no push has told.
void tellOfChangesAtHome(Session& session) {
    if (!session.hasMissedNews())
        return;
    wire::RseError news;
    news.set_errorid(ownBaseHasChanged);
    session.send(news);
}

void passTimeOfWar(Server& server, Player& player, std::int64_t seconds) {
    const std::int64_t then = player.clock() + seconds;
    const War& war = player.war();
    if (war.has_running() && then >= war.running().battle().began() + longestAttack)
        endAttack(server, player.id(), Ending::ByServer);
    if (war.has_recovers_at() && then >= war.recovers_at() && !attackerOf(server, player.id()))
        restoreCommander(player);
}

void describeWar(const Load& load, wire::RseLoad& answer) {
    answer.set_attackcnt(load.viewer.war().attacks_made());
    answer.set_destroycnt(load.viewer.war().bases_destroyed());
    if (!load.isOwnBase())
        load.viewer.mutable_war()->set_visits_seen(visitsTo(load.owner));
}

} // namespace

void addAttackAnswers(Answers& answers) {
    answers.add(answerAttack, followReport, tellReinforcement, keepReinforcement);
    answers.hook({.login = tellOfChangesAtHome});
    answers.hook({.login = endAttacksAtLogin, .leave = abandonAttack, .load = describeWar, .passTime = passTimeOfWar});
}

void addRaidAnswers(Answers& answers) {
    answers.hook({.passTime = passTimeOfRaids, .nextChange = untilNextRaid});
}

} // namespace server
