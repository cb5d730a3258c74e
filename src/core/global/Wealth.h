#pragma once

#include "core/Records.h"

#include <cstdint>

/// While a save is built: what is open joins what earlier saves have carried without an answer.
void foldInto(ResourceDelta& saved, ResourceDelta& open);

/// What lies in the base on the map: at home the player's own. `base/yard/Stock.h` changes it.
namespace BASE {

inline Resources _resources;
inline std::int64_t _credits = 0; ///< always the player's: they can be spent on any base

} // namespace BASE

/// The player's stores and credits, kept while other bases are on the map. At home they may lag behind.
namespace GLOBAL {

inline Resources _resources;
inline std::int64_t _credits = 0;
inline ResourceDelta _attackersDeltaResources;      ///< not yet in a save
inline ResourceDelta _savedAttackersDeltaResources; ///< in a save that is not yet answered
void SaveAttackersDeltaResources();
void CleanAttackersDeltaResources();

} // namespace GLOBAL
