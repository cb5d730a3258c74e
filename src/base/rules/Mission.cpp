#include "base/rules/Mission.h"

#include "core/rules/Table.h"

#include <algorithm>
#include <ranges>

Columns<Mission> Mission::columns() {
    const auto readRewards = [](std::string_view cell, Mission& mission) {
        std::vector<int> amounts;
        const bool isList = readCell(cell, amounts);
        mission.rewardRes.assign(amounts.begin(), amounts.end());
        return isList;
    };
    return {{"id", &Mission::id},         {"order", &Mission::order}, {"enable", &Mission::enable},
            {"prereq", &Mission::prereq}, {"rules", &Mission::rules}, {"rewardRes", +readRewards}};
}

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
