#pragma once

#include "platform/foundation/Json.h"

#include <cstdint>
#include <string_view>

// How tables, keyed records and the server's texts are read as numbers. Nothing here holds state.

/// Blanks at the ends aside: 0 for the empty text, the value of "-1.5e3" or "0x10", and NaN for anything else.
double toNumber(std::string_view text);
/// Cuts off the fraction and wraps round into 32 bits; NaN and the infinities give 0.
std::int32_t toInt32(double number);

/// What was received as a count, a level or a span of seconds, cut to between 0 and ten million: whatever the game adds
/// to it or multiplies it by still fits.
int soundCount(std::int64_t received);
/// The same for a balance or a moment, which may be far greater, or negative.
std::int64_t soundAmount(std::int64_t received);

/// A number as it is, a text by `toNumber`, true as 1, false and null as 0, a list or a record as NaN.
double numberIn(const platform::Json& value);
/// A member of a record as a text; empty if it is missing or null, or if `record` is no record.
std::string textAt(const platform::Json& record, const std::string& key);
/// False for null, false, 0 and the empty text.
bool countsAsTrue(const platform::Json& value);
