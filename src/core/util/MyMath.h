#pragma once

#include "platform/foundation/Strings.h"

#include <string_view>

/// How long a name may be. It is measured in the bytes of GB2312: one for ASCII, two for any other character.
class MyMath {
public:
    static int GetStringLength(std::string_view text) { return platform::gb2312Length(text); }

    /// -1 if it is too short, 1 if it is too long, else 0.
    static int availableName_Length(std::string_view name) {
        const int length = GetStringLength(name);
        return length < 3 ? -1 : length > 10 ? 1 : 0;
    }
};
