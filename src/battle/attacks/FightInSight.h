#pragma once

namespace ATTACK {

/// Once a second: after a while without any of the player's troops on the screen, the view goes to the nearest of them.
/// Whoever moves it himself is left to look where he likes for as long.
void keepFightInSight();

} // namespace ATTACK
