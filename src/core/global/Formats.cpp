/*
 * Turns numbers, lengths of time and player lists into display text. ToTime picks between a
 * compact form and one in words, both built from a TimeSpan, while toColonTime makes clock text.
 * Unit labels come from the language pack, and DoubleDigit supplies the leading zeros for all
 * three time forms.
 */
#include "core/global/Formats.h"

#include "core/text/Digits.h"
#include "core/text/Locales.h"
#include "core/util/TimeSpan.h"
#include "platform/foundation/Numbers.h"

#include <cmath>

using namespace platform;

namespace {

std::string briefTime(const TimeSpan& span, DurationStyle style) {
    // Once a larger piece shows, hours and minutes follow even at 0, so that 3600 reads "01h00m"
    // and not just "01h".
    const bool hasHours = span.hours || span.days || style.alwaysHours;
    std::string text;
    if (span.days)
        text += std::to_string(span.days) + Locales::Get("global_days_short");
    if (hasHours)
        text += GLOBAL::DoubleDigit(span.hours) + Locales::Get("global_hours_short");
    if (hasHours || span.minutes)
        text += GLOBAL::DoubleDigit(span.minutes) + Locales::Get("global_minutes_short");
    if (span.seconds && (style.seconds || span.isUnderAMinute() || style.alwaysHours))
        text += GLOBAL::DoubleDigit(span.seconds) + Locales::Get("global_seconds_short");
    return text;
}

std::string timeInWords(const TimeSpan& span, DurationStyle style) {
    const auto counted = [](std::int64_t count, const std::string& one, const std::string& many) {
        // The singular also serves for 0.
        return std::to_string(count) + (count > 1 ? many : one) + " ";
    };
    const bool hasHours = span.hours || span.days || style.alwaysHours;
    std::string text;
    if (span.days)
        text += counted(span.days, Locales::Get("global_day"), Locales::Get("global_days"));
    if (hasHours)
        text += counted(span.hours, Locales::Get("global_hour"), Locales::Get("global_hours"));
    if (hasHours || span.minutes)
        text += counted(span.minutes, Locales::Get("global_minute"), Locales::Get("global_minutes"));
    // Seconds are dropped beside whole days: 86405 shows 1 day, 0 hours and 0 minutes, but not the
    // 5 seconds.
    const bool secondsMatter = span.minutes || span.hours || !span.days || style.alwaysHours;
    if (span.seconds && secondsMatter && (style.seconds || span.isUnderAMinute()))
        text += GLOBAL::DoubleDigit(span.seconds) + Locales::Get("global_seconds_short");
    return text;
}

} // namespace

std::string GLOBAL::ToTime(std::int64_t seconds, DurationStyle style) {
    // Time that has run out gives an empty text, not a zero.
    if (seconds <= 0)
        return {};
    return style.brief ? briefTime(TimeSpan(seconds), style) : timeInWords(TimeSpan(seconds), style);
}

std::string GLOBAL::toColonTime(std::int64_t seconds, ClockPieces always) {
    const TimeSpan span(seconds);
    std::string text;
    if (span.totalHours() || always.hours)
        text += DoubleDigit(span.totalHours()) + ":";
    // A piece already written forces the later ones. With nothing set to show always, 3600 gives
    // "01:00:00", 65 gives "01:05", 5 gives "05" and 0 gives an empty text.
    if (!text.empty() || span.minutes || always.minutes)
        text += DoubleDigit(span.minutes) + ":";
    if (!text.empty() || span.seconds || always.seconds)
        text += DoubleDigit(span.seconds);
    return text;
}

std::string GLOBAL::DoubleDigit(std::int64_t number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

std::string GLOBAL::FormatNumber(double number, Kilo kilo) {
    const std::int64_t whole = wholePart(std::floor(number));
    // Exactly 1000 is still written out, while 1001 and 1999 both become "1k", since the division
    // drops the remainder.
    const bool inThousands = kilo == Kilo::Yes && whole > 1000;
    const std::string text = groupDigits(std::to_string(inThousands ? whole / 1000 : whole));
    return inThousands ? text + "k" : text;
}

std::string GLOBAL::FormatShare(double part, double whole) {
    return FormatNumber(part) + "/" + FormatNumber(whole);
}

std::string GLOBAL::Array2StringB(const std::vector<std::pair<std::int64_t, std::string>>& players) {
    std::string text;
    for (std::size_t i = 0; i < players.size(); ++i) {
        // Of three players, the second follows ", " and the third " and "; of two, the second
        // follows " and ".
        if (i > 0)
            text += i + 1 == players.size() ? " and " : ", ";
        text += PlayerName{players[i].second}.asMarkup();
    }
    return text;
}
