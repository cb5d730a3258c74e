#pragma once

#include "base/rules/Resource.h"
#include "platform/foundation/Geometry.h"

#include <cstdint>

/// The loot of the attack, and the tax that is taken off it.
namespace ATTACK {

/// What the attacker has taken at a point of the map. `BuildingBase::TakeLoot` has taken the tax off it.
void Loot(Resource resource, std::int64_t amount, platform::Point place);
void SaveDeltaLoot();
void CleanLoot();

inline MetalAndOil _loot;     ///< all that was taken, whether or not the stores hold it
inline MetalAndOil _keptLoot; ///< what they had room for
// For the books only, like a `ResourceDelta`:
inline MetalAndOil _deltaLoot;      ///< credited since the last save
inline MetalAndOil _savedDeltaLoot; ///< credited before a save that is not yet answered

} // namespace ATTACK

namespace GLOBAL {

inline int resTax = 0;  ///< loot is reduced by so many percent
inline int techTax = 0; ///< no tax: per mille that are added to the loot ratio of one half

} // namespace GLOBAL
