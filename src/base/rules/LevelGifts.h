#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>

/// Three items that the player may claim once, from a level on.
struct LevelGift {
    int level = 0;
    std::array<std::pair<int, int>, 3> items; ///< id and count
    int money = 0;                            ///< what the gift window says it is worth
};

constexpr std::array<LevelGift, 5> _levelGiftConfig{{
    {0, {{{30128, 1}, {30201, 5}, {30202, 3}}}, 18},
    {4, {{{30128, 4}, {30202, 5}, {30203, 3}}}, 48},
    {8, {{{30114, 1}, {30212, 1}, {30213, 1}}}, 88},
    {15, {{{30114, 3}, {30214, 1}, {30205, 1}}}, 128},
    {20, {{{30115, 2}, {30216, 1}, {30222, 1}}}, 188},
}};

// Gifts count from 1. The last of the flags belongs to the first gift, and is "1" once that is claimed.

constexpr bool isLevelGiftClaimed(std::string_view flags, int number) {
    return number <= std::ssize(flags) && flags[flags.size() - number] == '1';
}

inline void claimLevelGift(std::string& flags, int number) {
    if (flags.size() < _levelGiftConfig.size())
        flags.insert(0, _levelGiftConfig.size() - flags.size(), '0');
    flags[flags.size() - number] = '1';
}

/// The level has reached it, and the player has not claimed it.
constexpr bool isLevelGiftPending(std::string_view flags, int number, int level) {
    return !isLevelGiftClaimed(flags, number) && _levelGiftConfig[number - 1].level <= level;
}

constexpr int pendingLevelGifts(std::string_view flags, int level) {
    int pending = 0;
    for (int number = 1; number <= std::ssize(_levelGiftConfig); ++number)
        pending += isLevelGiftPending(flags, number, level);
    return pending;
}
