/*
 * Builds the catalogue rows of the economy: works, storages, power plant, command centres and
 * scrap. The oil rows are copies of the metal rows with a few fields changed, so a new number in
 * metalFactory or metalStorage reaches its oil twin as well. economy() returns the rows as one
 * list. Within a row, lists run by level from level 1, but quantity by command centre level from
 * 0.
 */
#include "buildings/rules/CatalogueRows.h"

namespace CatalogueRows {
namespace {

// metalStorage pairs these with twoLevelsPerCentre, and rising reads one entry for each of its ten
// centre levels, so the list must not be shorter.
const std::vector<int> worksSeconds{50, 120, 420, 1530, 4080, 10200, 24480, 55080, 110160, 183600};

BuildingProps metalFactory() {
    BuildingGround ground = plot(100, 100);
    // back() is the inner area that plot puts last. The new one spans 20 to 80 of the height, so
    // the cheaper rim is 20 deep at both ends instead of 10.
    ground.pathCosts.back().area = {10, 20, 80, 60};
    // Costs oil alone, while the pump costs metal alone, so each depends on the other's output. At
    // level 1 it makes 9 every 15 seconds, 2160 an hour, and fills its 10260 in 4.75 hours.
    return {.id = BuildingType::MetalFactory,
            .assetname = "Metal Factory",
            .type = BuildingKind::Resource,
            .group = BuildingGroup::Resources,
            .order = 2,
            .ground = ground,
            .costs = steps({{{0, 300}, 50, 1},
                            {{0, 700}, 100, 1},
                            {{0, 1820}, 260, 2},
                            {{0, 4620}, 3060, 2},
                            {{0, 11620}, 6120, 3},
                            {{0, 29400}, 15300, 3},
                            {{0, 73500}, 36720, 4},
                            {{0, 182000}, 73440, 4},
                            {{0, 455000}, 146880, 5},
                            {{0, 1134000}, 220320, 5}}),
            .quantity = {0, 1, 2, 3, 4, 5},
            .hp = {720, 1080, 1680, 2640, 4080, 6360, 9840, 15240, 23640, 36600},
            .repairTime = worksRepairTimes,
            .produce = {9, 12, 16, 22, 30, 41, 54, 68, 85, 104},
            .cycleTime = {15},
            .capacity = {10260, 13790, 20520, 31120, 46280, 71140, 104650, 148200, 203150, 270860}};
}

BuildingProps oilPump() {
    BuildingProps row = metalFactory();
    row.id = BuildingType::OilPump;
    row.assetname = "Oil Pump";
    row.order = 3;
    row.costs = withMetalAndOilSwapped(row.costs);
    return row;
}

BuildingProps metalStorage() {
    // Metal and oil prices are equal, so oilStorage can copy the list without swapping. Levels 5
    // and 6 need command centre level 3.
    return {.id = BuildingType::MetalStorage,
            .assetname = "Metal Storage",
            .type = BuildingKind::Storage,
            .group = BuildingGroup::Resources,
            .order = 4,
            .ground = plot(90, 90),
            .costs = rising({180, 180}, 2.6, worksSeconds, twoLevelsPerCentre),
            .quantity = {0, 1, 2, 2, 3, 3},
            .hp = risingHp(960, 1.55, 10),
            .repairTime = worksRepairTimes,
            .capacity = {24000, 48000, 95000, 190000, 380000, 760000, 1520000, 2850000, 5700000, 8550000}};
}

BuildingProps oilStorage() {
    BuildingProps row = metalStorage();
    row.id = BuildingType::OilStorage;
    row.assetname = "Oil Storage";
    row.order = 5;
    row.ground = plot(100, 100);
    return row;
}

// powerProduced reads produce as power, not as a batch per cycle, so no cycle time is set. The 105
// of level 1 cover a command centre (25), a metal factory and an oil pump (15 each) and two gun
// turrets (10 each), all at level 1.
BuildingProps powerPlant() {
    return {.id = BuildingType::PowerPlant,
            .assetname = "Power Plant",
            .group = BuildingGroup::Resources,
            .order = 1,
            .ground = plot(130, 130),
            // A new player pays for the second level out of the first collection.
            .costs = steps({{{1400, 2100}, 50, 1},
                            {{1900, 2400}, 100, 1},
                            {{5000, 7500}, 420, 2},
                            {{13000, 19500}, 1530, 2},
                            {{33800, 50700}, 4080, 3},
                            {{87900, 132000}, 10200, 3},
                            {{228000, 343000}, 24480, 4},
                            {{594000, 891000}, 55080, 4},
                            {{1540000, 2320000}, 110160, 5},
                            {{4020000, 6020000}, 183600, 5}}),
            .quantity = {0, 1, 2, 2, 3, 3},
            .hp = {1200, 1800, 2880, 4440, 6960, 10800, 16920, 26400, 41160, 64320},
            .repairTime = worksRepairTimes,
            .produce = {105, 210, 399, 714, 1260, 1995, 3098, 4568, 6300, 8400}};
}

// The first centre is placed when none stands, so quantity has to allow one at level 0, and the
// first step has centre 0, for which steps() adds no requirement. Each later step needs the level
// it starts from.
BuildingProps commandCentre() {
    return {.id = BuildingType::CommandCentre,
            .assetname = "Command Center",
            .pictures = 5,
            .type = BuildingKind::Storage,
            .group = BuildingGroup::Army,
            .order = 1,
            .block = true,
            .ground = plot(160, 160),
            .costs = steps({{{0, 0}, 9, 0},
                            {{12600, 12600}, 510, 1},
                            {{210000, 210000}, 24480, 2},
                            {{980000, 980000}, 140760, 3},
                            {{5600000, 5600000}, 440640, 4}}),
            .quantity = {1, 1, 1, 1, 1, 1},
            .hp = {4200, 9870, 23210, 54500, 128100},
            .repairTime = {240, 360, 480, 600, 600},
            .storage = {500, 640, 1025, 1640, 2600},
            .storageAir = {250, 320, 510, 820, 1300},
            .deployCap = {250, 320, 640, 820, 1300},
            .modifiers = {.bossAmendment = 1, .trialAmendment = 1}};
}

// Sets no price steps, but still draws power: 25 a level by appetiteOf.
BuildingProps outpostCentre() {
    return {.id = BuildingType::OutpostCentre,
            .assetname = "Outpost Command Center",
            .group = BuildingGroup::Army,
            .order = 1,
            .block = true,
            .ground = plot(130, 130),
            .hp = {},
            .repairTime = {}};
}

// One empty step gives it a level 1 that costs nothing, takes no time and needs no command centre.
BuildingProps scrapHeap() {
    return {.id = BuildingType::ScrapHeap,
            .assetname = "Scrap Metal",
            .type = BuildingKind::Loot,
            .group = BuildingGroup::Resources,
            .order = 1,
            .block = true,
            .ground = plot(40, 40),
            .costs = steps({Step{}})};
}

} // namespace

std::vector<BuildingProps> economy() {
    return {metalFactory(), oilPump(),       metalStorage(),  oilStorage(),
            powerPlant(),   commandCentre(), outpostCentre(), scrapHeap()};
}

} // namespace CatalogueRows
