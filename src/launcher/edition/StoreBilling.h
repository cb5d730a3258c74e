#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <string>

struct Purchase {
    std::string orderId;
    std::string productId;
};

/// The store that takes the player's money: an extension of the device. Its function "buy" takes `productId`; it
/// reports a purchase as the status "purchased", with `orderId` and `productId` as JSON in the status's level.
class StoreBilling {
public:
    static constexpr const char* extensionId = "com.brivane.billing";

    /// Where there is neither a store nor a `StandInStore`, the player is told so.
    static void buy(const std::string& productId);
    static void onPurchase(const platform::Tracked* owner, std::function<void(const Purchase&)> listener);
};
