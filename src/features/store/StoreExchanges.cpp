/*
 * Talks to the server about the bag, the new shop, top-ups and the VIP club. The requests fill a
 * wire message and mostly go out through `PendingRequests`. The handlers pass what arrives to
 * `BagInfo`, to `VIPManager`, to a window or to the listeners of a `GameEvent`, and
 * `bindStoreHandlers` has to register them first. Windows are looked up when the answer arrives,
 * because the player may have closed them meanwhile.
 */
#include "features/store/StoreExchanges.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/text/RefusalText.h"
#include "features/activities/TopUpRewards.h"
#include "features/store/BagInfo.h"
#include "features/store/StorePrices.h"
#include "features/store/VIPManager.h"
#include "features/store/VipFunctions.h"
#include "features/store/windows/Wnd_FirstChongzhi.h"
#include "features/store/windows/Wnd_VipClub.h"
#include "features/store/windows/Wnd_VipStore.h"
#include "features/store/windows/Wnd_shopNew.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "store.pb.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

/// Null while it is closed.
template <class Window>
Window* openStoreWindow(WindowManager::Name name) {
    return WindowManager::getInstance().getCurrentWindowOpened<Window>(name);
}

// Opening the shop and buying in it share one answer type, so a waiting request knows its own
// answer by the operation. The operation is captured by value, because the check runs long after
// this call.
auto isShopAnswerTo(ShopOperation operation) {
    return [operation](const wire::RseNewStoreOp& answer) { return answer.optype() == static_cast<int>(operation); };
}

} // namespace

// ---- The bag ----

void CommunicateWatcher::requestBagData() {
    PendingRequests::send<wire::RseBagOpen>(wire::RceBagOpen());
}

void CommunicateWatcher::requestBagItemUse(const BagItemData& record, BagOperation operation, int count) {
    wire::RceBagItemUse request;
    request.set_id(record.id);
    request.set_itemid(record.itemId);
    request.set_count(count);
    request.set_opttype(static_cast<int>(operation));
    PendingRequests::order<wire::RseBagItemUse>(request);
}

void CommunicateWatcher::requestBagUpgrade(int credits) {
    wire::RceBagUpgrade request;
    request.set_credit(credits);
    PendingRequests::order<wire::RseBagUpgrade>(request);
}

void CommunicateWatcher::requestItemLog() {
    PendingRequests::send<wire::RseLogGet>(wire::RceLogGet());
}

// ---- The new shop ----

void CommunicateWatcher::requestNewShop() {
    wire::RceNewStoreOp request;
    request.set_optype(static_cast<int>(ShopOperation::Open));
    // Only an answer to Open fits, so the answer to a purchase that arrives meanwhile does not end
    // this wait.
    PendingRequests::send<wire::RseNewStoreOp>(
        request, {.wait = &PLEASEWAIT::spinner, .fits = isShopAnswerTo(ShopOperation::Open)});
}

void CommunicateWatcher::requestNewShopBuy(const ShopItemData& good, int count) {
    wire::RceNewStoreOp request;
    request.set_optype(static_cast<int>(ShopOperation::Buy));
    request.set_index(good._index);
    request.set_itemid(good._itemId);
    request.set_itemcnt(count);
    // This is the price of all the pieces together, not of one.
    request.set_res(good.priceOf(count));
    request.set_pricetype(static_cast<int>(good._priceType));
    // Two goods may sell the same item, and only the request knows which was meant.
    const auto updateThisGood = [index = good._index](const wire::RseNewStoreOp& answer) {
        // The stock shown changes only if the window is still open, the purchase succeeded with a
        // `ret` of 0 and the answer carries the good. The index was copied, since `good` is only a
        // reference and may be gone by now.
        auto* shop = openStoreWindow<Wnd_shopNew>(WindowManager::ShopNewWindow);
        if (shop && answer.ret() == 0 && answer.has_goodinfo())
            shop->updateItem(&ShopItemData::_index, index, answer.goodinfo().leftcnt());
    };
    PendingRequests::order<wire::RseNewStoreOp>(request,
                                                {.fits = isShopAnswerTo(ShopOperation::Buy), .then = updateThisGood});
}

// ---- Top-ups and the VIP club ----

void CommunicateWatcher::requestVipInfo(const WaitIndicator* wait) {
    wire::RceVipGet request;
    // Where this is not supported, the message goes out with the field unset.
    if (GlobalReference::supportShardglow)
        request.set_isshardglow(GlobalReference::isShardglow);
    PendingRequests::send<wire::RseVipGet>(request, {.wait = wait});
}

void CommunicateWatcher::requestSingleRecharge() {
    PendingRequests::send<wire::RseSingleRecharge>(wire::RceSingleRecharge());
}

void CommunicateWatcher::requestVipGift() {
    PendingRequests::order<wire::RseVipGetReward>(wire::RceVipGetReward());
}

void CommunicateWatcher::requestVipGood(int level, Owner owner, Action ifUnanswered) {
    wire::RceVipBuyGood request;
    request.set_level(level);
    // `ifUnanswered` is called without a test, so the caller has to pass an action that can run.
    // The kind of failure is not handed on to it.
    PendingRequests::order<wire::RseVipBuyGood>(
        request, {.owner = owner, .otherwise = [action = std::move(ifUnanswered)](auto) { action(); }});
}

void CommunicateWatcher::rceShouchong() {
    PendingRequests::send<wire::RseFirstPay>(wire::RceFirstPay());
}

void CommunicateWatcher::rceShouchong_lingqu() {
    // This goes straight to the transport, so no pending request waits for an answer and no
    // failure is reported to the caller.
    Transport::Send(wire::RceFirstPayDraw());
}

namespace {

// ---- Handlers: the bag ----

void rseBagOpen_hd(const wire::RseBagOpen& answer) {
    BagInfo::getInstance().setBagOpenData(answer);
}

void rseBagItemLst_hd(const wire::RseBagItemLst& lists) {
    BagInfo::getInstance().setBagItemListData(lists);
}

void rseBagItemUse_hd(const wire::RseBagItemUse& answer) {
    BagInfo::getInstance().useBagItemUseData(answer);
}

void rseBagUpgrade_hd(const wire::RseBagUpgrade& answer) {
    BagInfo::getInstance().setUpgradeData(answer);
}

void rseLogGet_hd(const wire::RseLogGet& answer) {
    BagInfo::getInstance().setBagItemLog(answer);
}

// ---- Handlers: the new shop ----

void showNewShop(const wire::NewStoreMainUIOpen& shelves) {
    std::vector<ShopItemData> goods;
    for (const wire::GoodInfo& good : shelves.goods()) {
        // The values are matched to the fields of `ShopItemData` by position. Reordering those
        // fields would mix up numbers such as index, item and price without an error from the
        // compiler.
        goods.push_back({good.index(), good.itemid(), good.pricevalue(), static_cast<ShopCurrency>(good.pricetype()),
                         good.discount(), good.leftcnt()});
    }
    WindowManager::getInstance().openWindow(WindowManager::ShopNewWindow, std::move(goods));
}

void finishNewShopBuy(const wire::RseNewStoreOp& answer) {
    WindowManager::getInstance().closeWindow(WindowManager::ShopNewBuyWindow);
    auto* shop = openStoreWindow<Wnd_shopNew>(WindowManager::ShopNewWindow);
    // While a pending request is being answered, its own callback finds the good by index. The
    // item's id is less exact, as two goods may share it, so it serves only for an answer that no
    // request has claimed.
    if (shop && answer.ret() == 0 && answer.has_goodinfo() && !PendingRequests::isAnswering())
        shop->updateItem(&ShopItemData::_itemId, answer.goodinfo().itemid(), answer.goodinfo().leftcnt());
    // The tip is shown for success and refusal alike, as the text is chosen by `ret`.
    TextTipManager::getInstance().addTip(refusalText("newshop_info_", answer.ret()));
}

// Opening fills a new window and buying updates the open one; an answer with another operation has
// no effect.
void RseNewStoreOp_hd(const wire::RseNewStoreOp& answer) {
    const auto operation = static_cast<ShopOperation>(answer.optype());
    if (operation == ShopOperation::Open)
        showNewShop(answer.mainuiopen());
    else if (operation == ShopOperation::Buy)
        finishNewShopBuy(answer);
}

// ---- Handlers: top-ups and the VIP club ----

void rsePay_hd(const wire::RsePay&) {
    // The message's content is not read, since its arrival alone makes the reward ready. The
    // status is kept in two places, and both must be set to agree.
    constexpr int rewardIsReady = 2;
    GLOBAL::ShouchongGot = rewardIsReady;
    GlobalReference::setFirstPayStatus(rewardIsReady);
}

void rseShouchong_hd(const wire::RseFirstPay& state) {
    // The status is stored even if the window is closed, so that other code can read it later.
    GLOBAL::ShouchongGot = state.status();
    if (auto* window = openStoreWindow<Wnd_FirstChongzhi>(WindowManager::ShouchongWindow))
        window->setShow(state);
}

/// A handler that only announces its message, for the windows that may be open and listening.
template <class M>
std::function<void(const M&)> makeProtocolHandler(GameEvent::With<const M*> event) {
    // The event carries a pointer to the message, not a copy. A listener must take what it needs
    // during the dispatch.
    return [event](const M& message) { GlobalReference::dispatcher.dispatchEvent(event, ValueEvent(&message)); };
}

void rseVipGet_hd(const wire::RseVipGet& info) {
    // Despite the field's name, 0 stands for success. The level is stored before the event goes
    // out, so listeners already find the new one, and they are told of a failure too.
    if (info.succ() == 0)
        GlobalReference::vipLv = info.viplevel();
    makeProtocolHandler(GameEvent::EVENT_GOT_VIP_INFO)(info);
}

void rseVipLevel_hd(const wire::RseVipLevel& push) {
    // This level also counts in `NewShop::isOpen`, where a high enough one opens the shop outside
    // its hours.
    VIPManager::getInstance().setVIPLevel(push.viplevel());
}

void rseVipGetReward_hd(const wire::RseVipGetReward& answer) {
    // The answer is of use only to the open club window; without it, nothing is kept.
    if (auto* club = openStoreWindow<Wnd_VipClub>(WindowManager::QVVipClub))
        club->rseVipGetReward_hd(answer);
}

void rseVipBuyGood_hd(const wire::RseVipBuyGood& answer) {
    if (auto* store = openStoreWindow<Wnd_VipStore>(WindowManager::QVVipStore))
        store->rseVipBuyGood_hd(answer);
}

} // namespace

void CommunicateWatcher::bindStoreHandlers() {
    // A handler is called only if it is registered, so a new one needs its entry here.
    Transport::RegisterHandlers(rseBagOpen_hd, rseBagItemLst_hd, rseBagItemUse_hd, rseBagUpgrade_hd, rseLogGet_hd,
                                RseNewStoreOp_hd, rsePay_hd, rseShouchong_hd, rseVipGet_hd, rseVipLevel_hd,
                                rseVipGetReward_hd, rseVipBuyGood_hd);
    // These two messages change no state here and only reach whoever listens for their events.
    Transport::RegisterHandler(makeProtocolHandler(GameEvent::EVENT_SINGLE_PAY_INFO));
    Transport::RegisterHandler(makeProtocolHandler(GameEvent::EVENT_SINGLE_PAY_RESPONSE));
}
