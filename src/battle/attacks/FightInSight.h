#pragma once

namespace ATTACK {

/// Once a second: when the player's troops have been off the middle of the screen for a while, the view goes after them.
/// Whoever moves it himself is left to look where he likes for as long.
void keepFightInSight();

} // namespace ATTACK
