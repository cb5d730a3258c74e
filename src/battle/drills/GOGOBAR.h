#pragma once

#include "core/DialogOptions.h"
#include "core/Records.h"

/// The drill that the player has put together.
struct DrillRecord {
    ByUnitType queue;
    int musk = 0;  ///< energy
    int angle = 0; ///< from which the wave comes
};

/// Drills: practice waves against the own base, paid for with the drill bar's energy. Nothing of their battle is saved;
/// afterwards the base is loaded as it was.
class GOGOBAR {
public:
    // ---- Energy and queue (GOGOBAR.cpp) ----

    /// An angle or an energy of 0 leaves the one that is held.
    static void Setup(const DrillRecord& saved);
    static DrillRecord Export();
    /// Once a second. True while the energy is not full.
    static bool Tick();
    /// Reads the drill bar's level anew, and refreshes the window.
    static void Update();

    static void Show();
    static bool IsOpen();

    /// The queue may cost more than the energy that there is, but not more than the bar can hold.
    static bool canAdd(int type);
    static void UnitAdd(int type);
    static void UnitRemove(int type);
    static int UnitCount(int type);
    static void Clear();
    static void AttackAngle(int degrees);
    static std::int64_t attackCost();

    static bool canBuy() { return _musk < _muskLimit && _replenishRate > 0; }
    /// All the energy that is missing, for credits.
    static void Buy();
    static int GetFillCost();
    static void Fill();

    static inline ByUnitType _queue; ///< the units that the drill is to send
    static inline int _attackAngle = 0;
    static inline int _musk = 0; ///< energy
    static inline int _muskLimit = 1000;

    // ---- The drill itself (DrillRun.cpp) ----

    static bool canSend() { return attackCost() > 0 && attackCost() <= _musk && !YanxiMode; }
    /// `then` runs before the countdown begins, if it does.
    static void Send(const Action& then = {});
    /// The remaining attackers fall.
    static void End();
    /// With every base load: whatever drill there was is over.
    static void resetYanxiMode();

    static inline bool _attacking = false;  ///< counting down or running
    static inline bool _attackOver = false; ///< ended, and its pop-up is due
    static inline bool YanxiMode = false;   ///< from the launch until the base is loaded again

private:
    static void sendBegin();
    static void runDrill();
    static void countDown();
    static void spawnQueue();
    static void tellOfEnd();
    static void EndB();

    static inline int _replenishRate = 0;
    static inline int _attPrep = 0; ///< seconds until the wave comes
};
