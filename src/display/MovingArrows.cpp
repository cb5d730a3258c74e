// The four arrows around buildings that are being moved. Dragging an arrow drags the buildings.

#include "base/BASE.h"
#include "base/BuildingInfo.h"
#include "base/GRID.h"
#include "buildings/BuildingBase.h"
#include "buildings/MoveBar.h"
#include "core/GLOBAL.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MovieGetter.h"
#include "features/tutorial/TUTORIAL.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Numbers.h"
#include "ui/ViewControl.h"

#include <algorithm>
#include <optional>
#include <utility>

using namespace platform;

namespace {

constexpr double gapToFootprint = 30; ///< in grid units
constexpr Rect arrowPressBox{-25, -16, 50, 32};
constexpr int greenFrame = 1, redFrame = 2;

struct ArrowKind {
    Point side; ///< of the buildings, on the grid
    const char* picture;
    double scaleX;
};
constexpr ArrowKind arrowKinds[] = {{{-1, 0}, "2", 1}, {{1, 0}, "1", -1}, {{0, -1}, "2", -1}, {{0, 1}, "1", 1}};

GMainDisplay::BuildingList surrounded;
/// While an arrow is dragged: the point of the stage up to which the buildings have followed.
std::optional<Point> followedTo;

/// In the order of their kinds.
const std::vector<NodePtr>& arrows() {
    return GMainDisplay::MOVINGARROWLAYER_->children();
}

void surround(GMainDisplay::BuildingList buildings) {
    std::erase_if(buildings, [](const auto& building) { return !building; });
    surrounded = std::move(buildings);
    const bool allFit = std::ranges::all_of(surrounded, [](const auto& building) { return building->canPutDown; });
    for (const NodePtr& arrow : arrows()) {
        MovieGetter::stopAtFrame(*arrow->component<FrameAnimation>(), allFit ? greenFrame : redFrame);
        arrow->setVisible(!surrounded.empty());
    }
}

/// The grid rectangle between the middles of the buildings.
Rect spanOfSurrounded() {
    Point low = GRID::FromISO(surrounded.front()->footprintCentre()), high = low;
    for (const auto& building : surrounded) {
        const Point middle = GRID::FromISO(building->footprintCentre());
        low = {std::min(low.x, middle.x), std::min(low.y, middle.y)};
        high = {std::max(high.x, middle.x), std::max(high.y, middle.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void placeArrows() {
    const Rect span = spanOfSurrounded();
    const Rect& footprint = surrounded.back()->footprint();
    const Point reach{(span.width + footprint.width) / 2 + gapToFootprint,
                      (span.height + footprint.height) / 2 + gapToFootprint};
    for (std::size_t index = 0; index < arrows().size(); ++index) {
        const Point side = arrowKinds[index].side;
        arrows()[index]->setPosition(GRID::ToISO(span.center() + Point{side.x * reach.x, side.y * reach.y}));
    }
}

void giveArrowsTheirAtlas() {
    for (const NodePtr& arrow : arrows())
        arrow->component<FrameAnimation>()->setAtlas(GAssetManager::_mainAsset);
}

// ---- The drag ----

BuildingBase* leadingBuilding() {
    return surrounded.empty() ? nullptr : surrounded.front().get();
}

MoveBar* leadingMoveBar() {
    return leadingBuilding() ? leadingBuilding()->moveBar() : nullptr;
}

/// The pop-up and the buttons of a new building keep out of the way of a drag.
void showControls(bool shown) {
    if (MoveBar* bar = leadingMoveBar())
        bar->setVisible(shown);
    if (BuildingInfo::_mc)
        BuildingInfo::_mc->setVisible(shown);
}

bool isOnArrow(Point stagePoint) {
    const Point point = GMainDisplay::stageToMap(stagePoint);
    return std::ranges::any_of(
        arrows(), [&](const NodePtr& arrow) { return arrowPressBox.surrounds(point - arrow->position()); });
}

void arrMouseDown(const MouseEvent& event) {
    if (!TUTORIAL::_completed || !GLOBAL::movingMode() || GLOBAL::_clickBuild || !leadingBuilding() ||
        !isOnArrow(event.position))
        return;
    GLOBAL::_clickBuild = GLOBAL::movingBuild = true;
    followedTo = event.position;
    BASE::ShowFootprints();
    MAP::ShowEdge();
    showControls(false);
}

/// `GLOBAL::movingBuild` stays set: the ground hears this release next, and is to give no order.
void arrMouseUp() {
    if (!std::exchange(followedTo, std::nullopt))
        return;
    GLOBAL::_clickBuild = false;
    showControls(true);
}

void arrMouseMove(const MouseEvent& event) {
    if (!followedTo || !GLOBAL::movingMode() || !leadingBuilding())
        return;
    if (!event.buttonDown) // it was let go where the map does not hear it
        return arrMouseUp();

    const Point way = (event.position - *followedTo) * (1 / GLOBAL::zoomNum);
    const int dx = wholePartInt(way.x), dy = wholePartInt(way.y);
    const Point step{double(dx), double(dy)};
    followedTo = *followedTo + step * GLOBAL::zoomNum;

    for (const auto& building : surrounded)
        if (building)
            building->updatePosInMovingInRow(dx, dy);
    GMainDisplay::updateMovingArrowsPos(dx, dy, surrounded);
    GMainDisplay::SortDepth();
    leadingBuilding()->LightTowerToLightTower();
}

} // namespace

void GMainDisplay::setUpMovingArrows() {
    for (const auto& [side, picture, scaleX] : arrowKinds) {
        const NodePtr arrow = MOVINGARROWLAYER_->addChild(SceneNode::create("arrow"));
        arrow->setScaleX(scaleX);
        arrow->addComponent<FrameAnimation>().setFrames(
            {std::string("movingArrowGreen_") + picture, std::string("movingArrowRed_") + picture});
    }
    giveArrowsTheirAtlas();
    hideMovingArrows();
    followedTo.reset();
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, &giveArrowsTheirAtlas);

    MOVINGARROWLAYER_->setMouseEnabled(true);
    auto& mouse = MOVINGARROWLAYER_->addComponent<GmouseComponent>();
    mouse.addEventListener(MouseEvent::mouseDown, &arrMouseDown);
    mouse.addEventListener(MouseEvent::mouseMove, &arrMouseMove);
    mouse.addEventListener(MouseEvent::mouseUp, &arrMouseUp);
}

void GMainDisplay::showMovingArrows(BuildingList buildings) {
    surround(std::move(buildings));
    if (!surrounded.empty())
        placeArrows();
}

void GMainDisplay::updateMovingArrowsPos(int dx, int dy, BuildingList buildings) {
    surround(std::move(buildings));
    for (const NodePtr& arrow : arrows())
        arrow->setPosition(arrow->position() + Point{double(dx), double(dy)});
}

void GMainDisplay::hideMovingArrows() {
    surround({});
}
