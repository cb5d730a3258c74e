#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

/// The numbers of the new shop's messages.
enum class ShopOperation { Open = 1, Buy };
enum class ShopCurrency { Credits = 1, Exploit, Metal, Oil };
enum class ShopResult { Done, NoSuchGood, SoldOut, OtherPrice, CannotAfford, BagFull };

/// One good of the new shop.
struct ShopItemData {
    static constexpr int unlimited = -1;

    int _index = 0; ///< by which the server knows it
    int _itemId = 0;
    int _priceValue = 0; ///< of one, with the discount
    ShopCurrency _priceType = ShopCurrency::Credits;
    int _discount = 0;  ///< the tenths of the usual price that it costs; 0 without a discount
    int _buyNumMax = 0; ///< how many are left for this player, or `unlimited`

    /// The total of a purchase travels in 32 bits.
    int mostAtOnce() const {
        const int offered = _buyNumMax == unlimited ? 10'000 : std::max(_buyNumMax, 0);
        return std::min(offered, std::numeric_limits<std::int32_t>::max() / std::max(_priceValue, 1));
    }
    /// For a count up to `mostAtOnce`.
    int priceOf(int count) const { return count * _priceValue; }
};
