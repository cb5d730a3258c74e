#pragma once

// Building operations and purchases: many features answer these two requests, each its own codes. Their functions find
// the thing, refuse or charge, change it and return; the answer with the player's totals is sent for them.

#include "buildings.pb.h"
#include "features/store/rules/CreditPrices.h"
#include "net/CommunicateTypeList.h"
#include "server/players/Goods.h"
#include "store.pb.h"

namespace server {

/// `error` of the two answers. The client has a text for few of them.
enum class Refusal {
    None = 0,
    UnknownCode = 1,
    NoSuchThing = 2,
    NotNow = 3, ///< it is busy or damaged, or what is to be ended does not run
    NotPermitted = 4,
    NoRoom = 5,
    NoResources = 6,
    NoCredits = CommunicateTypeList::ERROR_NO_CREDITS,
    WrongPrice = 8,
    WorkerBusy = 9,
};

struct Operation {
    Session& session;
    Player& player;
    const wire::RceBuildingModify& request;
    wire::RseBuildingModify& answer;
};

struct Purchase {
    Session& session;
    Player& player;
    const wire::RcePurchase& request;
    wire::RsePurchase& answer;
};

/// Lets a function end at its first refusal: `if (const Refusal refusal = pay(...); isRefused(refusal))`.
constexpr bool isRefused(Refusal refusal) {
    return refusal != Refusal::None;
}

CreditTerms creditTermsOf(const Player& player);

/// Charges for an answer that carries the totals.
[[nodiscard]] Refusal pay(Session& session, const Goods& price);
/// Charges what the client offers, if that is the price.
[[nodiscard]] Refusal payCredits(Session& session, std::int64_t offered, std::int64_t price);

/// So far the client's count of a countdown may be ahead of the server's.
constexpr std::int64_t leewaySeconds = 10;

/// The client's offer to end a countdown at once.
struct TimeOffer {
    std::int64_t seconds = 0; ///< as the client counts them
    std::int64_t credits = 0;
};
/// Charges it, if it is fair for the seconds that are left by the server's count.
[[nodiscard]] Refusal payForTime(Session& session, const TimeOffer& offer, std::int64_t secondsLeft);
[[nodiscard]] Refusal payForTime(const Operation& operation, std::int64_t secondsLeft);

/// Metal, oil and their caps, as the answers list them.
google::protobuf::RepeatedPtrField<std::string> resourceList(const Player& player);

/// For the answers and pushes that carry the player's standing.
template <class Answer>
void setStanding(Answer& answer, const auto& player) {
    answer.set_level(std::to_string(player.level()));
    answer.set_basevalue(std::to_string(player.base_value()));
    answer.set_basepoints(std::to_string(player.points()));
}

/// And for those that carry the balances too.
template <class Answer>
void setTotals(Answer& answer, const auto& player) {
    setStanding(answer, player);
    *answer.mutable_resources() = resourceList(player);
    answer.set_credit(std::to_string(player.credits()));
}

/// Sends a push about the player's base, with the standing filled in, if the player is looking at that base. If not,
/// the next load tells it.
void pushUpdate(Server& server, const Player& player, wire::RseBuildingUpdate update);

} // namespace server
