#pragma once

#include "core/Action.h"

namespace wire {
class BuyCardInfo;
class RseBuyCard;
class RseChatOpen;
} // namespace wire

/// The terms on which an item is sold for credits. `WindowManager::BuyCardWindow` is opened with them.
struct CardSellConfig {
    int itemId = 0;
    int price = 0;
    int buyMaxCntPerTime = 1;

    /// What is on sale comes with the chat's configuration, and replaces what was.
    static void initConfig(const wire::RseChatOpen& answer);
    /// Null if the item is not on sale.
    static const CardSellConfig* getCardSellConfigByItemId(int itemId);
};

/// Buys item cards for credits. The server may have the player confirm first; it pushes bag and credits by itself.
class CardPurchase {
public:
    /// One of the two is called, once. To decline is to fail.
    struct Outcome {
        Action succeeded, failed;
    };
    static void buyCard(int itemId, int count, int totalCredits, Outcome then = {});
    /// Goes through with the purchase that the server wants confirmed.
    static void confirmBuyCard();
    static void buyResult(const wire::RseBuyCard& answer);
};
