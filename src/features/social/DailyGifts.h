#pragma once

#include "features/social/rules/GiftResults.h"
#include "features/store/GotItems.h"

#include <array>

/// The gifts for coming day after day, as the server last told of them.
struct DailyGifts {
    int daycout = 1; ///< the day of the run that today is; the last one lasts
    bool isTaken = false;
    /// Metal, oil and troops for each day, as far as there are any.
    std::array<std::vector<GotItem>, daysOfLoginGifts> days;
};
