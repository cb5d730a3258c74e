#pragma once

#include "core/Action.h"
#include "platform/foundation/Lifetime.h"

enum class BagOperation;
struct BagItemData;
struct ShopItemData;
struct WaitIndicator;

/// The bag, the new shop, top-ups and the VIP club. What is bought with credits in the store: `PurchaseExchanges.h`.
namespace CommunicateWatcher {

/// The answer opens the bag.
void requestBagData();
void requestBagItemUse(const BagItemData& record, BagOperation operation, int count);
void requestBagUpgrade(int credits);
void requestItemLog();

void requestNewShop();
void requestNewShopBuy(const ShopItemData& good, int count);

/// These two answers are announced as a `GameEvent`.
void requestVipInfo(const WaitIndicator* wait = nullptr);
void requestSingleRecharge();
void requestVipGift();
void requestVipGood(int level, platform::Owner owner, Action ifUnanswered);

/// The state of the first top-up, and its reward.
void rceShouchong();
void rceShouchong_lingqu();

/// Its rows of the handler table.
void bindStoreHandlers();

} // namespace CommunicateWatcher
