#pragma once

#include "features/store/rules/StoreCatalogue.h"

#include <string>

/// The catalogue, and what the loaded base owns of it.
namespace STORE {

/// Takes both from a base load.
void Data(StoreCatalogue items, OwnedGoods owned);
void setExpendNum(int steps);
/// Words and prices the goods anew, for the base as it stands.
void Variables();
/// Adds one purchase to what is owned, and gives the steps owned now.
int IncrementItem(const std::string& code);
/// Turns what is owned into the map's size, the overdrives and the factors of `GLOBAL`.
void ProcessPurchases();
/// The server has sold another ground.
void baseDeadline(const wire::StoreData& ground);
/// Empty while the usual ground lies there.
BoughtGround runningGround();

/// A count for each good that is kept apart from what is owned, as JSON. There are none.
inline std::string InventoryExport() {
    return "{}";
}

inline StoreCatalogue _storeItems;
inline OwnedGoods _storeData;
inline BoughtGround _baseStoredata; ///< the ground that was bought last in this run

} // namespace STORE
