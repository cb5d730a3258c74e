// A new building follows the player's finger, is sent to the server, and joins the base when that has agreed.
#include "buildings/BuildingBase.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Selecting.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/Buildings.h"
#include "buildings/GroundMarks.h"
#include "buildings/MoveBar.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "display/BuildingOverlay.h"
#include "display/MapCamera.h"
#include "display/MovingArrows.h"
#include "features/store/Boosts.h"
#include "platform/foundation/Numbers.h"
#include "ui/BackKey.h"

using namespace platform;

// ---- The player chooses its place ----

void BuildingBase::FollowMouse() {
    // Held here until PlaceB has entered it in the lists of the base.
    Buildings::keep(*this);
    GLOBAL::setMovingMode(true);
    // While the bar exists the player is still choosing: computeDepth, testPlace, Cancel and
    // withdraw all go by it.
    _moveBar = std::make_unique<MoveBar>(MoveBar::Actions{.ok = [this] { Place(); }, .cancel = [this] { Cancel(); }});
    closeWithBackKey(_moveBar.get(), [this] { Cancel(); });
    stopOtherTouch();
    Render();
    // Comes after the bar is made, because testPlace moves the bar along and sets its ok button.
    setBuildingPos(firstPosition());
}

// Dividing by 2.0 keeps the half pixel of an odd width, 1135 giving 567.5; the fraction is cut
// only after the change to map coordinates.
Point BuildingBase::firstPosition() const {
    const Point middleOfScreen{GLOBAL::stageWidth() / 2.0, GLOBAL::stageHeight() / 2.0};
    return PATHING::cut(GMainDisplay::stageToMap(middleOfScreen));
}

void BuildingBase::setBuildingPos(Point position) {
    setPosition(position);
    testPlace();
    GMainDisplay::showMovingArrows({this});
}

/// Mines may also lie outside the build area.
void BuildingBase::testPlace() {
    // The result stays in canPutDown, which Place and moveOk read. A building that is merely being
    // moved has no bar, so only its ground mark changes.
    canPutDown = !BASE::BuildBlockers(*this, {.skipBounds = _class == BuildingKind::Trap});
    _marks->setBlocked(!canPutDown);
    if (_moveBar)
        _moveBar->follow(position(), canPutDown ? MoveBar::Ok::Enabled : MoveBar::Ok::Disabled);
}

void BuildingBase::Place() {
    testPlace();
    // On blocked ground the placing is called off. During the tutorial Cancel returns at once, so
    // the bar stays and the player can try elsewhere.
    if (!canPutDown)
        return Cancel();
    endPlacing();
    sendBuildingPlace();
}

void BuildingBase::sendBuildingPlace() {
    // Mines are asked about first and have a request of their own, even if storage holds some.
    // Otherwise a stored piece decides between the two codes.
    if (_type == BuildingType::Mine)
        CommunicateWatcher::requestMinePlace(*this);
    else if (BASE::BuildingStorageCount(_type) > 0)
        CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_COSTCREDIT, this,
                                                  {.point = gridPoint(), .credit = GLOBAL::_creditCost});
    else
        CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_COSTRES, this,
                                                  {.point = gridPoint()});
}

void BuildingBase::Cancel() {
    // Once it is sent, the server decides: it may have been paid for already.
    if (!TUTORIAL::_completed || !_moveBar)
        return;
    withdraw();
    BASE::BuildingDeselect();
}

// Also works after the request has gone out, when the bar is already gone and endPlacing has run.
// A building that stands is left untouched.
void BuildingBase::withdraw() {
    if (isPlaced())
        return;
    if (_moveBar)
        endPlacing();
    // The player may have begun another building meanwhile, which must not be forgotten here.
    if (GLOBAL::_newBuilding == this)
        GLOBAL::_newBuilding = {};
    Clean();
}

void BuildingBase::endPlacing() {
    // The bar goes first, since computeDepth would otherwise still draw the building a whole map
    // nearer.
    _moveBar.reset();
    computeDepth();
    startTouch();
    endMove();
}

// ---- It joins the base ----

void BuildingBase::processBuildingPlace(const BuildingRecord& record) {
    if (GLOBAL::_newBuilding == this)
        GLOBAL::_newBuilding = {};
    // Id and grid point come from the server's record and must be set before PlaceB, which files
    // the building under its id and marks its ground.
    _id = record.id;
    _hp = _hpMax = wholePartInt(Buildings::GetProperty(_type, BuildingStat::Hp));
    // A _buildTime of 0.8 counts as boosted, one of 1 does not.
    const auto boost = GLOBAL::_buildTime < 1 ? BuildingRules::Boost::Yes : BuildingRules::Boost::No;
    _countdownBuild = BuildingRules::buildSeconds(_buildingProps, boost);
    setGridPoint({double(record.X), double(record.Y)});
    PlaceB();

    // One taken from storage is finished at once, whatever the countdown says. Otherwise a worker
    // is assigned only if there is time to count down.
    if (BASE::BuildingStorageRemove(_type))
        Constructed();
    else if (_countdownBuild > 0)
        WorkerAssign();
}

void BuildingBase::PlaceB() {
    _placing = false;
    _marks->setBlocked(false);
    // Away from home a ruin takes no clicks and is not entered on the grid. At home it still
    // occupies its ground.
    if (_destroyed && !isHome()) {
        DisableClicks();
    } else {
        GridCost();
        PATHING::ResetCosts();
    }

    if (_class == BuildingKind::Loot) {
        Buildings::keep(*this);
    } else {
        // Joined first and released afterwards, so that it is never without a holder in between.
        // Loot joins no list and therefore stays kept.
        joinLists();
        Buildings::release(*this);
        BuildingOverlay::Setup(*this);
    }
    takeRole();
    hideFootprint();
    Update();
}

void BuildingBase::joinLists() {
    const auto joinIf = [self = shared_from_this()](bool belongs, BASE::BuildingMap& list) {
        if (belongs)
            list[self->_id] = self;
    };
    // A tower goes into the lists of all, main and towers; a trap only into all and towers, since
    // it does not count as a main building.
    const bool isWall = _type == BuildingType::Wall, isTrap = _class == BuildingKind::Trap;
    joinIf(true, BASE::_buildingsAll);
    CatchupAdd();
    joinIf(isWall, BASE::_buildingsWalls);
    joinIf(!isWall && !isTrap, BASE::_buildingsMain);
    joinIf(isTrap || _class == BuildingKind::Tower, BASE::_buildingsTowers);
    joinIf(_class == BuildingKind::Storage, BASE::_buildingsStorage);
    GLOBAL::_buildingsAllOnInit[_id] = position();
}
