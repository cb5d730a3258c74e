#pragma once

namespace server {

class Player;

/// The stage from which the tutorial counts as played.
constexpr int tutorialCompleted = 120;

/// Gives an empty record all that a player begins with.
void makeNewcomer(Player& player);

} // namespace server
