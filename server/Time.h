#pragma once

#include "platform/time/Clock.h"

namespace server {

/// The server's time, in the whole seconds that the protocol counts in.
inline std::int64_t unixTime() {
    return std::chrono::system_clock::to_time_t(platform::Clock::date());
}

} // namespace server
