#pragma once

#include "features/store/rules/ShopRules.h"
#include "features/store/windows/TwoRowStrip.h"
#include "ui/Wnd_Base.h"

/// The new shop: item cards in two rows. It is opened with the list of its `ShopItemData`.
class Wnd_shopNew : public Wnd_Base {
public:
    Wnd_shopNew();

    /// Gives the first good whose `key` has the value its new number left.
    void updateItem(int ShopItemData::*key, int value, int left);

private:
    void excuteBeforeOpen() override;

    std::vector<ShopItemData> _goods;
    TwoRowStrip _strip{material(), "goods", "newShopColumn"};
};
