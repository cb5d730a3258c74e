#pragma once

#include "net/Logger.h"
#include "platform/foundation/Json.h"

#include <string>

/// What features note for the operator. Like `Logger`, it keeps and sends nothing.
class LOGGER {
public:
    static void Log(std::string_view tag, std::string_view text) { Logger::log(tag, text); }
    static void log(std::string_view text = "nothing", std::string_view tag = "") { Logger::log(tag, text); }
    static void Stat(const platform::Json& /*figures*/) { Logger::log("stat"); }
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
