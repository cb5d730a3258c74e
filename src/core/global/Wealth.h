#pragma once

#include "core/Records.h"

#include <cstdint>

/// While a save is built: what is open joins what earlier saves have carried without an answer.
void foldInto(ResourceDelta& saved, ResourceDelta& open);

/// The player's stores and credits, kept while other bases are on the map.
namespace GLOBAL {

inline Resources _resources;
inline std::int64_t _credits = 0;
inline ResourceDelta _attackersDeltaResources;      ///< not yet in a save
inline ResourceDelta _savedAttackersDeltaResources; ///< in a save that is not yet answered
void SaveAttackersDeltaResources();
void CleanAttackersDeltaResources();

} // namespace GLOBAL
