#pragma once

namespace server {

class Player;

/// Replaces the generals of a prepared commander with those of its level. They lag behind what a player may have.
void appointGenerals(Player& commander);

} // namespace server
