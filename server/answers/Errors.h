#pragma once

namespace server {

/// The refusals for which the client shows the text "qv_error_" and the number.
enum class Error {
    None = 0,
    Over = 1,
    TooFewCredits = 2,
    TooFewResources = 3,
    LevelTooLow = 4,
    AlreadyDrawn = 5,
    NotReady = 6,
    UsedUpForToday = 7,
    BagFull = 8,
    SoldOut = 9,
    VipLevelTooLow = 10,
    ItemsMissing = 11,
    WheelIsSpent = 40,
};

} // namespace server
