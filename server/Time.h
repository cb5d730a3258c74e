#pragma once

#include "platform/time/Clock.h"

namespace server {

class Player;
class Server;

constexpr std::int64_t secondsInADay = 24 * 60 * 60;

/// The server's time, in the whole seconds that the protocol counts in.
inline std::int64_t unixTime() {
    return std::chrono::system_clock::to_time_t(platform::Clock::date());
}

/// Days turn at midnight UTC.
constexpr std::int64_t dayOf(std::int64_t moment) {
    return moment / secondsInADay;
}

/// Brings a record up to this moment, through the features' hooks of time. A session does so for its own player, each
/// second and before each request; whoever opens the record of another calls it first.
void catchUp(Server& server, Player& player);

} // namespace server
