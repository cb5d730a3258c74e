// A selected building can be dragged. The move is sent when the selection ends, and is over when the server answers.
#include "buildings/BuildingBase.h"

#include "base/BuildingInfo.h"
#include "base/GRID.h"
#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/Selecting.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/GroundMarks.h"
#include "buildings/MoveBar.h"
#include "core/global/Handling.h"
#include "core/sound/SOUNDS.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapDrawingOrder.h"
#include "display/MovingArrows.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Numbers.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

Weak<BuildingBase> _moveBuilding; ///< its move waits for the server

} // namespace

void BuildingBase::StartMove() {
    if (_class == BuildingKind::Loot) // the server knows a heap by its place alone
        return;
    try {
        GLOBAL::setMovingMode(true);
        lift();
        LightTowerToLightTower();
        GMainDisplay::showMovingArrows({this});
    } catch (const std::exception& error) {
        GLOBAL::ErrorMessage(std::string("BFOUNDATION.StartMove: ") + error.what());
    }
}

/// Its footprint leaves the grid, so that it is never in its own way.
void BuildingBase::lift() {
    _move = Move{.oldGridPoint = _gridPoint};
    GridCost(Ground::Free);
    _mc->setMouseEnabled(true);
    startSelectEffect();
    showFootprint();
    testPlace();
}

// ---- The drag, of a new building too ----

void BuildingBase::startDrag(Point point) {
    if (!GLOBAL::_clickBuild && _buildingDisplay.boxOrSpentMineContains(point))
        beginDrag(point);
}

void BuildingBase::beginDrag(Point point) {
    _oldVec = point;
    // The second stays set until the ground has swallowed the release, which would end the selection.
    GLOBAL::_clickBuild = GLOBAL::movingBuild = true;
    BASE::ShowFootprints();
    MAP::ShowEdge();
    showControls(false);
}

void BuildingBase::moveProcess(Point point) {
    const Point step = PATHING::cut((point - *_oldVec) * (1 / GLOBAL::zoomNum));
    _oldVec = *_oldVec + step * GLOBAL::zoomNum; // what is less than a pixel of the map counts in the next step

    const int dx = wholePartInt(step.x), dy = wholePartInt(step.y);
    const GMainDisplay::BuildingList moved = movedBuildings();
    for (const auto& building : moved)
        building->updatePosInMovingInRow(dx, dy);
    GMainDisplay::updateMovingArrowsPos(dx, dy, moved);
    LightTowerToLightTower();
    GMainDisplay::SortDepth();
}

void BuildingBase::updatePosInMovingInRow(int dx, int dy) {
    if (dx != 0 || dy != 0)
        setPosition(position() + Point{double(dx), double(dy)});
    testPlace();
}

void BuildingBase::stopDrag() {
    _oldVec.reset();
    GLOBAL::_clickBuild = false;
    showControls(true);
}

void BuildingBase::showControls(bool shown) {
    if (_moveBar)
        _moveBar->setVisible(shown);
    if (BuildingInfo::_mc)
        BuildingInfo::_mc->setVisible(shown);
}

// ---- The end of the move ----

void BuildingBase::moveOk() {
    if (!_move || _move->sent)
        return;
    const GMainDisplay::BuildingList moved = movedBuildings();
    testPlace();
    if (!std::ranges::all_of(moved, [](const auto& building) { return building->canPutDown; })) {
        SOUNDS::Play("error1");
        return moveCancel();
    }
    if (!hasMoved())
        return moveCancel();

    SOUNDS::Play("buildingplace");
    GLOBAL::_clickBuild = false;
    GMainDisplay::hideMovingArrows();
    _moveBuilding = this;
    for (const auto& building : moved)
        building->moveInRowOK();
}

bool BuildingBase::hasMoved() const {
    return position() != GRID::ToISO(_move->oldGridPoint) || _move->rotateCount % 4 != 0 || _move->hasArrange;
}

void BuildingBase::moveInRowOK() {
    _move->sent = true;
    _oldVec.reset();
    sendMove();
}

void BuildingBase::sendMove() {
    if (_type != BuildingType::Mine)
        return CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_MOVE, this,
                                                         {.point = _gridPoint});
    const Point from = _move->oldGridPoint;
    putDown(_gridPoint); // a mine waits for no answer
    CommunicateWatcher::requestMinePlace(*this, from);
}

void BuildingBase::moveOkFanhui(const BuildingRecord& record) {
    // The load also reports moves, of buildings that it has had to find a place for; those stand already.
    if (_move && _move->sent)
        putDown({double(record.X), double(record.Y)});
}

void BuildingBase::moveRefused() {
    if (_move && _move->sent)
        moveInRowCancel();
}

void BuildingBase::moveCancel() {
    _moveBuilding = this;
    for (const auto& building : movedBuildings())
        building->moveInRowCancel();
}

void BuildingBase::moveInRowCancel() {
    putDown(_move->oldGridPoint);
}

/// The lead of a row is the last to be put down, and ends the move for all.
void BuildingBase::putDown(Point gridPoint) {
    _move.reset();
    movingInRow = false;
    std::erase(BASE::movingBuildings, this);
    setGridPoint(gridPoint);
    GridCost();
    PATHING::ResetCosts();
    _marks->setBlocked(false);
    hideFootprint();
    stopSelectEffect();

    if (_moveBuilding != this)
        return;
    _moveBuilding = {};
    BASE::BuildingDeselect();
    endMove();
}

/// Clears the map of all that a move or a placing has put on it.
void BuildingBase::endMove() {
    _oldVec.reset();
    GLOBAL::_clickBuild = false;
    GLOBAL::setMovingMode(false);
    endPreview();
    HideRange();
    BASE::HideAllRanges();
    BASE::HideFootprints();
    MAP::HideEdge();
    GMainDisplay::hideMovingArrows();
    GMainDisplay::SortDepth();
}
