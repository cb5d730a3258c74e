#pragma once

#include "buildings/rules/BuildingType.h"

#include <map>
#include <string>
#include <vector>

struct BuildingProps;

namespace server {

class Player;

/// A base as it is drawn on squared paper, its middle on the middle of the map. A square is 20 grid units, one wall.
/// A building fills as many squares with its letter as it needs; x runs to the right and y down, so on the screen the
/// first square is the far corner. Without expansions 54 by 44 squares lie inside the border.
///
///     C command centre 8     M metal factory 5     m metal storage 5     P power plant 7     # wall 1
///     W war room 7           O oil pump 5          o oil storage 5       J junkyard 8        * mine 1
///     B barracks 8           A academy 7           g gun turret 4        G golden gun 4      . nothing
///     F war factory 8        T tech centre 7       r mortar 4            p prism tower 4
///     R airfield 14 by 8     X weapon centre 7     b bunker 5            N mine factory 7    D drill bar 5
struct BasePlan {
    std::string_view drawing;
    int centreLevel = 1;
    /// How many levels a building is below the highest that this command centre allows.
    int lag = 0;
    /// Types that have levels of their own: one for each building in reading order, and then from the start again.
    std::map<BuildingType, std::vector<int>> levels;
};

/// Replaces the player's buildings. Throws `std::invalid_argument` if the drawing has a letter out of shape.
void layOut(Player& player, const BasePlan& plan);

/// What no player could have built, one line each: for the tests of prepared bases.
std::vector<std::string> faultsOfBase(const Player& player);

// ---- For code that draws plans ----

constexpr int squareSide = 20;
constexpr char emptySquare = '.';

std::vector<std::string> rowsOf(std::string_view drawing);
/// Throws for a type that has none.
char letterOf(BuildingType type);
/// Of a side of a footprint.
int squaresFor(double length);
int highestLevelUnder(const BuildingProps& props, int centreLevel);

} // namespace server
