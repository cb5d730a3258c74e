/*
 * Sends the requests of the weapon centre and of the techs, and ties the server's answers to the
 * systems that process them. A request changes nothing locally: levels, bags and line-ups move
 * only when the answer reaches its handler. Operations on the three kinds of weapon share one
 * template, and `requestOperation` picks the right message by kind. `bindWeaponHandlers` registers
 * the handlers and has to run before the first answer is expected.
 */
#include "features/weapons/WeaponExchanges.h"

#include "core/global/Switches.h"
#include "core/text/RefusalText.h"
#include "features/weapons/BookSystem.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/TechSystem.h"
#include "features/weapons/WeaponExploring.h"
#include "features/weapons/rules/Exploring.h"
#include "features/weapons/rules/Techs.h"
#include "features/weapons/rules/Weapons.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "weapons.pb.h"

namespace {

// The messages of the three kinds have the same fields, but the setter for the weapon's ID has a
// different name in one of them, so the caller passes it in. `Request` is deduced from that
// setter, and only `Answer` has to be named.
template <class Answer, class Request>
void sendWeaponOperation(void (Request::*setId)(std::int32_t), const CommunicateWatcher::WeaponOperation& operation,
                         Action ifUnanswered) {
    Request request;
    request.set_type(operation.type);
    request.set_basetype(operation.baseType);
    (request.*setId)(operation.id);
    // 0 means that there is no second weapon; the field is then left unset rather than sent as 0.
    if (operation.fittingsID != 0)
        request.set_fittingsid(operation.fittingsID);
    // The action is moved into the callback because it has to live on after this function has
    // returned.
    PendingRequests::order<Answer>(request, {.otherwise = [action = std::move(ifUnanswered)](auto) { action(); }});
}

} // namespace

void CommunicateWatcher::requestWCBaseData() {
    // The openings carry no fields. They pass the spinner for the time of waiting, which the
    // orders further down do not.
    PendingRequests::send<wire::RseWPCBaseOpen>(wire::RceWPCBaseOpen(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestWCExplore(int sceneId, ExploreType type, const ExplorePrice& price, int cardId,
                                          Action ifDone) {
    wire::RceWPCExplore request;
    request.set_sceneid(sceneId);
    request.set_exptype(static_cast<int>(type));
    request.set_explorecnt(price.count);
    request.set_credit(price.credits);
    request.set_verflag(1);
    request.set_useitemid(cardId);
    request.set_useitemcnt(price.cards);
    request.set_needextrareward(GLOBAL::wenhuashuSwtich);
    // `ifDone` runs only if the server has accepted, with `ret` 0. After a refusal it is dropped,
    // so a caller must not rely on it for tidying up.
    const auto then = [ifDone = std::move(ifDone)](const wire::RseWPCExplore& answer) {
        if (answer.ret() == 0)
            ifDone();
    };
    PendingRequests::order<wire::RseWPCExplore>(request, {.then = then});
}

void CommunicateWatcher::requestWCComponentData() {
    PendingRequests::send<wire::RseWPCComOpen>(wire::RceWPCComOpen(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestWPCEmblemOpen() {
    PendingRequests::send<wire::RseWPCEmblemOpen>(wire::RceWPCEmblemOpen(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestWPCBookOpen() {
    PendingRequests::send<wire::RseWPCBookOpen>(wire::RceWPCBookOpen(), {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestOperation(WeaponKind kind, const WeaponOperation& operation, Action ifUnanswered) {
    // The value of the kind is the index, so the entries must follow the order of `WeaponKind`, as
    // the bags in `WeaponBag::of` do. A new kind needs an entry in both.
    constexpr void (*requests[])(const WeaponOperation&, Action) = {requestWCComponentOpt, requestWCEmblemOpt,
                                                                    requestWCBookOpt};
    requests[static_cast<int>(kind)](operation, std::move(ifUnanswered));
}

void CommunicateWatcher::requestWCComponentOpt(const WeaponOperation& operation, Action ifUnanswered) {
    sendWeaponOperation<wire::RseWPCComOpt>(&wire::RceWPCComOpt::set_comid, operation, std::move(ifUnanswered));
}

void CommunicateWatcher::requestWCEmblemOpt(const WeaponOperation& operation, Action ifUnanswered) {
    sendWeaponOperation<wire::RseWPCEmblemOpt>(&wire::RceWPCEmblemOpt::set_id, operation, std::move(ifUnanswered));
}

void CommunicateWatcher::requestWCBookOpt(const WeaponOperation& operation, Action ifUnanswered) {
    sendWeaponOperation<wire::RseWPCBookOpt>(&wire::RceWPCBookOpt::set_id, operation, std::move(ifUnanswered));
}

// Levels are raised through a message that serves other objects too; `raisesTech` marks it as one
// for a tech, and the subtype carries the tech's ID. The level itself rises in `rseObjLevelUp_hd`.
void CommunicateWatcher::sendTechOpt(int techId, int credits) {
    wire::RceObjLevelUp request;
    request.set_type(raisesTech);
    request.set_subtype(techId);
    request.set_credit(credits);
    PendingRequests::order<wire::RseObjLevelUp>(request);
}

namespace {

// ---- Handlers ----

constexpr auto rseWPCBaseOpen_hd = WeaponCenterSystem::processBaseData;
constexpr auto rseWPCExplor_hd = WeaponCenterSystem::processExplore;
constexpr auto rseWPCComOpen_hd = WeaponCenterSystem::processComponentData;
constexpr auto rseWPCBagComLst_hd = WeaponCenterSystem::processComponentBagList;
constexpr auto rseWPCComOpt_hd = WeaponCenterSystem::processComponentOpt;
constexpr auto rseWPCEmblemOpen_hd = SignetSystem::processSignetOpen;
constexpr auto rseWPCEmblemLst_hd = SignetSystem::processEmblemBagList;
constexpr auto rseWPCEmblemOpt_hd = SignetSystem::processEmblemOpt;
constexpr auto rseWPCBookOpen_hd = BookSystem::processBookOpen;
constexpr auto rseWPCBookLst_hd = BookSystem::processBookBagList;
// Signets and books each have a `processEmblemOpt`; this one belongs to `BookSystem` and answers
// `requestWCBookOpt`.
constexpr auto rseWPCBookOpt_hd = BookSystem::processEmblemOpt;

// On an error the player gets a tip and the level stays. Otherwise the tech goes up by exactly
// one, as the new level is not read from the answer; handling the same answer twice would count it
// twice. Answers for other types are passed over.
void rseObjLevelUp_hd(const wire::RseObjLevelUp& answer) {
    if (answer.err() != 0)
        TextTipManager::getInstance().addTip(refusalText("objLvUpErr_", answer.err()));
    else if (answer.type() == raisesTech)
        TechSystem::getInstance().upgradeTech(answer.subtype());
}

} // namespace

void CommunicateWatcher::bindWeaponHandlers() {
    // A handler has an effect only if it is listed here, so a new one must be added to this call
    // as well as defined above.
    Transport::RegisterHandlers(rseWPCBaseOpen_hd, rseWPCExplor_hd, rseWPCComOpen_hd, rseWPCBagComLst_hd,
                                rseWPCComOpt_hd, rseWPCEmblemOpen_hd, rseWPCEmblemLst_hd, rseWPCEmblemOpt_hd,
                                rseWPCBookOpen_hd, rseWPCBookLst_hd, rseWPCBookOpt_hd, rseObjLevelUp_hd);
}
