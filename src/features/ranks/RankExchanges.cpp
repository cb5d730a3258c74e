/*
 * Sends the orders about ranks, feasts, rank skills and the marshal skill. A slot number decides
 * the message classes: `marshalSlot` selects those of the marshal skill, any other number those of
 * a rank skill, and the templates fill both kinds alike. Numbers are passed on unchecked, so
 * judging them is left to the receiver. The answers go to `MilitaryRankManager`, whose handlers
 * are registered at the end.
 */
#include "features/ranks/RankExchanges.h"

#include "features/ranks/RankReplies.h"
#include "features/ranks/rules/RankSkills.h"
#include "features/ranks/rules/Ranks.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ranks.pb.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

// The requests about a rank skill and about the marshal skill differ only in their classes.

template <class Request, class Answer>
void askToOpenSlot(int slot) {
    Request request;
    request.set_bag(slot);
    PendingRequests::order<Answer>(request);
}

// Both classes must have the fields `opid` and `bagid`; a new kind of slot can be served by naming
// its own pair.
template <class Request, class Answer>
void askForPool(int slot, PoolOrder order) {
    Request request;
    request.set_opid(static_cast<int>(order));
    request.set_bagid(slot);
    // Resetting the pool goes through `order`, while fetching it is a plain `send` behind the
    // spinner.
    if (order == PoolOrder::Reset)
        PendingRequests::order<Answer>(request);
    else
        PendingRequests::send<Answer>(request, {.wait = &PLEASEWAIT::spinner});
}

// Rolling a skill and taking the rolled one are the same message, told apart by `flag`. The
// currency travels in `subflag`.
template <class Request, class Answer>
void askAboutRollAs(int slot, RollOrder order, RankCurrency currency) {
    Request request;
    request.set_flag(static_cast<int>(order));
    request.set_bag(slot);
    request.set_subflag(static_cast<int>(currency));
    PendingRequests::order<Answer>(request);
}

void askAboutRoll(int slot, RollOrder order, RankCurrency currency) {
    // The slot is sent in the marshal's message too, although the class alone already tells which
    // skill is meant.
    if (slot == marshalSlot)
        askAboutRollAs<wire::RceExtractReplaceSkill, wire::RseExtractReplaceSkill>(slot, order, currency);
    else
        askAboutRollAs<wire::RceGetPrestigeSkill, wire::RseGetPrestigeSkill>(slot, order, currency);
}

} // namespace

void CommunicateWatcher::requestPrestige() {
    // Waits behind the panel rather than the spinner that the pool uses.
    PendingRequests::send<wire::RseGetPrestige>(wire::RceGetPrestige(), {.wait = &PLEASEWAIT::panel});
}

void CommunicateWatcher::requestRankUp(PromotionPayment payment) {
    wire::RcePrestigeRankUp request;
    request.set_flag(static_cast<int>(payment));
    PendingRequests::order<wire::RsePrestigeRankUp>(request);
}

void CommunicateWatcher::requestFeast(int kind) {
    wire::RcePrestigeFeast request;
    request.set_flag(kind);
    PendingRequests::order<wire::RsePrestigeFeast>(request);
}

void CommunicateWatcher::requestOpenSlot(int slot) {
    if (slot == marshalSlot)
        askToOpenSlot<wire::RceOpenMarshalSkill, wire::RseOpenMarshalSkill>(slot);
    else
        askToOpenSlot<wire::RceOpenBag, wire::RseOpenBag>(slot);
}

void CommunicateWatcher::requestPool(int slot, PoolOrder order) {
    if (slot == marshalSlot)
        askForPool<wire::RceGetMarshalSkillList, wire::RseGetMarshalSkillList>(slot, order);
    else
        askForPool<wire::RceGetPrestigeSkillList, wire::RseGetPrestigeSkillList>(slot, order);
}

void CommunicateWatcher::requestRoll(int slot, RankCurrency currency) {
    askAboutRoll(slot, RollOrder::Roll, currency);
}

void CommunicateWatcher::requestTakeRolled(int slot) {
    // Taking a rolled skill names no currency; the empty braces make that field 0.
    askAboutRoll(slot, RollOrder::Take, RankCurrency{});
}

// Names the marshal skill by its id instead of by a slot, unlike the other skill orders.
void CommunicateWatcher::requestNewCombination(int marshalSkill, RankCurrency currency) {
    wire::RceResetComEffect request;
    request.set_skill(marshalSkill);
    request.set_subflag(static_cast<int>(currency));
    PendingRequests::order<wire::RseResetComEffect>(request);
}

void CommunicateWatcher::bindRankHandlers() {
    namespace Ranks = MilitaryRankManager;
    // Each answer class that a request here names needs its handler in this list, so a new request
    // with a new answer means a new entry.
    Transport::RegisterHandlers(Ranks::rseGetPrestige_hd, Ranks::rsePrestigeRankUp_hd, Ranks::rsePrestigeFeast_hd,
                                Ranks::rseOpenBag_hd, Ranks::rseGetPrestigeSkillList_hd, Ranks::rseGetPrestigeSkill_hd,
                                Ranks::rseOpenMarshalSkill_hd, Ranks::rseGetMarshalSkillList_hd,
                                Ranks::rseExtractReplaceSkill_hd, Ranks::rseResetComEffect_hd);
}
