// Which class a building of each type has.
#include "buildings/Buildings.h"

#include "buildings/kinds/BuildingLoot.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/BuildingStorage.h"
#include "buildings/kinds/BuildingTrap.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/GunTurret.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PowerPlant.h"
#include "buildings/kinds/PrismTower.h"
#include "buildings/kinds/Services.h"
#include "buildings/kinds/TownHall.h"
#include "buildings/kinds/Walls.h"
#include "buildings/kinds/WarRoom.h"

namespace {

// Each instance is a plain function with the same signature, so its address fits in the table
// below. The class must have a constructor without arguments, and that constructor names its own
// building type.
template <class Building>
std::shared_ptr<BuildingBase> makeBuilding() {
    return std::make_shared<Building>();
}

// A new building type needs a row here, or Buildings::make returns null for it. Nothing compares a
// row's type with the one that the class passes to its base, so the two must be kept equal by
// hand: the row for MeritMortar makes a Building43, which passes on MeritMortar as well.
constexpr struct {
    BuildingType type;
    std::shared_ptr<BuildingBase> (*make)();
} buildingClasses[] = {
    {BuildingType::MetalFactory, makeBuilding<Building1>},
    {BuildingType::OilPump, makeBuilding<Building2>},
    {BuildingType::MetalStorage, makeBuilding<Building3>},
    {BuildingType::OilStorage, makeBuilding<Building4>},
    {BuildingType::MineFactory, makeBuilding<Building5>},
    {BuildingType::PowerPlant, makeBuilding<Building6>},
    {BuildingType::Junkyard, makeBuilding<Building9>},
    {BuildingType::WarRoom, makeBuilding<Building11>},
    {BuildingType::Airfield, makeBuilding<Building13>},
    {BuildingType::CommandCentre, makeBuilding<Building14>},
    {BuildingType::Wall, makeBuilding<Building17>},
    {BuildingType::SpareWall, makeBuilding<Building18>},
    {BuildingType::DrillBar, makeBuilding<Building19>},
    {BuildingType::Mortar, makeBuilding<Building20>},
    {BuildingType::GunTurret, makeBuilding<Building21>},
    {BuildingType::Bunker, makeBuilding<Building22>},
    {BuildingType::Mine, makeBuilding<Building24>},
    {BuildingType::Academy, makeBuilding<Building26>},
    {BuildingType::OutpostCentre, makeBuilding<Building27>},
    {BuildingType::Barracks, makeBuilding<Building29>},
    {BuildingType::WarFactory, makeBuilding<Building30>},
    {BuildingType::TechCentre, makeBuilding<Building31>},
    {BuildingType::ScrapHeap, makeBuilding<Building40>},
    {BuildingType::SecondGunTurret, makeBuilding<Building41>},
    {BuildingType::WeaponCentre, makeBuilding<Building42>},
    {BuildingType::MeritMortar, makeBuilding<Building43>},
    {BuildingType::MeritGunTurret, makeBuilding<Building44>},
    {BuildingType::GoldenGun, makeBuilding<Building45>},
    {BuildingType::PrismTower, makeBuilding<Building46>},
};

} // namespace

// Each call makes a new building, owned by whoever holds the result. The rows are tried in order,
// so the first of two rows with one type would win. A type without a row gives null, which the
// caller has to expect.
std::shared_ptr<BuildingBase> Buildings::make(BuildingType type) {
    for (const auto& row : buildingClasses)
        if (row.type == type)
            return row.make();
    return nullptr;
}
