#pragma once

#include <cstdint>

namespace platform {
class TextField;
}

/// Writes one line of a cost into a field.
class TextManager {
public:
    enum class Kind { Metal = 1, Oil = 2, Number = 3, Seconds = 4 };
    enum class Check { No, Yes };

    /// Metal and oil that the player lacks turn red, and an amount of 0 fades.
    static void setResource(platform::TextField& field, Kind kind, std::int64_t amount, Check check = Check::Yes);
};
