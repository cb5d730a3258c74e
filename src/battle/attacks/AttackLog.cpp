/*
 * Writes the battle's log as JSON text, with the logger's items in their order and the loot taken
 * so far.
 */
#include "battle/attacks/AttackLog.h"

#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackLoot.h"
#include "core/global/GameClock.h"

#include <algorithm>
#include <utility>

std::string ATTACK::LogRead() {
    using platform::Json;
    Json events = Json::array();
    for (const AttackLogItem& item : _AttackLogger.GetLog())
        events.push_back({{"event", item.Message}, {"time", item.TimeStamp}});
    // The summary waits for `End` to set `_ended`; its time is counted from `_attackStart`.
    if (_ended)
        events.push_back({{"event", _AttackLogger.GetSummary().dump()}, {"time", GLOBAL::Timestamp() - _attackStart}});
    return Json{{"events", events}, {"loot", {{"r1", _loot.r1}, {"r2", _loot.r2}}}}.dump();
}
