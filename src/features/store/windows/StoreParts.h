#pragma once

// What several of the store's windows have in common.

#include "features/store/rules/ShopRules.h"
#include "platform/foundation/Lifetime.h"
#include "ui/controls/Price.h"

#include <string>

namespace platform {
class Sprite;
} // namespace platform

/// Keeps the three fields of the symbol "storeBalances" up to date for as long as they exist.
void showBalances(platform::Sprite& layout, Price::Stock credits = Price::credits);
/// The same for one field.
void showBalance(platform::TextField& field, Price::Stock stock);

/// The picture of an item in a holder, and nothing for an item that the table lacks.
void showItemPicture(platform::Sprite& layout, std::string_view holder, int itemId);
/// Fills the symbol "discountBadge". It is hidden if there is no text for so many tenths of the usual price.
bool showDiscount(platform::Sprite& badge, int tenths);
/// Name, picture, price, currency, discount and the number left, in the parts that card and count window both have.
void showShopGood(platform::Sprite& layout, const ShopItemData& good);
/// The same and its description, in the symbol "shopGoodSheet".
void showShopGoodSheet(platform::Sprite& layout, const ShopItemData& good);
void showCurrency(platform::Sprite& layout, std::string_view icon, ShopCurrency currency);
