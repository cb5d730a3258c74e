/*
 * Shows the goods of one store tab as a strip of cards and sends purchases to the server. Choosing
 * a tab replaces the offers and rebuilds the strip, a click on a card hands its offer to the
 * buying panel, and the panel calls back into the window to buy. When the purchase is answered,
 * the store's state is computed anew and the cards are filled again from it.
 */
#include "features/store/windows/Wnd_Shop.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/store/StoreGoods.h"
#include "features/store/StorePurchases.h"
#include "features/store/rules/StoreOffers.h"
#include "features/store/windows/StoreParts.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

std::string remarkOn(const StoreGood& good) {
    if (good.protectTimeLen == 0)
        return {};
    // A good with a protection time and a positive viplv gets the VIP text; the length in hours is
    // told only for the others.
    if (good.viplv > 0)
        return Locales::Get("vipshop_des", positional(good.viplv));
    return Locales::Get("qv_accdesc", positional(startedHours(good.protectTimeLen)));
}

void fillShopCard(MovieClip& card, const ShopOffer& offer) {
    card.get<TextField>("title").setText(offer.good().t);
    RemotePicture::show(card.get<Holder>("picture"), offer.picture());
    card.get<TextField>("remark").setText(remarkOn(offer.good()));
    TextField& wait = card.get<TextField>("wait");
    // The offer is captured by value, so this text does not depend on the window's list, which the
    // next tab replaces.
    LiveField::keep(wait, [&wait, offer] { wait.setText(offer.waitText()); });

    const std::optional<int> price = offer.listPrice();
    card.get("soldOut").setVisible(!price);
    card.get("cost").setVisible(price.has_value());
    // Without a price this writes 0, which stays unseen because "cost" is hidden then and
    // "soldOut" shows instead.
    card.get<TextField>("cost.price").setText(GLOBAL::FormatNumber(price.value_or(0)));
    card.get("members").setVisible(price && ShopOffer::isDiscountOn());
    card.get<TextField>("members.price").setText(GLOBAL::FormatNumber(offer.memberPrice().value_or(0)));
}

} // namespace

Wnd_Shop::Wnd_Shop() : Wnd_Base({.windowClassName = "shopWindow", .silences = WindowManager::BuildingWindow}) {}

void Wnd_Shop::excuteBeforeOpen() {
    STORE::Variables();
    showBalances(material());
    ShopOffer::showMemberNotice(part<Sprite>("notice"));
    onClick("topUpBtn", [] { BUY::Show(); });

    _panel = BasePanel::make<ShopBuyPanel>([this](const ShopOffer& offer) { buy(offer); });
    part<Sprite>("panelPlace").addChild(_panel->panelContainer());
    // Tab numbers and STORE::Tab share their values: showTab casts the number straight back.
    if (m_arg1.has_value())
        _tabs.choose(static_cast<int>(arguments<STORE::Tab>()));
}

void Wnd_Shop::showTab(int tab) {
    _offers = ShopOffer::under(static_cast<STORE::Tab>(tab));
    const auto connect = [this](MovieClip& card, int index) {
        // The index is looked up at the click, so the cards must be rebuilt whenever _offers is
        // replaced.
        addTargetEvent(card, MouseEvent::click, [this, index] { _panel->show(_offers[index]); });
    };
    _strip.setCards({.symbol = "shopCard",
                     .count = int(_offers.size()),
                     .fill = [this](MovieClip& card, int index) { fillShopCard(card, _offers[index]); },
                     .connect = connect});
    _strip.ScrollTo(0);
}

void Wnd_Shop::buy(const ShopOffer& offer) {
    const std::optional<int> price = offer.price();
    // Nothing is sent for an offer without a price or one that needs a higher VIP level.
    if (!price || offer.needsHigherVip())
        return;
    // Only a resource pack fills in an amount, in the field of its own resource.
    MetalAndOil amounts;
    if (const ResourcePack* pack = packNamed(offer.code()))
        amountOf(amounts, pack->resource) = offer.good().quantity;
    // The window may be closed before the answer comes, so it is held weakly; BuyCompleted runs
    // either way.
    STORE::sendShopBuy(offer.code(), amounts.r1, amounts.r2, *price, [window = Weak(this)] {
        STORE::BuyCompleted();
        if (window)
            window->update();
    });
}

void Wnd_Shop::update() {
    STORE::Variables();
    _strip.refresh();
}
