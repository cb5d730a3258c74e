#pragma once

#include <cstdint>

/// The month card, whose icon greets the day's first login.
namespace GlobalReference {

/// Works out `todayFirstLogin`, by days of UTC.
void noteLastLogin(std::int64_t time);

inline bool monthCardOpen = false;
/// The player is looking at it.
bool monthWindowOpen();
inline bool canGetMonthCardReward = false;
inline bool todayFirstLogin = false;

} // namespace GlobalReference
