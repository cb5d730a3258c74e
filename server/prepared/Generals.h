#pragma once

namespace server {

class Player;

/// Replaces the generals of a prepared commander with those of its level. Between equal generals the defender has the
/// edge, so they lag far behind a player's: the first is posted at level 12, and is weaker than a player's first.
void appointGenerals(Player& commander);

} // namespace server
