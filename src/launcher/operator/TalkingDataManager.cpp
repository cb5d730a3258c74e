#include "launcher/operator/TalkingDataManager.h"

#include "core/util/PersistentObj.h"
#include "launcher/edition/IPlatform.h"

void TalkingDataManager::addPurcheConfig(const std::vector<TopUpItem>& items) {
    PersistentObj products("purchaseConfig");
    for (const TopUpItem& item : items)
        products.setVaule(item.itemId,
                          {{"itemId", item.itemId}, {"productName", item.productName}, {"salePrice", item.salePrice}});
}
