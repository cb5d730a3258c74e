/*
 * Converts between doubles, integers and text with std::to_chars and std::from_chars, which ignore
 * the locale. Both parsers share one template that trims, reads and insists on the whole text.
 */
#include "platform/foundation/Numbers.h"

#include "platform/foundation/Strings.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>

namespace platform {
namespace {

template <class Number, class... Format>
std::optional<Number> parse(std::string_view spelling, Format... format) {
    const std::string trimmed = trim(spelling);
    std::string_view text = trimmed;
    // std::from_chars knows no leading plus, so it is taken off. "+-5" keeps its plus and fails,
    // instead of passing as -5.
    if (text.starts_with('+') && !text.starts_with("+-"))
        text.remove_prefix(1);

    Number number{};
    const char* last = text.data() + text.size();
    const auto [end, error] = std::from_chars(text.data(), last, number, format...);
    // "12px" stops at the 'p' and is refused; an empty text is an error already.
    if (error != std::errc{} || end != last)
        return std::nullopt;
    return number;
}

} // namespace

std::int64_t wholePart(double number) {
    using Limits = std::numeric_limits<std::int64_t>;
    if (!std::isfinite(number))
        return 0;
    // Casting a double that does not fit is undefined, so 2^63, the first one too large, is caught
    // before the cast.
    if (std::abs(number) >= 0x1p63)
        return number > 0 ? Limits::max() : Limits::min();
    return static_cast<std::int64_t>(number);
}

int wholePartInt(double number) {
    using Limits = std::numeric_limits<int>;
    // Clamping happens in 64 bits: 3e9 becomes 2147483647.
    return static_cast<int>(std::clamp<std::int64_t>(wholePart(number), Limits::min(), Limits::max()));
}

std::string toText(double number) {
    if (std::isnan(number))
        return "NaN";
    if (std::isinf(number))
        return number > 0 ? "Infinity" : "-Infinity";
    if (number == 0)
        return "0"; // also for minus zero
    // Without an exponent, 5e-324 needs 324 decimals, so 400 characters hold any finite double.
    std::array<char, 400> digits;
    return {digits.data(), std::to_chars(digits.begin(), digits.end(), number, std::chars_format::fixed).ptr};
}

std::optional<double> parseNumber(std::string_view text) {
    const auto number = parse<double>(text);
    return number && std::isfinite(*number) ? number : std::nullopt; // "nan" and "inf" are words here
}

std::optional<std::int64_t> parseInteger(std::string_view text, int base) {
    return parse<std::int64_t>(text, base);
}

} // namespace platform
