/*
 * Holds the fighting and moving numbers of each unit type and writes them into the catalogue.
 * Three tables, for might, armament and mobility, are keyed by type id, and addCombatStats() goes
 * through them one after another, each filling its own fields. Health, damage and range mostly
 * come as a first and a last value; the small helpers choose the levels at which such a stat
 * rises, and risingAt() has growing() work out the values between. A plain number in a table
 * stands for all levels, and a plain zero for a stat that the type lacks.
 */
#include "battle/rules/UnitStatTable.h"

#include <algorithm>

using enum UnitTypes::Type;

namespace {

/// Rises at each of these levels, by the same factor.
UnitLevels risingAt(std::initializer_list<int> levels, double first, double last) {
    // Level n is at index n - 1. 0 stands for the first value and 1 for the last.
    UnitLevels::List progress{};
    for (int level = 1; level <= UnitLevels::topLevel; ++level) {
        // Counts the rises reached so far. It is held as a double so that the division below keeps
        // its fraction; between whole numbers it would give 0 until the last rise.
        const double steps = std::ranges::count_if(levels, [&](int rise) { return rise <= level; });
        // The list must not be empty, since 0 / 0 would turn each level into NaN.
        progress[level - 1] = steps / levels.size();
    }
    // Equal shares become equal factors, not equal amounts. With rises at 2, 5 and 8, 325 to 561
    // gives 325 at level 1, 390 from level 2, 468 from level 5 and 561 at level 8: about a fifth
    // more each time. `first` must not be zero, as growing() divides by it.
    return growing(first, last, progress);
}

// Most types gain one thing with each level: damage, range and health in turn.
UnitLevels damage(double first, double last) {
    // Three rises, the last of them at the top level, so the full damage comes only at level 8.
    return risingAt({2, 5, 8}, first, last);
}
UnitLevels range(double first, double last) {
    // Two rises: 195 to 281 reads 195 at levels 1 and 2, 234 from 3 to 5, and 281 from 6 on.
    return risingAt({3, 6}, first, last);
}
UnitLevels health(double first, double last) {
    // Two rises: 390 to 561 reads 390 up to level 3, 468 from 4 to 6, and 561 at 7 and 8. Together
    // with damage() and range() this covers levels 2 to 8 with exactly one gain each; moving a
    // level in one of the three leaves a gap or doubles a gain.
    return risingAt({4, 7}, first, last);
}

// Healers and the jammer have only two things to gain.
UnitLevels evenSteps(double first, double last) {
    // Four rises, so the jammer's range of 200 to 415 goes 200, 240, 288, 346, 415, with the last
    // step at level 8.
    return risingAt({2, 4, 6, 8}, first, last);
}
UnitLevels oddSteps(double first, double last) {
    // Fills the levels between those of evenSteps(): the Tech gains healing at 2, 4, 6 and 8 and
    // health at 3, 5 and 7.
    return risingAt({3, 5, 7}, first, last);
}
UnitLevels lateSteps(double first, double last) {
    // As evenSteps() but without level 2. The Medic's healing is 6 up to level 3, 9 from level 4,
    // 14 from level 6 and 22 at level 8.
    return risingAt({4, 6, 8}, first, last);
}

UnitLevels flat(double value) {
    // The empty list gives each level a share of 0, so all eight hold `value`, rounded to a whole
    // number. Unlike a plain number in the table, the result is a list: its count() is 8, not 1.
    return growing(value, value, {});
}

// One row of the table below. Its member `damage` hides the function of that name only inside this
// struct; the rows still call the function.
struct Might {
    UnitTypes::Type id;
    // A plain number converts to one value for all levels, with a count() of 1. A plain 0 has a
    // count() of 0, which marks a stat the type does not have, such as the jammer's damage.
    UnitLevels maxHealth, damage, attackRange;
};

// clang-format off
const Might mights[] = {
    {UNIT_DRONE,                      100,                  0,                   30},
    {UNIT_WORKER,                     20,                   0,                   75},
    {UNIT_FOOT_RIFLE,                 health(390, 561),     damage(55, 87),      range(195, 281)},
    {UNIT_FOOT_SAW,                   health(480, 691),     damage(11, 19),      range(175, 231)},
    {UNIT_FOOT_RPG,                   health(325, 468),     damage(325, 561),    range(235, 260)},
    {UNIT_FOOT_FLAME,                 health(520, 749),     damage(60, 104),     range(105, 134)},
    {UNIT_FOOT_SNIPER,                health(390, 561),     damage(435, 707),    range(345, 395)},
    {UNIT_FOOT_BOMBER,                health(870, 1252),    damage(3240, 10800), 40},
    {UNIT_FOOT_TECH,                  oddSteps(560, 967),   evenSteps(9, 44),    50},
    {UNIT_FOOT_MEDIC,                 oddSteps(540, 933),   lateSteps(6, 22),    50},
    {UNIT_VEHICLE_TANKDRONE,          health(490, 705),     damage(35, 68),      range(155, 223)},
    {UNIT_VEHICLE_BUGGY,              health(435, 627),     damage(195, 337),    range(270, 322)},
    {UNIT_VEHICLE_HUMVEE,             health(1080, 1555),   damage(11, 19),      range(210, 303)},
    {UNIT_VEHICLE_MAV,                health(950, 1368),    damage(510, 864),    range(325, 394)},
    {UNIT_VEHICLE_TANK1,              health(1900, 2736),   damage(230, 389),    range(275, 333)},
    {UNIT_VEHICLE_TANK2,              health(2500, 3906),   damage(560, 1075),   range(285, 345)},
    {UNIT_VEHICLE_TANK3,              health(3500, 5469),   damage(1250, 2344),  range(295, 358)},
    {UNIT_VEHICLE_LASERTANK,          health(750, 1080),    damage(8, 14),       range(200, 288)},
    {UNIT_VEHICLE_ANTIAIR,            health(500, 720),     damage(200, 439),    range(400, 576)},
    {UNIT_VEHICLE_JAMMER,             oddSteps(750, 1296),  0,                   evenSteps(200, 415)},
    {UNIT_VEHICLE_ANTIMISSILE,        health(250, 360),     damage(200, 439),    range(200, 288)},
    {UNIT_VEHICLE_MEGATANK,           health(11000, 17188), damage(3050, 5860),  range(305, 369)},
    {UNIT_AIR_WINGDRONE,              health(245, 353),     damage(205, 346),    range(195, 293)},
    {UNIT_AIR_CHOPPERDRONE,           health(420, 605),     damage(32, 52),      range(235, 285)},
    {UNIT_AIR_CHOPPER1,               health(840, 1210),    damage(42, 70),      range(255, 309)},
    {UNIT_AIR_CHOPPER2,               health(600, 864),     damage(400, 1098),   range(250, 360)},
    {UNIT_AIR_PLANE1,                 health(600, 864),     damage(510, 1372),   range(495, 595)},
    {UNIT_AIR_PLANE2,                 health(2000, 3920),   damage(810, 1382),   range(325, 468)},
    {UNIT_FOOT_MECH,                  health(2080, 2995),   damage(44, 77),      range(255, 309)},
    {UNIT_VEHICLE_GOLDMEGATANK,       flat(27500),          flat(7500),          flat(370)},
    {UNIT_FOOT_KESSARA,               flat(9000),           flat(550),           flat(345)},
    {UNIT_AIRDEFENCE,                 flat(5000),           flat(400),           flat(375)},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  flat(100000),         flat(13000),         flat(390)},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, flat(200000),         flat(300),           flat(280)},
    {UNIT_SUPER_HERO_Strelbox,        flat(50000),          flat(7100),          flat(300)},
    {UNIT_SUPER_HERO_Morvanth,        flat(40000),          flat(6500),          flat(320)},
    {UNIT_SUPER_HERO_Cindrak,         flat(250000),         flat(1200),          flat(170)},
    {UNIT_SUPER_HERO_Grennar,         flat(270000),         flat(1210),          flat(180)},
    {UNIT_SUPER_HERO_Voltrack,        flat(45000),          flat(7600),          flat(350)},
    {UNIT_SUPER_HERO_Selvina,         flat(300000),         flat(1020),          flat(200)},
    {UNIT_SUPER_HERO_Tempesca,        flat(42000),          flat(6200),          flat(320)},
    {UNIT_SUPER_HERO_Crimhelm,        flat(40000),          flat(6500),          flat(320)},
    {UNIT_SUPER_HERO_Shieldan,        flat(40000),          flat(7800),          flat(370)},
    {UNIT_SUPER_HERO_Vardek1,         flat(43000),          flat(7400),          flat(320)},
    {UNIT_SUPER_HERO_Psiron,          flat(30000),          flat(5500),          flat(370)},
    {UNIT_VEHICLE_MAMMOTH,            health(13750, 21485), damage(3203, 6153),  range(305, 369)},
    {UNIT_VEHICLE_GOLDMAMMOTH,        flat(35000),          flat(7800),          flat(370)},
    {UNIT_AIR_ZEPPOR,                 health(20000, 31250), damage(3183, 5500),  flat(50)},
    {UNIT_VEHICLE_Skull,              flat(5000),           flat(2300),          flat(98)},
};
// clang-format on

enum class Reach { Nothing, Land, Both };
using enum Reach;

// One row of the table below. Nothing here depends on the level, which lets the whole table be a
// compile-time constant.
struct Armament {
    UnitTypes::Type id;
    // In the order of `TargetKind`, which UnitKind::strength() uses as the index, so a change to
    // that enum has to be carried through each row. The factors do not say whether a target can be
    // aimed at; `reach` does.
    std::array<double, 4> strengths;
    // Three cases are enough because no type fires at the air alone; one that did would need a
    // further value here and in addCombatStats().
    Reach reach;
    int projectileid;
    // The first and the last count in steps, the middle one in shots. The Heavy Gunner fires 40
    // shots, 3 steps apart, and has a full clip again 20 steps after the last.
    double fireRate, clipSize, reloadTime;
    int armorType;
};

// clang-format off
constexpr Armament armaments[] = {
    {UNIT_DRONE,                      {1, 1, 1, 1},         Nothing, 0,  0, 0,  0,   1},
    {UNIT_WORKER,                     {1, 1, 1, 1},         Nothing, 0,  0, 0,  0,   1},
    {UNIT_FOOT_RIFLE,                 {1, 0.2, 0.2, 0.2},   Both,    0,  1, 1,  40,  1},
    {UNIT_FOOT_SAW,                   {1, 0.3, 0.4, 0.3},   Both,    1,  3, 40, 20,  1},
    {UNIT_FOOT_RPG,                   {0.2, 0.8, 0, 0.7},   Land,    3,  1, 1,  120, 1},
    {UNIT_FOOT_FLAME,                 {1, 0.5, 0, 0.6},     Land,    4,  1, 1,  2,   1},
    {UNIT_FOOT_SNIPER,                {1, 0.1, 0, 0.1},     Land,    7,  1, 1,  120, 1},
    {UNIT_FOOT_BOMBER,                {1, 0.5, 0, 0.2},     Land,    0,  1, 1,  1,   1},
    {UNIT_FOOT_TECH,                  {0, 1, 0, 0},         Land,    0,  1, 1,  20,  1},
    {UNIT_FOOT_MEDIC,                 {1, 0, 0, 0},         Land,    0,  1, 1,  20,  1},
    {UNIT_VEHICLE_TANKDRONE,          {1, 0.2, 0, 0.2},     Land,    2,  1, 1,  10,  2},
    {UNIT_VEHICLE_BUGGY,              {0.2, 0.8, 0, 0.3},   Land,    3,  8, 5,  200, 2},
    {UNIT_VEHICLE_HUMVEE,             {0.1, 0.1, 0.8, 0.1}, Both,    1,  1, 1,  2,   2},
    {UNIT_VEHICLE_MAV,                {0.3, 0.5, 0, 1},     Land,    3,  1, 1,  100, 2},
    {UNIT_VEHICLE_TANK1,              {0.2, 0.7, 0, 0.5},   Land,    5,  1, 1,  30,  3},
    {UNIT_VEHICLE_TANK2,              {0.3, 0.8, 0, 0.5},   Land,    5,  1, 1,  35,  3},
    {UNIT_VEHICLE_TANK3,              {0.2, 1, 0, 0.2},     Land,    5,  1, 1,  45,  3},
    {UNIT_VEHICLE_LASERTANK,          {1, 1, 1, 1},         Both,    0,  1, 1,  1,   2},
    {UNIT_VEHICLE_ANTIAIR,            {1, 1, 1, 1},         Both,    5,  1, 1,  20,  2},
    {UNIT_VEHICLE_JAMMER,             {1, 1, 1, 1},         Both,    0,  1, 80, 80,  2},
    {UNIT_VEHICLE_ANTIMISSILE,        {1, 1, 1, 1},         Nothing, 5,  1, 1,  0,   2},
    {UNIT_VEHICLE_MEGATANK,           {0.5, 0.9, 0, 0.6},   Land,    5,  1, 1,  55,  3},
    {UNIT_AIR_WINGDRONE,              {0.5, 0.4, 0, 0.6},   Both,    3,  5, 2,  40,  2},
    {UNIT_AIR_CHOPPERDRONE,           {0.4, 0.5, 0, 0.7},   Both,    1,  4, 40, 20,  2},
    {UNIT_AIR_CHOPPER1,               {0.4, 0.5, 0, 0.7},   Both,    2,  3, 1,  3,   2},
    {UNIT_AIR_CHOPPER2,               {0.8, 0.6, 0, 0.8},   Both,    1,  2, 4,  40,  2},
    {UNIT_AIR_PLANE1,                 {0.4, 0.5, 0, 0.6},   Both,    1,  1, 1,  3,   2},
    {UNIT_AIR_PLANE2,                 {0.8, 0.3, 0, 0.8},   Both,    6,  1, 2,  80,  1},
    {UNIT_FOOT_MECH,                  {1, 0.2, 1, 0.2},     Both,    2,  2, 2,  10,  3},
    {UNIT_VEHICLE_GOLDMEGATANK,       {1, 1, 0, 0.8},       Land,    5,  1, 1,  55,  3},
    {UNIT_FOOT_KESSARA,               {1, 0.8, 0, 1},       Land,    20, 1, 2,  10,  1},
    {UNIT_AIRDEFENCE,                 {1, 0.6, 1, 0.6},     Both,    2,  2, 2,  10,  1},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  {1, 1, 0, 1},         Land,    5,  1, 1,  90,  3},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, {1, 1, 0, 1},         Land,    4,  1, 1,  2,   3},
    {UNIT_SUPER_HERO_Strelbox,        {0.2, 0.5, 1, 1},     Both,    22, 1, 1,  55,  3},
    {UNIT_SUPER_HERO_Morvanth,        {0.5, 1, 0, 1},       Land,    23, 1, 1,  50,  1},
    {UNIT_SUPER_HERO_Cindrak,         {0.5, 0.5, 0, 1},     Land,    24, 1, 1,  60,  1},
    {UNIT_SUPER_HERO_Grennar,         {0.5, 0.5, 0, 1},     Land,    25, 1, 1,  60,  3},
    {UNIT_SUPER_HERO_Voltrack,        {1, 1, 0, 1},         Land,    26, 1, 1,  43,  3},
    {UNIT_SUPER_HERO_Selvina,         {0.5, 0.5, 0, 1},     Land,    27, 1, 1,  55,  3},
    {UNIT_SUPER_HERO_Tempesca,        {0.2, 0.6, 1, 0.5},   Both,    28, 1, 1,  51,  1},
    {UNIT_SUPER_HERO_Crimhelm,        {1, 0.5, 1, 0.5},     Both,    29, 1, 1,  60,  1},
    {UNIT_SUPER_HERO_Shieldan,        {1, 1, 0, 1},         Land,    30, 1, 1,  40,  3},
    {UNIT_SUPER_HERO_Vardek1,         {0.5, 0.7, 1, 1},     Both,    31, 1, 1,  48,  1},
    {UNIT_SUPER_HERO_Psiron,          {1, 0.5, 0, 0.5},     Land,    32, 1, 1,  46,  1},
    {UNIT_VEHICLE_MAMMOTH,            {0.2, 0.5, 1, 1},     Both,    1,  1, 1,  55,  3},
    {UNIT_VEHICLE_GOLDMAMMOTH,        {0.5, 1, 1, 1},       Both,    1,  1, 1,  57,  3},
    {UNIT_AIR_ZEPPOR,                 {0.2, 1, 0, 1},       Land,    33, 5, 1,  50,  2},
    {UNIT_VEHICLE_Skull,              {1, 1, 1, 1},         Land,    5,  1, 1,  45,  3},
};
// clang-format on

using enum AirKind;

/// The Sapper gains speed in place of range, and the Thunderbolt sees farther as it shoots farther.
constexpr UnitLevels::List sapper{1.5, 1.5, 1.6, 1.6, 1.6, 1.7, 1.7, 1.7};
// The steps at levels 3 and 6 are those of range(), by which this type's attack range goes from
// 495 to 543 and then 595. If the levels in range() move, these have to move along.
constexpr UnitLevels::List thunderbolt{1000, 1000, 1100, 1100, 1100, 1200, 1200, 1200};

// One row of the table below. The values are written out and not computed by growing(), whose
// rounding to whole numbers would spoil speeds such as 0.85.
struct Mobility {
    UnitTypes::Type id;
    // UnitKind::flies() goes by this and not by the group, so a new type of GROUP_AIR also needs
    // Hovering or FlyBy here.
    AirKind air;
    // Usually one number; a row may give a list of eight instead, as the Suicide Bomber does with
    // `sapper`.
    UnitLevels maxSpeed;
    // The turning angle ends up among the stats, the other three in plain fields of UnitKind. The
    // FlyBy rows have 0 for `breaks`, in keeping with a kind that never slows down.
    double acceleration, breaks, turningAngle, turningSlowdown;
    UnitLevels viewRange;
};

// clang-format off
constexpr Mobility mobilities[] = {
    {UNIT_DRONE,                      Ground,   2.4,    0.1,  0.1,  10, 0.5, 60},
    {UNIT_WORKER,                     Ground,   2.4,    0.5,  0.1,  10, 0.5, 150},
    {UNIT_FOOT_RIFLE,                 Ground,   1,      0.2,  0.2,  20, 0,   500},
    {UNIT_FOOT_SAW,                   Ground,   0.9,    0.2,  0.2,  10, 0,   450},
    {UNIT_FOOT_RPG,                   Ground,   0.8,    0.2,  0.2,  10, 0,   700},
    {UNIT_FOOT_FLAME,                 Ground,   1.5,    0.2,  0.2,  20, 0,   500},
    {UNIT_FOOT_SNIPER,                Ground,   0.6,    0.2,  0.2,  10, 0,   1100},
    {UNIT_FOOT_BOMBER,                Ground,   sapper, 0.5,  1,    20, 0,   500},
    {UNIT_FOOT_TECH,                  Ground,   1.2,    0.5,  0.2,  20, 0,   1000},
    {UNIT_FOOT_MEDIC,                 Ground,   1.2,    0.5,  0.2,  20, 0,   1000},
    {UNIT_VEHICLE_TANKDRONE,          Ground,   1.1,    0.1,  0.1,  10, 0.5, 400},
    {UNIT_VEHICLE_BUGGY,              Ground,   1.8,    0.2,  0.2,  5,  0,   650},
    {UNIT_VEHICLE_HUMVEE,             Ground,   1.2,    0.1,  0.1,  5,  0,   650},
    {UNIT_VEHICLE_MAV,                Ground,   0.85,   0.2,  0.2,  5,  0,   700},
    {UNIT_VEHICLE_TANK1,              Ground,   1,      0.1,  0.05, 10, 0,   600},
    {UNIT_VEHICLE_TANK2,              Ground,   0.9,    0.05, 0.05, 5,  1,   600},
    {UNIT_VEHICLE_TANK3,              Ground,   0.8,    0.05, 0.05, 5,  1,   600},
    {UNIT_VEHICLE_LASERTANK,          Ground,   0.9,    0.05, 0.05, 5,  1,   650},
    {UNIT_VEHICLE_ANTIAIR,            Ground,   1,      0.05, 0.05, 5,  1,   800},
    {UNIT_VEHICLE_JAMMER,             Ground,   0.9,    0.05, 0.05, 5,  1,   650},
    {UNIT_VEHICLE_ANTIMISSILE,        Ground,   1.3,    0.05, 0.05, 5,  1,   800},
    {UNIT_VEHICLE_MEGATANK,           Ground,   0.8,    0.02, 0.1,  2,  1,   700},
    {UNIT_AIR_WINGDRONE,              FlyBy,    6,      20,   0,    6,  0,   700},
    {UNIT_AIR_CHOPPERDRONE,           Hovering, 1.3,    0.2,  0.1,  10, 0,   600},
    {UNIT_AIR_CHOPPER1,               Hovering, 1.6,    0.1,  0.1,  5,  0,   500},
    {UNIT_AIR_CHOPPER2,               Hovering, 2,      0.1,  0.1,  5,  0,   500},
    {UNIT_AIR_PLANE1,                 FlyBy,    12,     12,   0,    5,  0,   thunderbolt},
    {UNIT_AIR_PLANE2,                 FlyBy,    20,     20,   0,    2,  0,   700},
    {UNIT_FOOT_MECH,                  Ground,   1,      0.2,  0.5,  10, 0,   600},
    {UNIT_VEHICLE_GOLDMEGATANK,       Ground,   1,      0.03, 0.1,  2,  1,   700},
    {UNIT_FOOT_KESSARA,               Ground,   1.7,    0.5,  0.2,  20, 0,   900},
    {UNIT_AIRDEFENCE,                 Ground,   1.2,    0.2,  0.2,  10, 0,   700},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  Ground,   1.1,    0.05, 0.1,  6,  1,   700},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, Ground,   1,      0.03, 0.1,  3,  1,   700},
    {UNIT_SUPER_HERO_Strelbox,        Ground,   1.2,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Morvanth,        Ground,   1.1,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Cindrak,         Ground,   1,      0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Grennar,         Ground,   1.3,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Voltrack,        Ground,   1.3,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Selvina,         Ground,   1.1,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Tempesca,        Ground,   1,      0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Crimhelm,        Ground,   1,      0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Shieldan,        Ground,   1.3,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Vardek1,         Ground,   1.2,    0.03, 0.1,  15, 1,   700},
    {UNIT_SUPER_HERO_Psiron,          Ground,   1.1,    0.03, 0.1,  15, 1,   700},
    {UNIT_VEHICLE_MAMMOTH,            Ground,   0.4,    0.01, 0.1,  2,  1,   700},
    {UNIT_VEHICLE_GOLDMAMMOTH,        Ground,   0.4,    0.01, 0.1,  2,  1,   700},
    {UNIT_AIR_ZEPPOR,                 Hovering, 0.5,    0.03, 0.1,  1,  1,   1000},
    {UNIT_VEHICLE_Skull,              Ground,   0,      0.01, 0.1,  20, 1,   700},
};
// clang-format on

} // namespace

// Each table is walked on its own and matched by id, so the tables may differ in their order. A
// type missing from one keeps the defaults for those fields, and of two rows with the same id the
// later would win. Ids must lie below MAX_UNITID_NUM, since the subscript does not check them.
void addCombatStats(UnitKinds& kinds) {
    for (const Might& row : mights) {
        UnitKind& kind = kinds[row.id];
        kind[UnitStat::MaxHealth] = row.maxHealth;
        kind[UnitStat::Damage] = row.damage;
        kind[UnitStat::AttackRange] = row.attackRange;
    }
    for (const Armament& row : armaments) {
        UnitKind& kind = kinds[row.id];
        kind.strengths = row.strengths;
        // Unfolds the one value into two flags: Both sets the two of them, Land only the first,
        // and Nothing, as for the Worker, neither.
        kind.canTargetLand = row.reach != Nothing;
        kind.canTargetAir = row.reach == Both;
        kind.projectileid = row.projectileid;
        // These plain doubles become UnitLevels on assignment, with the same value at each level.
        // A zero, like the Interceptor's reload time, gets a count() of 0 but still reads as 0
        // through at().
        kind[UnitStat::FireRate] = row.fireRate;
        kind[UnitStat::ClipSize] = row.clipSize;
        kind[UnitStat::ReloadTime] = row.reloadTime;
        kind.armorType = row.armorType;
    }
    for (const Mobility& row : mobilities) {
        UnitKind& kind = kinds[row.id];
        kind.air = row.air;
        // The Skull's speed of 0 is stored the same way, as a stat it does not have, and at()
        // gives 0 for each level.
        kind[UnitStat::MaxSpeed] = row.maxSpeed;
        kind.acceleration = row.acceleration;
        kind.breaks = row.breaks;
        kind[UnitStat::TurningAngle] = row.turningAngle;
        kind.turningSlowdown = row.turningSlowdown;
        kind[UnitStat::ViewRange] = row.viewRange;
    }
}
