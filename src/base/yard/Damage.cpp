/*
 * Works out damage, repair figures and possible loot from the buildings' hit points and stocks,
 * and starts or completes repairs. Nothing is cached: each call walks the shared maps anew. The
 * overall damage and the two yes-or-no questions go by `_buildingsMain`, while repairs, their cost
 * and the loot go by `_buildingsAll`, walls included.
 */
#include "base/yard/Damage.h"

#include "base/yard/Buildings.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/paths/PathCosts.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "features/store/StorePrices.h"
#include "platform/foundation/Numbers.h"

#include <ranges>

using namespace platform;

namespace {

struct HitPoints {
    double left = 0;
    double full = 0;

    void add(const BuildingBase& building) {
        left += building._hp;
        full += building._hpMax;
    }
    // An empty sum counts as wholly lost, which also avoids dividing by zero. With 150 of 200
    // points left the result is 25; with 199 it is 0, so 0 does not prove that nothing is damaged.
    int percentLost() const { return left <= 0 ? 100 : wholePartInt(100 - 100 * left / full); }
    int percentLeft() const { return wholePartInt(100 * left / full); }
};

bool isDamaged(const std::shared_ptr<BuildingBase>& building) {
    return building->_hp < building->_hpMax;
}

/// A power plant in overdrive wears itself out on purpose.
bool needsRepair(const std::shared_ptr<BuildingBase>& building) {
    return isDamaged(building) && !building->isOverdriven();
}

bool holdsStockOf(const BuildingBase& building, Resource resource) {
    const BuildingType storage = resource == Resource::Metal ? BuildingType::MetalStorage : BuildingType::OilStorage;
    // The command centre holds both resources, so it gives a share in either forecast.
    return building._type == storage || building._type == BuildingType::CommandCentre;
}

/// Each storage gives its share of what those before it have left.
std::int64_t forecastLoot(Resource resource) {
    std::int64_t stock = amountOf(BASE::_resources, resource);
    std::int64_t total = 0;
    for (const auto& building : BASE::_buildingsAll | std::views::values) {
        if (building->_destroyed)
            continue;
        std::int64_t loot = 0;
        // The loot is taken off the stock before the next storage is asked. At a share of a tenth,
        // a stock of 1000 gives 100 and then 90, so the order of ids matters.
        if (holdsStockOf(*building, resource))
            stock -= loot =
                wholePart(double(stock) * BuildingRules::storageLootShare(building->_type, GLOBAL::techTax));
        else if (const auto* harvester = building->as<BuildingResource>();
                 harvester && harvester->resource() == resource)
            loot = BuildingRules::harvesterLoot(harvester->_stored);
        // The limit applies to each building by itself, and before the tax.
        total +=
            BuildingRules::lootAfterTax(std::clamp<std::int64_t>(loot, 0, BuildingRules::mostLoot), GLOBAL::resTax);
    }
    return total;
}

} // namespace

bool BASE::IsRepairing() {
    return std::ranges::any_of(_buildingsMain | std::views::values, needsRepair);
}

bool BASE::IsUnharmed() {
    return std::ranges::none_of(_buildingsMain | std::views::values, isDamaged);
}

int BASE::GetPercentDamaged() {
    HitPoints sum;
    for (const auto& building : _buildingsMain | std::views::values)
        sum.add(*building);
    return sum.percentLost();
}

int BASE::getCommanCenterDamamge() {
    HitPoints first;
    // Without a command centre the sum stays empty, and the damage is 100.
    if (const auto centres = getBuildingsByType(BuildingType::CommandCentre); !centres.empty())
        first.add(*centres.front());
    return first.percentLost();
}

RepairFigures BASE::CostToRepair() {
    RepairFigures figures;
    HitPoints withoutWalls;
    for (const auto& building : _buildingsAll | std::views::values) {
        // Repairs under way are left out of this count, but their seconds still enter the time and
        // the price below.
        if (needsRepair(building) && !building->_repairing)
            ++figures.buildingsDamaged;
        const int seconds =
            BuildingRules::repairSeconds(building->_buildingProps, building->_lvl, building->_hp, building->_hpMax);
        figures.time += BuildingRules::pricedRepairSeconds(seconds);
        // The sum sets the price, the longest the wait. Repairs of 200, 400 and 1000 seconds give
        // a `time` of 1400, as the short one is free, and a `timeSaving` of 1000.
        figures.timeSaving = std::max<std::int64_t>(figures.timeSaving, seconds);
        if (building->_class != BuildingKind::Wall)
            withoutWalls.add(*building);
    }
    figures.cost = STORE::TimeToCredits(figures.time, STORE::ShortTimes::Priced);
    figures.percentHealth = withoutWalls.percentLeft();
    return figures;
}

void BASE::StartRepairs() {
    for (const auto& building : _buildingsAll | std::views::values) {
        if (needsRepair(building) && !building->_repairing)
            building->Repair();
    }
}

void BASE::CompleteRepairs() {
    for (const auto& building : _buildingsAll | std::views::values) {
        if (!needsRepair(building))
            continue;
        // Costs on the grid are renewed after the building is whole again, and the path costs
        // once, after the loop. Repairs under way are completed too.
        building->Repaired();
        building->GridCost();
    }
    PATHING::ResetBuildingCost();
}

MetalAndOil BASE::getTotalTookResource() {
    if (isHome())
        return {};
    return {forecastLoot(Resource::Metal), forecastLoot(Resource::Oil)};
}
