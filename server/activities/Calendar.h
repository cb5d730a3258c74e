#pragma once

#include "features/activities/rules/ActivityRules.h"

// When the timed activities run. Some run all month long; the others take turns, from Monday to Monday.
namespace wire {
class RseLoad;
}

namespace server {

class Player;

bool isRunning(const Player& player, ActivityType type);
/// Whether the player has begun what can be finished even after the activity has ended.
bool hasPlaysLeft(const Player& player, ActivityType type);

/// Those that run, those that have ended before the player could finish, and on the last day of a week those of the
/// next.
void listActivities(const Player& player, wire::RseLoad& answer);

std::int64_t startOfWeek(std::int64_t moment);
std::int64_t startOfMonth(std::int64_t moment);

} // namespace server
