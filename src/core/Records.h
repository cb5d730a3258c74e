#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// Metal (r1) and oil (r2), and how much of each the stores hold.
struct Resources {
    std::int64_t r1 = 0;
    std::int64_t r2 = 0;
    std::int64_t r1max = 0;
    std::int64_t r2max = 0;
    std::int64_t r1Rate = 0; ///< what the base makes in an hour
    std::int64_t r2Rate = 0;

    bool operator==(const Resources&) const = default;
};

/// What has changed in metal, oil and credits (r3). Kept for the books only: no save carries it, since the server
/// counts for itself.
struct ResourceDelta {
    std::int64_t r1 = 0;
    std::int64_t r2 = 0;
    std::int64_t r3 = 0;
    bool dirty = false;

    bool operator==(const ResourceDelta&) const = default;
};

/// One unit of an army that is not on the map.
struct ArmyRecord {
    int type = 0; ///< -type - 1 while the unit is deployed in an attack
    double x = 0;
    double y = 0;
    double angle = 0;
    double health = 0;
    int stance = 0;
    int id = 0;
};

/// Armies by name; the one that the player takes along is "defaults".
using Armies = std::map<std::string, std::vector<ArmyRecord>>;
/// A count or a research level for each unit type.
using ByUnitType = std::map<int, int>;
