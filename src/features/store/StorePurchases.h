#pragma once

#include "core/Action.h"

#include <cstdint>
#include <string>

namespace wire {
class RsePurchase;
} // namespace wire

class StoreItemMd;

/// Buying.
namespace STORE {

/// The tabs of the store's window.
enum class Tab { Metal = 1, Oil, Base };
/// For a button: lets go of the selected units, then `ShowB`.
Action Show(Tab tab = Tab::Metal);
/// Opens the window, on the own base only.
void ShowB(Tab tab);

/// `No` for what the server has accepted already.
enum class Check { No, Yes };
/// Applies the item and calls back. With the check it refuses, and says why, during a save and without the credits.
void Purchase(const StoreItemMd& item, const Action& callback = {}, Check check = Check::Yes);

/// Asks the server for a good of the window. `callback` runs once the good is applied.
void sendShopBuy(const std::string& code, std::int64_t r1, std::int64_t r2, int credit, Action callback);
/// Applies a good of the window that the server has sold, with the price and the amount that were sent.
void completeShopBuy(const wire::RsePurchase& answer, int credit, std::int64_t quantity);
void BuyCompleted();

} // namespace STORE
