#pragma once

#include "features/defence/rules/DrawingRules.h"

#include <set>

// The drawings on a player's towers.

namespace server {

class Player;

DrawingTables drawingTables();

/// By their ids.
std::set<int> towersWithDrawings(const Player& player);
DrawingSet drawingSetOf(const Player& player, int towerId);
/// Their share of the player's fight points.
int pointsOfDrawings(const Player& player);

} // namespace server
