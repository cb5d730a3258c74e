// Where the player looks: the zoom, the limits of the view, and the glides by which the game moves it.
#include "display/MapCamera.h"

#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/GMapSprite.h"
#include "display/MAP.h"
#include "display/MapDrawingOrder.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/foundation/Numbers.h"
#include "platform/time/Tween.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr double closeUp = 2;

Point wholePixels(Point point) {
    return {double(wholePart(point.x)), double(wholePart(point.y))};
}

/// The ground is hidden tile by tile, so what comes into view is uncovered before the next picture is drawn.
void placeGround(Point position) {
    GMainDisplay::GROUND_->setPosition(position);
    GMainDisplay::_spriteCullDirty = true;
}

void showTutorialZone(bool shown) {
    if (TUTORIAL::_mcZone)
        TUTORIAL::_mcZone->setVisible(shown);
}

} // namespace

void GMainDisplay::zoomOut(double scale, std::optional<Point> fixed) {
    if (!GROUND_)
        return;
    const Point onMap = stageToMap(fixed.value_or(GLOBAL::_gameTargetSize.center()));
    GROUND_->setPosition(GROUND_->position() - onMap * (scale - GROUND_->scaleX()));
    GROUND_->setScale(scale, scale);
    edgeReset();
}

void GMainDisplay::useBinoculars(bool use, std::optional<Point> fixed) {
    if (usesBinoculars() || GLOBAL::zoomNum == EnvironmentParameter::oriZoom)
        GLOBAL::zoomNum = use ? closeUp : EnvironmentParameter::oriZoom;
    zoomOut(GLOBAL::zoomNum, fixed);
}

bool GMainDisplay::usesBinoculars() {
    return GLOBAL::zoomNum == closeUp;
}

void GMainDisplay::edgeReset() {
    if (GROUND_)
        placeGround(withinEdges(GROUND_->position()));
}

/// On a screen that is larger than the map, the map keeps to its right and bottom edges.
Point GMainDisplay::withinEdges(Point groundPosition) {
    const Point half = Point{GMapSprite::mapWidth / 2, GMapSprite::mapHeight / 2} * GLOBAL::zoomNum;
    const Size screen = GLOBAL::_gameTargetSize.size();
    return {std::max(std::min(groundPosition.x, half.x), screen.width - half.x),
            std::max(std::min(groundPosition.y, half.y), screen.height - half.y)};
}

Point GMainDisplay::stageToMap(Point point) {
    return GROUND_ ? GROUND_->worldToLocal(point) : point;
}

Point GMainDisplay::mapToStage(Point point) {
    return GROUND_ ? GROUND_->localToWorld(point) : point;
}

void MAP::Focus(Point groundPosition) {
    if (GMainDisplay::GROUND_)
        placeGround(groundPosition);
}

void MAP::FocusTo(Point target, Glide glide) {
    if (!GMainDisplay::GROUND_)
        return;
    if (glide.target == Glide::MapPointToCentre)
        target = wholePixels(GLOBAL::_gameTargetSize.center() - target * GLOBAL::zoomNum);
    target = GMainDisplay::withinEdges(target);

    showTutorialZone(false);
    Tween::to(Owner::none(), GMainDisplay::GROUND_, glide.time)
        .x(target.x)
        .y(target.y)
        .delay(glide.delay)
        .ease(glide.gentleStart ? Ease::inOut(Ease::Cubic) : Ease::out(Ease::Quadratic))
        .onStep([] {
            // The player may have zoomed out since the target was chosen.
            placeGround(GMainDisplay::withinEdges(wholePixels(GMainDisplay::GROUND_->position())));
            GMainDisplay::SpriteCull();
        })
        .onComplete([onArrival = std::move(glide.onArrival)] {
            showTutorialZone(true);
            if (onArrival)
                onArrival();
        });
}
