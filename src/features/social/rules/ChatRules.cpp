#include "features/social/rules/ChatRules.h"

#include "platform/foundation/Strings.h"

#include <algorithm>

using namespace platform;

int weightOfLine(std::string_view line) {
    const auto isIdeograph = [](char32_t character) { return character >= 0x4e00 && character <= 0x9fa5; };
    return utf16Length(line) + static_cast<int>(std::ranges::count_if(toCodePoints(line), isIdeograph));
}

bool lineHasRoomFor(std::string_view line, std::string_view typed, int mostWeight) {
    int weight = weightOfLine(line);
    for (const char32_t character : toCodePoints(typed))
        weight += character > 0xff ? 2 : 1;
    return weight <= mostWeight;
}
