#pragma once

#include <vector>

namespace server {
class Player;
}

/// Replaces the research and the army outside the bunkers with what a player of this level has: all housing is taken by
/// those who fight best for it.
void trainArmy(server::Player& player);
/// These types in turn, until there is room for none.
void house(server::Player& player, const std::vector<int>& arms);
