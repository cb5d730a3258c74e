/*
 * Tells month cards by two spellings within a product id, and turns Unix seconds into calendar
 * days.
 */
#include "features/activities/rules/ActivityRules.h"

#include "platform/foundation/Strings.h"

bool isMonthCardProduct(std::string_view productId) {
    return platform::contains(productId, "monthCard") || platform::contains(productId, "monthcard");
}

std::chrono::sys_days dayAt(std::int64_t moment) {
    using namespace std::chrono;
    // Rounds down, not towards zero: 86399 is still 1970-1-1, and -1 is the day before.
    return floor<days>(sys_seconds(seconds(moment)));
}
