#pragma once

#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

class BuildingBase;
struct Lesson;
namespace platform {
class SceneNode;
}

/// Leads a new player through the first minutes, one numbered step after the other; `TutorialScript.cpp` has the steps.
/// Until it is over, the other rooms refuse every input that the present step does not ask for.
class TUTORIAL {
public:
    // ---- For the game ----

    /// With every load of the own base: goes on at the checkpoint of the stage that the server has kept.
    static void Setup(int stage);
    /// For an own base that has come without any building.
    static void SetupStarterBase();
    /// Shows the step if it is new, and advances when it is done.
    static void Tick();
    /// Whether the target zone covers a point of the map, moved by the ground's position.
    static bool ZoneCollides(platform::Point point);
    /// Whether it has come as far as the first attack.
    static bool allowsBattle() {
        constexpr int stepOfFirstBattle = 32;
        return _completed || _tutorialStep >= stepOfFirstBattle;
    }
    /// The adviser says it for two seconds, in the place of the HUD.
    static void showSay(const std::string& text);
    static void endSay();
    static bool isSaying();

    static constexpr platform::EventType<> TUTORIAL_COMPLETE{"tutorial_complete"};
    static inline platform::EventDispatcher events;

    static inline bool _completed = false;
    static inline int _tutorialStep = 0;                       ///< 1 to 120
    static inline platform::Weak<BuildingBase> targetBuilding; ///< the only one that the player may tap
    static inline platform::Weak<platform::SceneNode> _mcZone; ///< the target zone on the map

    // ---- For the script ----

    /// Shows it in place of whatever the step has shown so far.
    static void AddTurtorial(const Lesson& lesson);
    static void Advance();
    /// The steps between are neither shown nor reported.
    static void skipTo(int step);
    static void complete();
    /// Owns what is to end with the present step.
    static const platform::Tracked* thisStep();
};
