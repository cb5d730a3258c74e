/*
 * Turns what the player looks at or does with generals into requests to the server. Nothing is
 * changed here: the answers reach AdmiralSystem through the handlers that bindGeneralHandlers
 * registers, so that must happen before the first answer arrives. Lists are asked for with send,
 * which checks that an answer fits, and operations go out with order.
 */
#include "features/generals/GeneralExchanges.h"

#include "core/global/Switches.h"
#include "features/generals/AdmiralAnswers.h"
#include "generals.pb.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

void askForGenerals(AdmiralOpen what, const WaitIndicator* wait, const std::string& userId = {}) {
    const int type = static_cast<int>(what);
    wire::RceAdmiralOpen request;
    request.set_type(type);
    if (what == AdmiralOpen::OtherPlayer)
        request.set_otheruid(userId);
    // All three list requests share one answer type, so the type number tells whose answer has
    // come: one for the command centre does not settle a request for another player's generals.
    // The number is captured by value because the check runs after this function has returned.
    PendingRequests::send<wire::RseAdmiralOpen>(
        request, {.wait = wait, .fits = [type](const wire::RseAdmiralOpen& answer) { return answer.type() == type; }});
}

constexpr auto rseAdmiralOpen_hd = AdmiralSystem::processAdmiralOpen;
constexpr auto rseAdmiralOpt_hd = AdmiralSystem::processAdmiralOpt;
constexpr auto rseAdmiralVisit_hd = AdmiralSystem::processAdmiralVisit;
constexpr auto rseAdmiralSkillOp_hd = AdmiralSystem::processAdmiralSkillOpt;

} // namespace

void CommunicateWatcher::requestOwnGenerals() {
    // Without a wait indicator, so this request shows no spinner.
    askForGenerals(AdmiralOpen::OwnGenerals, nullptr);
}

void CommunicateWatcher::requestCommandCentre() {
    askForGenerals(AdmiralOpen::CommandCentre, &PLEASEWAIT::spinner);
}

void CommunicateWatcher::requestGeneralsOf(const std::string& userId) {
    askForGenerals(AdmiralOpen::OtherPlayer, &PLEASEWAIT::spinner, userId);
}

void CommunicateWatcher::sendAdmiralVisit(const Visit& visit) {
    wire::RceAdmiralVisit request;
    request.set_type(visit.scene);
    request.set_free(visit.isFree);
    // A zero price or ticket leaves its field unset rather than sending a zero.
    if (visit.price != 0)
        request.set_credit(visit.price);
    if (visit.ticket != 0)
        request.set_itemid(visit.ticket);
    request.set_needextrareward(true);
    PendingRequests::order<wire::RseAdmiralVisit>(request);
}

bool CommunicateWatcher::awaitsVisit() {
    // Visits to scenes and the exchange of soul share this answer type, so one pending request of
    // either kind makes this true.
    return PendingRequests::awaits<wire::RseAdmiralVisit>();
}

void CommunicateWatcher::sendAdmiralOpt(const GeneralOperation& operation) {
    wire::RceAdmiralOpt request;
    // The enumerator's number goes over the wire, so AdmiralOpt must keep its values.
    request.set_opttype(static_cast<int>(operation.type));
    request.set_id(operation.id);
    // Zero means not given. An operation with only an itemID of 7 sends its type, its id and that
    // item, and leaves the other fields unset.
    if (operation.otherID != 0)
        request.set_otherid(operation.otherID);
    if (operation.itemID != 0)
        request.set_itemid(operation.itemID);
    if (operation.costSoul != 0)
        request.set_costsoul(operation.costSoul);
    if (operation.addProp != 0)
        request.set_addprop(operation.addProp);
    PendingRequests::order<wire::RseAdmiralOpt>(request);
}

void CommunicateWatcher::sendBanishSeveral(const std::vector<int>& ids) {
    wire::RceAdmiralOpt request;
    request.set_opttype(static_cast<int>(AdmiralOpt::BanishSeveral));
    // Several generals travel in the repeated field, and the single id stays unset. The answer has
    // the same type as for one general.
    request.mutable_reid()->Add(ids.begin(), ids.end());
    PendingRequests::order<wire::RseAdmiralOpt>(request);
}

void CommunicateWatcher::sendAdmiralSkillOpt(const SkillOperation& operation) {
    wire::RceAdmiralSkillOp request;
    request.set_type(static_cast<int>(operation.type));
    request.set_admiralid(operation.admiralid);
    request.set_skillid(operation.skillid);
    // Sent even if it is 0, unlike the book to be spent below.
    request.set_learnskill(operation.learnskill);
    // The field is repeated, but at most one book is put in.
    if (operation.expendskill > 0)
        request.add_expendskill(operation.expendskill);
    // With the switch off the field is left out, not sent as false.
    if (GLOBAL::_drelkWenhuashu)
        request.set_bnewversion(true);
    PendingRequests::order<wire::RseAdmiralSkillOp>(request);
}

void CommunicateWatcher::bindGeneralHandlers() {
    Transport::RegisterHandlers(rseAdmiralOpen_hd, rseAdmiralOpt_hd, rseAdmiralVisit_hd, rseAdmiralSkillOp_hd);
}
