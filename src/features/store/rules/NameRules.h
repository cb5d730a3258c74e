#pragma once

#include "platform/foundation/Strings.h"

#include <algorithm>

enum class NameRefusal { None, Empty, TooShort, TooLong, IllegalCharacter, BannedWord };

/// Of a name as it was typed. It has 3 to 10 letters, of which a Chinese character counts as two.
inline NameRefusal whyNotName(std::string_view name, bool hasBannedWord) {
    const int length = platform::gb2312Length(name);
    if (name.empty())
        return NameRefusal::Empty;
    if (length < 3)
        return NameRefusal::TooShort;
    if (length > 10)
        return NameRefusal::TooLong;
    const bool isPlainText = std::ranges::none_of(name, [](unsigned char byte) { return byte < ' '; }) &&
                             platform::toUtf8(platform::toCodePoints(name)) == name;
    if (!isPlainText || name.find_first_of(" ,!~@$%&*.") != std::string_view::npos)
        return NameRefusal::IllegalCharacter;
    return hasBannedWord ? NameRefusal::BannedWord : NameRefusal::None;
}
