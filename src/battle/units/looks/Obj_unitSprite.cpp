/*
 * Finds the pictures of a unit type and picks the one for a heading and a pose. A constant table,
 * sorted by unit type, is searched by of(); the sheet found there turns angle and row into a frame
 * number with getFrame(), and texture() turns that number into a picture. Pictures are looked up
 * once per type and kept in framesByType, which all sheets share, until releaseRareAtlases()
 * empties it. Bodies and wrecks take a separate path through remainsOf() and are not kept here.
 */
#include "battle/units/looks/Obj_unitSprite.h"

#include "battle/rules/UnitTypes.h"
#include "battle/units/Heading.h"
#include "display/GAssetManager.h"
#include "platform/scene/Textures.h"

#include <algorithm>
#include <map>

using enum UnitTypes::Type;

namespace {

using enum Obj_unitSprite::Atlas;

// clang-format off
constexpr Obj_unitSprite sheets[] = {
    {UNIT_DRONE,                      "Drone",           Common, {37, 30},   240, 16, {18, 18},  0,   {1, 0, 0}, 2, {1, 1}},
    {UNIT_WORKER,                     "Worker",          Common, {103, 78},  16,  16, {39, 47},  0,   {1, 0, 0}, 6, {1, 1}},
    {UNIT_FOOT_RIFLE,                 "Rifleman",        Common, {96, 66},   48,  8,  {43, 44},  3,   {1, 4, 1}, 6, {19, 36}},
    {UNIT_FOOT_SAW,                   "Heavy Gunner",    Common, {74, 62},   40,  8,  {37, 43},  10,  {1, 4, 0}, 6, {18, 40}},
    {UNIT_FOOT_RPG,                   "Rocket Launcher", Common, {80, 75},   48,  8,  {37, 51},  13,  {1, 4, 1}, 6, {24, 46}},
    {UNIT_FOOT_FLAME,                 "Flamethrower",    Common, {74, 57},   40,  8,  {34, 41},  4,   {1, 4, 0}, 6, {27, 33}},
    {UNIT_FOOT_SNIPER,                "Sniper",          Common, {68, 65},   48,  8,  {29, 45},  20,  {1, 4, 1}, 6, {22, 32}},
    {UNIT_FOOT_BOMBER,                "Suicide Bomber",  Common, {64, 61},   40,  8,  {33, 44},  0,   {1, 4, 0}, 6, {23, 39}},
    {UNIT_FOOT_TECH,                  "Tech.v2",         Common, {59, 57},   40,  8,  {29, 45},  0,   {1, 4, 0}, 6, {22, 39}},
    {UNIT_FOOT_MEDIC,                 "Medic.v2",        Common, {50, 49},   40,  8,  {23, 38},  0,   {1, 4, 0}, 6, {18, 34}},
    {UNIT_VEHICLE_TANKDRONE,          "Jackrabbit",      Common, {90, 62},   16,  16, {41, 36},  11,  {1, 0, 0}, 6, {58, 38}},
    {UNIT_VEHICLE_BUGGY,              "Rocket Buggy",    Common, {89, 74},   16,  16, {45, 49},  3,   {1, 0, 0}, 6, {54, 54}},
    {UNIT_VEHICLE_HUMVEE,             "Humvee",          Common, {84, 79},   16,  16, {40, 53},  6,   {1, 0, 0}, 6, {53, 42}},
    {UNIT_VEHICLE_MAV,                "Razorback",       Common, {102, 88},  16,  16, {53, 59},  10,  {1, 0, 0}, 6, {58, 52}},
    {UNIT_VEHICLE_TANK1,              "Rhino",           Common, {144, 81},  16,  16, {70, 51},  21,  {1, 0, 0}, 6, {75, 43}},
    {UNIT_VEHICLE_TANK2,              "Paladin",         Common, {108, 75},  16,  16, {52, 47},  12,  {1, 0, 0}, 6, {76, 44}},
    {UNIT_VEHICLE_TANK3,              "Challenger",      Common, {134, 88},  16,  16, {65, 55},  35,  {1, 0, 0}, 6, {93, 42}},
    {UNIT_VEHICLE_MEGATANK,           "Mega Tank",       Common, {169, 98},  16,  16, {78, 63},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_AIR_WINGDRONE,              "Wing Drones",     Planes, {114, 61},  8,   8,  {58, 27},  0,   {1, 0, 0}, 6, {96, 48}},
    {UNIT_AIR_CHOPPERDRONE,           "Copter Drones",   Planes, {89, 56},   32,  16, {48, 37},  0,   {2, 0, 0}, 2, {85, 48}},
    {UNIT_AIR_CHOPPER1,               "Cobra",           Planes, {113, 69},  32,  16, {63, 40},  0,   {2, 0, 0}, 2, {106, 60}},
    {UNIT_AIR_PLANE1,                 "Thunderbolt",     Planes, {140, 94},  8,   8,  {70, 50},  0,   {1, 0, 0}, 6, {1, 1}},
    {UNIT_AIR_PLANE2,                 "Raptor",          Planes, {153, 98},  16,  16, {72, 46},  0,   {1, 0, 0}, 6, {106, 66}},
    {UNIT_FOOT_MECH,                  "Hercules",        Common, {115, 107}, 40,  8,  {50, 73},  0,   {1, 4, 0}, 8, {46, 50}},
    {UNIT_VEHICLE_GOLDMEGATANK,       "GoldMegaTank",    Common, {169, 98},  16,  16, {78, 63},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_FOOT_KESSARA,               "Kessara",         Common, {80, 55},   48,  8,  {41, 40},  3,   {1, 4, 1}, 6, {15, 36}},
    {UNIT_AIRDEFENCE,                 "Hercules",        Common, {115, 107}, 40,  8,  {50, 73},  0,   {1, 4, 0}, 8, {46, 50}},
    {UNIT_SUPER_VEHICLE_ENDMEGATANK,  "GoldMegaTank",    Common, {169, 98},  16,  16, {78, 63},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_SUPER_VEHICLE_GOLDMEGATANK, "GoldMegaTank",    Common, {169, 98},  16,  16, {78, 63},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_SUPER_HERO_Strelbox,        "Strelbox",        Heroes, {115, 107}, 32,  8,  {61, 82},  20,  {1, 1, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Morvanth,        "Morvanth",        Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Cindrak,         "Cindrak",         Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Grennar,         "Grennar",         Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Voltrack,        "Voltrack",        Heroes, {115, 107}, 32,  8,  {61, 82},  20,  {1, 1, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Selvina,         "Selvina",         Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Tempesca,        "Tempesca",        Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Crimhelm,        "Crimhelm",        Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Shieldan,        "Shieldan",        Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Vardek1,         "Vardek1",         Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_SUPER_HERO_Psiron,          "Psiron",          Heroes, {115, 107}, 56,  8,  {61, 82},  20,  {1, 4, 2}, 6, {46, 50}},
    {UNIT_VEHICLE_MAMMOTH,            "Mammoth",         Added,  {169, 98},  16,  16, {92, 55},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_VEHICLE_GOLDMAMMOTH,        "GoldenMammoth",   Added,  {169, 98},  16,  16, {92, 55},  30,  {1, 0, 0}, 6, {91, 62}},
    {UNIT_AIR_ZEPPOR,                 "Airship",         Planes, {120, 75},  32,  16, {63, 45},  -10, {2, 0, 0}, 2, {106, 60}},
    {UNIT_VEHICLE_Skull,              "jewelWatchman",   Added,  {220, 190}, 1,   32, {110, 95}, 95,  {1, 0, 0}, 6, {0, 0}},
};
// clang-format on

static_assert(std::ranges::is_sorted(sheets, {}, &Obj_unitSprite::_unitType));

/// Heroes also leave a body, under the stem of their sheet.
const std::map<int, std::string_view> remainsStems = {
    {UNIT_FOOT_RIFLE, "Rifleman"},     {UNIT_FOOT_SAW, "Heavy Gunner"},        {UNIT_FOOT_RPG, "Rocket Launcher"},
    {UNIT_FOOT_FLAME, "Flamethrower"}, {UNIT_FOOT_SNIPER, "Sniper"},           {UNIT_FOOT_TECH, "Tech.v2"},
    {UNIT_FOOT_MECH, "Hercules"},      {UNIT_VEHICLE_TANKDRONE, "Jackrabbit"}, {UNIT_VEHICLE_BUGGY, "Rocket Buggy"},
    {UNIT_VEHICLE_HUMVEE, "Humvee"},   {UNIT_VEHICLE_MAV, "Razorback"},        {UNIT_VEHICLE_TANK1, "Rhino"},
    {UNIT_VEHICLE_TANK2, "Paladin"},   {UNIT_VEHICLE_TANK3, "Challenger"},     {UNIT_VEHICLE_LASERTANK, "Laser Tank"},
    {UNIT_VEHICLE_JAMMER, "Jammer"},   {UNIT_VEHICLE_MEGATANK, "Mega Tank"},   {UNIT_VEHICLE_MAMMOTH, "Mega Tank"},
};

// Common has no entry, because textureIn() serves it before it comes to this map. Any other value
// of Atlas needs one, since at() throws for a missing key.
const std::map<Obj_unitSprite::Atlas, std::string> atlasNames = {
    {Planes, "planes"}, {Heroes, "superHero"}, {Added, "addedUnits"}};

/// By unit type; each is looked up at its first drawing.
std::array<std::vector<platform::TexturePtr>, UnitTypes::MAX_UNITID_NUM> framesByType;

// Takes a picture from the atlas that holds it. Common pictures come from the shared unit asset,
// and are null while that is not set; the others come from an atlas that is loaded on demand.
platform::TexturePtr textureIn(Obj_unitSprite::Atlas atlas, const std::string& name) {
    if (atlas == Common)
        return GAssetManager::_unitAsset ? GAssetManager::_unitAsset->texture(name) : nullptr;
    // An atlas that is already loaded is used as it is; loadAtlas() is called only when this
    // lookup gives null. That is how an atlas returns after releaseRareAtlases().
    const platform::AtlasPtr loaded = platform::Textures::atlas(atlasNames.at(atlas));
    return (loaded ? loaded : GAssetManager::loadAtlas(atlasNames.at(atlas)))->texture(name);
}

// A hero is recognised by the atlas of its sheet, not by its type number. A type without a sheet
// is no hero, and the null test must come first.
bool isHero(int type) {
    return Obj_unitSprite::of(type) && Obj_unitSprite::of(type)->_atlas == Heroes;
}

} // namespace

// A binary search, which is right only while the table is sorted; the static_assert above stops
// the build if a row is put in the wrong place. The pointer leads into the constant table, so it
// stays valid and must not be deleted.
const Obj_unitSprite* Obj_unitSprite::of(int type) {
    const auto* sheet = std::ranges::lower_bound(sheets, type, {}, &Obj_unitSprite::_unitType);
    // lower_bound gives the first sheet whose type is not below the one sought. For a type without
    // a row that is the next higher type or the end of the table, hence both tests.
    return sheet != std::end(sheets) && sheet->_unitType == type ? sheet : nullptr;
}

// Independent of having a sheet. UNIT_VEHICLE_JAMMER has a wreck but no row in the table, while
// UNIT_FOOT_MEDIC has a row but leaves nothing.
bool Obj_unitSprite::leavesRemains(int type) {
    return isHero(type) || remainsStems.contains(type);
}

platform::TexturePtr Obj_unitSprite::remainsOf(int type) {
    // Heroes have to be handled first: they have no entry in remainsStems, so at() below would
    // throw for them. Strelbox becomes "Strelbox.dead" in the hero atlas.
    if (isHero(type))
        return textureIn(Heroes, std::string(of(type)->_stem) + ".dead");
    // The stem may belong to another type: UNIT_VEHICLE_MAMMOTH leaves "Mega Tank.dead".
    return leavesRemains(type) ? textureIn(Common, std::string(remainsStems.at(type)) + ".dead") : nullptr;
}

void Obj_unitSprite::releaseRareAtlases() {
    // The kept frames go along with the atlases. A list that is not empty is never looked up
    // again, so texture() would otherwise go on handing out pictures from the disposed atlases.
    // Common frames are dropped too and are found again at their next drawing. References that
    // texture() returned earlier are invalid from here on.
    framesByType = {};
    for (const Atlas atlas : {Planes, Heroes})
        GAssetManager::disposeTextureById(atlasNames.at(atlas));
}

/// The art is seen from 45 degrees above, so a heading on the screen is steeper on the ground.
int Obj_unitSprite::getFrame(double angle, int row) const {
    constexpr double foreshortening = 1.414214, firstDirection = 45;
    const double radians = platform::toRadians(angle);
    // Stretching the vertical part turns the heading on the screen into one on the ground: 45
    // degrees becomes about 54.7, and 135 becomes about 125.3. Multiples of 90 stay as they are.
    const double onGround = platform::toDegrees(std::atan2(foreshortening * std::sin(radians), std::cos(radians)));
    // Direction 0 begins at 45 degrees on the ground. The added 360 keeps the sum positive, as
    // atan2 can give down to -180. Cutting off the fraction gives the sector: a heading of 135
    // lies 80.3 degrees past the first direction, and 80.3 * 8 / 360 = 1.78 gives direction 1 of
    // 8.
    const int direction = int(GLOBAL::NormalizeAngle(onGround + 360 - firstDirection) * _loopLength / 360);
    // Row 0, which a figure holds before its first step, is treated as row 1. With 8 directions,
    // row 2 and direction 1 give frame 8 + 1 = 9, and row 6 with direction 7 gives 47, the last of
    // a sheet of 48.
    return (std::max(row, 1) - 1) * _loopLength + direction;
}

// Fills the list of this unit type at the first call and serves it from there afterwards. The unit
// type is the index, so it must stay below MAX_UNITID_NUM.
const platform::TexturePtr& Obj_unitSprite::texture(int frame) const {
    auto& frames = framesByType[_unitType];
    if (frames.empty())
        for (const std::string& name : GAssetManager::getFrames(_stem, _frameCount))
            frames.push_back(textureIn(_atlas, name));
    // The clamp also serves sheets with fewer pictures than directions: UNIT_VEHICLE_Skull has 32
    // directions but one frame, so every heading shows frame 0.
    return frames[std::clamp(frame, 0, _frameCount - 1)];
}
