#pragma once

#include "features/store/rules/CreditPrices.h"

#include <cstdint>

/// What credits buy, at the prices for this player. The client never takes credits itself: the balance always comes
/// from the server.
namespace STORE {

inline constexpr int CREDITS_RATIO = CreditPrices::ratio;
using ShortTimes = CreditPrices::ShortTimes;

int TimeToCredits(std::int64_t seconds, ShortTimes shortTimes = ShortTimes::Free);
inline int ResourceToCredits(std::int64_t amount) {
    return CreditPrices::ofResources(amount);
}
int ResourcesAndTimeToCredits(std::int64_t amount, std::int64_t seconds);
CreditTerms terms();

} // namespace STORE

namespace GLOBAL {

inline int ShouchongGot = 0; ///< state of the first top-up

} // namespace GLOBAL
