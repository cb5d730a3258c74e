/*
 * Converts texts and JSON values to numbers, and JSON members to texts, by one set of rules.
 * `numberIn` passes texts on to `toNumber`; NaN stands for what is no number until `toInt32` turns
 * it into 0.
 */
#include "core/rules/Values.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <cmath>
#include <limits>

using namespace platform;

namespace {

constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

} // namespace

double toNumber(std::string_view text) {
    const std::string digits = toLower(trim(text));
    if (digits.empty())
        return 0;
    if (!digits.starts_with("0x"))
        return parseNumber(digits).value_or(notANumber);
    // Only hexadecimal digits may follow the prefix, so "0x-10" gives NaN whatever `parseInteger`
    // makes of the sign.
    const bool hasOnlyDigits = digits.find_first_not_of("0123456789abcdef", 2) == digits.npos;
    const auto number = parseInteger(digits.substr(2), 16);
    return hasOnlyDigits && number ? static_cast<double>(*number) : notANumber;
}

std::int32_t toInt32(double number) {
    if (!std::isfinite(number))
        return 0;
    // `fmod` comes first because casting a double beyond the 64-bit range is undefined. 4294967301
    // gives 5, and 3000000000 wraps to -1294967296.
    return static_cast<std::int32_t>(static_cast<std::int64_t>(std::fmod(number, 0x1p32)));
}

int soundCount(std::int64_t received) {
    constexpr std::int64_t most = 10'000'000;
    return static_cast<int>(std::clamp<std::int64_t>(received, 0, most));
}

std::int64_t soundAmount(std::int64_t received) {
    constexpr std::int64_t most = 10'000'000'000'000'000;
    return std::clamp(received, -most, most);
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
    // A text is judged by its length alone, so "0" counts as true although `numberIn` reads it as
    // 0.
    if (value.is_string())
        return !value.get_ref<const std::string&>().empty();
    return value.is_structured() || numberIn(value) != 0;
}

std::string textAt(const Json& record, const std::string& key) {
    // `find` gives `end()` for a value that is not an object, so no check of the type is needed.
    const auto member = record.find(key);
    if (member == record.end() || member->is_null())
        return {};
    return member->is_string() ? member->get<std::string>() : member->dump();
}
