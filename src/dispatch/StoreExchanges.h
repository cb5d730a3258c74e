#pragma once

#include "core/DialogOptions.h"

struct BagItemData;
struct ShopItemData;
enum class BagOperation;

/// The bag, the new shop, top-ups and the VIP club. The goods of the store are bought through `BuildingExchanges`.
class StoreExchanges {
public:
    static void requestBagData();
    static void requestBagItemUse(const BagItemData& record, BagOperation operation, int count);
    static void requestBagUpgrade(int credits);
    static void requestItemLog();

    static void requestNewShop();
    static void requestNewShopBuy(const ShopItemData& good, int count);

    /// What to do, while the asking window is open, if no answer comes.
    struct IfUnanswered {
        platform::Owner window;
        Action action;
    };

    /// These two answers are announced as a `GameEvent`.
    static void requestVipInfo(IfUnanswered fallback);
    static void requestSingleRecharge(IfUnanswered fallback);
    static void requestVipGift();
    static void requestVipGood(int level, IfUnanswered fallback);

    /// The state of the first top-up, and its reward.
    static void rceShouchong(IfUnanswered fallback);
    static void rceShouchong_lingqu();

protected:
    static void bindHandlers();
};
