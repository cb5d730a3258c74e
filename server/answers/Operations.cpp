/*
 * Takes the two requests for building operations and purchases, has Answers carry out the function
 * for the code, and sends the answer with its result and the player's balances. Such a function
 * writes into the answer through the reference in Operation or Purchase and reports by a Refusal.
 * The charges here turn a lack of goods or a wrong offer into a Refusal too, so that callers can
 * pass it on.
 */
#include "server/answers/Operations.h"

#include "server/Server.h"
#include "server/base/Buildings.h"
#include "server/prepared/Newcomer.h"
#include "server/social/Members.h"
#include "server/tutorial/Targets.h"

namespace server {

CreditTerms creditTermsOf(const Player& player) {
    return {.isInTutorial = player.tutorial_stage() < tutorialCompleted,
            .hasToppedUp = player.credits_bought() > 0,
            .isMember = isMember(player)};
}

Refusal pay(Session& session, const Goods& price) {
    const Tell tell = price.exploit > 0 ? Tell::ByPush : Tell::InAnswer; // the totals have no place for exploit
    switch (charge(session, price, tell)) {
    case Lack::Nothing:
        return Refusal::None;
    case Lack::Credits:
        return Refusal::NoCredits;
    default:
        return Refusal::NoResources;
    }
}

// A client that has another price in mind is refused, instead of being charged a sum that it did
// not offer.
Refusal payCredits(Session& session, std::int64_t offered, std::int64_t price) {
    return offered == price ? pay(session, {.credits = price}) : Refusal::WrongPrice;
}

Refusal payForTime(Session& session, const TimeOffer& offer, std::int64_t secondsLeft) {
    const CreditTerms terms = creditTermsOf(session.player());
    // With 100 seconds left by the server's count, the least is the price of 90. The most is that
    // of 100, or of the client's own count if it is longer, say 105. An offer between the two is
    // charged as it stands.
    const int least = CreditPrices::ofTime(secondsLeft - leewaySeconds, terms);
    const int most = CreditPrices::ofTime(std::max(offer.seconds, secondsLeft), terms);
    if (offer.credits < least || offer.credits > most)
        return Refusal::WrongPrice;
    if (offer.credits == 0)
        countForTargets(session.player(), TargetType::FreeSpeedups);
    return pay(session, {.credits = offer.credits});
}

Refusal payForTime(const Operation& operation, std::int64_t secondsLeft) {
    return payForTime(operation.session, {operation.request.time(), operation.request.credit()}, secondsLeft);
}

google::protobuf::RepeatedPtrField<std::string> resourceList(const Player& player) {
    const Goods caps = storageCaps(player);
    google::protobuf::RepeatedPtrField<std::string> list;
    // The order is fixed, with zeros in the third and fourth place: 500 metal and 300 oil under
    // caps of 1000 give 500, 300, 0, 0, 1000, 1000.
    for (const std::int64_t amount : {player.metal(), player.oil(), {}, {}, caps.metal, caps.oil})
        list.Add(std::to_string(amount));
    return list;
}

void pushUpdate(Server& server, const Player& player, wire::RseBuildingUpdate update) {
    Session* session = server.sessionOf(player.id());
    if (!session || !session->isAtHome())
        return;
    setStanding(update, player);
    session->send(update);
}

namespace {

void answerOperation(Session& session, const wire::RceBuildingModify& request) {
    wire::RseBuildingModify answer;
    answer.set_type(request.type());
    if (request.has_id())
        answer.set_id(request.id());
    if (request.has_armytype())
        answer.set_armytype(request.armytype());
    // Comes before the totals are set, since it may change the balances. A refusal is answered
    // with the totals as well.
    const Refusal refusal = session.server().answers().carryOut(Operation{session, session.player(), request, answer});
    answer.set_error(static_cast<int>(refusal));
    setTotals(answer, session.player());
    session.send(answer);
}

void answerPurchase(Session& session, const wire::RcePurchase& request) {
    wire::RsePurchase answer;
    answer.set_type(request.type());
    const Refusal refusal = session.server().answers().carryOut(Purchase{session, session.player(), request, answer});
    answer.set_error(static_cast<int>(refusal));
    *answer.mutable_resources() = resourceList(session.player());
    answer.set_credit(std::to_string(session.player().credits()));
    session.send(answer);
}

} // namespace

void addOperationAnswers(Answers& answers) {
    answers.add(answerOperation, answerPurchase);
}

} // namespace server
