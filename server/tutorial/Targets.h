#pragma once
// The targets of a player's first week. Whatever they count is told here by the feature in which it happens.

#include "features/tutorial/rules/TargetDay.h"

#include <cstdint>

namespace server {

class Player;

/// Counts for the targets of the player's present day.
void countForTargets(Player& player, TargetType type, std::int64_t amount = 1);

const FreshTargetConfig& targetConfig();
/// 1 for the first 24 hours of the account.
int dayOfService(const Player& player);
bool areTargetsOver(const Player& player);

/// For a day that the programme has.
TargetDay targetsOf(const Player& player, int day);
void keepProgress(Player& player, int day, const DayProgress& progress);

} // namespace server
