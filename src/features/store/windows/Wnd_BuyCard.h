#pragma once

#include "features/store/rules/ShopRules.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/CountStepper.h"

/// Buys some of one item for credits. It is opened with a `CardSellConfig`, and closed by `CardPurchase`.
class Wnd_BuyCard : public Wnd_Base {
public:
    Wnd_BuyCard();

private:
    void excuteBeforeOpen() override;
    void showTotal(int count);

    ShopItemData _good;
    CountStepper _count{material(), [this](int count) { showTotal(count); }};
};
