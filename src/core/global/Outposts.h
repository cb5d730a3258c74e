#pragma once

#include "platform/foundation/Geometry.h"

#include <cstdint>
#include <vector>

/// The advanced world map, on which a player has outposts.
namespace GLOBAL {

inline int _advancedMap = 0; ///< 1 once the base stands on the advanced world map
inline std::vector<platform::Point> _mapOutpost;
inline std::int64_t _outpostCapacity = 0; ///< what each outpost adds to both caps

} // namespace GLOBAL
