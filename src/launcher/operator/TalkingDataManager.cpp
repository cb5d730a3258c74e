#include "launcher/operator/TalkingDataManager.h"

#include "core/util/PersistentObj.h"
#include "launcher/edition/IPlatform.h"

void TalkingDataManager::addPurcheConfig(const std::vector<TopUpItem>& items) {
    platform::Json products = platform::Json::object();
    for (const TopUpItem& item : items)
        products[item.itemId] = {
            {"itemId", item.itemId}, {"productName", item.productName}, {"salePrice", item.salePrice}};
    PersistentObj("purchaseConfig").setAll(products);
}
