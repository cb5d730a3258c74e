#pragma once

#include "core/Records.h"
#include "platform/foundation/Json.h"
#include "platform/time/Clock.h"

struct AttackLogItem {
    int TimeStamp = 0; ///< seconds since logging began
    std::string Message;

    bool operator==(const AttackLogItem&) const = default;
};

/// The running account of an attack, for its report: who was deployed, who fell, and what became of the buildings.
/// While it is logging, the counts of each second become lines such as "2 Riflemen, 1 Sniper were deployed."
class AttackLogger {
public:
    static constexpr platform::Duration MIN_UPDATE_DELAY = std::chrono::milliseconds(20);

    /// A second start keeps the rhythm, but counts the seconds anew.
    void StartLogging();
    /// Writes the lines of the unfinished second.
    void StopLogging();
    bool IsLogging() const { return _timer.isRunning(); }
    /// Forgets all lines and counts.
    void Clear() { _account = {}; }

    platform::Duration UpdateDelay() const { return _updateDelay; }
    /// Holds from the next start.
    void setUpdateDelay(platform::Duration delay) { _updateDelay = std::max(delay, MIN_UPDATE_DELAY); }

    void RegisterUnitsDeploy(int type, int count = 1);
    void RegisterUnitDeath(bool attacker, int type);
    /// Takes the place of that building's earlier line.
    void RegisterBuildingDamage(int buildingId, std::string text);

    /// All lines, the earliest first.
    std::vector<AttackLogItem> GetLog() const;
    /// `{"attack": {name: {"deploy": 3, "dead": 1}}, "defend": {name: {"dead": 2}}}`
    platform::Json GetSummary() const;

private:
    struct Tally {
        ByUnitType recent; ///< not yet in a line
        ByUnitType total;

        void add(int type, int count);
    };
    struct Account {
        Tally deployed, killedAttackers, killedDefenders;
        std::vector<AttackLogItem> deployLog, unitLog;
        std::map<int, AttackLogItem> buildingsLog;
    };

    void Update();
    int elapsed() const;

    Account _account;
    std::int64_t _startTimestamp = 0;
    platform::Duration _updateDelay = std::chrono::seconds(1);
    platform::Timer _timer;
};
