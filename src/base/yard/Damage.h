#pragma once

#include "base/rules/Resource.h"

#include <cstdint>

struct RepairFigures {
    int buildingsDamaged = 0;    ///< and not yet under repair
    std::int64_t time = 0;       ///< the seconds of all repairs that take more than five minutes
    std::int64_t timeSaving = 0; ///< the seconds of the longest
    std::int64_t cost = 0;       ///< credits for `time`
    int percentHealth = 0;       ///< of all but walls
};

/// Damage, repairs and loot.
namespace BASE {

bool IsRepairing();
bool IsUnharmed();
int GetPercentDamaged();
int getCommanCenterDamamge();
RepairFigures CostToRepair();
void StartRepairs();
void CompleteRepairs();
/// What an attacker would get by destroying all that stands on the viewed base.
MetalAndOil getTotalTookResource();

} // namespace BASE

namespace POPUPS {

/// The player has paid for all repairs on coming home, and the computer plans no attack on the base in this run.
inline bool _repairedInstantly = false;
inline bool _showedWhatsNew = false; ///< the player has been shown what is new in the game

} // namespace POPUPS
