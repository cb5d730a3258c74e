#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// Cuts off the fraction, toward zero. NaN and the infinities give 0; what is too large gives the nearest that fits.
std::int64_t wholePart(double number);
/// The same where the result is a count, a level or a pixel.
int wholePartInt(double number);

/// The shortest text that reads back as this number, without an exponent, whatever the system's locale: "0.1", "12".
std::string toText(double number);

/// The number that the whole text spells, blanks around it aside.
std::optional<double> parseNumber(std::string_view text);
std::optional<std::int64_t> parseInteger(std::string_view text, int base = 10);

} // namespace platform
