#pragma once

#include "buildings/rules/BuildingRecord.h"

#include <vector>

/// Of metal, and of oil.
constexpr int starterStock = 2000;

/// The buildings that every player begins with, by rising id. The tutorial's raid and camera count on their places.
std::vector<BuildingRecord> starterBuildings();
