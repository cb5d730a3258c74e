// The four arrows around buildings that are being moved. Dragging an arrow drags the buildings.
#include "display/MovingArrows.h"

#include "base/GRID.h"
#include "buildings/BuildingBase.h"
#include "core/ViewControl.h"
#include "core/global/Handling.h"
#include "core/global/TutorialProgress.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/GmouseComponent.h"
#include "display/MapCamera.h"
#include "display/MovieGetter.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr double gapToFootprint = 30; ///< in grid units
// Lies around an arrow's position and is measured in map pixels, so on the screen it grows with
// the zoom.
constexpr Rect arrowPressBox{-25, -16, 50, 32};
constexpr int greenFrame = 1, redFrame = 2;

struct ArrowKind {
    Point side; ///< of the buildings, on the grid
    const char* picture;
    double scaleX;
};
// The arrows are created in this order, and placeArrows relies on it: the index of a child in the
// layer is also the index of its kind.
constexpr ArrowKind arrowKinds[] = {{{-1, 0}, "2", 1}, {{1, 0}, "1", -1}, {{0, -1}, "2", -1}, {{0, 1}, "1", 1}};

GMainDisplay::BuildingList surrounded;

/// In the order of their kinds.
const std::vector<NodePtr>& arrows() {
    return GMainDisplay::MOVINGARROWLAYER_->children();
}

void surround(GMainDisplay::BuildingList buildings) {
    // The references are weak, so a building may be gone by now. Once these are dropped, the code
    // below may use the rest without asking.
    std::erase_if(buildings, [](const auto& building) { return !building; });
    surrounded = std::move(buildings);
    // One building that cannot be put down turns all four arrows red.
    const bool allFit = std::ranges::all_of(surrounded, [](const auto& building) { return building->canPutDown; });
    for (const NodePtr& arrow : arrows()) {
        MovieGetter::stopAtFrame(*arrow->component<FrameAnimation>(), allFit ? greenFrame : redFrame);
        arrow->setVisible(!surrounded.empty());
    }
}

/// The grid rectangle between the middles of the buildings.
Rect spanOfSurrounded() {
    // Needs at least one building. With a single one the span has no size, and its middle is that
    // building's own.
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
    // The last building's footprint stands for all of them when the distance is chosen.
    const Rect& footprint = surrounded.back()->footprint();
    // From the middle of the span to an arrow. If the middles lie 100 apart and the footprint is
    // 70 wide, that is 50 + 35 + 30 = 115 grid units.
    const Point reach{(span.width + footprint.width) / 2 + gapToFootprint,
                      (span.height + footprint.height) / 2 + gapToFootprint};
    for (std::size_t index = 0; index < arrows().size(); ++index) {
        const Point side = arrowKinds[index].side;
        // The sum is made on the grid and only then turned to the screen, so the arrows stand off
        // the slanted sides of the footprint.
        arrows()[index]->setPosition(GRID::ToISO(span.center() + Point{side.x * reach.x, side.y * reach.y}));
    }
}

void giveArrowsTheirAtlas() {
    for (const NodePtr& arrow : arrows())
        arrow->component<FrameAnimation>()->setAtlas(GAssetManager::_mainAsset);
}

bool isOnArrow(Point stagePoint) {
    const Point point = GMainDisplay::stageToMap(stagePoint);
    return std::ranges::any_of(
        arrows(), [&](const NodePtr& arrow) { return arrowPressBox.surrounds(point - arrow->position()); });
}

void arrMouseDown(const MouseEvent& press) {
    const bool canDrag = TUTORIAL::_completed && GLOBAL::movingMode() && !GLOBAL::_clickBuild;
    // The list may have been filled long before the press, so the first building is asked again
    // whether it still exists. It alone is told of the drag.
    if (canDrag && !surrounded.empty() && surrounded.front() && isOnArrow(press.position))
        surrounded.front()->beginDrag(press.position);
}

} // namespace

void GMainDisplay::setUpMovingArrows() {
    for (const auto& [side, picture, scaleX] : arrowKinds) {
        const NodePtr arrow = MOVINGARROWLAYER_->addChild(SceneNode::create("arrow"));
        arrow->setScaleX(scaleX);
        // Green before red, to match greenFrame and redFrame, which count from 1.
        arrow->addComponent<FrameAnimation>().setFrames(
            {std::string("movingArrowGreen_") + picture, std::string("movingArrowRed_") + picture});
    }
    giveArrowsTheirAtlas();
    hideMovingArrows();
    // Rebuilt textures come with a new atlas, and the arrows would otherwise keep the old one.
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, &giveArrowsTheirAtlas);

    MOVINGARROWLAYER_->setMouseEnabled(true);
    MOVINGARROWLAYER_->addComponent<GmouseComponent>().addEventListener(MouseEvent::mouseDown, &arrMouseDown);
}

void GMainDisplay::showMovingArrows(BuildingList buildings) {
    surround(std::move(buildings));
    if (!surrounded.empty())
        placeArrows();
}

void GMainDisplay::updateMovingArrowsPos(int dx, int dy, BuildingList buildings) {
    surround(std::move(buildings));
    // The arrows are shifted from where they stand and not placed anew, so they must have been
    // placed by showMovingArrows before.
    for (const NodePtr& arrow : arrows())
        arrow->setPosition(arrow->position() + Point{double(dx), double(dy)});
}

void GMainDisplay::hideMovingArrows() {
    // An empty list makes the arrows invisible and also lets go of the buildings, so a press finds
    // nothing to drag.
    surround({});
}
