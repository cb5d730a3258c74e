#pragma once

#include "core/DialogOptions.h"
#include "features/store/rules/CreditPrices.h"
#include "features/store/rules/StoreCatalogue.h"

class BuildingBase;
class StoreItemMd;

namespace wire {
class RsePurchase;
}

/// What credits buy. It never takes credits itself: the balance always comes from the server.
/// Each topic's code is in the file that its heading names.
class STORE {
public:
    // ---- Prices for this player (StorePrices.cpp) ----

    static constexpr int CREDITS_RATIO = CreditPrices::ratio;
    using ShortTimes = CreditPrices::ShortTimes;

    static int TimeToCredits(std::int64_t seconds, ShortTimes shortTimes = ShortTimes::Free);
    static int ResourceToCredits(std::int64_t amount) { return CreditPrices::ofResources(amount); }
    static int ResourcesAndTimeToCredits(std::int64_t amount, std::int64_t seconds);
    static CreditTerms terms();

    // ---- The catalogue, and what the loaded base owns of it (StoreGoods.cpp) ----

    /// Takes both from a base load.
    static void Data(StoreCatalogue items, OwnedGoods owned);
    static void setExpendNum(int steps);
    /// Words and prices the goods anew, for the base as it stands.
    static void Variables();
    /// Adds one purchase to what is owned, and gives the steps owned now.
    static int IncrementItem(const std::string& code);
    /// Turns what is owned into the map's size, the overdrives and the factors of `GLOBAL`.
    static void ProcessPurchases();
    /// Empty while the usual ground lies there.
    static BoughtGround runningGround();

    static inline StoreCatalogue _storeItems;
    static inline OwnedGoods _storeData;
    static inline BoughtGround _baseStoredata; ///< the ground that was bought last in this run

    // ---- Buying (StorePurchases.cpp) ----

    /// The tabs of the store's window.
    enum class Tab { Metal = 1, Oil, Base };
    /// For a button: lets go of the selected units, then `ShowB`.
    static Action Show(Tab tab = Tab::Metal);
    /// Opens the window, on the own base only.
    static void ShowB(Tab tab);

    /// `No` for what the server has accepted already.
    enum class Check { No, Yes };
    /// Applies the item and calls back. With the check it refuses, and says why, during a save and without the credits.
    static void Purchase(const StoreItemMd& item, const Action& callback = {}, Check check = Check::Yes);

    /// Asks the server for a good of the window. `callback` runs once the good is applied.
    static void sendShopBuy(const std::string& code, std::int64_t r1, std::int64_t r2, int credit, Action callback);
    /// Applies a good of the window that the server has sold, with the price and the amount that were sent.
    static void completeShopBuy(const wire::RsePurchase& answer, int credit, std::int64_t quantity);
    static void BuyCompleted();

    // ---- Finishing a building's countdown (QuickSpeedup.cpp) ----

    /// Offers to finish its construction, repair or upgrade; what costs nothing is finished at once.
    static void QuickSpeedup(BuildingBase& building);
};
