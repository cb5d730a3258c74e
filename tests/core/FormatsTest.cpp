/*
 * Checks the functions that turn seconds, dates, numbers, name lists and angles into what the
 * player reads. Most tests run a table of inputs against exact texts, blanks included, so a
 * changed separator or padding shows up here. The fixture installs a small language pack first,
 * because the unit words in durations come from it. Tests that depend on the time of day set the
 * game clock or the time zone themselves.
 */
#include "core/global/Formats.h"
#include "CoreSupport.h"
#include "battle/units/Heading.h"
#include "core/functions/Calendar.h"
#include "core/global/GameClock.h"
#include "features/store/ConvertFunc.h"

#include <cstdlib>

using namespace platform;

namespace {

constexpr int minute = 60, hour = 3600, day = 86400;

/// Words that tell every unit and number apart.
struct Formats : testing::Test {
    // Singular, plural and short form differ for each unit, so a wrong choice shows in the text:
    // 3725 s must give "1hour 2M 05s", with "hour" for one and "M" for two.
    Formats() {
        Locales::install(R"({"core": {
            "global_day": "day", "global_days": "D", "global_days_short": "d",
            "global_hour": "hour", "global_hours": "H", "global_hours_short": "h",
            "global_minute": "minute", "global_minutes": "M", "global_minutes_short": "m",
            "global_seconds_short": "s"},
            "game": {"bagItem_outDate": "expired", "bagItem_TimeLeft": "#v1# left"}})");
    }
};

// Zero and negative times give an empty text even with alwaysHours. Once a larger unit is shown,
// the smaller ones follow even at 0, as in "1day 0hour 0minute ". A whole day drops the seconds in
// the brief style (90000 s is "1d01h00m"), and without seconds a brief time under a minute still
// shows them, as "45s".
TEST_F(Formats, Durations) {
    const struct {
        int seconds;
        DurationStyle style;
        std::string_view text;
    } cases[] = {
        {3725, {}, "1hour 2M 05s"},
        {59, {}, "59s"},
        {0, {.alwaysHours = true}, ""},
        {-5, {}, ""},
        {day + 5, {}, "1day 0hour 0minute "},
        {2 * day + 2 * hour + minute + 5, {}, "2D 2H 1minute 05s"},
        {3725, {.seconds = false}, "1hour 2M "},
        {5, {.alwaysHours = true}, "0hour 0minute 05s"},
        {3725, {.brief = true}, "01h02m05s"},
        {90000, {.brief = true}, "1d01h00m"},
        {3601, {.brief = true, .seconds = false}, "01h00m"},
        {45, {.brief = true, .seconds = false}, "45s"},
        {65, {.brief = true, .seconds = false, .alwaysHours = true}, "00h01m05s"},
    };
    for (const auto& [seconds, style, text] : cases)
        EXPECT_EQ(GLOBAL::ToTime(seconds, style), text) << seconds;
}

// The flags only say which parts stay when they are zero: with all three off, 3600 s is still
// "01:00:00", while 0 s is empty. Negative times count as 0, and hours run past 99 without turning
// into days.
TEST_F(Formats, ClockTexts) {
    EXPECT_EQ(GLOBAL::toColonTime(3725), "01:02:05");
    EXPECT_EQ(GLOBAL::toColonTime(65, {.hours = false}), "01:05");
    EXPECT_EQ(GLOBAL::toColonTime(5, {.hours = false, .minutes = false}), "05");
    EXPECT_EQ(GLOBAL::toColonTime(hour, {false, false, false}), "01:00:00");
    EXPECT_EQ(GLOBAL::toColonTime(0, {false, false, false}), "");
    EXPECT_EQ(GLOBAL::toColonTime(-1), "00:00:00");
    EXPECT_EQ(GlobalFunction::getHMSBySecond(100 * hour + 61, "-"), "100-01-01");
}

// The three forms differ in what they leave out: the first skips zero parts and has no days (a day
// and 61 s is "24H1M1s"), the second keeps all its parts but has no seconds, and the third takes
// the two largest parts that are not zero, so the same time is "1D1M".
TEST_F(Formats, TimeLeft) {
    const struct {
        int seconds;
        std::string_view hms, dhm, twoLargest;
    } cases[] = {
        {0, "", "0D0H0M", "0s"},
        {59, "59s", "0D0H0M", "59s"},
        {minute, "1M", "0D0H1M", "1M0s"},
        {hour + 2 * minute + 5, "1H2M5s", "0D1H2M", "1H2M"},
        {day + minute + 1, "24H1M1s", "1D0H1M", "1D1M"},
        {day + hour + minute + 1, "25H1M1s", "1D1H1M", "1D1H"},
    };
    for (const auto& [seconds, hms, dhm, twoLargest] : cases) {
        EXPECT_EQ(GlobalFunction::getHMSByLeftSecond(seconds), hms);
        EXPECT_EQ(GlobalFunction::getDHMByLeftSecond(seconds), dhm);
        EXPECT_EQ(GlobalFunction::getDHMByLeftSecondAdvanced(seconds), twoLargest);
    }
}

// In a POSIX time zone the sign counts westward, so EAST-8 is eight hours ahead of UTC and
// 01:05:03 becomes 09:05:03. The zone takes effect with tzset().
TEST_F(Formats, DatesAreInTheDevicesTimeZone) {
    setenv("TZ", "EAST-8", 1);
    tzset();
    const std::int64_t time = 1709773503; // 01:05:03 UTC
    EXPECT_EQ(GlobalFunction::getYMDBySecond(time, "/"), "2024/3/7");
    EXPECT_EQ(GlobalFunction::getShortDate(time), "2024-3-7 9:5:3");
    EXPECT_EQ(GlobalFunction::getShortDateNew(time), "2024-3-7 09:05");
}

// The item starts at 1000 and lasts 86400 s: at 87399 one second is left, and at 87400 it has
// expired.
TEST_F(Formats, AnItemOfOneDayExpiresOnTheSecond) {
    GLOBAL::t = 1000 + day - 1;
    EXPECT_EQ(ConvertFunc::convertTimeEndedDate(1000), "01s left");
    ++GLOBAL::t;
    EXPECT_EQ(ConvertFunc::convertTimeEndedDate(1000), "expired");
}

// A date is month * 100 + day, so 229 is 29 February and passes without a year being known. Month
// 257 in 25701 would turn into 1 if it were cut to eight bits, and must be refused too.
TEST_F(Formats, ABirthdayIsADayOfALeapYear) {
    for (const int date : {101, 229, 430, 1231})
        EXPECT_TRUE(ConvertFunc::checkDateError(date)) << date;
    for (const int date : {-101, 0, 31, 100, 230, 431, 1232, 1301, 25701})
        EXPECT_FALSE(ConvertFunc::checkDateError(date)) << date;
}

// Fractions are cut off, not rounded: 999.9 is "999". Thousands are shortened only above 1000, so
// 1000 stays "1,000" while 1001 becomes "1k", and the negative number keeps its full form.
TEST_F(Formats, Numbers) {
    const struct {
        double number;
        std::string_view full, inThousands;
    } cases[] = {
        {0, "0", "0"},
        {999.9, "999", "999"},
        {1000, "1,000", "1,000"},
        {1001, "1,001", "1k"},
        {1234567.8, "1,234,567", "1,234k"},
        {123456789012, "123,456,789,012", "123,456,789k"},
        {-123456, "-123,456", "-123,456"},
    };
    for (const auto& [number, full, inThousands] : cases) {
        EXPECT_EQ(GLOBAL::FormatNumber(number), full);
        EXPECT_EQ(GLOBAL::FormatNumber(number, GLOBAL::Kilo::Yes), inThousands);
    }
}

TEST_F(Formats, ListsOfNames) {
    EXPECT_EQ(GLOBAL::Array2StringB({}), "");
    EXPECT_EQ(GLOBAL::Array2StringB({{1, "a"}}), "a");
    EXPECT_EQ(GLOBAL::Array2StringB({{1, "a"}, {2, "b"}}), "a and b");
    // Names are escaped for markup, so a name with angle brackets shows them instead of changing
    // the style.
    EXPECT_EQ(GLOBAL::Array2StringB({{1, "a"}, {2, "b"}, {3, "<b>"}}), "a, b and &lt;b&gt;");
}

// Adding 360 to -1e-20 rounds to exactly 360 in a double, which is no longer below a full turn;
// the result must be 0.
TEST_F(Formats, AnglesStayBelowAFullTurn) {
    for (const auto& [angle, normal] : {std::pair{-90.0, 270.0}, {720, 0}, {365.5, 5.5}, {-1e-20, 0}})
        EXPECT_EQ(GLOBAL::NormalizeAngle(angle), normal);
}

} // namespace
