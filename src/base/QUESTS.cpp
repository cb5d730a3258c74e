/*
 * Keeps named counters and the state of each mission, and moves missions from open to completed to
 * collected. Setup has to run before Data: it loads the missions and finds their highest id, and
 * Data then lays the saved counters and states over that fresh start. Check raises a counter and
 * tests the open missions against their rules, and CollectB pays out a completed one. The state is
 * static, so one set of counters and missions serves the whole program.
 */
#include "base/QUESTS.h"

#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "battle/army/Academy.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/rules/Values.h"
#include "features/tutorial/QuestData.h"
#include "features/world/CampaignStage.h"
#include "launcher/operator/TalkingDataManager.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

constexpr std::size_t missionsOnShow = 3;

// A counter that was never set reads as 0, and reading it does not create it.
int counter(const std::string& key) {
    const auto found = QUESTS::_global.find(key);
    return found == QUESTS::_global.end() ? 0 : found->second;
}

// BASE keeps these two counts, so they replace whatever the map holds under their keys.
void takeAttackCounts() {
    QUESTS::_global["_destroy_base"] = BASE::_destroycnt;
    QUESTS::_global["_attack_enemy"] = BASE::_attackcnt;
}

// The requirement is [type, level]. A shorter list or another kind of value is never met, nor is a
// type without an entry among the upgrades.
bool isResearched(const Json& typeAndLevel) {
    if (!typeAndLevel.is_array() || typeAndLevel.size() < 2)
        return false;
    const auto research = Academy::_upgrades.find(toInt32(numberIn(typeAndLevel[0])));
    return research != Academy::_upgrades.end() && research->second.level >= numberIn(typeAndLevel[1]);
}

bool standsOnBase(const Json& wanted) {
    const auto number = [&](const char* key) { return toInt32(toNumber(textAt(wanted, key))); };
    return QUESTS::checkBuilding(BuildingType(number("type")), number("level"), number("count"));
}

// Apart from the names tested here, a rule is the name of a counter that must have reached the
// required number. The rule getBaseBack holds without a test.
bool holds(const std::string& rule, const Json& required) {
    if (rule == "UNIT")
        return isResearched(required);
    if (rule == "buildingCheck")
        return std::all_of(required.begin(), required.end(), standsOnBase);
    return rule == "getBaseBack" || counter(rule) >= numberIn(required);
}

// A mission without rules is fulfilled at the first test.
bool isFulfilled(const Mission& mission) {
    for (const auto& rule : mission.rules.items()) {
        if (!holds(rule.key(), rule.value()))
            return false;
    }
    return true;
}

bool refuseToCollect(const std::string& reason) {
    GLOBAL::ErrorMessage(reason);
    return false;
}

} // namespace

void QUESTS::Setup() {
    _global = {{"pveLevel", GLOBAL::pveLevel}};
    takeAttackCounts();
    _completed.clear();
    _quests = QuestData::getQuestObj();
    maxQuestIndex = 0;
    for (const auto& [key, mission] : _quests)
        maxQuestIndex = std::max(maxQuestIndex, mission.id);
}

void QUESTS::Data(const QuestRecord& record) {
    _completed = record.c;
    for (const auto& [key, value] : record.g)
        _global[key] = value;
    // Taken again, since the record may just have overwritten both counts.
    takeAttackCounts();
    updateMissionData();
}

void QUESTS::Check(const std::string& key, int value) {
    // At home this turns away keys with an underscore; away from home it turns away the others,
    // the empty key included.
    if (key.starts_with('_') == isHome())
        return;
    // With the counter at 5, a value of 3 leaves it at 5 and a value of 7 makes it 7.
    if (!key.empty() && counter(key) < value)
        _global[key] = value;
    // During the catch-up the counter has been raised by now, but completing missions is left to a
    // later call.
    if (!isHome() || GLOBAL::_catchup)
        return;
    for (const auto& [name, mission] : _quests) {
        if (stateOf(name) == MissionState::Open && isFulfilled(mission))
            _completed[name] = MissionState::Completed;
    }
}

void QUESTS::Increment(const std::string& key, int by) {
    // The sum is made in 64 bits and capped, as a counter near the int limit would overflow
    // otherwise. A negative step changes nothing, because Check never lowers a counter.
    Check(key, int(std::min<std::int64_t>(std::int64_t{counter(key)} + by, std::numeric_limits<int>::max())));
}

bool QUESTS::checkBuilding(BuildingType type, int level, int count) {
    return std::ranges::count_if(BASE::getBuildingsByType(type), [level](const BuildingBase* building) {
               return building->_lvl >= level && building->_constructed;
           }) >= count;
}

MissionState QUESTS::stateOf(const std::string& key) {
    const auto found = _completed.find(key);
    return found == _completed.end() ? MissionState::Open : found->second;
}

void QUESTS::updateMissionData() {
    std::vector<int>& shown = GLOBAL::missionNumArr;
    shown.clear();
    // Ids start at 1 and may have gaps. With five missions, of which 1 and 3 are collected, the
    // list becomes 2, 4, 5. A completed mission keeps its place until it is collected.
    for (int id = 1; id <= maxQuestIndex && shown.size() < missionsOnShow; ++id) {
        if (const std::string key = missionKey(id); _quests.contains(key) && stateOf(key) != MissionState::Collected)
            shown.push_back(id);
    }
}

bool QUESTS::checkMissionComp() {
    return std::ranges::any_of(GLOBAL::missionNumArr,
                               [](int id) { return stateOf(missionKey(id)) == MissionState::Completed; });
}

bool QUESTS::CollectB(const std::string& key) {
    if (stateOf(key) != MissionState::Completed)
        return refuseToCollect("This mission has already been collected or is not ready to be collected.");
    const auto mission = _quests.find(key);
    if (mission == _quests.end())
        return refuseToCollect("The mission you are trying to collect does not exist.");
    // The new state and the points are set before the save. From here on, a second call for the
    // same key is refused.
    _completed[key] = MissionState::Collected;
    TalkingDataManager::getInstance().setMission(TalkingDataConst::mission_complete, key);
    BASE::PointsAdd(pointsFor(mission->second));
    BASE::Save();
    // Without a key this raises nothing and only tests the open missions again.
    Check();
    return true;
}
