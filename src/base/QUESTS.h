#pragma once

#include "base/rules/Mission.h"
#include "buildings/rules/BuildingType.h"

#include <string>
#include <vector>

/// The missions, and the counters by which they are fulfilled.
class QUESTS {
public:
    /// Fresh counters and no mission begun; every base load starts from here.
    static void Setup();
    static void Data(const QuestRecord& record);
    static QuestRecord Export() { return {_global, _completed}; }

    /// Raises a counter to the value, never lowers it; then, on the own base, completes the missions that are
    /// fulfilled. A key with a leading underscore counts away from home only, any other at home only.
    static void Check(const std::string& key = {}, int value = 0);
    static void Increment(const std::string& key, int by = 1);
    /// Whether so many finished buildings of the type have at least that level.
    static bool checkBuilding(BuildingType type, int level, int count);

    static MissionState stateOf(const std::string& key);
    /// Puts the first three missions that are not collected into `GLOBAL::missionNumArr`.
    static void updateMissionData();
    /// Whether the reward of one of those three waits.
    static bool checkMissionComp();
    /// Marks a completed mission as collected and adds its points. Any other halts the game.
    static bool CollectB(const std::string& key);

    static inline QuestCounters _global; ///< empty until the first load
    static inline MissionStates _completed;
    static inline Missions _quests;
    static inline int maxQuestIndex = 0;
};

namespace GLOBAL {

inline std::vector<int> missionNumArr;

} // namespace GLOBAL
