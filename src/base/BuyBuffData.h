#pragma once

#include "base/rules/BuyBuffRow.h"
#include "core/tables/AssetManager.h"

/// The prices of the attack buff against the world boss.
struct BuyBuffData {
    /// Null before the first purchase, and beyond the last that is offered.
    static const BuyBuffRow* getItemByBuysNum(int count) {
        return AssetManager::table<BuyBuffRow>().find(&BuyBuffRow::cnt, count);
    }
};
