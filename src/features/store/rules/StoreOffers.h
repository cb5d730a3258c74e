#pragma once

// What the goods of the store's window give and cost. Packs and walls are priced by the base as it stands, all others
// by the catalogue.

#include "base/rules/Resource.h"
#include "features/store/rules/StoreCatalogue.h"

#include <optional>
#include <span>

/// A share of what the stores can hold.
struct ResourcePack {
    const char* code;
    Resource resource;
    int percent;
    int size; ///< from 1, the smallest

    bool fillsUp() const { return percent == 100; }
};

constexpr ResourcePack resourcePacks[] = {
    {StoreCode::metalTenth, Resource::Metal, 10, 1}, {StoreCode::metalHalf, Resource::Metal, 50, 2},
    {StoreCode::metalFill, Resource::Metal, 100, 3}, {StoreCode::oilTenth, Resource::Oil, 10, 1},
    {StoreCode::oilHalf, Resource::Oil, 50, 2},      {StoreCode::oilFill, Resource::Oil, 100, 3},
};

/// Null for any other good.
const ResourcePack* packNamed(std::string_view code);
/// 0 where there is no room for it.
std::int64_t packAmount(const ResourcePack& pack, std::int64_t held, std::int64_t cap);
/// 0 for nothing, which is not for sale.
int packPrice(std::int64_t amount);

struct WallOffer {
    int walls = 0; ///< that would be raised
    int price = 0; ///< 0 if there are none
};

/// The level to which the good raises all walls; 0 for any other good.
int wallLevelOf(std::string_view code);
WallOffer wallOffer(int targetLevel, std::span<const int> wallLevels);

bool isGround(std::string_view code);

/// Of the next purchase, for who owns so many steps. Nothing if it is sold out.
std::optional<int> priceOf(const StoreGood& good, int owned);
/// `share` is in parts of 10000.
int memberPriceOf(int price, int share);

/// The codes of a refused purchase that have a text of their own.
enum class PurchaseError { StillRunning = 36, VipLevelTooLow = 37 };
