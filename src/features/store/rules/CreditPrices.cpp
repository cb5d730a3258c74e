/*
 * Turns seconds and amounts into credits by taking the highest of several curves, rounded up to
 * whole steps of `ratio` credits.
 */
#include "features/store/rules/CreditPrices.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <cmath>

namespace CreditPrices {
namespace {

/// A price follows the highest of several curves, in whole steps. A curve that has no value there counts as 0.
int highestStep(std::initializer_list<double> curves) {
    // Starting at 0 keeps a curve that is negative for small input from lowering the price.
    int highest = 0;
    for (const double curve : curves)
        highest = std::max(highest, platform::wholePartInt(std::ceil(curve)));
    return highest;
}

} // namespace

int freeSeconds(const CreditTerms& terms) {
    if (terms.isMember)
        return 600;
    return terms.hasToppedUp ? 480 : 300;
}

// The tutorial makes even `Priced` times free. Without membership or top-up, 300 seconds cost 0;
// at 301 the curves give about 0.34 and -0.44, so one step, 5 credits.
int ofTime(std::int64_t seconds, const CreditTerms& terms, ShortTimes shortTimes) {
    if (terms.isInTutorial || (shortTimes == ShortTimes::Free && seconds <= freeSeconds(terms)))
        return 0;
    const auto time = static_cast<double>(seconds);
    const double underAnHour = std::pow(time + 400'000, 0.47) - 429.32;
    const double overAnHour = std::pow(time + 700'000, 0.514) - 1010.8;
    return highestStep({underAnHour, overAnHour}) * ratio;
}

int ofResources(std::int64_t amount) {
    const auto count = static_cast<double>(amount);
    const double forAny = std::pow(count / 2, 0.30375) / 10;
    const double forLittle = (std::pow(count * 75, 0.2564) - 2.2919) / 10;
    const double forMuch = (std::pow(count * 0.1, 0.4423) - 3.0118) / 10;
    // The leading 1 sets the lowest price. For 1,000,000 the curves give about 5.4, 10.2 and 16.0
    // (just below 16), so 16 steps, 80 credits.
    return highestStep({1, forAny, forLittle, forMuch}) * ratio;
}

int ofResourcesAndTime(std::int64_t amount, std::int64_t seconds, const CreditTerms& terms) {
    return ofResources(amount) + ofTime(seconds, terms);
}

} // namespace CreditPrices
