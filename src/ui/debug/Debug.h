#pragma once

#include <string>

/// Checks of artwork and configuration that tell the player, through the assistant, when they fail.
class Debug {
public:
    static constexpr bool IS_DEBUG = true;

    static void assertThat(bool condition, const std::string& message);
};
