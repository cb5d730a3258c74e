#pragma once

#include <algorithm>
#include <array>
#include <cstdint>

/// The `type` of a list of players.
enum class FriendList { Friends = 1, Requests = 2, Recommended = 3 };

/// In place of a player's id: all requests, or all gifts.
constexpr const char* allFriends = "0";

/// So many players are recommended at a time.
constexpr int recommendedAtOnce = 8;

constexpr int calFriendLimit(int level) {
    return level * 5 + 40;
}

/// The metal, and as much oil, that a friend leaves on reaching the level.
constexpr std::int64_t friendGiftAmount(int level) {
    return std::int64_t{level} * 3000;
}

/// From 1 to 5: how grand that gift looks.
constexpr int friendGiftGrade(int level) {
    constexpr std::array highestLevels{4, 8, 12, 18};
    return 1 + static_cast<int>(std::ranges::count_if(highestLevels, [level](int highest) { return level > highest; }));
}

/// The code of another player is taken only so often.
constexpr int mostInvitationCodes = 5;
/// The credits for each player who has entered the own code.
constexpr int INVITATION_REWARD = 20;
