/*
 * Fills the parts that several store windows share: balance fields, an item's picture, and a shop
 * good's name, price, currency, discount badge and limit. The functions keep no state of their own
 * and look parts up by name, so the symbols passed in must have them. The sheet builds on the
 * filling of the card, which in turn uses the helpers for picture, currency and badge.
 */
#include "features/store/windows/StoreParts.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/store/BagCardItemConfig.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

void showBalances(Sprite& layout, Price::Stock credits) {
    showBalance(layout.get<TextField>("metal"), Price::metal);
    showBalance(layout.get<TextField>("oil"), Price::oil);
    showBalance(layout.get<TextField>("credits"), std::move(credits));
}

void showBalance(TextField& field, Price::Stock stock) {
    LiveField::keep(field, [&field, stock = std::move(stock)] { field.setText(GLOBAL::FormatNumber(stock())); });
}

void showItemPicture(Sprite& layout, std::string_view holder, int itemId) {
    RemotePicture::show(layout.get<Holder>(holder), GlobalFunction::getCardPathByID(itemId));
}

bool showDiscount(Sprite& badge, int tenths) {
    // The tenths are part of the text's key: 8 looks up "qv_vip_discount8". An empty text hides
    // the badge.
    const std::string text = Locales::getStringB("qv_vip_discount" + std::to_string(tenths));
    badge.get<TextField>("text").setText(text);
    badge.setVisible(!text.empty());
    return badge.visible();
}

void showShopGood(Sprite& layout, const ShopItemData& good) {
    layout.get<TextField>("name").setText(GlobalFunction::getCardNameByID(good._itemId));
    showItemPicture(layout, "picture", good._itemId);
    layout.get<TextField>("price").setText(GLOBAL::FormatNumber(good._priceValue));
    showCurrency(layout, "currency", good._priceType);
    showDiscount(layout.get<Sprite>("discount"), good._discount);

    TextField& left = layout.get<TextField>("left");
    // The limit is written even when the field is hidden, so only the visibility tells a good
    // without a limit.
    left.setVisible(good._buyNumMax != ShopItemData::unlimited);
    left.setText(Locales::Get("newShopOwnNum") + std::to_string(good._buyNumMax));
}

void showShopGoodSheet(Sprite& layout, const ShopItemData& good) {
    showShopGood(layout, good);
    if (const Item* item = BagCardItemConfig::getCardConfigByItemId(good._itemId))
        layout.get<TextField>("description").setHtmlText(item->desc);
}

void showCurrency(Sprite& layout, std::string_view icon, ShopCurrency currency) {
    // The enum's value serves as the frame number, so the symbol's frames must follow the
    // numbering of ShopCurrency.
    layout.get<MovieClip>(icon).gotoAndStop(static_cast<int>(currency));
}
