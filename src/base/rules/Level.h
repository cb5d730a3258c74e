#pragma once

#include <cstdint>

/// Where a total of points and base value stands among the levels.
struct LevelRecord {
    int level = 0;
    std::int64_t lower = 0;  ///< the total at which this level starts
    std::int64_t upper = 0;  ///< and the next
    std::int64_t needed = 0; ///< to reach the next
    std::int64_t points = 0; ///< the total itself
    bool leveled = false;    ///< `BASE::BaseLevel` has just raised the player's level
};

constexpr int highestBaseLevel = 53;

/// All zero for a total below 0.
LevelRecord levelOf(std::int64_t pointsPlusValue);
/// The total at which a level, from 1 to `highestBaseLevel`, starts.
std::int64_t startOfLevel(int level);
