#pragma once

namespace server {

class Player;

/// Puts a newcomer's record at the tutorial's first step, with the defenders who are to beat its raid.
void beginTutorial(Player& player);

} // namespace server
