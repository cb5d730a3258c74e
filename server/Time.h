#pragma once

#include "platform/time/Clock.h"

namespace server {

class Player;
class Server;

constexpr std::int64_t secondsInAnHour = 60 * 60, secondsInADay = 24 * secondsInAnHour;

/// The server's time, in the whole seconds that the protocol counts in.
inline std::int64_t unixTime() {
    return std::chrono::system_clock::to_time_t(platform::Clock::date());
}

/// Days turn at midnight UTC.
constexpr std::int64_t dayOf(std::int64_t moment) {
    return moment / secondsInADay;
}

/// A player's time since the login counts in intervals of this length. Tells whether the next seconds fill one up.
bool intervalFilled(const Player& player, std::int64_t seconds, std::int64_t length);

/// Brings a record up to this moment, through the features' hooks of time. A clock that was set back takes nothing
/// back, and holds nothing up. A session does so for its own player, each second and before each request;
/// `Session::otherPlayer` and `Server::catchUp` do so for all others. For a player who is expected back, time waits.
void catchUp(Server& server, Player& player);

} // namespace server
