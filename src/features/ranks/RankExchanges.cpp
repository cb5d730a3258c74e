#include "features/ranks/RankExchanges.h"

#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/rules/RankSkills.h"
#include "features/ranks/rules/Ranks.h"
#include "features/ranks/windows/Wnd_ShiLianYing.h"
#include "features/ranks/windows/Wnd_SuperHero.h"
#include "features/ranks/windows/Wnd_jewelSystem.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

// The requests about a rank skill and about the marshal skill differ only in their classes.

template <class Request, class Answer>
void askToOpenSlot(int slot) {
    Request request;
    request.set_bag(slot);
    PendingRequests::order<Answer>(request);
}

template <class Request, class Answer>
void askForPool(int slot, PoolOrder order) {
    Request request;
    request.set_opid(static_cast<int>(order));
    request.set_bagid(slot);
    if (order == PoolOrder::Reset)
        PendingRequests::order<Answer>(request);
    else
        PendingRequests::send<Answer>(request, {.wait = &PLEASEWAIT::spinner});
}

template <class Request, class Answer>
void askAboutRollAs(int slot, RollOrder order, RankCurrency currency) {
    Request request;
    request.set_flag(static_cast<int>(order));
    request.set_bag(slot);
    request.set_subflag(static_cast<int>(currency));
    PendingRequests::order<Answer>(request);
}

void askAboutRoll(int slot, RollOrder order, RankCurrency currency) {
    if (slot == marshalSlot)
        askAboutRollAs<wire::RceExtractReplaceSkill, wire::RseExtractReplaceSkill>(slot, order, currency);
    else
        askAboutRollAs<wire::RceGetPrestigeSkill, wire::RseGetPrestigeSkill>(slot, order, currency);
}

void askAboutGems(GemOperation operation, wire::RceGemOp request) {
    using enum GemOperation;
    request.set_opid(static_cast<int>(operation));
    if (operation == BuyStamina || operation == Compose || operation == Mount)
        PendingRequests::order<wire::RseGemOp>(request);
    else
        PendingRequests::send<wire::RseGemOp>(request,
                                              {.wait = operation == OpenTrial ? nullptr : &PLEASEWAIT::spinner});
}

/// Without a level it empties the socket.
void askToMount(int slot, GemType socket, std::optional<int> level) {
    wire::RceGemOp request;
    wire::cGemOp_Mount& order = *request.mutable_tomount();
    order.set_ismount(level.has_value());
    order.set_mounttype(slot);
    order.set_gemtype(static_cast<int>(socket));
    if (level)
        order.set_gemlv(*level);
    askAboutGems(GemOperation::Mount, request);
}

} // namespace

// ---- Ranks and skills ----

void CommunicateWatcher::requestPrestige() {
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
    askAboutRoll(slot, RollOrder::Take, RankCurrency{});
}

void CommunicateWatcher::requestNewCombination(int marshalSkill, RankCurrency currency) {
    wire::RceResetComEffect request;
    request.set_skill(marshalSkill);
    request.set_subflag(static_cast<int>(currency));
    PendingRequests::order<wire::RseResetComEffect>(request);
}

// ---- Gems ----

void CommunicateWatcher::requestGemOp(GemOperation operation) {
    askAboutGems(operation, {});
}

void CommunicateWatcher::requestCompose(Gem gem, int batchSize) {
    wire::RceGemOp request;
    wire::cGemOp_Compose& order = *request.mutable_tocompose();
    order.set_lv(gem.level);
    order.set_type(static_cast<int>(gem.type));
    order.set_tocomposecnt(batchSize);
    askAboutGems(GemOperation::Compose, request);
}

void CommunicateWatcher::requestMount(int slot, Gem gem) {
    askToMount(slot, gem.type, gem.level);
}

void CommunicateWatcher::requestUnmount(int slot, GemType socket) {
    askToMount(slot, socket, std::nullopt);
}

// ---- Heroes ----

void CommunicateWatcher::requestPieceCount(int hero) {
    wire::RceGetPieceCount request;
    request.set_armytype(hero);
    PendingRequests::send<wire::RseGetPieceCount>(request, {.wait = &PLEASEWAIT::spinner});
}

void CommunicateWatcher::requestComposeHero(int hero) {
    wire::RceComposeHero request;
    request.set_armytype(hero);
    PendingRequests::order<wire::RseComposeHero>(request);
}

// ---- Handlers: what an answer about gems or heroes shows is lost with its window ----

namespace {

void showGemAnswer(Wnd_jewelSystem& window, const wire::RseGemOp& answer) {
    const GemOperation operation{answer.opid()};
    if (operation == GemOperation::OpenCompose && answer.has_opencomposeui())
        window.composeTab().setData(answer.opencomposeui());
    else if (operation == GemOperation::Compose && answer.has_compose())
        window.composeTab().composeJewelResul(answer.compose());
    else if (operation == GemOperation::OpenInlay && answer.has_openmountui())
        window.inlayTab().inlayPanelDetail(answer.openmountui());
    else if (operation == GemOperation::Mount && answer.has_tomount())
        window.inlayTab().inlayResult(answer.tomount());
}

void RseGemOp_hd(const wire::RseGemOp& answer) {
    const GemResult result{answer.ret()};
    if (result > GemResult::Done && result <= GemResult::LastRefusal)
        TextTipManager::getInstance().addTip(refusalText("jewelOperr_", answer.ret()));
    if (result != GemResult::Done)
        return;

    const WindowManager& windows = WindowManager::getInstance();
    const GemOperation operation{answer.opid()};
    if (operation == GemOperation::BuyStamina)
        TextTipManager::getInstance().addTip(Locales::Get("jewelGetPower"));
    if (auto* trial = windows.getCurrentWindowOpened<Wnd_ShiLianYing>(WindowManager::ShiLianYingWindow)) {
        if (operation == GemOperation::OpenTrial && answer.has_opentrialfieldmainui())
            trial->setData(answer.opentrialfieldmainui());
        else if (operation == GemOperation::BuyStamina)
            trial->updatePower(answer.physical());
    }
    // What a gem does on the map does not wait for the window.
    if (operation == GemOperation::Mount && answer.has_tomount())
        JewelSystemManager::takeMountResult(answer.tomount());
    if (auto* gems = windows.getCurrentWindowOpened<Wnd_jewelSystem>(WindowManager::jewelComposeWindow))
        showGemAnswer(*gems, answer);
}

void RseGetPieceCount_hd(const wire::RseGetPieceCount& answer) {
    if (auto* window =
            WindowManager::getInstance().getCurrentWindowOpened<Wnd_SuperHero>(WindowManager::SuperHeroWindow))
        window->updatePieceNum(answer.itemcount());
}

void RseComposeHero_hd(const wire::RseComposeHero& answer) {
    constexpr int composed = 0, lastRefusal = 3;
    if (answer.err() == composed) {
        WindowManager::getInstance().closeWindow(WindowManager::SuperHeroWindow);
        WindowManager::getInstance().closeWindow(WindowManager::SuperHeroComposePanel);
    }
    if (answer.err() >= composed && answer.err() <= lastRefusal)
        TextTipManager::getInstance().addTip(refusalText("superHero_composeError", answer.err()));
}

} // namespace

void CommunicateWatcher::bindRankHandlers() {
    namespace Ranks = MilitaryRankManager;
    Transport::RegisterHandlers(Ranks::rseGetPrestige_hd, Ranks::rsePrestigeRankUp_hd, Ranks::rsePrestigeFeast_hd,
                                Ranks::rseOpenBag_hd, Ranks::rseGetPrestigeSkillList_hd, Ranks::rseGetPrestigeSkill_hd,
                                Ranks::rseOpenMarshalSkill_hd, Ranks::rseGetMarshalSkillList_hd,
                                Ranks::rseExtractReplaceSkill_hd, Ranks::rseResetComEffect_hd, RseGemOp_hd,
                                RseGetPieceCount_hd, RseComposeHero_hd);
}
