/*
 * Turns the top-up products into one JSON object keyed by `itemId` and stores it under
 * "purchaseConfig". Of two products with the same id, the later one in the list is kept.
 */
#include "launcher/operator/TalkingDataManager.h"

#include "core/util/PersistentObj.h"
#include "launcher/edition/IPlatform.h"

void TalkingDataManager::addPurcheConfig(const std::vector<TopUpItem>& items) {
    // Made an object from the start, so that an empty list still stores an object and not null.
    platform::Json products = platform::Json::object();
    for (const TopUpItem& item : items)
        products[item.itemId] = {{"productName", item.productName},
                                 {"salePrice", item.salePrice},
                                 {"itemId", item.itemId},
                                 {"discount", item.discount},
                                 {"flag", item.flag},
                                 {"line1", item.line1},
                                 {"line2", item.line2},
                                 {"line3", item.line3},
                                 {"platName", item.platName}};
    PersistentObj("purchaseConfig").setAll(products);
}
