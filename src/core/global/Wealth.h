#pragma once

#include "core/Records.h"

#include <cstdint>

/// When a save goes out, what has changed since the last one joins what still waits for an answer.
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
inline ResourceDelta _attackersDeltaResources;      ///< since the last save
inline ResourceDelta _savedAttackersDeltaResources; ///< before a save that is not yet answered
void SaveAttackersDeltaResources();
void CleanAttackersDeltaResources();

} // namespace GLOBAL
