#pragma once

#include "buildings/rules/BuildingCatalogue.h"

/// The rows of the catalogue, one file a family, and the shorthand in which they are written.
namespace CatalogueRows {

std::vector<BuildingProps> economy();
std::vector<BuildingProps> army();
std::vector<BuildingProps> defence();
/// Those of which no building is made.
std::vector<BuildingProps> unbuilt();

struct Price {
    std::int64_t metal = 0;
    std::int64_t oil = 0;
};

struct Step {
    Price price;
    int seconds = 0;
    int centre = 0; ///< the level of the command centre that it needs; 0 for none
};

using Costs = std::vector<BuildingCost>;

Costs steps(const std::vector<Step>& steps);
/// Each level costs `growth` times the one before, rounded to three leading digits.
Costs rising(Price first, double growth, const std::vector<int>& seconds, const std::vector<int>& centres);
/// The first steps also need another building, at these levels.
Costs alsoNeeding(BuildingType type, const std::vector<int>& levels, Costs costs);
Costs withMetalAndOilSwapped(Costs costs);

/// Each level has `growth` times the hit points of the one before, rounded like prices.
ByLevel<int> risingHp(int first, double growth, int levels);
/// The same but for `range` and `damage`; the splash widens by `splashStep` a level.
ByLevel<TowerStats> towerStats(TowerStats first, const std::vector<int>& ranges, const std::vector<int>& damages,
                               int splashStep = 0);

/// Units would rather not cross its rim, and hardly ever the rest.
BuildingGround plot(double width, double height, int rimCost = 10);

inline const ByLevel<int> worksRepairTimes{30, 50, 100, 200, 300, 420, 480, 540, 600, 600};
inline const ByLevel<int> towerRepairTimes{300, 360, 420, 480, 540, 570, 600, 600, 600, 600};
inline const std::vector<int> twoLevelsPerCentre{1, 1, 2, 2, 3, 3, 4, 4, 5, 5};

} // namespace CatalogueRows
