/*
 * Holds the fixed data of the army buildings, one function for each type, and hands them over
 * together through army. Each row gives costs, hit points and repair times, read by level, and a
 * quantity that is read by the level of the command centre. The number of cost steps is also the
 * top level, so a change to it calls for a look at the lists beside it. Where a ByLevel list is
 * shorter, its last value serves the levels above.
 */
#include "buildings/rules/CatalogueRows.h"

namespace CatalogueRows {
namespace {

// Seconds for ten steps, from 45 up to 183600, which is 51 hours. The war factory, academy and
// tech centre share them, so a change here alters all three. The list is set up when the program
// starts, so army must not be called from the start-up of another file's globals, whose order is
// not fixed.
const std::vector<int> researchSeconds{45, 300, 900, 2700, 6120, 15300, 30600, 61200, 110160, 183600};

// The single values for hit points and repair time hold at any level, since ByLevel falls back on
// the nearest one.
BuildingProps warRoom() {
    return {.id = BuildingType::WarRoom,
            .assetname = "War Room",
            .group = BuildingGroup::Army,
            .order = 0,
            .ground = plot(130, 130),
            .costs = steps({{{1600, 1600}, 800, 1}}),
            .quantity = {0, 1, 1, 1, 1, 1},
            .hp = {960},
            .repairTime = {240}};
}

// From the third step on the times equal researchSeconds, but the first two are longer, 225 and
// 450 against 45 and 300. The list is separate, so changes to the shared one do not reach it.
BuildingProps barracks() {
    return {.id = BuildingType::Barracks,
            .assetname = "Barracks",
            .type = BuildingKind::ProductionLand,
            .group = BuildingGroup::Army,
            .order = 1,
            .ground = plot(160, 160),
            .costs = rising({1470, 590}, 2.5, {225, 450, 900, 2700, 6120, 15300, 30600, 61200, 110160, 183600},
                            twoLevelsPerCentre),
            .quantity = {0, 1, 1, 1, 1, 1},
            .hp = risingHp(1200, 1.45, 10),
            .repairTime = worksRepairTimes};
}

// The quantity counts from centre level 0, so {0, 0, 1} allows none at levels 0 and 1 and one at
// level 2.
BuildingProps warFactory() {
    return {.id = BuildingType::WarFactory,
            .assetname = "War Factory",
            .type = BuildingKind::ProductionLand,
            .group = BuildingGroup::Army,
            .order = 5,
            .ground = plot(160, 160),
            .costs = alsoNeeding(BuildingType::TechCentre, {1},
                                 rising({1760, 710}, 2.5, researchSeconds, {2, 2, 3, 3, 4, 4, 5, 5, 5, 5})),
            .quantity = {0, 0, 1},
            .hp = risingHp(1560, 1.45, 10),
            .repairTime = worksRepairTimes};
}

// It becomes available one centre level after the war factory, at level 3, and has a time list of
// its own.
BuildingProps airfield() {
    return {.id = BuildingType::Airfield,
            .assetname = "Airfield",
            .type = BuildingKind::ProductionAir,
            .group = BuildingGroup::Army,
            .order = 8,
            .ground = plot(280, 160),
            .costs = alsoNeeding(BuildingType::TechCentre, {1},
                                 rising({2120, 850}, 2.5,
                                        {450, 1080, 2700, 6120, 12240, 24480, 48960, 85680, 140760, 220320},
                                        {3, 3, 4, 4, 4, 5, 5, 5, 5, 5})),
            .quantity = {0, 0, 0, 1},
            .hp = risingHp(1920, 1.45, 10),
            .repairTime = worksRepairTimes};
}

BuildingProps academy() {
    return {.id = BuildingType::Academy,
            .assetname = "Academy",
            .group = BuildingGroup::Army,
            .order = 3,
            .ground = plot(140, 140),
            .costs = rising({9600, 3840}, 2.3, researchSeconds, twoLevelsPerCentre),
            .quantity = {0, 1, 1, 1, 1, 1},
            .hp = risingHp(1080, 1.45, 10),
            .repairTime = worksRepairTimes};
}

BuildingProps techCentre() {
    return {.id = BuildingType::TechCentre,
            .assetname = "Tech Center",
            .group = BuildingGroup::Army,
            .order = 4,
            .ground = plot(140, 140),
            .costs = rising({14000, 5600}, 2.2, researchSeconds, {2, 2, 3, 3, 3, 4, 4, 4, 5, 5}),
            .quantity = {0, 0, 1},
            .hp = risingHp(1320, 1.45, 10),
            .repairTime = worksRepairTimes};
}

// Five levels throughout: times, requirements, hit points and repair times have to keep the same
// length.
BuildingProps weaponCentre() {
    return {.id = BuildingType::WeaponCentre,
            .assetname = "WeaponCenter",
            .group = BuildingGroup::Army,
            .order = 10,
            .ground = plot(140, 140),
            .costs = rising({168542, 134505}, 3, {600, 15300, 55080, 110160, 220320}, {3, 4, 5, 5, 5}),
            .quantity = {0, 0, 1, 1, 1},
            .hp = risingHp(4800, 1.55, 5),
            .repairTime = {240, 360, 480, 600, 600}};
}

BuildingProps junkyard() {
    BuildingGround ground = plot(160, 160, 50);
    // Replaces the area of the last path cost that plot made and leaves its cost alone. This needs
    // plot to return at least one, as back on an empty list is undefined.
    ground.pathCosts.back().area = {10, 10, 80, 80};
    return {.id = BuildingType::Junkyard,
            .assetname = "Junkyard",
            .group = BuildingGroup::Army,
            .order = 7,
            .ground = ground,
            .costs = alsoNeeding(BuildingType::WarFactory, {1}, steps({{{200000, 200000}, 53000, 3}})),
            .quantity = {0, 0, 0, 1, 1, 1},
            .hp = {500},
            .repairTime = {55}};
}

// Here produce is the refill rate and capacity the energy. At level 3 the bar holds 1400 and
// refills at 2, the same rate as at the other levels.
BuildingProps drillBar() {
    return {.id = BuildingType::DrillBar,
            .assetname = "Go-Go Bar",
            .group = BuildingGroup::Army,
            .order = 9,
            .ground = plot(100, 100, 20),
            .costs = rising({17500, 14000}, 4, {36720, 55080, 73440, 110160}, {3, 3, 4, 4}),
            .quantity = {0, 0, 0, 1, 1, 1},
            .hp = {960, 1200, 1560, 2040},
            .repairTime = {120, 180, 240, 300},
            .produce = {2, 2, 2, 2},
            .capacity = {1000, 1200, 1400, 1600}};
}

} // namespace

// A row reaches the catalogue only if it is listed here. The sequence is free, because gatherRows
// files each row by its id and order gives the place within the group.
std::vector<BuildingProps> army() {
    return {warRoom(),    barracks(),     warFactory(), airfield(), academy(),
            techCentre(), weaponCentre(), junkyard(),   drillBar()};
}

} // namespace CatalogueRows
