/*
 * Derives figures for a whole base from a flat list of its buildings: counts, storage caps, base
 * value, factory productivity and the centre's capacities. A record is first reduced to a
 * StandingBuilding, and the other functions only read such values or plain numbers and keep no
 * state.
 */
#include "base/rules/Yard.h"

#include "buildings/rules/BuildingCatalogue.h"
#include "buildings/rules/BuildingRecord.h"
#include "platform/foundation/Numbers.h"

#include <cmath>

using namespace platform;

namespace {

constexpr std::int64_t capWithoutStorages = 10'000;
constexpr int costPerValue = 10;
constexpr int leastProductivity = 25, fullProductivity = 100;

std::int64_t capFrom(Yard yard, BuildingType storage, double packing) {
    const ByLevel<int>& capacity = BuildingCatalogue::of(storage).capacity;
    std::int64_t cap = capWithoutStorages;
    for (const StandingBuilding& building : yard) {
        if (building.type == storage && !building.isBeingBuilt && building.level > 0)
            cap += capacity.at(building.level);
    }
    // The factor applies to the basic 10,000 as well: with one store of 5,000 and a packing of 1.5
    // the cap is 22,500.
    return wholePart(std::ceil(double(cap) * packing));
}

std::int64_t costOfPresentLevel(const StandingBuilding& building) {
    const BuildingProps* props = BuildingCatalogue::find(building.type);
    if (!props || building.isBeingBuilt || props->type == BuildingKind::Wall || props->type == BuildingKind::Trap)
        return 0;
    // Costs are looked up by the level they start from, so a level 3 building is valued by the
    // step from 2 to 3 alone, not by the sum of all steps.
    const BuildingCost* cost = props->costFrom(std::max(building.level, 1) - 1);
    return cost ? cost->time + cost->r1 + cost->r2 : 0;
}

} // namespace

StandingBuilding StandingBuilding::of(const BuildingRecord& record) {
    // Only a building under construction may keep level 0; a finished one is raised to at least 1.
    return {record.t, record.cB > 0 ? record.l : std::max(record.l, 1), record.cB > 0, record.cU > 0};
}

int countIn(Yard yard, BuildingType type, int lowestLevel) {
    return static_cast<int>(std::ranges::count_if(
        yard, [&](const StandingBuilding& building) { return building.type == type && building.level >= lowestLevel; }));
}

int commandCentreLevel(Yard yard) {
    // Searches from the back, so the last centre in the yard decides if there are several.
    const auto centre = std::find_if(yard.rbegin(), yard.rend(), [](const StandingBuilding& building) {
        return building.type == BuildingType::CommandCentre;
    });
    return centre == yard.rend() ? 0 : centre->level;
}

MetalAndOil storageCaps(Yard yard, double packing) {
    return {capFrom(yard, BuildingType::MetalStorage, packing), capFrom(yard, BuildingType::OilStorage, packing)};
}

std::int64_t baseValueOf(Yard yard) {
    std::int64_t cost = 0;
    for (const StandingBuilding& building : yard)
        cost += costOfPresentLevel(building);
    return (cost + costPerValue - 1) / costPerValue;
}

int CalcProductivity(int powerUsage, int powerProduction) {
    // Also catches a usage of 0 before the division below. With a usage of 200, a production of
    // 120 gives 60, while 20 would give 10 and is raised to 25.
    if (powerProduction >= powerUsage)
        return fullProductivity;
    return std::max(wholePartInt(double(fullProductivity) / powerUsage * powerProduction), leastProductivity);
}

int capacityAt(int centreLevel, CapacityKind kind) {
    const BuildingProps& centre = BuildingCatalogue::of(BuildingType::CommandCentre);
    // The order must match the enumerators of CapacityKind, whose value is the index here.
    const ByLevel<int>* byKind[] = {&centre.storage, &centre.storageAir, &centre.deployCap};
    const ByLevel<int>& capacity = *byKind[static_cast<int>(kind)];
    return centreLevel >= 1 && centreLevel <= capacity.levels() ? capacity.at(centreLevel) : 0;
}
