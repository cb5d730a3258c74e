#pragma once

namespace POPUPS {

/// Heals the defenders and congratulates, from level 3 on.
void DisplayLevelUp(int level);

} // namespace POPUPS
