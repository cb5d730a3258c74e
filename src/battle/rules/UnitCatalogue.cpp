/*
 * Builds one table of all unit types, indexed by id, and answers lookups from it. The first call
 * of all() runs buildCatalogue(), which copies in names and groups, derives prerequisites from the
 * research lines and then has the peculiarities, the combat stats and the training stats fill in
 * their own fields. find() and the two id lists read that same table, which does not change
 * afterwards. The research lines and some stat tables are set up during static initialisation, so
 * the first call has to come after that.
 */
#include "battle/rules/UnitCatalogue.h"

#include "battle/rules/UnitStatTable.h"

#include <vector>

using enum UnitTypes::Type;
using enum UnitTypes::Group;

namespace {

using enum Availability;

// Rows are matched to the catalogue by id, so their order here is free. A type without a row stays
// Reserved, and find() then returns null for it.
struct Identity {
    UnitTypes::Type id;
    // Views a string literal, so the copies in the catalogue stay valid for the whole run.
    std::string_view fileName;
    UnitTypes::Group group;
    Availability availability;
    // Not unique within a group: the Hercules and the Super_Hercules both have 9, so a sort by it
    // alone leaves ties.
    int order;
    int selectIndex;
};

// clang-format off
constexpr Identity identities[] = {
    {UNIT_DRONE,                      "Drone",              GROUP_OTHER,   Support,  0,  0},
    {UNIT_WORKER,                     "Worker",             GROUP_OTHER,   Support,  0,  0},
    {UNIT_FOOT_RIFLE,                 "Rifleman",           GROUP_FOOT,    Trained,  0,  0},
    {UNIT_FOOT_SAW,                   "Heavy Gunner",       GROUP_FOOT,    Trained,  1,  0},
    {UNIT_FOOT_RPG,                   "Rocket Launcher",    GROUP_FOOT,    Trained,  2,  0},
    {UNIT_FOOT_FLAME,                 "Flamethrower",       GROUP_FOOT,    Trained,  3,  0},
    {UNIT_FOOT_SNIPER,                "Sniper",             GROUP_FOOT,    Trained,  8,  0},
    {UNIT_FOOT_BOMBER,                "Suicide Bomber",     GROUP_FOOT,    Trained,  4,  0},
    {UNIT_FOOT_TECH,                  "Tech",               GROUP_FOOT,    Trained,  7,  0},
    {UNIT_FOOT_MEDIC,                 "Medic",              GROUP_FOOT,    Trained,  5,  0},
    {UNIT_VEHICLE_TANKDRONE,          "Jackrabbit",         GROUP_VEHICLE, Trained,  0,  0},
    {UNIT_VEHICLE_BUGGY,              "Rocket Buggy",       GROUP_VEHICLE, Trained,  1,  0},
    {UNIT_VEHICLE_HUMVEE,             "Humvee",             GROUP_VEHICLE, Trained,  3,  2},
    {UNIT_VEHICLE_MAV,                "Razorback",          GROUP_VEHICLE, Trained,  5,  1},
    {UNIT_VEHICLE_TANK1,              "Rhino",              GROUP_VEHICLE, Trained,  4,  2},
    {UNIT_VEHICLE_TANK2,              "Paladin",            GROUP_VEHICLE, Trained,  6,  2},
    {UNIT_VEHICLE_TANK3,              "Challenger",         GROUP_VEHICLE, Trained,  7,  2},
    {UNIT_VEHICLE_LASERTANK,          "Laser Tank",         GROUP_VEHICLE, Blocked,  8,  2},
    {UNIT_VEHICLE_ANTIAIR,            "AA Gun",             GROUP_VEHICLE, Blocked,  9,  2},
    {UNIT_VEHICLE_JAMMER,             "Jammer",             GROUP_VEHICLE, Blocked,  10, 1},
    {UNIT_VEHICLE_ANTIMISSILE,        "Interceptor",        GROUP_VEHICLE, Blocked,  11, 2},
    {UNIT_VEHICLE_MEGATANK,           "Mega Tank",          GROUP_VEHICLE, Trained,  12, 3},
    {UNIT_AIR_WINGDRONE,              "Wing Drones",        GROUP_AIR,     Trained,  0,  1},
    {UNIT_AIR_CHOPPERDRONE,           "Copter Drones",      GROUP_AIR,     Trained,  1,  1},
    {UNIT_AIR_CHOPPER1,               "Cobra",              GROUP_AIR,     Trained,  2,  1},
    {UNIT_AIR_CHOPPER2,               "UH-60 Chopper",      GROUP_AIR,     Blocked,  3,  1},
    {UNIT_AIR_PLANE1,                 "Thunderbolt",        GROUP_AIR,     Trained,  4,  1},
    {UNIT_AIR_PLANE2,                 "Raptor",             GROUP_AIR,     Trained,  5,  1},
    {UNIT_FOOT_MECH,                  "Hercules",           GROUP_FOOT,    Trained,  9,  0},
    {UNIT_VEHICLE_GOLDMEGATANK,       "GoldMegaTank",       GROUP_VEHICLE, Special,  15, 3},
    {UNIT_FOOT_KESSARA,               "Kessara",            GROUP_FOOT,    Special,  10, 0},
    {UNIT_AIRDEFENCE,                 "Super_Hercules",     GROUP_FOOT,    GiftOnly, 9,  0},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  "super_Mega Tank",    GROUP_VEHICLE, Special,  12, 3},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, "super_GoldMegaTank", GROUP_VEHICLE, GiftOnly, 15, 3},
    {UNIT_SUPER_HERO_Strelbox,        "Strelbox",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Morvanth,        "Morvanth",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Cindrak,         "Cindrak",            GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Grennar,         "Grennar",            GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Voltrack,        "Voltrack",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Selvina,         "Selvina",            GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Tempesca,        "Tempesca",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Crimhelm,        "Crimhelm",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Shieldan,        "Shieldan",           GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Vardek1,         "Vardek1",            GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_SUPER_HERO_Psiron,          "Psiron",             GROUP_FOOT,    GiftOnly, 15, 0},
    {UNIT_VEHICLE_MAMMOTH,            "Mammoth",            GROUP_VEHICLE, Trained,  15, 3},
    {UNIT_VEHICLE_GOLDMAMMOTH,        "GoldenMammoth",      GROUP_VEHICLE, Special,  15, 3},
    {UNIT_AIR_ZEPPOR,                 "Airship",            GROUP_AIR,     Trained,  2,  1},
    {UNIT_VEHICLE_Skull,              "Skull",              GROUP_VEHICLE, GiftOnly, 12, 0},
};
// clang-format on

/// Each type of a line can be unlocked once the one before it is.
const std::vector<std::vector<UnitTypes::Type>> researchLines = {
    {UNIT_FOOT_RIFLE, UNIT_FOOT_SAW, UNIT_FOOT_RPG, UNIT_FOOT_FLAME, UNIT_FOOT_BOMBER, UNIT_FOOT_MEDIC, UNIT_FOOT_TECH,
     UNIT_FOOT_SNIPER, UNIT_FOOT_MECH, UNIT_FOOT_KESSARA},
    {UNIT_FOOT_SNIPER, UNIT_AIRDEFENCE},
    {UNIT_VEHICLE_TANKDRONE, UNIT_VEHICLE_BUGGY, UNIT_VEHICLE_HUMVEE, UNIT_VEHICLE_TANK1, UNIT_VEHICLE_MAV,
     UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK3, UNIT_VEHICLE_MEGATANK},
    {UNIT_VEHICLE_TANK3, UNIT_VEHICLE_GOLDMEGATANK},
    {UNIT_VEHICLE_TANK3, UNIT_SUPER_VEHICLE_ENDMEGATANK},
    {UNIT_VEHICLE_TANK3, UNIT_SUPER_VEHICLE_GOLDMEGATANK},
    {UNIT_VEHICLE_TANK3, UNIT_VEHICLE_MAMMOTH},
    {UNIT_VEHICLE_TANK3, UNIT_VEHICLE_GOLDMAMMOTH},
    {UNIT_AIR_WINGDRONE, UNIT_AIR_CHOPPERDRONE, UNIT_AIR_CHOPPER1, UNIT_AIR_PLANE1, UNIT_AIR_PLANE2, UNIT_AIR_ZEPPOR},
    {UNIT_AIR_CHOPPER1, UNIT_AIR_CHOPPER2},
};

// No table has columns for these fields, because so few types need them. Types not named here keep
// the defaults of UnitKind: no healing, no blast and no tint.
void addPeculiarities(UnitKinds& kinds) {
    kinds[UNIT_FOOT_BOMBER].suicide = true;
    kinds[UNIT_FOOT_BOMBER].splash = 100;
    // For a healer the Damage stat is what one heal restores: 9 at level 1 and 44 at level 8 for
    // the Tech.
    kinds[UNIT_FOOT_TECH].heal = true;
    kinds[UNIT_FOOT_MEDIC].heal = true;
    kinds[UNIT_AIRDEFENCE].colorFlag = UnitTint::Red;
    kinds[UNIT_SUPER_VEHICLE_ENDMEGATANK].colorFlag = UnitTint::Blue;
    kinds[UNIT_SUPER_VEHICLE_GOLDMEGATANK].colorFlag = UnitTint::Black;
}

UnitKinds buildCatalogue() {
    UnitKinds kinds;
    // Reserved entries get their id too, so that each entry of all() can be told by its id as well
    // as by its place.
    for (int id = 0; id < UnitTypes::MAX_UNITID_NUM; ++id)
        kinds[id].id = id;
    for (const Identity& row : identities) {
        UnitKind& kind = kinds[row.id];
        kind.fileName = row.fileName;
        kind.group = row.group;
        kind.availability = row.availability;
        kind.order = row.order;
        kind.selectIndex = row.selectIndex;
    }
    // The head of a line gets no prerequisite from it: the Rifleman keeps 0, and the Sniper, who
    // heads the second line, keeps the Tech that the first line gave him. A type may stand behind
    // the head in one line only, since a later line would overwrite its prerequisite.
    for (const auto& line : researchLines)
        for (std::size_t place = 1; place < line.size(); ++place)
            kinds[line[place]].prerequisite = line[place - 1];
    // These three write separate fields and read nothing from each other, so their order does not
    // matter.
    addPeculiarities(kinds);
    addCombatStats(kinds);
    addTrainingStats(kinds);
    return kinds;
}

// Returns the ids in ascending order, as it walks the table by index; the `order` field plays no
// part. The predicate sees only the availability.
std::vector<int> idsOf(const auto& isMeant) {
    std::vector<int> ids;
    for (const UnitKind& kind : UnitCatalogue::all())
        if (isMeant(kind.availability))
            ids.push_back(kind.id);
    return ids;
}

} // namespace

std::span<const UnitKind> UnitCatalogue::all() {
    // Built once, on the first call, even if several threads arrive together. The spans and the
    // pointers from find() refer to this object and need no release.
    static const UnitKinds kinds = buildCatalogue();
    return kinds;
}

const UnitKind* UnitCatalogue::find(int type) {
    // The range checks must come before the subscript, which does not check its index. An id in
    // range but without an identity row counts as not existing.
    const bool exists = type >= 0 && type < UnitTypes::MAX_UNITID_NUM && all()[type].availability != Reserved;
    return exists ? &all()[type] : nullptr;
}

std::vector<int> UnitCatalogue::UnitTypeArray() {
    // Takes in the Blocked, Support and GiftOnly types too, so this is no list of what a player
    // can train.
    return idsOf([](Availability availability) { return availability != Reserved; });
}

std::vector<int> UnitCatalogue::UnitIdOnlyForGift() {
    return idsOf([](Availability availability) { return availability == GiftOnly; });
}
