#pragma once

#include "core/Records.h"

#include <cstdint>

/// The drill that the player has put together.
struct DrillRecord {
    ByUnitType queue;
    int musk = 0;  ///< energy
    int angle = 0; ///< from which the wave comes
};

/// The drill bar's energy, and the drill that the player puts together. Drills are practice waves against the own base.
namespace GOGOBAR {

/// An angle or an energy of 0 leaves the one that is held.
void Setup(const DrillRecord& saved);
DrillRecord Export();
/// Once a second. True while the energy is not full.
bool Tick();
/// Reads the drill bar's level anew, and refreshes the window.
void Update();

void Show();
bool IsOpen();

/// The queue may cost more than the energy that there is, but not more than the bar can hold.
void UnitAdd(int type);
void UnitRemove(int type);
int UnitCount(int type);
void Clear();
void AttackAngle(int degrees);
std::int64_t attackCost();
/// All the energy that is missing, for credits.
void Buy();
int GetFillCost();
void Fill();

inline ByUnitType _queue; ///< the units that the drill is to send
inline int _attackAngle = 0;
inline int _musk = 0; ///< energy
inline int _muskLimit = 1000;

inline int _replenishRate = 0;

inline bool canBuy() {
    return _musk < _muskLimit && _replenishRate > 0;
}

} // namespace GOGOBAR
