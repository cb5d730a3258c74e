#pragma once

namespace server {

class Player;

/// Line-ups and battle techs that suit the level of a commander. One without a weapon centre gets none.
void armCommander(Player& commander);

} // namespace server
