/*
 * Converts loosely typed input, texts and JSON values, into numbers, truth values and texts
 * without throwing on bad content. `numberIn` sends texts through `toNumber`, and `countsAsTrue`
 * builds on `numberIn`. What cannot be read as a number becomes NaN, which `toInt32` in turn makes
 * 0.
 */
#include "core/util/Values.h"

#include "platform/foundation/Strings.h"

#include <charconv>
#include <cmath>
#include <limits>

using namespace platform;

namespace {

constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

/// `allowed` keeps out what the library would take besides: "inf", "nan", a second sign, binary exponents.
double readUnsigned(std::string_view text, std::chars_format format, std::string_view allowed) {
    if (text.find_first_not_of(allowed) != text.npos || text.starts_with('-'))
        return notANumber;
    double number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number, format);
    // The whole text must be used up, so "12e" is not a number, and neither is one that is out of
    // range.
    return error == std::errc() && stop == end ? number : notANumber;
}

} // namespace

// Blank text is 0, "0x1F" is 31 and "-2.5" is -2.5. A sign is taken off before the digits are
// read, so "-0x1F" misses the hexadecimal branch and gives NaN, as does a lone "-".
double toNumber(std::string_view text) {
    const std::string trimmed = trim(text);
    std::string_view digits = trimmed;
    if (digits.empty())
        return 0;
    if (digits.starts_with("0x") || digits.starts_with("0X"))
        return readUnsigned(digits.substr(2), std::chars_format::hex, "0123456789abcdefABCDEF");
    const bool isNegative = digits.starts_with('-');
    if (isNegative || digits.starts_with('+'))
        digits.remove_prefix(1);
    const double size = readUnsigned(digits, std::chars_format::general, "0123456789.eE+-");
    return isNegative ? -size : size;
}

std::int32_t toInt32(double number) {
    if (!std::isfinite(number))
        return 0;
    // The remainder is below 2^32 in size, so it fits 64 bits; the last cast then wraps it.
    // 4294967297 becomes 1, 2147483648 becomes -2147483648, and -1.5 loses its fraction and
    // becomes -1.
    return static_cast<std::int32_t>(static_cast<std::int64_t>(std::fmod(number, 0x1p32)));
}

double numberIn(const Json& value) {
    if (value.is_number())
        return value.get<double>();
    if (value.is_string())
        return toNumber(value.get_ref<const std::string&>());
    if (value.is_boolean())
        return value.get<bool>();
    return value.is_null() ? 0 : notANumber;
}

bool countsAsTrue(const Json& value) {
    // Texts are judged by length before `numberIn` could read them, so "0" counts as true while
    // the number 0 does not. Arrays and objects count as true even when empty.
    if (value.is_string())
        return !value.get_ref<const std::string&>().empty();
    return value.is_structured() || numberIn(value) != 0;
}

std::string textAt(const Json& record, const std::string& key) {
    const auto member = record.find(key);
    if (member == record.end() || member->is_null())
        return {};
    // A text comes back without quotes; anything else as its JSON, such as "5" or "true".
    return member->is_string() ? member->get<std::string>() : member->dump();
}
