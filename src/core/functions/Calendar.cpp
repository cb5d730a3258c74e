/*
 * Reads the clock in whole seconds and turns seconds into text. Lengths of time are split by
 * TimeSpan and joined from small helpers that append the language pack's unit labels. Points in
 * time go through localTime and are shown in the device's time zone. Both short dates take their
 * date half from getYMDBySecond and differ only in the time half.
 */
#include "core/functions/Calendar.h"

#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/text/Locales.h"
#include "core/util/TimeSpan.h"
#include "platform/foundation/Strings.h"
#include "platform/time/Clock.h"

#include <ctime>

using namespace platform;

namespace {

std::string days(const TimeSpan& span) {
    return std::to_string(span.days) + Locales::Get("global_days");
}

std::string hours(std::int64_t count) {
    return std::to_string(count) + Locales::Get("global_hours");
}

std::string minutes(const TimeSpan& span) {
    return std::to_string(span.minutes) + Locales::Get("global_minutes");
}

std::string seconds(const TimeSpan& span) {
    return std::to_string(span.seconds) + Locales::Get("global_seconds_short");
}

std::tm localTime(std::time_t time) {
    std::tm calendar{};
    // The result goes into the caller's own struct, so calls share no static buffer.
    localtime_r(&time, &calendar);
    return calendar;
}

std::string joined(int first, int second, int third, std::string_view separator) {
    return join({std::to_string(first), std::to_string(second), std::to_string(third)}, separator);
}

} // namespace

std::int64_t GlobalFunction::getCurrentSecond() {
    // Dividing a duration by 1s leaves a plain count, with the fraction dropped.
    return Clock::date().time_since_epoch() / 1s;
}

std::int64_t GlobalFunction::getServerSecond() {
    return getCurrentSecond() + GLOBAL::serverClientTimeDiff;
}

std::string GlobalFunction::getHMSByLeftSecond(std::int64_t left) {
    const TimeSpan span(left);
    // Days are folded into the hours here, and a length of 0 gives an empty text.
    return (span.totalHours() ? hours(span.totalHours()) : "") + (span.minutes ? minutes(span) : "") +
           (span.seconds ? seconds(span) : "");
}

std::string GlobalFunction::getDHMByLeftSecond(std::int64_t left) {
    const TimeSpan span(left);
    return days(span) + hours(span.hours) + minutes(span);
}

std::string GlobalFunction::getDHMByLeftSecondAdvanced(std::int64_t left) {
    const TimeSpan span(left);
    // Minutes give way only when days and hours both show: 1 day 0 hours 5 minutes keeps its
    // minutes. Under an hour the seconds show even at 0, so 120 gives 2 minutes 0 seconds and the
    // text is never empty.
    return (span.days ? days(span) : "") + (span.hours ? hours(span.hours) : "") +
           (span.minutes && !(span.days && span.hours) ? minutes(span) : "") + (span.totalHours() ? "" : seconds(span));
}

std::string GlobalFunction::getHMSBySecond(std::int64_t left, std::string_view separator) {
    return replaceAll(GLOBAL::toColonTime(left), ":", separator);
}

std::string GlobalFunction::getYMDBySecond(std::int64_t time, std::string_view separator) {
    const std::tm at = localTime(time);
    // The C calendar counts years from 1900 and months from 0.
    return joined(at.tm_year + 1900, at.tm_mon + 1, at.tm_mday, separator);
}

std::string GlobalFunction::getShortDate(std::int64_t time, std::string_view inDate, std::string_view inTime) {
    const std::tm at = localTime(time);
    return getYMDBySecond(time, inDate) + " " + joined(at.tm_hour, at.tm_min, at.tm_sec, inTime);
}

std::string GlobalFunction::getShortDateNew(std::int64_t time, std::string_view inDate, std::string_view inTime) {
    const std::tm at = localTime(time);
    return getYMDBySecond(time, inDate) + " " + join({GLOBAL::dd(at.tm_hour), GLOBAL::dd(at.tm_min)}, inTime);
}
