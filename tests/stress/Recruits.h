#pragma once

namespace server {
class Player;
}

/// Replaces the research and the army outside the bunkers with what a player of this level has: all housing is taken by
/// those who fight best for it.
void trainArmy(server::Player& player);
