#pragma once

#include "base/rules/Resource.h"
#include "buildings/rules/BuildingType.h"

#include <span>

struct BuildingRecord;
enum class CapacityKind;

/// As much of a building as the rules of a whole base need to know.
struct StandingBuilding {
    BuildingType type = BuildingType::None;
    int level = 1; ///< 0 while it is first being built
    bool isBeingBuilt = false;
    bool isBeingUpgraded = false;

    static StandingBuilding of(const BuildingRecord& record);
};

/// All buildings of a base but its scrap heaps.
using Yard = std::span<const StandingBuilding>;

/// Finished or not.
int countIn(Yard yard, BuildingType type, int lowestLevel = 0);
/// 0 without one.
int commandCentreLevel(Yard yard);

// ---- What the buildings hold, and are worth ----

/// `packing` is the factor that the store's resource compression gives.
MetalAndOil storageCaps(Yard yard, double packing = 1);
/// A tenth of the metal, oil and seconds that the present level of each building has taken. Walls, mines and what is
/// still being built count for nothing.
std::int64_t baseValueOf(Yard yard);
/// The percentage at which the factories work: from 25 to 100.
int CalcProductivity(int powerUsage, int powerProduction);

// ---- What the command centre allows ----

/// Before any bonus; 0 for a level that a command centre cannot have.
int capacityAt(int centreLevel, CapacityKind kind);
