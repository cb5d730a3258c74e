// The finger on the ground: it pans the map, or taps where the selected units are to go.
#include "display/MapPointer.h"

#include "base/BuildingInfo.h"
#include "battle/units/UnitsOrders.h"
#include "core/global/Handling.h"
#include "core/global/TutorialProgress.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "display/MultiTouchUtil.h"
#include "features/tutorial/TUTORIAL.h"
#include "platform/display/Stage.h"
#include "platform/time/Tween.h"
#include "ui/Layers.h"

#include <optional>
#include <utility>

using namespace platform;

namespace {

constexpr double DragMinDistance = 15;

struct Pan {
    Point press;  ///< on the stage
    Point ground; ///< where it lay then
};
std::optional<Pan> pan;

bool holdsAnything(const GLOBAL::Layer& layer) {
    return layer && layer->numChildren() > 0;
}

void showInterface(bool shown) {
    if (GLOBAL::ROOT_)
        GLOBAL::ROOT_->setVisible(shown);
}

/// The building's pop-up is the one window beside which the map may be moved.
bool canPan() {
    if (GLOBAL::movingBuild || GLOBAL::_clickBuild)
        return false;
    if (!TUTORIAL::_completed)
        return MAP::_canScroll;
    const bool isWindowOpen = holdsAnything(GLOBAL::_layerWindows) && !BuildingInfo::_mc;
    return !isWindowOpen && !holdsAnything(GLOBAL::_layerTop) && !holdsAnything(GLOBAL::_layerMessages);
}

bool tutorialAllowsOrderTo(Point goal) {
    if (!TUTORIAL::isWithin(TutorialStage::raid, TutorialStage::finishRaiders))
        return true;
    return TUTORIAL::isAt(TutorialStage::moveDefenders) &&
           TUTORIAL::ZoneCollides(GMainDisplay::GROUND_->position() + goal);
}

void onGroundPress(const MouseEvent& event) {
    if (canPan() && !MultiTouchUtil::getInstance().selecting())
        pan = {event.position, GMainDisplay::GROUND_->position()};
}

void onGroundMove(const MouseEvent& event) {
    if (!pan)
        return;
    if (!event.buttonDown) // it was let go over the HUD, where the map does not hear it
        return GMainDisplay::StopMoving();

    const Point way = event.position - pan->press;
    if (way.length() > DragMinDistance) {
        GMainDisplay::dragMode = true;
        showInterface(false);
        Tween::finishAll(GMainDisplay::GROUND_.get()); // or a glide and the finger would tug at the map in turns
    }
    MAP::Focus(GMainDisplay::withinEdges(pan->ground + way));
}

/// Buildings and units have heard this release already, and have left flags if it was theirs.
void onGroundRelease(MouseEvent& event) {
    GMainDisplay::StopMoving();
    if (std::exchange(GMainDisplay::dragMode, false))
        return event.stopImmediatePropagation();
    if (MultiTouchUtil::getInstance().selecting() || std::exchange(GLOBAL::nextMoveDisable, false) ||
        std::exchange(GLOBAL::movingBuild, false))
        return;
    if (TUTORIAL::_completed)
        BuildingInfo::HideByTap();

    const Point goal = GMainDisplay::stageToMap(event.position);
    if (!tutorialAllowsOrderTo(goal))
        return;
    Units::Order(goal);
    if (!std::exchange(GMainDisplay::UI_Order_._nextMoveDisable, false))
        GMainDisplay::UI_Order_.Move(goal);
}

void onWheel(const MouseEvent& wheel) {
    const bool isOnMap = &wheel.targetObject() == &Stage::current();
    if (isOnMap && TUTORIAL::_completed && canPan() && !pan)
        GMainDisplay::useBinoculars(wheel.wheelSteps > 0, wheel.position);
}

} // namespace

void GMainDisplay::addListener() {
    GROUND_->setMouseEnabled(true);
    mouseNode = &GROUND_->addComponent<GmouseComponent>();
    mouseNode->addEventListener(MouseEvent::mouseDown, &onGroundPress);
    mouseNode->addEventListener(MouseEvent::mouseMove, &onGroundMove);
    mouseNode->addEventListener(MouseEvent::mouseUp, &onGroundRelease);
    Stage::current().addEventListener(MouseEvent::mouseWheel, mouseNode.get(), &onWheel);
}

void GMainDisplay::StopMoving() {
    if (std::exchange(pan, std::nullopt))
        showInterface(true);
}
