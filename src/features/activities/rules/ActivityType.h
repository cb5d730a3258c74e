#pragma once

/// The timed activities, by their numbers on the wire. Besides its number here, a new one needs
/// - its panel, with a row in `panelMakers` of `windows/Wnd_InnerActivity.cpp` and a sample in `ActivitySamples.cpp`;
/// - `qv_IA_activity_nameN` in the language pack: the hub leaves out whatever has no name;
/// - a row in `server/activities/Calendar.cpp`, its answers, and its prizes
///   in `assets/tables/LuckyPrizes.txt`.
enum class ActivityType {
    ACTIVITY_TYPE_LUCKY = 1, ///< five reels that stop on a sum of credits
    ACTIVITY_TYPE_CARD = 2,
    ACTIVITY_TYPE_LOGIN = 3, ///< sign-ins in a row
    ACTIVITY_TYPE_RES_CARD = 4,
    ACTIVITY_TYPE_MONTH_SIGNED = 5,
    ACTIVITY_TYPE_KNOCK_EGG = 7,
    ACTIVITY_TYPE_WHEELING = 8,
    ACTIVITY_TYPE_MAGIC_BOX = 9,
    ACTIVITY_TYPE_FIRST_PAY = 10,
    ACTIVITY_TYPE_SINGLE_PAY = 11, ///< has a window of its own
    ACTIVITY_TYPE_TOWER_SHOP = 12, ///< has a window of its own
    ACTIVITY_TYPE_LOTTERY = 13,
    ACTIVITY_TYPE_MONTHCARD = 14,
};
