/*
 * Holds what each unit type takes to house, produce and research, and writes it into the
 * catalogue. Production prices are given as a first and a last value and spread over the levels on
 * one common curve. Research is given as the cost of the unlock alone, from which escalating()
 * works out levels 2 to 8. addTrainingStats() goes through both tables and at the end replaces the
 * research numbers of the two starting types, whose unlock is free and so gives escalating()
 * nothing to work from.
 */
#include "battle/rules/UnitStatTable.h"

#include <cmath>

using enum UnitTypes::Type;

namespace {

/// Every price rises on the curve of the Rifleman's: gently at first, then a little faster.
UnitLevels price(double first, double last) {
    // The Rifleman's metal price at each level. Only the ratios to the first entry matter.
    UnitLevels::List progress{100, 110, 122, 137, 154, 175, 200, 229};
    // Turns each price into its share of the way in factors, which is what growing() expects. 2.29
    // is the last entry over the first, so the shares run from exactly 0 to 1 within rounding; a
    // change to either end of the list has to be made here too.
    for (double& share : progress)
        share = std::log(share / 100) / std::log(2.29);
    // For 350 to 1273, level 2 has the share log(1.1) / log(2.29), about 0.115, which gives 406.
    // `first` must not be zero, so a type without a price has a plain 0 in the table instead.
    return growing(first, last, progress);
}

// Level 1 has the first value and all later levels the second: 140 and 280 make 140 seconds at
// level 1 and 280 from level 2 on.
UnitLevels afterUnlock(double first, double later) {
    return growing(first, later, {0, 1, 1, 1, 1, 1, 1, 1});
}

// One row of the table below. The Drone and the Worker have none, so their housing stays 0 and
// they have no production stats.
struct Manufacture {
    UnitTypes::Type id;
    // A whole number without levels: research never changes the room that a unit takes.
    int storage;
    // Metal becomes the R1 cost and oil the R2 cost. The plain zeros of the UH-60 Chopper mean no
    // production stats at all, not a free unit.
    UnitLevels seconds, metal, oil;
};

// clang-format off
const Manufacture manufactures[] = {
    {UNIT_FOOT_RIFLE,                 10,  10,                    price(100, 229),      price(200, 459)},
    {UNIT_FOOT_SAW,                   20,  60,                    price(350, 1273),     price(600, 2183)},
    {UNIT_FOOT_RPG,                   25,  afterUnlock(140, 280), price(450, 1031),     price(800, 1834)},
    {UNIT_FOOT_FLAME,                 30,  360,                   price(650, 1500),     price(2000, 4583)},
    {UNIT_FOOT_SNIPER,                80,  1800,                  price(800, 2910),     price(2000, 4583)},
    {UNIT_FOOT_BOMBER,                20,  600,                   price(5000, 11458),   price(8000, 18333)},
    {UNIT_FOOT_TECH,                  120, 2740,                  price(5000, 11458),   price(8000, 18333)},
    {UNIT_FOOT_MEDIC,                 120, 1370,                  price(5000, 11458),   price(8000, 18333)},
    {UNIT_VEHICLE_TANKDRONE,          30,  600,                   price(700, 2546),     price(1200, 4365)},
    {UNIT_VEHICLE_BUGGY,              40,  480,                   price(450, 1031),     price(800, 3669)},
    {UNIT_VEHICLE_HUMVEE,             60,  1000,                  price(800, 2910),     price(1600, 7338)},
    {UNIT_VEHICLE_MAV,                65,  1440,                  price(1500, 3438),    price(2000, 9172)},
    {UNIT_VEHICLE_TANK1,              80,  1800,                  price(2000, 7275),    price(2500, 11465)},
    {UNIT_VEHICLE_TANK2,              100, 2220,                  price(4000, 14550),   price(5000, 22931)},
    {UNIT_VEHICLE_TANK3,              120, 2740,                  price(8000, 29150),   price(10000, 36450)},
    {UNIT_VEHICLE_LASERTANK,          150, 3600,                  price(8000, 50199),   price(15000, 122582)},
    {UNIT_VEHICLE_ANTIAIR,            130, 2700,                  price(7000, 43924),   price(14000, 114410)},
    {UNIT_VEHICLE_JAMMER,             175, 9000,                  price(4000, 25099),   price(5000, 40861)},
    {UNIT_VEHICLE_ANTIMISSILE,        125, 2700,                  price(7000, 43924),   price(14000, 114410)},
    {UNIT_VEHICLE_MEGATANK,           250, 5760,                  price(75000, 272850), price(100000, 363750)},
    {UNIT_AIR_WINGDRONE,              20,  660,                   price(700, 2546),     price(1200, 4365)},
    {UNIT_AIR_CHOPPERDRONE,           35,  1170,                  price(4000, 14550),   price(5000, 22931)},
    {UNIT_AIR_CHOPPER1,               60,  2060,                  price(6000, 21825),   price(7500, 34396)},
    {UNIT_AIR_CHOPPER2,               100, 0,                     0,                    0},
    {UNIT_AIR_PLANE1,                 75,  2540,                  price(6000, 21825),   price(7500, 34396)},
    {UNIT_AIR_PLANE2,                 220, 8640,                  price(20000, 72749),  price(50000, 229304)},
    {UNIT_FOOT_MECH,                  50,  1800,                  price(8000, 18350),   price(10000, 36450)},
    {UNIT_VEHICLE_GOLDMEGATANK,       250, 5760,                  price(75000, 272850), price(100000, 363750)},
    {UNIT_FOOT_KESSARA,               150, 5400,                  price(8000, 28700),   price(10000, 62900)},
    {UNIT_AIRDEFENCE,                 125, 21600,                 price(80000, 628788), price(130000, 797500)},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  250, 21600,                 price(80000, 628788), price(130000, 797500)},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, 250, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Strelbox,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Morvanth,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Cindrak,         300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Grennar,         300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Voltrack,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Selvina,         300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Tempesca,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Crimhelm,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Shieldan,        300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Vardek1,         300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_SUPER_HERO_Psiron,          300, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_VEHICLE_MAMMOTH,            250, 5760,                  price(78750, 286493), price(105000, 381938)},
    {UNIT_VEHICLE_GOLDMAMMOTH,        250, 14400,                 price(75000, 470700), price(100000, 627500)},
    {UNIT_AIR_ZEPPOR,                 250, 5760,                  price(72000, 191521), price(90000, 239402)},
    {UNIT_VEHICLE_Skull,              1,   5760,                  price(78750, 286493), price(105000, 381938)},
};
// clang-format on

struct Study {
    // The Special and GiftOnly types have full rows too, so topLevel() is 8 for them as well and
    // does not tell whether a player may research them.
    UnitTypes::Type id;
    struct {
        // Time comes last here but first in Manufacture. All three are doubles, so the compiler
        // does not notice swapped columns.
        double metal, oil, seconds;
    } unlock;                        ///< the later levels follow from it; zeros where they do not
    UnitLevels::List buildingLevels; ///< that the academy or the tech centre needs for each level
};

// clang-format off
constexpr Study studies[] = {
    {UNIT_FOOT_RIFLE,                 {0, 0, 0},                {1, 1, 1, 2, 2, 2, 3, 3}},
    {UNIT_FOOT_SAW,                   {0, 0, 0},                {1, 1, 2, 2, 3, 3, 4, 4}},
    {UNIT_FOOT_RPG,                   {7000, 6300, 5040},       {1, 2, 2, 3, 3, 4, 4, 5}},
    {UNIT_FOOT_FLAME,                 {17500, 15750, 9000},     {2, 2, 3, 3, 4, 4, 5, 5}},
    {UNIT_FOOT_SNIPER,                {196000, 175000, 43200},  {5, 6, 6, 7, 8, 8, 9, 10}},
    {UNIT_FOOT_BOMBER,                {42000, 37800, 14400},    {3, 3, 4, 4, 5, 5, 6, 6}},
    {UNIT_FOOT_TECH,                  {140000, 126000, 36000},  {5, 5, 6, 6, 7, 7, 8, 8}},
    {UNIT_FOOT_MEDIC,                 {63000, 56700, 21600},    {3, 4, 4, 5, 5, 6, 6, 7}},
    {UNIT_VEHICLE_TANKDRONE,          {10500, 12600, 5400},     {1, 1, 2, 2, 3, 3, 4, 4}},
    {UNIT_VEHICLE_BUGGY,              {16800, 19600, 7920},     {1, 2, 2, 3, 3, 4, 4, 5}},
    {UNIT_VEHICLE_HUMVEE,             {28000, 33600, 10800},    {2, 2, 3, 3, 4, 4, 5, 5}},
    {UNIT_VEHICLE_MAV,                {77000, 91000, 21600},    {3, 3, 4, 4, 5, 5, 6, 6}},
    {UNIT_VEHICLE_TANK1,              {49000, 58800, 16200},    {2, 3, 3, 4, 4, 5, 5, 6}},
    {UNIT_VEHICLE_TANK2,              {175000, 210000, 39600},  {5, 5, 5, 6, 6, 6, 7, 7}},
    {UNIT_VEHICLE_TANK3,              {350000, 420000, 64800},  {7, 7, 7, 8, 8, 8, 9, 9}},
    {UNIT_VEHICLE_LASERTANK,          {0, 0, 0},                {4, 5, 5, 6, 6, 7, 7, 8}},
    {UNIT_VEHICLE_ANTIAIR,            {0, 0, 0},                {4, 5, 5, 6, 6, 7, 7, 8}},
    {UNIT_VEHICLE_JAMMER,             {0, 0, 0},                {5, 5, 6, 6, 7, 7, 8, 8}},
    {UNIT_VEHICLE_ANTIMISSILE,        {0, 0, 0},                {5, 6, 6, 7, 7, 8, 8, 9}},
    {UNIT_VEHICLE_MEGATANK,           {630000, 700000, 86400},  {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_AIR_WINGDRONE,              {28000, 38500, 10800},    {2, 2, 3, 3, 4, 4, 5, 5}},
    {UNIT_AIR_CHOPPERDRONE,           {49000, 66500, 16200},    {2, 3, 3, 4, 4, 5, 5, 6}},
    {UNIT_AIR_CHOPPER1,               {84000, 112000, 23400},   {3, 3, 4, 4, 5, 5, 6, 6}},
    {UNIT_AIR_CHOPPER2,               {0, 0, 0},                {5, 5, 6, 6, 7, 7, 8, 9}},
    {UNIT_AIR_PLANE1,                 {119000, 161000, 28800},  {3, 3, 4, 4, 5, 5, 6, 6}},
    {UNIT_AIR_PLANE2,                 {385000, 525000, 68400},  {6, 7, 7, 8, 9, 9, 10, 10}},
    {UNIT_FOOT_MECH,                  {315000, 283500, 57600},  {6, 6, 7, 7, 8, 8, 9, 9}},
    {UNIT_VEHICLE_GOLDMEGATANK,       {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_FOOT_KESSARA,               {490000, 441000, 72000},  {6, 7, 7, 8, 9, 9, 10, 10}},
    {UNIT_AIRDEFENCE,                 {420000, 378000, 64800},  {6, 6, 7, 7, 8, 8, 9, 9}},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Strelbox,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Morvanth,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Cindrak,         {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Grennar,         {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Voltrack,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Selvina,         {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Tempesca,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Crimhelm,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Shieldan,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Vardek1,         {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_SUPER_HERO_Psiron,          {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_VEHICLE_MAMMOTH,            {770000, 840000, 97200},  {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_VEHICLE_GOLDMAMMOTH,        {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_AIR_ZEPPOR,                 {700000, 875000, 93600},  {9, 9, 9, 9, 10, 10, 10, 10}},
    {UNIT_VEHICLE_Skull,              {840000, 910000, 108000}, {9, 9, 9, 9, 10, 10, 10, 10}},
};
// clang-format on

/// How the later levels of a research follow from its unlock.
struct Escalation {
    // Below 1 in both rules, so level 2 takes less than the unlock did.
    double secondLevel; ///< as a share of the unlock
    // The factor from each level to the next, starting with the step from level 2 to level 3.
    double perLevel;
    // Results are rounded to the nearest multiple of this. It must not be zero, as escalating()
    // divides by it.
    double roundedTo;
};
// An unlock of 7000 leads to 5250, 8400, 13440 and 21490 for levels 2 to 5; the last is 21504
// before rounding.
constexpr Escalation ofPrices{.secondLevel = 0.75, .perLevel = 1.6, .roundedTo = 70};
// An unlock of 5040 seconds leads to 2520, 3530, 4940 and 6910 for levels 2 to 5.
constexpr Escalation ofTimes{.secondLevel = 0.5, .perLevel = 1.4, .roundedTo = 10};

// Gives the cost or time of all eight levels, the unlock itself being level 1.
UnitLevels escalating(double unlock, const Escalation& how) {
    // Returns the single number 0, whose count() is 0, and not a list of zeros, whose count()
    // would be 8. For the research time that count is UnitKind::topLevel(), so the Laser Tank
    // would otherwise seem to have eight levels.
    if (unlock == 0)
        return 0;
    // The unlock goes in unrounded at index 0; the loop fills the other seven.
    UnitLevels::List values{unlock};
    double exact = unlock * how.secondLevel;
    // `exact` is carried on unrounded, so rounding errors do not add up. After an unlock of 7000,
    // level 6 is 34440; worked out from the rounded level 5 it would be 34370.
    for (int level = 2; level <= UnitLevels::topLevel; ++level, exact *= how.perLevel)
        values[level - 1] = std::round(exact / how.roundedTo) * how.roundedTo;
    return values;
}

/// Every player has these two from the start, and the Rifleman's first levels come quickly.
void addFirstStudies(UnitKinds& kinds) {
    // The rows of these two in `studies` have a zero unlock, so the loop there leaves them without
    // costs or times. The lists below take their place; the academy levels from that table stay.
    UnitKind& rifleman = kinds[UNIT_FOOT_RIFLE];
    // The 0 at the front is level 1, which costs nothing; the first real price is that of level 2.
    rifleman[UnitStat::UpgradeCostR1] = UnitLevels::List{0, 5950, 9520, 15230, 24370, 39000, 62400, 99830};
    rifleman[UnitStat::UpgradeCostR2] = UnitLevels::List{0, 5390, 8540, 13720, 21910, 35070, 56140, 89880};
    // Being a list, this also makes topLevel() 8 although the first entry is 0. The times are
    // about half of the Heavy Gunner's.
    rifleman[UnitStat::UpgradeTime] = UnitLevels::List{0, 630, 880, 1220, 1720, 2390, 3360, 4700};

    UnitKind& gunner = kinds[UNIT_FOOT_SAW];
    gunner[UnitStat::UpgradeCostR1] = UnitLevels::List{0, 7000, 11200, 17920, 28700, 45850, 73430, 117460};
    gunner[UnitStat::UpgradeCostR2] = UnitLevels::List{0, 6300, 10080, 16100, 25830, 41300, 66080, 105700};
    // The first wait is 1260 seconds, for level 2. As with the Rifleman, this list gives the type
    // its eight research levels.
    gunner[UnitStat::UpgradeTime] = UnitLevels::List{0, 1260, 1760, 2470, 3460, 4840, 6780, 9490};
}

} // namespace

// Fills only housing, production and research, and reads nothing that the other builders wrote.
// Rows are matched by id, so the order within a table is free, but the three stages must keep
// theirs.
void addTrainingStats(UnitKinds& kinds) {
    for (const Manufacture& row : manufactures) {
        UnitKind& kind = kinds[row.id];
        // Housing is kept twice, as a whole number in the field and as a stat for code that looks
        // numbers up by UnitStat. Both must come from the same value.
        kind.storage = row.storage;
        kind[UnitStat::Storage] = row.storage;
        kind[UnitStat::ProductionTime] = row.seconds;
        kind[UnitStat::ProductionCostR1] = row.metal;
        kind[UnitStat::ProductionCostR2] = row.oil;
    }
    for (const Study& row : studies) {
        UnitKind& kind = kinds[row.id];
        // Metal and oil follow the same rule, so their ratio stays the same over the levels, apart
        // from rounding.
        kind[UnitStat::UpgradeCostR1] = escalating(row.unlock.metal, ofPrices);
        kind[UnitStat::UpgradeCostR2] = escalating(row.unlock.oil, ofPrices);
        kind[UnitStat::UpgradeTime] = escalating(row.unlock.seconds, ofTimes);
        // Set even where the unlock is zero, so for the Laser Tank this stat has eight levels
        // while its research costs and time have none.
        kind[UnitStat::UpgradeAcademyLevel] = row.buildingLevels;
    }
    // Must come after the loop, which would otherwise overwrite these lists with the empty result
    // of a zero unlock and leave the two starting types without any research levels.
    addFirstStudies(kinds);
}
