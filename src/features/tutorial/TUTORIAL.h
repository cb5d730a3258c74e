#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

class BuildingBase;
namespace platform {
class SceneNode;
}

/// Leads a new player through the first minutes.
class TUTORIAL {
public:
    static void Tick() { notBuiltYet("TUTORIAL::Tick"); }
    /// Whether the target zone covers a point of the map, moved by the ground's position.
    static bool ZoneCollides(platform::Point) {
        notBuiltYet("TUTORIAL::ZoneCollides");
        return false;
    }
    /// Goes on from the stage that the server has kept.
    static void Setup(int /*stage*/) {
        notBuiltYet("TUTORIAL::Setup");
        _completed = true;
    }
    /// The own base stands.
    static void Process() { notBuiltYet("TUTORIAL::Process"); }
    /// The assistant says it for two seconds.
    static void showSay(const std::string& /*text*/) { notBuiltYet("TUTORIAL::showSay"); }

    /// Whether it has come as far as the first attack.
    static bool allowsBattle() {
        constexpr int stepOfFirstBattle = 32;
        return _completed || _tutorialStep >= stepOfFirstBattle;
    }

    static inline bool _completed = false;
    static inline platform::Weak<BuildingBase> targetBuilding; ///< the only one that the player may tap
    static inline int _tutorialStep = 0;                       ///< 1 to 120
    static inline platform::Weak<platform::SceneNode> _mcZone; ///< the target zone on the map
};
