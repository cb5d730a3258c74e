#pragma once

/// The login gifts grow for so many days in a row, and then stay as they are.
constexpr int daysOfLoginGifts = 5;

enum class DailyGiftResult { Taken = 1, TakenBefore = 2, NoQuarters = 5 };
enum class LevelGiftResult { Taken = 0, TakenBefore = 1, NotReached = 2, NoQuarters = 4 };

/// The text is "usecdkey_err" and the number.
enum class GiftCodeResult { Redeemed = 0, Unknown = 1, UsedBefore = 2, LevelTooLow = 3 };
