#pragma once

/// A new level, and what it opens.
namespace POPUPS {

/// Heals the defenders and congratulates, from level 3 on.
void DisplayLevelUp(int level);
/// The same for a player who comes home, if he has not heard of that level.
void DisplayLevelReachedAway(int level);

} // namespace POPUPS
