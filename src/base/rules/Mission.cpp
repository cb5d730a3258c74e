/*
 * Tells the table reader which Mission member each column fills, names missions by id, and turns a
 * reward into points. The "rules" and "rewardRes" cells go through readers of their own, which
 * report whether the cell could be read.
 */
#include "base/rules/Mission.h"

#include "core/rules/Table.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <ranges>

Columns<Mission> Mission::columns() {
    const auto readRewards = [](std::string_view cell, Mission& mission) {
        std::vector<int> amounts;
        const bool isList = readCell(cell, amounts);
        mission.rewardRes.assign(amounts.begin(), amounts.end());
        return isList;
    };
    // The table writes "#" for each quotation mark, and a spreadsheet may have added real ones.
    const auto readRules = [](std::string_view cell, Mission& mission) {
        // The order matters: stripping real quotation marks last would also remove those made from
        // "#". So {#getBaseBack#:1} becomes {"getBaseBack":1}.
        const std::string json = platform::replaceAll(platform::replaceAll(cell, "\"", ""), "#", "\"");
        const auto rules = platform::Json::parse(json, nullptr, false);
        if (rules.is_object())
            mission.rules = rules;
        return rules.is_object();
    };
    return {{"id", &Mission::id},         {"order", &Mission::order}, {"enable", &Mission::enable},
            {"prereq", &Mission::prereq}, {"rules", +readRules},      {"rewardRes", +readRewards}};
}

std::string missionKey(int id) {
    return "Q" + std::to_string(id);
}

std::int64_t pointsFor(const Mission& mission) {
    constexpr int rewardPerPoint = 50;
    std::int64_t reward = 0;
    for (const std::int64_t amount : mission.rewardRes | std::views::take(2))
        reward += std::max<std::int64_t>(amount, 0);
    // Rounds up: 100 metal and 20 oil give (120 + 49) / 50 = 3 points.
    return (reward + rewardPerPoint - 1) / rewardPerPoint;
}
