/*
 * Weighs a chat line and tells whether more may be typed into it.
 */
#include "features/social/rules/ChatRules.h"

#include "platform/foundation/Strings.h"

#include <algorithm>

using namespace platform;

int weightOfLine(std::string_view line) {
    const auto isIdeograph = [](char32_t character) { return character >= 0x4e00 && character <= 0x9fa5; };
    // An ideograph counts once as a UTF-16 unit and once more here, while a character beyond the
    // basic plane already has two units: "A中" weighs 1 + 2 = 3.
    return utf16Length(line) + static_cast<int>(std::ranges::count_if(toCodePoints(line), isIdeograph));
}

bool lineHasRoomFor(std::string_view line, std::string_view typed, int mostWeight) {
    const auto characters = toCodePoints(typed);
    const int added = !characters.empty() && characters.front() > 0xff ? 2 : 1;
    // In a line of 79, a Latin letter still fits at 80, but "中" would make 81.
    return weightOfLine(line) + added <= mostWeight;
}
