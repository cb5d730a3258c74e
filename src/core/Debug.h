#pragma once

#include "net/Logger.h"

#include <string>

class LOGGER {
public:
    static void Log(std::string_view tag, std::string_view text) { Logger::log(tag, text); }
};

/// Checks of artwork and configuration that tell the player, through the assistant, when they fail.
class Debug {
public:
    static constexpr bool IS_DEBUG = true;

    static void assertThat(bool condition, const std::string& message);
    static void assertAsset(const void* element, const std::string& name);

    static void error(std::string_view text) { Logger::log("debug_error", text); }
    static void warning(std::string_view text) { Logger::log("debug_warning", text); }
    static void log(std::string_view text) { Logger::log("debug_info", text); }
};
