/*
 * Lets the player drag a ring over the map and throw units in by tapping it. A press starts the
 * drag, movement refreshes the ring's colour and label, and the release decides between a drag and
 * a tap. Only a tap leads on to Drop(), which spawns the units if the ground is free.
 */
#include "battle/attacks/DROPZONE.h"

#include "base/GRID.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/units/UnitsSearch.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "features/world/CampaignStage.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"

#include <utility>

using namespace platform;

DROPZONE::DROPZONE() {
    setName("dropZone");
    Layouts::fill(*this, "DROPZONE_CLIP");
    setPosition(GLOBAL::_gameSize.center());
    addEventListener(MouseEvent::mouseDown, this, &DROPZONE::onPress);
    // Release and movement are heard on the stage, since the pointer can leave the ring while it
    // is pressed.
    Stage::current().addEventListener(MouseEvent::mouseUp, this, &DROPZONE::onRelease);
    Stage::current().addEventListener(MouseEvent::mouseMove, this, [this] {
        if (_pressedAt)
            Check();
    });
}

void DROPZONE::Update(int size, Target target) {
    constexpr double SIZE_MULTIPLIER = 1.2;
    // A size of 100 gives a ring 120 wide and 60 high, flattened to suit the slanted view of the
    // map.
    _size = wholePartInt(size * SIZE_MULTIPLIER);
    _target = target;
    get("ring1").setWidth(_size);
    get("ring1").setHeight(_size / 2.0);
}

void DROPZONE::onPress() {
    // Also marks that a press is under way, and onRelease() clears it.
    _pressedAt = position();
    startDrag();
}

void DROPZONE::onRelease() {
    constexpr double slack = 3;
    // Releases that did not begin on the ring find no position here and are ignored.
    const std::optional<Point> pressedAt = std::exchange(_pressedAt, {});
    if (!pressedAt)
        return;
    stopDrag();
    Check();
    // A shift of up to 3 still counts as a tap, so a slightly unsteady finger can place units.
    // Dragging the map never does.
    const bool isTap = (position() - *pressedAt).length() <= slack && !GMainDisplay::dragMode;
    // Outside the tutorial, units can be thrown only until the countdown falls below zero.
    if (isTap && (ATTACK::_countdown >= 0 || !TUTORIAL::_completed))
        Drop();
}

void DROPZONE::Drop() {
    // The exchange sets the flag and returns its old value, so the log gets only the first drop,
    // even if that drop is then refused.
    if (!std::exchange(GLOBAL::attackTickStart, true) && GLOBAL::_mode == Mode::WmView)
        PlayerGuideLog::getInstance().log("fightPVE1", std::to_string(GLOBAL::pveLevel));
    if (_target != TARGET_UNITS || isBlocked() || !TUTORIAL::allowsBattle())
        return;
    // The size is the ring's width, so half of it is the radius.
    ATTACK::Spawn(mapPoint(), _size / 2.0);
    ATTACK::BucketUpdate();
}

void DROPZONE::Check() {
    const bool isForUnits = _target == TARGET_UNITS;
    const bool isRefused = isForUnits && isBlocked();
    get<MovieClip>("ring1").gotoAndStop(isRefused ? 2 : 1);
    get<TextField>("labelTxt")
        .setText(isForUnits ? Locales::Get(isRefused ? "can_not_place_units" : "at_clickForThrow") : "");
}

bool DROPZONE::isBlocked() const {
    // Three rectangles that roughly fill the ring.
    const double s = _size * 1.5;
    // With _size 100, s is 150: a flat rectangle of 75 by 37.5, an upright one of 37.5 by 75 and a
    // square of 45, each centred on the ring.
    const Rect ground[] = {{-0.25 * s, -0.125 * s, 0.5 * s, 0.25 * s},
                           {-0.125 * s, -0.25 * s, 0.25 * s, 0.5 * s},
                           {-0.15 * s, -0.15 * s, 0.3 * s, 0.3 * s}};
    const AreaQuery defenders{.at = mapPoint(), .range = _size / 2.0, .side = Side::Defender, .canTargetAir = false};
    return GRID::FootprintBlocked(ground, mapPoint(), {.skipBounds = true}) || !Units::FindTargets(defenders).empty();
}

Point DROPZONE::mapPoint() const {
    // The ring's own origin is taken to the stage and then to the map, so the point stays right
    // when the map is scrolled.
    return GMainDisplay::stageToMap(localToGlobal({}));
}
