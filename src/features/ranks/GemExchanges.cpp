/*
 * Turns gem orders into one request class and spreads its one answer class over the windows that
 * care. Each public request ends in `askAboutGems`, which adds the operation's number; the
 * server's answer carries that number back, and `RseGemOp_hd` picks the receiver by it. Refusals
 * stop there with a tip. A mount result goes to `JewelSystemManager` first and to the gem window
 * second, so the records change even when no window is open.
 */
#include "features/ranks/GemExchanges.h"

#include "core/text/Locales.h"
#include "core/text/RefusalText.h"
#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/windows/Wnd_ShiLianYing.h"
#include "features/ranks/windows/Wnd_jewelSystem.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "ranks.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

namespace {

// The request comes by value, so a caller passes either an empty one or one with just its own part
// filled in. The operation's number is set here for all of them.
void askAboutGems(GemOperation operation, wire::RceGemOp request) {
    using enum GemOperation;
    request.set_opid(static_cast<int>(operation));
    // These three go through `order`, the rest through `send`. Among the rest, opening the trial
    // passes null instead of the spinner.
    if (operation == BuyStamina || operation == Compose || operation == Mount)
        PendingRequests::order<wire::RseGemOp>(request);
    else
        PendingRequests::send<wire::RseGemOp>(request,
                                              {.wait = operation == OpenTrial ? nullptr : &PLEASEWAIT::spinner});
}

/// Without a level it empties the socket.
void askToMount(int slot, GemType socket, std::optional<int> level) {
    wire::RceGemOp request;
    // Taking the mutable part creates it, so the request carries a mount order even if its numbers
    // are all 0.
    wire::cGemOp_Mount& order = *request.mutable_tomount();
    order.set_ismount(level.has_value());
    order.set_mounttype(slot);
    order.set_gemtype(static_cast<int>(socket));
    // Mounting a gem of level 5 sends the flag as true and 5 as the level. Emptying the socket
    // sends false and leaves the level unset.
    if (level)
        order.set_gemlv(*level);
    askAboutGems(GemOperation::Mount, request);
}

} // namespace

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

// ---- The answer. What it shows is lost with its window. ----

namespace {

// Expects an answer that was not refused. The number and the matching part must both be there; an
// answer with one but not the other changes nothing in the window.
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
    // A code beyond the last known refusal gets no tip, as there may be no text for it, but the
    // next check still ends the handling.
    if (result > GemResult::Done && result <= GemResult::LastRefusal)
        TextTipManager::getInstance().addTip(refusalText("jewelOperr_", answer.ret()));
    if (result != GemResult::Done)
        return;

    const WindowManager& windows = WindowManager::getInstance();
    const GemOperation operation{answer.opid()};
    if (operation == GemOperation::BuyStamina)
        TextTipManager::getInstance().addTip(Locales::Get("jewelGetPower"));
    // The trial window and the gem window are looked up separately, so one answer may reach
    // either, both or neither.
    if (auto* trial = windows.getCurrentWindowOpened<Wnd_ShiLianYing>(WindowManager::ShiLianYingWindow)) {
        if (operation == GemOperation::OpenTrial && answer.has_opentrialfieldmainui())
            trial->setData(answer.opentrialfieldmainui());
        else if (operation == GemOperation::BuyStamina)
            trial->updatePower(answer.physical());
    }
    // What a gem does on the map does not wait for the window.
    if (operation == GemOperation::Mount && answer.has_tomount())
        JewelSystemManager::takeMountResult(answer.tomount());
    // By now a mount result is in the records, so a tab that reads them while it redraws finds the
    // new gems.
    if (auto* gems = windows.getCurrentWindowOpened<Wnd_jewelSystem>(WindowManager::jewelComposeWindow))
        showGemAnswer(*gems, answer);
}

} // namespace

void CommunicateWatcher::bindGemHandlers() {
    // One handler is enough, because all gem operations share the answer class.
    Transport::RegisterHandlers(RseGemOp_hd);
}
