// Every building hears every press and release on the map, the one in front first, and decides whether it is meant.
#include "buildings/BuildingBase.h"

#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "battle/units/UnitsOrders.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/GMainDisplay.h"
#include "display/GmouseComponent.h"
#include "display/MapCamera.h"
#include "display/MultiTouchUtil.h"
#include "features/tutorial/TUTORIAL.h"
#include "platform/display/Sprite.h"
#include "ui/Layers.h"

using namespace platform;

namespace {

/// If the ground has moved further between press and release, the player was panning.
constexpr double tapTolerance = 20;

// A layer that does not exist or has no children leaves the map free.
bool isAnythingOverMap() {
    const auto holdsAnything = [](const GLOBAL::Layer& layer) { return layer && layer->numChildren() > 0; };
    // The tutorial's own pointers lie on the top layer.
    return holdsAnything(GLOBAL::_layerWindows) || holdsAnything(GLOBAL::_layerMessages) ||
           (TUTORIAL::_completed && holdsAnything(GLOBAL::_layerTop));
}

// Also vouches that `GROUND_` exists, which `hasPannedFrom` and `Mousedown` use without a test, so
// it has to be asked before them.
bool buildingsTakeTaps() {
    return GMainDisplay::GROUND_ && !GLOBAL::movingMode() && !isAnythingOverMap();
}

// Measures each axis by itself and how far the ground moved, not the finger. A shift of 20 by 20
// is still a tap; 21 on one axis alone is a pan.
bool hasPannedFrom(Point groundPosition) {
    const Point way = GMainDisplay::GROUND_->position() - groundPosition;
    return std::abs(way.x) > tapTolerance || std::abs(way.y) > tapTolerance;
}

bool isTutorialsTarget(const BuildingBase& building) {
    return TUTORIAL::_completed || TUTORIAL::targetBuilding == &building;
}

bool isRuin(const BuildingBase& building) {
    return building._buildingDisplay._renderState == BuildingState::Destroyed;
}

// A ruin counts as solid nowhere, whatever its picture shows, so a tap on it can pass to a
// building behind.
bool isSolidAt(const BuildingBase& building, Point point) {
    return !isRuin(building) && building._buildingDisplay.pixelIsSet(point);
}

/// Traps and towers are small, and mostly air.
bool takesItsWholeBox(const BuildingBase& building) {
    // A trap keeps its whole box even as a ruin; a tower loses it once destroyed.
    return building._class == BuildingKind::Trap || (building._class == BuildingKind::Tower && !isRuin(building));
}

} // namespace

// A press either starts a drag or arms a tap. While `_oldVec` is set, moves and the release belong
// to the drag; otherwise the release is judged as a click.
void BuildingBase::listenToPointer() {
    _mc->setMouseEnabled(true);
    auto& pointer = _mc->addComponent<GmouseComponent>();
    pointer.addEventListener(MouseEvent::mouseDown, this, [this](const MouseEvent& press) {
        // Once a move has been sent, a press no longer drags the building by it.
        if (_moveBar || (_move && !_move->sent))
            startDrag(press.position);
        else
            Mousedown();
    });
    pointer.addEventListener(MouseEvent::mouseMove, this, [this](const MouseEvent& move) {
        if (_oldVec && move.buttonDown)
            moveProcess(move.position);
        else if (_oldVec) // it was let go where the map does not hear it
            stopDrag();
    });
    pointer.addEventListener(MouseEvent::mouseUp, this, [this](const MouseEvent& release) {
        if (_oldVec)
            stopDrag();
        else
            buildingClick(release.position);
    });
}

// Remembers where the ground lay, for `buildingClick` to compare. If the press is refused here,
// the release that follows finds nothing and is ignored.
void BuildingBase::Mousedown() {
    if (isPlaced() && buildingsTakeTaps() && !Units::hasTakenPress)
        _touchBegin = GMainDisplay::GROUND_->position();
}

void BuildingBase::buildingClick(Point point) {
    // The press is used up whatever comes of it, so one press can never serve two releases.
    const std::optional<Point> groundAtPress = std::exchange(_touchBegin, std::nullopt);
    if (!groundAtPress || !_buildingDisplay.isDrawn() || MultiTouchUtil::getInstance().selecting() || GLOBAL::_stopDrag)
        return;
    // `nextClickDisable` swallows one click and is reset by the first building that gets this far.
    // The order matters: `buildingsTakeTaps` must pass before the ground's position is read.
    if (std::exchange(GLOBAL::nextClickDisable, false) || !buildingsTakeTaps() || hasPannedFrom(*groundAtPress))
        return;
    if (isHome() && !isTutorialsTarget(*this))
        return;
    if (!_buildingDisplay.boxOrSpentMineContains(point))
        return;

    if (takesItsWholeBox(*this) || isSolidAt(*this, point))
        takeTap(point, GMainDisplay::stageToMap(point));
    else
        checkUnderClick(point);
}

/// Hands a tap on thin air or on rubble to the foremost building that is solid there.
void BuildingBase::checkUnderClick(Point point) {
    // The building that was tapped cannot be found again here, since it came this way for not
    // being solid at the point.
    BuildingBase* foremost = nullptr;
    for (const auto& [id, building] : BASE::_buildingsAll) {
        const bool isHit =
            building->_mc->visible() && building->_buildingDisplay.boxContains(point) && isSolidAt(*building, point);
        // The greater sum of `y()` and `_middle` is further in front: 100 + 40 beats 120 + 10. On
        // a tie the one found first stays.
        if (isHit && (!foremost || building->y() + building->_middle > foremost->y() + foremost->_middle))
            foremost = building.get();
    }
    // `buildingClick` tested the building that heard the tap; the one that receives it has to pass
    // the tutorial's test too.
    if (foremost && isTutorialsTarget(*foremost))
        foremost->takeTap(point, std::nullopt);
}

// At home a tap selects, in an attack it gives the units their target, and in any other mode it
// does nothing. `markAt` matters only for selecting.
void BuildingBase::takeTap(Point point, std::optional<Point> markAt) {
    if (isHome()) {
        BASE::BuildingSelect(*this, BASE::Info::Show, markAt);
    } else if (isAttack(GLOBAL::_mode)) {
        Units::Order(*this);
        GMainDisplay::UI_Order_.Attack(GMainDisplay::stageToMap(point));
    }
}

// ---- Who hears the pointer ----

void BuildingBase::DisableClicks() {
    _mc->setMouseEnabled(false);
}

void BuildingBase::stopOtherTouch() {
    for (const auto& [id, building] : BASE::_buildingsAll)
        building->DisableClicks();
    // Comes after the loop, which has silenced this building as well if it is in the list.
    _mc->setMouseEnabled(true);
}

void BuildingBase::startTouch() {
    for (const auto& [id, building] : BASE::_buildingsAll)
        building->_mc->setMouseEnabled(true);
}
