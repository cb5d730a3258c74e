#pragma once

#include <cstdint>

/// What owned store items do, worked out anew every second.
namespace GLOBAL {

inline std::int64_t _hatcheryOverdrive = 0; ///< seconds left of faster production
inline int _hatcheryOverdrivePower = 0;
inline std::int64_t _harvesterOverdrive = 0; ///< when faster harvest ends, by the game clock
inline int _harvesterOverdrivePower = 0;
inline std::int64_t _lockerOverdrive = 0; ///< seconds left of faster research
inline double _buildTime = 1;             ///< factor of upgrade times
inline double _upgradePacking = 1;        ///< factor of resource caps

} // namespace GLOBAL
