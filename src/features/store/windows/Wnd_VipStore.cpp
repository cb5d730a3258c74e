/*
 * Sells the goods listed in the VIP record that the club hands over. A purchase runs in two
 * halves: buy notes it in _purchase and sends the request, and rseVipBuyGood_hd takes the bought
 * good out of the record and announces its contents. While _purchase is set, no second purchase or
 * top-up can start and the balance already shows the credits without the price. It is cleared on
 * an error, by the request's own callback, or by the callback of the closing notice, which also
 * rebuilds the cards.
 */
#include "features/store/windows/Wnd_VipStore.h"

#include "core/global/Formats.h"
#include "core/sound/SOUNDS.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "features/store/StoreExchanges.h"
#include "features/store/windows/StoreParts.h"
#include "features/store/windows/VipStanding.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

std::string contentsOf(const wire::VipGood& good) {
    std::string lines;
    const auto add = [&](const std::string& name, int count) { lines += Locales::counted(name, count) + "\n"; };
    if (good.rewardmetal() > 0)
        add(Locales::Get("metal_label"), good.rewardmetal());
    if (good.rewardoil() > 0)
        add(Locales::Get("oil_label"), good.rewardoil());
    for (const wire::LuckyReward& card : good.cards())
        add(GlobalFunction::getCardNameByID(card.cardid()), card.cardnum());
    return lines;
}

// The price in tenths of the list price, rounded up: 45 instead of 60 gives 7.5 and so 8. Without
// a list price it is 0, which also avoids dividing by zero.
int tenthsOfListPrice(const wire::VipGood& good) {
    return good.showprice() == 0 ? 0 : wholePartInt(std::ceil(good.price() * 10.0 / good.showprice()));
}

void closeVipStore() {
    WindowManager::getInstance().closeWindow(WindowManager::QVVipStore);
}

} // namespace

Wnd_VipStore::Wnd_VipStore() : Wnd_Base({.windowClassName = "vipStoreWindow"}) {}

void Wnd_VipStore::excuteBeforeOpen() {
    _info = arguments<std::shared_ptr<wire::RseVipGet>>();
    // The balance is asked through a function, so it can switch to the expected remainder during a
    // purchase and back again afterwards.
    showBalances(material(), [this] { return _purchase ? _purchase->creditsAfter : Price::credits(); });
    onClick("topUpBtn", &Wnd_VipStore::topUp);
    if (_info)
        showGoods();
}

// ---- Filling it ----

/// The cards keep a copy of the goods, since one that is bought leaves the list before its card does.
void Wnd_VipStore::showGoods() {
    // Both callbacks share this one copy, which lives as long as either of them is kept.
    const auto goods = std::make_shared<std::vector<wire::VipGood>>(_info->goods().begin(), _info->goods().end());
    part("empty").setVisible(goods->empty());
    _goods.setCards({.symbol = "vipGoodCard",
                     .count = int(goods->size()),
                     .fill = [this, goods](MovieClip& card, int index) { fillCard(card, goods->at(index)); },
                     .connect = [this, goods](MovieClip& card, int index) { connectCard(card, goods->at(index)); }});
}

void Wnd_VipStore::fillCard(MovieClip& card, const wire::VipGood& good) const {
    card.get<TextField>("name").setText(Locales::Get("qv_vip_giftname", positional(good.needviplevel())));
    RemotePicture::show(card.get<Holder>("gift.box"), giftBoxPicture(good.color()));
    card.get<TextField>("state").setText(Locales::getStringB("qv_vip_goodstate" + std::to_string(good.state())));

    // The usual price shows only together with the discount badge, as showDiscount decides for
    // both.
    card.get("usual").setVisible(showDiscount(card.get<Sprite>("discount"), tenthsOfListPrice(good)));
    card.get<TextField>("usual.price").setText(GLOBAL::FormatNumber(good.showprice()));
    card.get<TextField>("cost.price").setText(GLOBAL::FormatNumber(good.price()));
    card.get<Button>("buyBtn").setEnabled(good.needviplevel() <= _info->viplevel());
}

void Wnd_VipStore::connectCard(MovieClip& card, const wire::VipGood& good) {
    // The good is captured by value, so the click needs neither the list nor the record to stay
    // unchanged.
    addTargetEvent(card.get("buyBtn"), MouseEvent::click, [this, good] { buy(good); });
    // A good with nothing to list gets no click on its gift, so no empty tip can open.
    if (const std::string contents = contentsOf(good); !contents.empty()) {
        DisplayObject& gift = card.get("gift");
        addTargetEvent(gift, MouseEvent::click, [&gift, contents] { showTipAt(gift, contents); });
    }
}

// ---- Buying ----

void Wnd_VipStore::buy(const wire::VipGood& good) {
    if (_purchase)
        return;
    if (good.price() > Price::credits()) {
        SOUNDS::Play("ui_error");
        return BUY::creditIsNotEnought(closeVipStore);
    }
    // Set before the request, so that the lock already holds when any answer arrives. With 500
    // credits and a price of 120, the balance shows 380 from here on.
    _purchase = {.level = good.needviplevel(), .creditsAfter = Price::credits() - good.price()};
    CommunicateWatcher::requestVipGood(good.needviplevel(), this, [this] { _purchase.reset(); });
}

void Wnd_VipStore::rseVipBuyGood_hd(const wire::RseVipBuyGood& answer) {
    if (answer.succ() != 0) {
        _purchase.reset();
        return tellVipNews("qv_vip_store_title", GlobalFunction::getErrMsgByType(answer.succ()), closeVipStore);
    }
    // An answer for which no purchase is pending changes nothing; without _purchase there is no
    // level to look for.
    if (!_purchase)
        return;
    // This is the club's own record, not a copy, so the good is also gone when the club opens the
    // store with it again.
    auto& goods = *_info->mutable_goods();
    // The good is found by its VIP level, the only key that _purchase keeps.
    const auto bought = std::ranges::find(goods, _purchase->level, &wire::VipGood::needviplevel);
    if (bought == goods.end())
        return _purchase.reset();

    // The text must be made before the erase, which leaves the iterator pointing at nothing valid.
    const std::string text = Locales::Get("qv_vip_rewarddesc", positional(contentsOf(*bought)));
    goods.erase(bought);
    // The lock stays on until this callback runs, and only then do the cards catch up with the
    // list. The store may have been closed by that time, hence the weak pointer.
    tellVipNews("Inner_Activity_Icon_Name", text, [store = Weak(this)] {
        if (!store)
            return;
        store->_purchase.reset();
        store->showGoods();
    });
}

void Wnd_VipStore::topUp() {
    // Leaving for the top-up closes both the club and the store, so it has to wait until a pending
    // purchase is settled.
    if (_purchase)
        return;
    BUY::Show();
    WindowManager::getInstance().closeWindow(WindowManager::QVVipClub);
    closeWindow();
}
