#pragma once

#include "platform/time/Clock.h"

/// If the server hangs up sooner after a login, the game ends: see `_reconnectTotal`.
constexpr platform::Duration untilLineHolds = std::chrono::seconds(11);
