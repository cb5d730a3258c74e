/*
 * Builds the catalogue rows of buildings that are all marked as blocked. Each row starts in one
 * helper that sets the mark, and others add costs, hit points, repair times and stats for one
 * level or for ten. The public function lists the detailed rows first and then appends bare
 * placeholders for further type numbers.
 */
#include "buildings/rules/CatalogueRows.h"

namespace CatalogueRows {
namespace {

// Stands first in the lists of required centre levels, so it applies to level 1; the entries after
// it are ordinary levels from 3 to 5.
constexpr int unreachableCentre = 99;

// Without a quantity the row gets the single entry 0, as the spares do.
BuildingProps blocked(BuildingType id, std::string_view assetname, BuildingGroup group, int order,
                      std::vector<int> quantity = {0}) {
    return {.id = id, .assetname = assetname, .group = group, .order = order, .block = true, .quantity = quantity};
}

// Hit points and repair time get one entry each, so the costs passed in should hold one step too.
BuildingProps withOneLevel(BuildingProps row, Costs costs, int hp, int repairTime) {
    row.costs = std::move(costs);
    row.hp = {hp};
    row.repairTime = {repairTime};
    return row;
}

BuildingProps oldMine() {
    BuildingProps row = blocked(BuildingType::OldMine, "MINE", BuildingGroup::Defence, 0, {1});
    row.type = BuildingKind::Tower;
    row.hp = {1000};
    return row;
}

// Ten levels throughout: the times, the centre levels, the hit points and the stats each have ten
// entries and must change together. The stats are ten equal copies, so a higher level raises hit
// points but not range or damage.
BuildingProps experimentalTower(BuildingType id, std::string_view assetname, int order, Price price, TowerStats stats) {
    BuildingProps row = blocked(id, assetname, BuildingGroup::Defence, order, {0, 0, 0, 0, 1, 2});
    row.type = BuildingKind::Tower;
    row.costs = rising(price, 1.6, {18000, 24480, 32400, 43200, 57600, 77400, 104400, 140400, 187200, 252000},
                       {unreachableCentre, 3, 3, 4, 4, 4, 5, 5, 5, 5});
    row.hp = risingHp(5400, 1.2, 10);
    row.repairTime = towerRepairTimes;
    row.stats = std::vector(10, stats);
    return row;
}

BuildingProps longRangeStrike() {
    BuildingProps row =
        blocked(BuildingType::LongRangeStrike, "Long Range Strike", BuildingGroup::Army, 10, {0, 0, 0, 1, 1, 1});
    row.costs = rising({75000, 75000}, 1.8, {5400, 8100, 12240, 18360, 27540, 41400, 61200, 93600, 140400, 208800},
                       {unreachableCentre, 4, 5, 5, 5, 5, 5, 5, 5, 5});
    row.hp = risingHp(3600, 1.3, 10);
    row.repairTime = towerRepairTimes;
    return row;
}

} // namespace

std::vector<BuildingProps> unbuilt() {
    using enum BuildingGroup;
    std::vector<BuildingProps> rows{
        oldMine(),
        withOneLevel(blocked(BuildingType::Blueprints, "Blueprints", Army, 13, {0, 0, 0, 1, 1, 1}),
                     alsoNeeding(BuildingType::WarFactory, {2}, steps({{{250000, 250000}, 18000, 3}})), 500, 60),
        experimentalTower(BuildingType::LaserCannon, "Laser Cannon", 3, {250000, 187500},
                          {.range = 160, .damage = 120, .rate = 80, .splash = 50}),
        experimentalTower(BuildingType::TeslaCoil, "Tesla Coil", 4, {187500, 250000},
                          {.range = 250, .damage = 10, .rate = 40, .speed = 10}),
        withOneLevel(blocked(BuildingType::RadioTower, "Radio Tower", Army, 2, {1}), steps({{{1000, 1000}, 300, 1}}),
                     200, 240),
        longRangeStrike(),
        withOneLevel(blocked(BuildingType::RepairShop, "Repair Shop", Army, 6, {0, 1, 1, 1, 1}),
                     alsoNeeding(BuildingType::TechCentre, {1}, steps({{{2520, 1008}, 25, 1}})), 800, 60),
    };

    // The order need not be unique within a group: 15 shares Army 6 with the Repair Shop, and six
    // spares share Army 9.
    constexpr struct {
        int number;
        BuildingGroup group;
        int order;
    } spares[] = {{8, None, 0},  {12, None, 0}, {15, Army, 6}, {16, Army, 2}, {32, Army, 9},
                  {35, Army, 9}, {36, Army, 9}, {37, Army, 9}, {38, Army, 9}, {39, Army, 9}};
    // The number becomes the type directly, so a spare needs no named enumerator.
    for (const auto& spare : spares)
        rows.push_back(blocked(BuildingType{spare.number}, "SPARE", spare.group, spare.order));
    return rows;
}

} // namespace CatalogueRows
