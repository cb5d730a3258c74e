#pragma once

#include "battle/drills/Raids.h"
#include "battle/units/Unit.h"

#include <cstdint>
#include <optional>

/// Units of one type that appear together around a point of the map.
struct WaveGroup {
    platform::Point at;
    double size = 0; ///< the width of the drop zone, on the grid
    int type = 0;
    int count = 0;
    Side side = Side::Attacker;
    Unit::Flag flag = Unit::FLAG_NORMAL;
};

/// The wave spawner, and the computer's raids on the own base. Their history is kept and saved, but nothing drives
/// their cycle: no raid comes until somebody calls `Tick` each second and `ActivateQueue` for a queued one.
class WMATTACK {
public:
    /// Each unit walks to a spot of its own; the same point and size always give the same spots.
    static void SpawnB(const WaveGroup& group);

    // ---- The history ----

    static void Setup(const std::optional<RaidHistory>& saved);
    static std::optional<RaidHistory> Export() { return _history; }
    /// Drops a queued raid, and plans the next one anew.
    static void ResetAttacks();

    // ---- The cycle (RaidCycle.cpp) ----

    static void Tick();
    /// Seconds from the warning to the raid.
    static int GetWarningTime() { return Raids::warningTime; }
    /// It is a matter of time alone: the player sees nothing of it.
    static void ShowWarning() {}
    enum class Warning { Given, None };
    static void ActivateQueue(Warning warning);
    /// All groups of that raid at once, each from any side.
    static void NPCAttack(int raid);

    static inline bool _inProgress = false;

private:
    static void SetNextAttackTime(std::int64_t from);
    static bool isProtected();
    static bool isTimeToQueue();
    static void Queue();
    static void SendAttack();
    static void UpdateAttack();
    static void spawnDueGroup();
    static void CleanUp();

    static inline std::optional<RaidHistory> _history;
    static inline bool _enabled = false;    ///< at home, after the tutorial
    static inline bool _firstSpawn = false; ///< the view turns to the raid's first group
};
