#pragma once

#include <cstdint>

/// What the price of time depends on, beside the time.
struct CreditTerms {
    bool isInTutorial = false; ///< all time is free
    bool hasToppedUp = false;
    bool isMember = false; ///< of the outside platform, in either of its two memberships
};

/// What time and resources cost in credits. Every price is a multiple of `ratio`.
namespace CreditPrices {

constexpr int ratio = 5;

/// Whether a time that would be free is priced all the same.
enum class ShortTimes { Free, Priced };

/// The longest time that is finished for nothing.
int freeSeconds(const CreditTerms& terms);

int ofTime(std::int64_t seconds, const CreditTerms& terms, ShortTimes shortTimes = ShortTimes::Free);
/// Of metal and oil together. Even nothing costs the lowest price.
int ofResources(std::int64_t amount);
int ofResourcesAndTime(std::int64_t amount, std::int64_t seconds, const CreditTerms& terms);

} // namespace CreditPrices
