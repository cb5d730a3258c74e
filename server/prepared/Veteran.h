#pragma once

namespace server {

class Player;

/// Turns a newcomer's record into the veteran's: far into the game, with everything unlocked and something to see in
/// every window.
void makeVeteran(Player& player);

} // namespace server
