#pragma once

// Unix time by the device's own clock, for what is remembered on the device and must work without a server.

#include "platform/time/Clock.h"

inline std::int64_t unixMilliseconds() {
    return std::chrono::floor<std::chrono::milliseconds>(platform::Clock::date().time_since_epoch()).count();
}

inline std::int64_t unixSeconds() {
    return unixMilliseconds() / 1000;
}
