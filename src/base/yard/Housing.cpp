/*
 * Adds up how much room units take and how much the base offers for them. Each sum walks the units
 * on the map, the soldiers in bunkers or the orders at producers, and weighs every unit by its
 * storage figure. Capacities start from the command centre's level and add the bonuses of rank and
 * VIP standing. Nothing is kept between calls, so an answer holds only for the moment of asking.
 */
#include "base/yard/Housing.h"

#include "base/yard/Buildings.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/Bunker.h"
#include "features/ranks/RankRecords.h"
#include "features/store/VIPManager.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

// Drones and workers weigh 0, so the sums below may pass them in without sorting them out first.
int housingOf(int unitType) {
    const bool livesElsewhere = unitType == Units::UNIT_DRONE || unitType == Units::UNIT_WORKER;
    return livesElsewhere ? 0 : wholePartInt(Units::GetProperty(unitType, UnitStat::Storage));
}

// Attackers are dropped before the predicate is asked, so it need not test for them.
int housingOfDefenders(const auto& counts) {
    int housing = 0;
    for (const auto& unit : Units::_units) {
        if (!unit->_attacker && counts(*unit))
            housing += housingOf(unit->_type);
    }
    return housing;
}

int housingInBunkers() {
    int housing = 0;
    for (const BuildingBase* bunker : BASE::getBuildingsByType(BuildingType::Bunker))
        for (const TroopRecord& soldier : bunker->as<Building22>()->troops())
            housing += housingOf(soldier.id);
    return housing;
}

// The unit in production counts beside the queue: at 10 a unit, one in the works and 3 queued make
// 40.
int housingOrderedAt(BuildingType producerType) {
    int housing = 0;
    for (const BuildingBase* building : BASE::getBuildingsByType(producerType)) {
        const BuildingProducer& producer = *building->as<BuildingProducer>();
        housing += housingOf(producer._inProduction);
        for (const auto& [type, count] : producer._monsterQueue)
            housing += housingOf(type) * count;
    }
    return housing;
}

int centreLevelAt(BASE::AtLevel level) {
    return commandCentreLevel(BASE::yard()) + (level == BASE::AtLevel::Next ? 1 : 0);
}

int capacityWithBonuses(CapacityKind kind, BASE::AtLevel level) {
    return capacityAt(centreLevelAt(level), kind) + MilitaryRankManager::getCapacityBuf(kind) +
           VIPManager::getInstance().getCapacityBuf(kind);
}

} // namespace

/// Aircraft at home are housed unseen.
int BASE::GetHousingUsed(Housing kind) {
    if (kind == Housing::Air)
        return housingOfDefenders([](const Unit& unit) { return !unit._visible; });
    return housingOfDefenders([](const Unit& unit) { return unit._visible; }) + housingInBunkers();
}

int BASE::GetHousingCapacity(Housing kind, AtLevel level) {
    return capacityWithBonuses(kind == Housing::Air ? CapacityKind::Air : CapacityKind::Ground, level);
}

int BASE::GetHousingSpace(Housing kind) {
    return GetHousingCapacity(kind) - GetHousingUsed(kind);
}

int BASE::GetTotalUnitsStorage() {
    // Group and flag decide here, not visibility as in GetHousingUsed, so the two totals can
    // differ even with nothing on order.
    const auto isOfGroundArmy = [](const Unit& unit) {
        return unit._group != Units::GROUP_AIR && unit._flag == Unit::FLAG_NORMAL;
    };
    return housingOfDefenders(isOfGroundArmy) + housingInBunkers() + housingOrderedAt(BuildingType::Barracks) +
           housingOrderedAt(BuildingType::WarFactory);
}

int BASE::GetAttackCapacity() {
    return capacityWithBonuses(CapacityKind::Attack, AtLevel::Present);
}

int BASE::GetDroneCount(AtLevel level) {
    // A centre of level 3 gives 2 + 2 * 3 = 8 drones, and 10 for the next level.
    return getBuildingsByType(BuildingType::CommandCentre).empty() ? 0 : 2 + 2 * centreLevelAt(level);
}
