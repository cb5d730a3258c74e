/*
 * Sells one item in a chosen number: the terms become a ShopItemData, the stepper reports its
 * count to showTotal, and the buy button passes the count and the total price to CardPurchase.
 */
#include "features/store/windows/Wnd_BuyCard.h"

#include "core/global/Formats.h"
#include "features/social/CardPurchase.h"
#include "features/store/windows/StoreParts.h"

using namespace platform;

Wnd_BuyCard::Wnd_BuyCard() : Wnd_Base({.windowClassName = "buyCardWindow", .isNeedBlock = true}) {}

void Wnd_BuyCard::excuteBeforeOpen() {
    const auto terms = arguments<CardSellConfig>();
    _good = {._itemId = terms.itemId, ._priceValue = terms.price, ._buyNumMax = terms.buyMaxCntPerTime};
    showShopGoodSheet(material(), _good);
    part("left").setVisible(false);
    // _good must be filled first, as it gives both the limit here and the prices in showTotal.
    _count.start({.max = _good.mostAtOnce()});

    onClick("cancelBtn", &Wnd_BuyCard::closeWindow);
    onClick("buyBtn", [this] { CardPurchase::buyCard(_good._itemId, _count.count(), _good.priceOf(_count.count())); });
}

void Wnd_BuyCard::showTotal(int count) {
    field("total").setText(GLOBAL::FormatNumber(_good.priceOf(count)));
}
