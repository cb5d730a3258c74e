#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Random.h"
#include "server/prepared/BasePlan.h"

namespace server {

/// What a `BasePlan` needs, and the ground that it takes.
struct GrownBase {
    std::string drawing;
    int centreLevel = 1;
    std::map<BuildingType, std::vector<int>> levels;
    int expansions = 0;                        ///< of the border
    std::vector<platform::Rect> paradeGrounds; ///< on the grid; they are left free for the army
};

/// Draws the base of a player of this level: a hand-drawn keep with the storages behind its walls, towers at its front
/// and rear, and the works on its open flank, to the left or right. The towers and mines are those of the level
/// `armament`.
GrownBase growBase(int level, int armament, platform::Random& random);

} // namespace server
