// The question that tells a person from a script, and the rating.
//
// Scripts attack without end, so the question meets a player who comes home from a long run of attacks. A right answer
// buys another such run; after a wrong one, or none, it comes again behind the very next attack.

#include "base.pb.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/accounts/Verification.h"
#include "server/attacks/Attack.h"
#include "session.pb.h"

namespace server {
namespace {

/// The load of a base closes all windows, so the question follows it after a moment.
constexpr int secondsToArrive = 3;
constexpr int secondsUnderWay = 5;
constexpr std::size_t optionCount = 4;

void countAttackForQuestion(Server&, const Outcome& outcome, wire::RseAttack&) {
    Verification& verification = *outcome.attacker.mutable_verification();
    verification.set_attacks(verification.attacks() + 1);
}

void prepareQuestion(const Load& load, wire::RseLoad& answer) {
    Player& player = load.viewer;
    if (player.has_rated())
        answer.set_hasevaluated(true);
    if (load.isOwnBase() && player.tutorial_stage() == TutorialStage::completed &&
        player.verification().attacks() >= attacksBetweenQuestions)
        player.mutable_verification()->set_ask_at(unixTime() + secondsToArrive);
}

void askQuestion(Session& session) {
    std::vector<int> units(questionUnits.begin(), questionUnits.end());
    shuffle(units);
    units.resize(optionCount);
    const int number = 1 + static_cast<int>(std::ranges::find(questionUnits, units.front()) - questionUnits.begin());
    shuffle(units);

    Verification& verification = *session.player().mutable_verification();
    verification.set_attacks(attacksBetweenQuestions - 1);
    verification.set_question(number);
    verification.set_deadline(unixTime() + minutesToAnswer * 60 + secondsUnderWay);

    wire::RseVerificationQuestion question;
    question.set_questionid(number);
    for (const int unit : units)
        question.add_options()->set_armyid(unit);
    session.send(question);
}

void askWhenDue(Server& server, Player& player, std::int64_t seconds) {
    if (!player.verification().has_ask_at() || player.clock() + seconds < player.verification().ask_at())
        return;
    player.mutable_verification()->clear_ask_at();
    Session* session = server.sessionOf(player.id());
    if (session && session->isAtHome() && player.clock() >= player.last_login())
        askQuestion(*session);
}

/// There is one try.
void judgeAnswer(Session& session, const wire::RceVerificationAnswer& answer) {
    Verification& verification = *session.player().mutable_verification();
    const int number = verification.question();
    verification.clear_question();
    if (number < 1 || number > std::ssize(questionUnits) || answer.questionid() != number)
        return;
    if (answer.answer() == questionUnits[number - 1] && unixTime() <= verification.deadline())
        verification.Clear();
}

/// A rating earns nothing here.
void noteRating(Session& session, const wire::RceEvaluate&) {
    session.player().set_has_rated(true);
    session.send(wire::RseEvaluate());
}

} // namespace

void addAccountAnswers(Answers& answers) {
    answers.add(judgeAnswer, noteRating);
    answers.hook({.load = prepareQuestion, .attackEnded = countAttackForQuestion, .passTime = askWhenDue});
}

} // namespace server
