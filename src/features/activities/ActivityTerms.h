#pragma once

#include <cstdint>

/// The terms of the activities, from the server.
namespace GlobalReference {

inline std::int64_t luckyTimeDiff = 0; ///< added to a Unix time, gives the server's calendar in UTC
inline int minLevelToBuyTower = 50;    ///< -1 once the tower is bought

} // namespace GlobalReference
