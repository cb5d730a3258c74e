#pragma once

#include "features/tutorial/Lesson.h"
#include "platform/foundation/Lifetime.h"
#include "platform/time/Tween.h"

class BuildingBase;
struct Glide;
namespace platform {
class DisplayObject;
}

/// What the tutorial's script is written with. All that waits here ends with the step that asked for it.
namespace Stagecraft {

// ---- Words, and when to show them ----

/// The text "tutorial_" and that number.
std::string line(int number);
void after(platform::Tween::Seconds delay, std::function<void()> action);
/// What the lesson waits for counts from now on: a quick player may be ahead of the words.
void showAfter(platform::Tween::Seconds delay, const Lesson& lesson);
/// Once that corner of the HUD has slid in.
void showWithLeftBar(const Lesson& lesson);
void showWithRightBar(const Lesson& lesson);

// ---- What the finger points at ----

Aim at(platform::Weak<platform::DisplayObject> control, Anchor anchor);
/// The control that the open window has named as the next one to tap.
Aim atOfferedControl(Anchor anchor);
/// From above.
Aim atMapPoint(platform::Point point);
Aim atBuilding(BuildingBase& building);

// ---- The camera. Its places are those of the ground on a screen of 960 × 640; any other shows the same middle ----

void cutTo(platform::Point ground);
void glideTo(platform::Point ground, Glide glide);
/// Brings it to the middle of the screen, and then advances.
void glideToBuilding(const BuildingBase& building);

} // namespace Stagecraft
