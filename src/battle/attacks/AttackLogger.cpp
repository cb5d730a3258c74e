/*
 * Counts deployments, deaths and building damage during an attack and turns them into timed
 * sentences and a summary. Each count goes into two tallies: a recent one, which Update() empties
 * into a log line at every tick, and a total, which only GetSummary() reads. Building texts arrive
 * ready-made and skip the tallies. Times are measured from the start timestamp, so they mean
 * seconds of the attack only while logging runs.
 */
#include "battle/attacks/AttackLogger.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/GameClock.h"
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <utility>

namespace {

std::string nameOfUnitType(int type) {
    // A type without data yields an empty name, not a failure.
    const Obj_unitData* data = Units::dataOf(type);
    return data ? data->name : std::string();
}

/// The report is for the server, and in English whatever the player's language.
std::string logLine(const ByUnitType& counts, const std::string& fate) {
    std::vector<std::string> parts;
    for (const auto& [type, count] : counts)
        parts.push_back(std::to_string(count) + " " + (count == 1 ? nameOfUnitType(type) : Units::PluralName(type)));
    // The verb is singular only for one unit of one type: "1 Sniper was lost.", but "2 Snipers
    // were lost." and "1 Sniper, 1 Rifleman were lost."
    const bool isOne = counts.size() == 1 && counts.begin()->second == 1;
    return platform::join(parts, ", ") + (isOne ? " was " : " were ") + fate + ".";
}

} // namespace

void AttackLogger::StartLogging() {
    // Without this check a second start would set the timer anew and shift its rhythm.
    if (!IsLogging())
        _timer.every(_updateDelay, [this] { Update(); });
    _startTimestamp = GLOBAL::Timestamp();
}

void AttackLogger::StopLogging() {
    // The last lines must be written before the start timestamp is zeroed, since elapsed()
    // subtracts it.
    if (IsLogging())
        Update();
    _timer.stop();
    _startTimestamp = 0;
}

void AttackLogger::RegisterUnitsDeploy(int type, int count) {
    _account.deployed.add(type, count);
}

void AttackLogger::RegisterUnitDeath(bool attacker, int type) {
    (attacker ? _account.killedAttackers : _account.killedDefenders).add(type, 1);
}

void AttackLogger::RegisterBuildingDamage(int buildingId, std::string text) {
    _account.buildingsLog[buildingId] = {elapsed(), std::move(text)};
}

std::vector<AttackLogItem> AttackLogger::GetLog() const {
    std::vector<AttackLogItem> log = _account.deployLog;
    log.insert(log.end(), _account.unitLog.begin(), _account.unitLog.end());
    for (const auto& [id, item] : _account.buildingsLog)
        log.push_back(item);
    // Being stable, the sort keeps the order of insertion within a second: deployments, then
    // deaths, then buildings.
    std::ranges::stable_sort(log, {}, &AttackLogItem::TimeStamp);
    return log;
}

platform::Json AttackLogger::GetSummary() const {
    platform::Json summary{{"attack", platform::Json::object()}, {"defend", platform::Json::object()}};
    const ByUnitType& lost = _account.killedAttackers.total;
    // The deployed types lead here, so one that lost nobody still appears, with 0 dead.
    for (const auto& [type, count] : _account.deployed.total)
        summary["attack"][nameOfUnitType(type)] = {{"deploy", count},
                                                   {"dead", lost.contains(type) ? lost.at(type) : 0}};
    for (const auto& [type, count] : _account.killedDefenders.total)
        summary["defend"][nameOfUnitType(type)] = {{"dead", count}};
    return summary;
}

void AttackLogger::Update() {
    const auto write = [this](Tally& tally, const std::string& fate, std::vector<AttackLogItem>& log) {
        // The exchange empties the recent counts while the line is built from the old ones, so no
        // unit is told twice. Quiet ticks write nothing.
        if (!tally.recent.empty())
            log.push_back({elapsed(), logLine(std::exchange(tally.recent, {}), fate)});
    };
    write(_account.deployed, "deployed", _account.deployLog);
    write(_account.killedAttackers, "lost", _account.unitLog);
    write(_account.killedDefenders, "killed", _account.unitLog);
}

int AttackLogger::elapsed() const {
    return int(GLOBAL::Timestamp() - _startTimestamp);
}

void AttackLogger::Tally::add(int type, int count) {
    recent[type] += count;
    total[type] += count;
}
