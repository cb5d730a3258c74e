#pragma once

#include "base/rules/Level.h"

#include <cstdint>

/// What the base is worth, and the player's level that follows from it.
namespace BASE {

/// The value of what stands now. `_baseValue` rises to it and never falls.
std::int64_t CalcBaseValue();
/// The level that value and points make of the base on the map. Asking changes nothing.
LevelRecord levelNow();
/// The same every second, and at home what follows from it: a newly reached level is announced
/// (`ViewControl::NEWLEVEL`), saved, and kept as the player's.
LevelRecord BaseLevel();
/// The server's word on a base that is still to come.
void takeLevel(int level);
/// The base stands: it is of the level that it has, and nobody hears of it as new.
void settleLevel();
inline int _baseLevel = 0; ///< only these write it
inline std::int64_t _baseValue = 0, _basePoints = 0;
inline void PointsAdd(std::int64_t points) {
    _basePoints += points;
}
inline bool levelupFlag = false; ///< the gift window clears it
/// As the server last reported them.
inline int _tmpLevel = 0;
inline std::int64_t _tmpBaseValue = 0, _tmpBasePoint = 0;

} // namespace BASE
