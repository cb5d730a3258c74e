#pragma once

#include "features/store/rules/ShopRules.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/CountStepper.h"

/// How many of one good of the new shop to buy. It is opened with the `ShopItemData`, and closed by the answer.
class Wnd_newShopBuyWindow : public Wnd_Base {
public:
    Wnd_newShopBuyWindow();

private:
    void excuteBeforeOpen() override;
    void showTotal(int count);

    ShopItemData _good;
    CountStepper _count{material(), [this](int count) { showTotal(count); }};
};
