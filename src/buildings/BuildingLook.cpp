// When a building is drawn, and what marks it out. How it is drawn is the matter of `display/`.
#include "buildings/BuildingBase.h"

#include "base/GRID.h"
#include "buildings/Buildings.h"
#include "buildings/GroundMarks.h"
#include "buildings/Swing.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/BuildingDisplayManager.h"
#include "display/BuildingOverlay.h"
#include "display/MapDrawingOrder.h"
#include "features/defence/DefenceDrawingInfoManager.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"

using namespace platform;

namespace {

constexpr double selectionSwell = 1.1;

} // namespace

// Force only gets past the halt on drawing. It is not handed on to Render, which still skips a
// look that has not changed.
void BuildingBase::Update(Force force) {
    if (!GLOBAL::_render && force == Force::No)
        return;
    // PlaceB sets up an overlay for a building that stands and is not loot, so the same two
    // conditions hold here.
    if (_class != BuildingKind::Loot && isPlaced())
        BuildingOverlay::Update(*this);
    Render();
}

void BuildingBase::Render(Force force) {
    // State and level together decide whether to draw again. A level 3 building that is hit twice
    // and stays Damaged is drawn once; reaching level 4 or losing its last hp changes the pair.
    const std::pair look{artState(), _lvl};
    if (_lastDrawn == look && force == Force::No)
        return;
    _lastDrawn = look;
    BuildingDisplayManager::addBuildingItem(*this, look.first);
}

// The order matters: a building still looking for its place gets its hp only in
// processBuildingPlace, so hp must not be judged before isPlaced.
BuildingState BuildingBase::artState() const {
    if (!isPlaced())
        return BuildingState::Normal;
    if (_hp <= 0)
        return BuildingState::Destroyed;
    return isSound() ? BuildingState::Normal : BuildingState::Damaged;
}

/// While the player looks for its place, it is drawn as if it stood a whole map nearer, so that nothing hides it.
void BuildingBase::computeDepth() {
    const double nearer = _moveBar ? GLOBAL::_mapHeight : _middle;
    GMainDisplay::setDepth(*_mc, position() + Point{0, nearer});
}

void BuildingBase::changeColor() {
    const ColorMatrix* filter = Buildings::getColorFilter(DefenceDrawingInfoManager::getInstance().getColorNum(_id));
    // Without a filter for its colour number an empty value is passed on, so that an earlier tint
    // does not stay.
    const auto tint = filter ? std::optional(*filter) : std::nullopt;
    _buildingDisplay.topSprite().setColorMatrix(tint);
    if (_buildingDisplay._movie)
        _buildingDisplay._movie->setColorMatrix(tint);
}

// ---- Marks ----

void BuildingBase::showFootprint() {
    _marks->showFootprint();
}

void BuildingBase::hideFootprint() {
    _marks->hideFootprint();
}

void BuildingBase::ShowRange() {
    if (TUTORIAL::_completed)
        _marks->showRange();
}

// Unlike ShowRange this does not ask about the tutorial, so endMove can call it whether or not a
// range is shown.
void BuildingBase::HideRange() {
    _marks->hideRange();
}

void BuildingBase::BlockClicks() {
    // Changes only the look, to half transparent.
    _mc->setAlpha(0.5);
}

void BuildingBase::UnblockClicks() {
    _mc->setAlpha(1);
}

void BuildingBase::startSelectEffect() {
    startSwing(*_buildingDisplay.topContainer, selectionSwell);
    startSwing(*_buildingDisplay.animContainer, selectionSwell);
}

void BuildingBase::stopSelectEffect() {
    stopSwing(*_buildingDisplay.topContainer);
    stopSwing(*_buildingDisplay.animContainer);
}
