#pragma once

#include <cstdint>
#include <string_view>

/// Where the game's diagnostic lines and progress steps end. It keeps and prints nothing, on purpose: this is the place
/// for a breakpoint. What developers must see goes to `platform::warn`.
class Logger {
public:
    static void log(std::string_view tag = "nothing", std::string_view text = "", std::uint32_t color = 0xFEFEFE);
    static void dataManager(std::string_view step, std::string_view state = "finish", bool flag = false);
};
