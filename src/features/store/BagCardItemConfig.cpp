/*
 * Keeps the one parsed item table, private to this file, and finds rows by id.
 */
#include "features/store/BagCardItemConfig.h"

namespace {
Table<Item> itemTable;
}

void BagCardItemConfig::setConfigData(const std::string& text) {
    itemTable = Table<Item>(text);
}

const Item* BagCardItemConfig::getCardConfigByItemId(int itemId) {
    return itemTable.find(&Item::id, itemId);
}
