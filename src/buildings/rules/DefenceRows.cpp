/*
 * Builds the catalogue rows of the towers, bunker, mines and walls, which defence() hands over as
 * one list. Each row function makes a fresh row from its table; twinOf and meritTower take a
 * finished row and turn a copy into another type. Within a row, costs, hp and stats run by level
 * from level 1, while quantity runs by command centre level from 0. A field that a row leaves out
 * keeps its default.
 */
#include "buildings/rules/CatalogueRows.h"

namespace CatalogueRows {
namespace {

constexpr std::int64_t meritTowerExploit = 10000;
constexpr int bossRange = 544;
// Shared by goldenGun and prismTower. rising reads one entry for each of their ten centre levels,
// so a shorter list would throw, and a change here moves both towers.
const std::vector<int> lateTowerSeconds{7200, 10800, 16200, 24480, 36720, 55080, 82800, 122400, 172800, 259200};

// From level 2 the prices rise by 2.6 and are kept to the unit: 40560 * 2.6 = 105456, which rising
// would round to 105000. SecondGunTurret and MeritGunTurret are built from this row, so changes to
// its ground or quantity reach them as well.
BuildingProps gunTurret() {
    return {.id = BuildingType::GunTurret,
            .assetname = "Gun Turret",
            .type = BuildingKind::Tower,
            .group = BuildingGroup::Defence,
            .order = 1,
            .ground = plot(70, 70),
            .costs = steps({{{750, 400}, 51, 1},
                            {{6000, 8000}, 260, 1},
                            {{15600, 20800}, 770, 1},
                            {{40560, 54080}, 1530, 2},
                            {{105456, 140608}, 3060, 2},
                            {{274186, 365581}, 5400, 3},
                            {{712884, 950511}, 10800, 3},
                            {{1853498, 2471329}, 21600, 4},
                            {{4819095, 6425455}, 56700, 4},
                            {{12529647, 16706183}, 86400, 5}}),
            .quantity = {0, 2, 2, 4, 5, 6},
            .hp = {2200, 2970, 3960, 5390, 7260, 9790, 13200, 17820, 24090, 32560},
            .repairTime = towerRepairTimes,
            .stats = towerStats({.rate = 2, .speed = 10}, {295, 300, 305, 310, 315, 320, 325, 330, 335, 340},
                                {41, 47, 55, 63, 72, 83, 96, 110, 127, 145}),
            .strengths = {{0.9, 0.1, 0.5, 0}},
            .modifiers = {.drawings = BuildingType::GunTurret,
                          .gems = BuildingType::GunTurret,
                          .signets = BuildingSignets::Turrets,
                          .tech = TowerTech::GunTurret,
                          .bossAmendment = 3,
                          .trialAmendment = 3,
                          .bossRange = bossRange}};
}

// The first step lies outside the 2.6 growth of the later ones, so rising can't yield this price
// list. Hit points do follow a curve: 2000 * 1.35^3 = 4920.75 becomes 4920 at level 4. The splash
// widens from 105 to 150 at level 10.
BuildingProps mortar() {
    return {.id = BuildingType::Mortar,
            .assetname = "Mortar Tower",
            .type = BuildingKind::Tower,
            .group = BuildingGroup::Defence,
            .order = 2,
            .ground = plot(70, 70),
            .costs = steps({{{900, 750}, 51, 1},
                            {{9000, 7500}, 300, 1},
                            {{23400, 19500}, 900, 1},
                            {{60800, 50700}, 1800, 2},
                            {{158000, 132000}, 3600, 2},
                            {{411000, 343000}, 6300, 3},
                            {{1070000, 891000}, 12600, 3},
                            {{2780000, 2320000}, 25200, 4},
                            {{7230000, 6020000}, 64800, 4},
                            {{18800000, 15700000}, 100800, 5}}),
            .quantity = {0, 1, 2, 4, 5, 6},
            .hp = risingHp(2000, 1.35, 10),
            .repairTime = towerRepairTimes,
            .stats =
                towerStats({.rate = 80, .speed = 5, .splash = 105}, {345, 359, 374, 389, 405, 421, 438, 456, 474, 493},
                           {360, 422, 494, 587, 689, 813, 957, 1132, 1338, 1574}, 5),
            .strengths = {{0.7, 0.9, 0.5, 0}},
            .modifiers = {.drawings = BuildingType::Mortar,
                          .gems = BuildingType::Mortar,
                          .signets = BuildingSignets::Mortars,
                          .tech = TowerTech::Mortar,
                          .bossAmendment = 2,
                          .trialAmendment = 2,
                          .bossRange = bossRange}};
}

/// Another type in the shape of that tower. Of what makes the tower stronger or weaker, it shares the signets alone.
BuildingProps twinOf(BuildingProps tower, BuildingType id, BuildingGroup group, int order) {
    // The tower is a copy, so the row it came from is untouched. Whatever isn't set here carries
    // over: assetname, kind, ground, costs, quantity, hit points and stats.
    tower.id = id;
    tower.group = group;
    tower.order = order;
    tower.strengths = {};
    // The right side is finished before the assignment overwrites modifiers, so signets can still
    // be read from the row being changed.
    tower.modifiers = {.signets = tower.modifiers.signets};
    return tower;
}

/// A decoy of the rank shop, with one level. Its shots do no damage.
BuildingProps meritTower(BuildingType id, const BuildingProps& tower, int order, int hp, TowerStats stats) {
    BuildingProps row = twinOf(tower, id, BuildingGroup::RankShop, order);
    row.costs = steps({{.seconds = 1, .centre = 1}});
    // steps() carries only metal, oil, time and centre, so the exploit price is added afterwards;
    // front() is the one step made above.
    row.costs.front().exploit = meritTowerExploit;
    // One entry in each list, to match the single step; the tower's ten-level lists would
    // otherwise remain.
    row.hp = {hp};
    row.repairTime = {3600};
    row.stats = {stats};
    return row;
}

// Can't target land. Prices start at 500000 of each and go to 750000, then from 1125000 rounded to
// 1130000. The first step needs command centre level 3, which is also where quantity first allows
// one.
BuildingProps goldenGun() {
    return {.id = BuildingType::GoldenGun,
            .assetname = "Golden Gun",
            .type = BuildingKind::Tower,
            .group = BuildingGroup::Defence,
            .order = 1,
            .ground = plot(70, 70),
            .costs = rising({500000, 500000}, 1.5, lateTowerSeconds, {3, 3, 3, 4, 4, 4, 5, 5, 5, 5}),
            .quantity = {0, 0, 0, 1, 2, 4},
            .hp = risingHp(7200, 1.2, 10),
            .repairTime = towerRepairTimes,
            .stats = towerStats({.rate = 2, .speed = 10}, {410, 420, 430, 440, 450, 460, 470, 480, 490, 500},
                                {164, 188, 220, 252, 288, 332, 384, 440, 508, 580}),
            .canTargetLand = false,
            .modifiers = {.drawings = BuildingType::GoldenGun,
                          .gems = BuildingType::GoldenGun,
                          .bossAmendment = 5,
                          .trialAmendment = 4}};
}

// The counterpart of goldenGun: this one can't target aircraft. Its second level costs 1800000 *
// 1.33 = 2394000, rounded to 2390000.
BuildingProps prismTower() {
    return {.id = BuildingType::PrismTower,
            .assetname = "PrisimTower",
            .type = BuildingKind::Tower,
            .group = BuildingGroup::Defence,
            .order = 1,
            .ground = plot(70, 70),
            .costs = rising({1800000, 1800000}, 1.33, lateTowerSeconds, {4, 4, 4, 4, 4, 5, 5, 5, 5, 5}),
            .quantity = {0, 0, 0, 1, 2, 4},
            .hp = risingHp(9600, 1.18, 10),
            .repairTime = towerRepairTimes,
            .stats = towerStats({.rate = 50, .speed = 10}, {365, 379, 394, 409, 425, 441, 458, 476, 494, 513},
                                {1296, 1519, 1778, 2113, 2480, 2927, 3445, 4075, 4817, 5666}),
            .canTargetAir = false,
            .modifiers = {.drawings = BuildingType::PrismTower, .gems = BuildingType::PrismTower, .trialAmendment = 5}};
}

// Each step has two requirements, the command centre from rising and the barracks from
// alsoNeeding: centre 3 and barracks 2 for the first. Its stats set a range alone, yet its kind
// makes it draw power like any tower.
BuildingProps bunker() {
    return {.id = BuildingType::Bunker,
            .assetname = "Bunker",
            .type = BuildingKind::Tower,
            .group = BuildingGroup::Defence,
            .order = 3,
            .ground = plot(100, 100, 20),
            .costs = alsoNeeding(BuildingType::Barracks, {2, 3, 3, 4, 4},
                                 rising({40000, 36000}, 4, {510, 5400, 21600, 56700, 129600}, {3, 3, 4, 4, 5})),
            .quantity = {0, 0, 1, 1, 2, 2},
            .hp = risingHp(6000, 1.6, 5),
            .repairTime = {360, 480, 540, 600, 600},
            .capacity = {6, 9, 12, 15, 18},
            .stats = {{.range = 295}, {.range = 345}, {.range = 395}, {.range = 395}, {.range = 395}}};
}

// Prices grow fivefold a level, from 4000 to 2500000 of each at level 5. The limit stays at one
// from command centre level 3 on.
BuildingProps mineFactory() {
    return {.id = BuildingType::MineFactory,
            .assetname = "Mine Factory",
            .group = BuildingGroup::Defence,
            .order = 4,
            .ground = plot(130, 130),
            .costs = rising({4000, 4000}, 5, {6120, 15300, 36720, 73440, 146880}, {3, 3, 4, 4, 5}),
            .quantity = {0, 0, 0, 1, 1, 1},
            .hp = risingHp(2400, 1.55, 5),
            .repairTime = {240, 360, 480, 600, 600},
            .capacity = {6, 9, 12, 15, 18}};
}

// Five equal steps without price or time give it five levels, one for each entry of damage.
// quantity ends at centre level 4; quantityLimit reads the last entry beyond that, so 18 holds at
// level 5 too.
BuildingProps mine() {
    return {.id = BuildingType::Mine,
            .assetname = "Light Mine",
            .pictures = 5,
            .type = BuildingKind::Trap,
            .group = BuildingGroup::Defence,
            .order = 5,
            .block = true,
            .ground = {.footprint = {0, 0, 20, 20}}, // no path cost: units must not know where it lies
            .costs = steps(std::vector(5, Step{.centre = 1})),
            .quantity = {18, 18, 18, 18, 18},
            .repairTime = {1},
            .damage = {300, 450, 675, 1000, 1500},
            .damage_percent = {0, 0.1, 0.2, 0.3, 0.4}};
}

// Unlike in plot, the rim lies outside the footprint, so the ground next to a wall has a path cost
// too.
BuildingGround wallGround(int crossingCost) {
    const platform::Rect footprint{0, 0, 20, 20};
    return {footprint, {{footprint.grown(10), 20}, {footprint, crossingCost}}};
}

// Three levels of one second each. The kind makes upgradePoints return 0, so raising a wall earns
// nothing.
BuildingProps wall() {
    return {.id = BuildingType::Wall,
            .assetname = "Wall",
            .pictures = 3,
            .type = BuildingKind::Wall,
            .group = BuildingGroup::Defence,
            .order = 6,
            .noworker = true,
            .ground = wallGround(20000),
            .costs = steps({{{800, 640}, 1, 1}, {{40000, 16000}, 1, 2}, {{160000, 80000}, 1, 3}}),
            .quantity = {0, 40, 50, 60, 70, 80},
            .hp = {240, 480, 1200},
            .repairTime = {8},
            .modifiers = {.signets = BuildingSignets::None, .trialAmendment = 9}};
}

// Crossing it costs 200, as on the inner ground of plot, against 20000 for the wall.
BuildingProps spareWall() {
    return {.id = BuildingType::SpareWall,
            .assetname = "SPARE",
            .type = BuildingKind::Wall,
            .group = BuildingGroup::Defence,
            .order = 7,
            .block = true,
            .ground = wallGround(200)};
}

} // namespace

std::vector<BuildingProps> defence() {
    // SecondGunTurret belongs to no group, so no list offers it to the player, though it keeps the
    // gun turret's prices and stats.
    return {gunTurret(),
            twinOf(gunTurret(), BuildingType::SecondGunTurret, BuildingGroup::None, 5),
            mortar(),
            meritTower(BuildingType::MeritMortar, mortar(), 10, 2200,
                       {.range = 410, .rate = 80, .speed = 5, .splash = 120}),
            meritTower(BuildingType::MeritGunTurret, gunTurret(), 9, 2000, {.range = 320, .rate = 2, .speed = 10}),
            goldenGun(),
            prismTower(),
            bunker(),
            mineFactory(),
            mine(),
            wall(),
            spareWall()};
}

} // namespace CatalogueRows
