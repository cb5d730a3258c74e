#pragma once

#include "platform/foundation/Json.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

template <class Row>
struct Column;

/// A row of the mission table.
struct Mission {
    int id = 0;
    int order = 0;
    int prereq = 0;
    /// From a counter's key to the value that it must reach. "UNIT" asks for [unit type, research level],
    /// "buildingCheck" for a list of {type, level, count}, and "getBaseBack" for nothing.
    platform::Json rules;
    std::vector<std::int64_t> rewardRes; ///< metal, oil, credits, exploit, reputation
    int enable = 0;                      ///< above 0 it is in play

    static constexpr std::string_view table = "QuestData";
    static std::vector<Column<Mission>> columns();
};

enum class MissionState { Open = 0, Completed = 1, Collected = 2 };

/// By `missionKey`.
using Missions = std::map<std::string, Mission>;
using MissionStates = std::map<std::string, MissionState>;
/// By keys such as "b14lvl". Those that begin with an underscore are raised in attacks, the others at home.
using QuestCounters = std::map<std::string, int>;

/// The player's progress, as it travels with a load and a save.
struct QuestRecord {
    QuestCounters g;
    MissionStates c;
};

/// "Q3"
std::string missionKey(int id);
/// One point for every 50 of the reward's metal and oil, or part of them.
std::int64_t pointsFor(const Mission& mission);
