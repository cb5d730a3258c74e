#include "base/rules/Mission.h"

#include <algorithm>
#include <ranges>

std::string missionKey(int id) {
    return "Q" + std::to_string(id);
}

std::int64_t pointsFor(const Mission& mission) {
    constexpr int rewardPerPoint = 50;
    std::int64_t reward = 0;
    for (const std::int64_t amount : mission.rewardRes | std::views::take(2))
        reward += std::max<std::int64_t>(amount, 0);
    return (reward + rewardPerPoint - 1) / rewardPerPoint;
}
