/*
 * Gives each report the same tag and colour and appends its kind to the text.
 */
#pragma once

#include "net/Logger.h"

#include <string>

/// Hands error reports to the `Logger`.
class ErrorManager {
public:
    static constexpr const char* FAIL_TO_LOAD = "Fail to Load";
    static constexpr const char* CONNECTION_ERROR = "ConnectionError";
    static constexpr const char* LOGIC_ERROR = "LogicError";
    static constexpr const char* NOT_FOUND = "NotFound";

    // The text "x" without a kind is logged as "x  type=Default".
    static void addError(const std::string& text, const std::string& kind = "Default") {
        Logger::log("**Erorr**", text + "  type=" + kind, 0xFF0000);
    }
};
