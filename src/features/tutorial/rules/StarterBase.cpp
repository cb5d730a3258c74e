/*
 * Lists the buildings of a new base, six written out one by one and then twenty pieces of wall,
 * with ids that match their places in the list.
 */
#include "features/tutorial/rules/StarterBase.h"

std::vector<BuildingRecord> starterBuildings() {
    using enum BuildingType;
    constexpr int waitingToBeCollected = 1500;
    // The order matters, since it decides which wall gets which id.
    constexpr std::pair<int, int> walls[] = {
        {340, -140},  {340, -120},  {-140, -120}, {-140, -140}, {-140, -160}, {-140, -180}, {-140, -200},
        {-140, -220}, {-120, -220}, {-100, -220}, {-80, -220},  {-60, -220},  {35, 175},    {340, -100},
        {-95, 175},   {-75, 175},   {-5, 175},    {-15, 195},   {15, 175},    {-65, 195},
    };

    std::vector<BuildingRecord> buildings{
        {.t = CommandCentre, .id = 0, .X = -95, .Y = 15},
        {.t = MetalFactory, .id = 1, .X = 165, .Y = -105, .st = waitingToBeCollected},
        {.t = OilPump, .id = 2, .X = 45, .Y = -105, .st = waitingToBeCollected},
        {.t = PowerPlant, .id = 3, .X = -110, .Y = -190},
        {.t = Barracks, .id = 4, .X = 75, .Y = 15, .rally = platform::Point{187, 193}},
        {.t = WarRoom, .id = 5, .X = 135, .Y = -245},
    };
    // The size is read before the wall is added, so the first wall gets id 6 and the last id 25.
    for (const auto& [x, y] : walls)
        buildings.push_back({.t = Wall, .id = int(buildings.size()), .X = x, .Y = y});
    return buildings;
}
