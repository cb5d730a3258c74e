#pragma once

#include "platform/foundation/Geometry.h"

namespace server {

class Player;

/// The open ground between the veteran's barracks and war factory, on the grid.
constexpr platform::Rect veteranParadeGround{-130, 280, 260, 300};

/// Turns a newcomer's record into the veteran's: far into the game, with everything unlocked and something to see in
/// every window.
void makeVeteran(Player& player);

} // namespace server
