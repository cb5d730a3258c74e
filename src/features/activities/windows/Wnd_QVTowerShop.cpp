/*
 * Shows the tower offer and sells it after a confirmation. Price and count are static, so they
 * outlast the window, and a price of 0 means that no offer is known yet. Both the offer and the
 * result of buying arrive in rseBuyTower_hd, told apart by the operation in the answer.
 */
#include "features/activities/windows/Wnd_QVTowerShop.h"

#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/ActivityTerms.h"
#include "features/activities/rules/ActivityRules.h"
#include "features/store/BUY.h"
#include "store.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace platform;

Wnd_QVTowerShop::Wnd_QVTowerShop() : Wnd_Base({.windowClassName = "QVTowerShopPanel"}) {}

void Wnd_QVTowerShop::excuteBeforeOpen() {
    onClick("btn_buy", &Wnd_QVTowerShop::onClickBuy);
    _price == 0 ? CommunicateWatcher::requestTower(TowerOperation::Offer) : showOffer();
}

void Wnd_QVTowerShop::showOffer() {
    GlobalFunction::setHtmlTextByKey(&field("txt_desc1"), "qv_towershop_promote1", _price, _cnt);
}

void Wnd_QVTowerShop::onClickBuy() {
    // The price is tested first, so credits are not checked against an offer that has not arrived.
    if (_price == 0 || !BUY::checkCredits(_price))
        return;
    const auto buy = [] {
        POPUPS::Next();
        CommunicateWatcher::requestTower(TowerOperation::Buy);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_towershop_title"),
                           Locales::Get("qv_towershop_buy_confirm", positional(_price, _cnt)),
                           {.button = Locales::Get("btn_ok"), .action = buy});
}

void Wnd_QVTowerShop::rseBuyTower_hd(const wire::RseBuyTower& answer) {
    WindowManager& windows = WindowManager::getInstance();
    const auto operation = static_cast<TowerOperation>(answer.opid());
    if (operation == TowerOperation::Offer) {
        // Stored before the window is looked for, so an offer that arrives after closing still
        // spares the next opening a request.
        _price = answer.medal();
        _cnt = answer.cnt();
        if (auto* window = windows.getCurrentWindowOpened<Wnd_QVTowerShop>(WindowManager::QVTowerShop))
            window->showOffer();
    }
    if (operation != TowerOperation::Buy)
        return;
    // A refusal is told and the window stays open, with the offer unchanged for another try.
    if (answer.succ() != 0)
        return POPUPS::DisplayZerlbot(Locales::Get("qv_towershop_title"),
                                      GlobalFunction::getErrMsgByType(answer.succ()));
    POPUPS::DisplayZerlbot(Locales::Get("qv_towershop_title"), Locales::Get("qv_towershop_succ_buy", positional(_cnt)));
    GlobalReference::minLevelToBuyTower = -1;
    windows.closeWindow(WindowManager::QVTowerShop);
}
