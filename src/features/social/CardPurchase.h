#pragma once

#include "core/NotBuiltYet.h"

/// The terms on which an item is sold for credits. `WindowManager::BuyCardWindow` is opened with them.
struct CardSellConfig {
    int itemId = 0;
    int price = 0;
    int buyMaxCntPerTime = 1;
};

/// Buys item cards for credits.
class CardPurchase {
public:
    static CardPurchase& getInstance() {
        static CardPurchase instance;
        return instance;
    }

    void buyCard(int /*itemId*/, int /*count*/, int /*totalCredits*/) { notBuiltYet("CardPurchase::buyCard"); }
};
