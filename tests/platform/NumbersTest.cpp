/*
 * Checks conversions between numbers and text at their limits, by tables of input and expected
 * result.
 */
#include "platform/foundation/Numbers.h"

#include <gmock/gmock.h>

using namespace platform;

TEST(Numbers, WholePartTakesAnyNumber) {
    // Cuts towards zero. Numbers too large are held at the nearest limit, whereas NaN and infinity
    // give 0.
    const std::pair<double, std::int64_t> cases[] = {
        {2.9, 2}, {-2.9, -2}, {NAN, 0}, {INFINITY, 0}, {5e10, 50'000'000'000}, {1e30, INT64_MAX}, {-1e30, INT64_MIN}};
    for (const auto& [number, whole] : cases)
        EXPECT_EQ(wholePart(number), whole) << number;
    // 5e10 fits 64 bits but not 32, so it is held at the limit.
    EXPECT_EQ(wholePartInt(5e10), INT32_MAX);
}

TEST(Numbers, TextHasNoExponentAndNotADigitTooMany) {
    const std::pair<double, std::string> cases[] = {
        {12, "12"}, {0.1, "0.1"}, {-0.0, "0"}, {1e-7, "0.0000001"}, {1e21, "1000000000000000000000"}};
    for (const auto& [number, text] : cases)
        EXPECT_EQ(toText(number), text);
}

TEST(Numbers, OnlyAWholeTextIsANumber) {
    // Blanks and line ends around a number are allowed, but nothing else may follow it.
    EXPECT_EQ(parseNumber(" +1.5\r\n"), 1.5);
    EXPECT_EQ(parseInteger("10000000001"), 10'000'000'001);
    EXPECT_EQ(parseInteger("f6cf6a", 16), 0xf6cf6a);
    for (const char* text : {"", " ", "12px", "1,5", "nan", "+-1"})
        EXPECT_EQ(parseNumber(text), std::nullopt) << text;
}
