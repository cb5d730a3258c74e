#include "battle/drills/Raids.h"

#include "battle/rules/UnitTypes.h"
#include "platform/foundation/Random.h"

#include <algorithm>

namespace Raids {
namespace {

using enum UnitTypes::Type;

/// The history names a raid by its place in this list.
const struct Raid {
    int minLevel, maxLevel; ///< of the base
    std::vector<RaidHistory::Wave> units;
} wmAttacks[] = {
    // Riflemen Rush
    {1, 5, {{0, UNIT_FOOT_RIFLE, 10, 0}}},
    // Gunner Flex
    {1, 5, {{0, UNIT_FOOT_SAW, 7, 10}, {0, UNIT_FOOT_RIFLE, 5, 25}}},
    // Heavy Gunner Rush
    {1, 5, {{0, UNIT_FOOT_SAW, 10, 10}}},
    // Lightfoot
    {1, 5, {{0, UNIT_FOOT_RPG, 5, 15}, {0, UNIT_FOOT_RPG, 5, 20}}},
    // Heavy Lifting
    {6, 10, {{0, UNIT_FOOT_RPG, 7, 20}, {5, UNIT_FOOT_SAW, 7, -20}}},
    // Blowtorch
    {6, 10, {{0, UNIT_FOOT_FLAME, 10, 10}, {3, UNIT_FOOT_RIFLE, 5, -10}}},
    // Thunder and Lighting
    {6, 10, {{0, UNIT_VEHICLE_MAV, 3, -100}, {2, UNIT_VEHICLE_BUGGY, 5, -115}}},
    // Attack of the Drones
    {6, 10, {{0, UNIT_VEHICLE_TANKDRONE, 10, 180}, {0, UNIT_AIR_WINGDRONE, 5, 180}}},
    // Flame Gunner
    {6, 10, {{0, UNIT_FOOT_FLAME, 8, 10}, {0, UNIT_FOOT_SAW, 8, 15}}},
    // Kamikaze
    {11, 15, {{0, UNIT_FOOT_BOMBER, 5, 135}, {0, UNIT_FOOT_BOMBER, 5, 155}, {0, UNIT_FOOT_BOMBER, 5, 115}}},
    // Hoorah!
    {11, 15, {{0, UNIT_VEHICLE_HUMVEE, 2, 160}, {0, UNIT_FOOT_SAW, 3, 160}, {1, UNIT_FOOT_RIFLE, 8, 160}}},
    // Mechpocolypse
    {11, 15, {{0, UNIT_FOOT_MECH, 3, 200}, {0, UNIT_FOOT_RIFLE, 10, 200}}},
    // Something For Everyone
    {11, 15, {{0, UNIT_FOOT_FLAME, 6, 100}, {0, UNIT_FOOT_SAW, 5, 80}, {0, UNIT_FOOT_RPG, 4, 110}, {6, UNIT_FOOT_FLAME, 5, 90}}},
    // Helideath
    {11, 15, {{0, UNIT_AIR_CHOPPER1, 3, 200}, {0, UNIT_AIR_CHOPPERDRONE, 10, 200}}},
    // Dragon's Breath
    {11, 15, {{0, UNIT_VEHICLE_TANKDRONE, 5, 0}, {0, UNIT_FOOT_FLAME, 15, 0}}},
    // Cavalry
    {16, 20, {{0, UNIT_VEHICLE_TANKDRONE, 5, -135}, {2, UNIT_VEHICLE_HUMVEE, 5, -135}, {4, UNIT_VEHICLE_BUGGY, 5, -135}}},
    // Missile Madness
    {16, 20, {{0, UNIT_FOOT_RPG, 10, 45}, {2, UNIT_VEHICLE_MAV, 3, 45}, {5, UNIT_VEHICLE_BUGGY, 6, 45}}},
    // Escort Mission
    {16, 20, {{0, UNIT_FOOT_SAW, 12, -90}, {2, UNIT_VEHICLE_TANK2, 1, -90}, {4, UNIT_VEHICLE_MAV, 5, -90}}},
    // Fire and Explosions
    {16, 20, {{0, UNIT_FOOT_RPG, 15, -80}, {5, UNIT_FOOT_FLAME, 15, -100}}},
    // Mechanical Safari
    {16, 20, {{0, UNIT_VEHICLE_HUMVEE, 8, 10}, {0, UNIT_VEHICLE_TANK1, 5, 20}}},
    // Tanktastic
    {21, 25, {{0, UNIT_VEHICLE_TANK3, 1, -90}, {3, UNIT_VEHICLE_TANK2, 3, -90}, {6, UNIT_VEHICLE_TANK1, 5, -90}}},
    // Wait For It
    {21, 25, {{0, UNIT_FOOT_RIFLE, 6, 80}, {5, UNIT_FOOT_SAW, 7, 100}, {10, UNIT_FOOT_FLAME, 8, 80}, {15, UNIT_FOOT_BOMBER, 12, 90}, {20, UNIT_FOOT_RPG, 6, 100}}},
    // Target Practice
    {21, 25, {{0, UNIT_FOOT_RIFLE, 25, 150}, {5, UNIT_FOOT_RIFLE, 25, 170}, {10, UNIT_FOOT_RIFLE, 25, 190}, {15, UNIT_FOOT_RIFLE, 25, 210}}},
    // Evolution of Guns
    {21, 25, {{0, UNIT_FOOT_SAW, 10, 0}, {5, UNIT_FOOT_MECH, 4, 0}, {10, UNIT_VEHICLE_HUMVEE, 10, 0}}},
    // Siege
    {26, 30, {{0, UNIT_VEHICLE_MEGATANK, 1, 90}, {1, UNIT_VEHICLE_TANK3, 2, 70}, {1, UNIT_VEHICLE_TANK3, 2, 110}}},
    // Between a Rock and a Hard Place
    {26, 30, {{0, UNIT_VEHICLE_MEGATANK, 2, 90}, {3, UNIT_FOOT_RIFLE, 10, 90}, {3, UNIT_FOOT_SAW, 10, 90}, {3, UNIT_FOOT_RPG, 10, 90}, {3, UNIT_FOOT_FLAME, 10, 90}}},
    // Air Raid
    {26, 30, {{0, UNIT_AIR_PLANE2, 2, 135}, {0, UNIT_AIR_PLANE1, 10, 135}}},
    // Power Houses
    {26, 30, {{0, UNIT_AIR_PLANE2, 3, -90}, {0, UNIT_VEHICLE_MEGATANK, 2, -90}}},
};

} // namespace

bool exists(int raid) {
    return raid >= 0 && raid < std::ssize(wmAttacks);
}

std::vector<RaidHistory::Wave> wavesOf(int raid) {
    return exists(raid) ? wmAttacks[raid].units : std::vector<RaidHistory::Wave>();
}

int anyFor(int baseLevel) {
    const int level = std::clamp(baseLevel, 1, std::rbegin(wmAttacks)->maxLevel);
    std::vector<int> fitting;
    for (int raid = 0; exists(raid); ++raid) {
        if (wmAttacks[raid].minLevel <= level && level <= wmAttacks[raid].maxLevel)
            fitting.push_back(raid);
    }
    return fitting[platform::Random::shared().below(static_cast<int>(fitting.size()))];
}

} // namespace Raids
