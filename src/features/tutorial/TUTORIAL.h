#pragma once

#include "core/global/TutorialProgress.h"
#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

class BuildingBase;
struct Lesson;
namespace platform {
class SceneNode;
}

/// Leads a new player through the first minutes, one numbered step after the other. The steps lead all over the game,
/// so they stand above it, in `game/tutorial/TutorialScript.cpp`.
/// Until it is over, the other rooms refuse every input that the present step does not ask for.
namespace TUTORIAL {

// ---- For the game ----

/// With every load of the own base: goes on at the checkpoint of the stage that the server has kept.
void Setup(int stage);
/// For an own base that has come without any building.
void SetupStarterBase();
/// Shows the step if it is new, and advances when it is done.
void Tick();
/// Whether the target zone covers a point of the map, moved by the ground's position.
bool ZoneCollides(platform::Point point);
/// The adviser says it for two seconds, in the place of the HUD.
void showSay(const std::string& text);
void endSay();
bool isSaying();

/// The script is to play `_tutorialStep`.
inline constexpr platform::EventType<> STEP{"step"};
inline constexpr platform::EventType<> TUTORIAL_COMPLETE{"tutorial_complete"};
inline platform::EventDispatcher events;

inline platform::Weak<BuildingBase> targetBuilding; ///< the only one that the player may tap
inline platform::Weak<platform::SceneNode> _mcZone; ///< the target zone on the map

// ---- For the script ----

/// Shows it in place of whatever the step has shown so far.
void AddTurtorial(const Lesson& lesson);
void Advance();
/// The steps between are neither shown nor reported.
void skipTo(int step);
void complete();
/// Owns what is to end with the present step.
const platform::Tracked* thisStep();

} // namespace TUTORIAL
