/*
 * Puts commas between the thousands of a number's text.
 */
#include "core/text/Digits.h"

#include <algorithm>

std::string groupDigits(std::string number) {
    const std::size_t firstDigit = number.starts_with('-') ? 1 : 0;
    // For "-1234567" they go in at 5, then 2.
    for (std::size_t comma = std::min(number.find_first_not_of("0123456789", firstDigit), number.size());
         comma > firstDigit + 3;)
        number.insert(comma -= 3, 1, ',');
    return number;
}
