/*
 * Takes a purchase from the request to its effect. `sendShopBuy` only asks the server;
 * `completeShopBuy` takes the answer, updates the catalogue and the ground, and hands the good to
 * `Purchase` without the check. `Purchase` is also the way for items made elsewhere, and
 * `BuyCompleted` works out anew what depends on the goods owned.
 */
#include "features/store/StorePurchases.h"

#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/store/PurchaseExchanges.h"
#include "features/store/StoreGoods.h"
#include "features/store/StoreItemMd.h"
#include "features/store/rules/StoreOffers.h"
#include "launcher/operator/TalkingDataManager.h"
#include "store.pb.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

Action STORE::Show(Tab tab) {
    return [tab] {
        Units::Deselect();
        ShowB(tab);
    };
}

void STORE::ShowB(Tab tab) {
    if (!isHome())
        return GLOBAL::Message(Locales::Get("str_damaged"));
    WindowManager::getInstance().openWindow(WindowManager::ShopWindow, tab);
    // A building still being placed is cancelled only after the window was allowed to open; a
    // refusal leaves it in hand.
    if (GLOBAL::_newBuilding)
        GLOBAL::_newBuilding->Cancel();
}

void STORE::Purchase(const StoreItemMd& item, const Action& callback, Check check) {
    // An item that costs 0 skips both checks, so it goes through even during a save, and it is not
    // reported as a payment below.
    if (check == Check::Yes && item.cost() != 0) {
        if (!BASE::CanSave())
            return GLOBAL::Message(Locales::getMsg("saving"));
        if (!BUY::checkCredits(item.cost()))
            return;
    }
    // The effect comes before the callback, which may rely on it: a building bought at once must
    // be in the storage before it can be placed.
    item.Execute();
    if (item.cost() != 0)
        TalkingDataManager::getInstance().setPay(item.storeCode(), 1, item.cost());
    if (callback)
        callback();
}

void STORE::sendShopBuy(const std::string& code, std::int64_t r1, std::int64_t r2, int credit, Action callback) {
    CommunicateWatcher::requestPurchase(code, r1, r2, credit, {.accepted = std::move(callback)});
}

void STORE::completeShopBuy(const wire::RsePurchase& answer, int credit, std::int64_t quantity) {
    // An unknown good ends here, before the buying times or the ground are touched.
    if (!_storeItems.contains(answer.type()))
        return;
    for (const wire::StoreItem& changed : answer.storeitem()) {
        // Only goods that the catalogue already has are updated; others in the answer are skipped.
        if (const auto entry = _storeItems.find(changed.type()); entry != _storeItems.end())
            entry->second.nextCouldBuyTime = changed.nextcouldbuytime();
    }
    if (isGround(answer.storedata().type()))
        baseDeadline(answer.storedata());
    Purchase(StoreItemMd::CreateStorefrontItem(answer.type(), credit, quantity), {}, Check::No);
}

/// The caps are worked out with the factor of the compression, so what is owned comes first.
void STORE::BuyCompleted() {
    ProcessPurchases();
    BASE::CalcResources();
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}
