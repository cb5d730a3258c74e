// A new building follows the player's finger, is sent to the server, and joins the base when that has agreed.
#include "buildings/BuildingBase.h"

#include "base/GRID.h"
#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Selecting.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Heading.h"
#include "battle/units/Units.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/Buildings.h"
#include "buildings/GroundMarks.h"
#include "buildings/MoveBar.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "display/BuildingOverlay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "display/MovingArrows.h"
#include "features/store/Boosts.h"
#include "platform/foundation/Numbers.h"
#include "ui/BackKey.h"

using namespace platform;

namespace {

/// Mines may also lie outside the build area.
GroundTest groundFor(const BuildingBase& building) {
    return {.countDoodads = true, .skipBounds = building._class == BuildingKind::Trap};
}

} // namespace

// ---- The player chooses its place ----

void BuildingBase::FollowMouse() {
    Buildings::keep(*this);
    GLOBAL::setMovingMode(true);
    _moveBar = std::make_unique<MoveBar>(MoveBar::Actions{.ok = [this] { Place(); }, .cancel = [this] { Cancel(); }});
    closeWithBackKey(_moveBar.get(), [this] { Cancel(); });
    stopOtherTouch();
    Render();
    setBuildingPos(firstPosition());
    // It often stands behind others there, and must be found before it can be dragged.
    BASE::ShowFootprints();
    MAP::ShowEdge();
}

/// In the middle of the screen, or where a spiral from there, flat as the ground is, first meets free ground.
Point BuildingBase::firstPosition() const {
    const auto placeOnSpiral = [](int number) {
        constexpr double goldenAngle = 137.5, spacing = 12, flatness = 0.5;
        const Point middleOfScreen{GLOBAL::stageWidth() / 2.0, GLOBAL::stageHeight() / 2.0};
        const Point step = stepAlong(number * goldenAngle) * (spacing * std::sqrt(number));
        return PATHING::cut(GMainDisplay::stageToMap(middleOfScreen + Point{step.x, step.y * flatness}));
    };
    constexpr int placesInView = 3000;
    for (int number = 0; number < placesInView; ++number)
        if (!GRID::FootprintBlocked({&footprint(), 1}, placeOnSpiral(number), groundFor(*this)))
            return placeOnSpiral(number);
    return placeOnSpiral(0);
}

void BuildingBase::setBuildingPos(Point position) {
    setPosition(position);
    testPlace();
    GMainDisplay::showMovingArrows({this});
}

void BuildingBase::testPlace() {
    canPutDown = !BASE::BuildBlockers(*this, groundFor(*this));
    _marks->setBlocked(!canPutDown);
    if (_moveBar)
        _moveBar->follow(position(), canPutDown ? MoveBar::Ok::Enabled : MoveBar::Ok::Disabled);
}

void BuildingBase::Place() {
    testPlace();
    if (!canPutDown)
        return Cancel();
    endPlacing();
    sendBuildingPlace();
}

void BuildingBase::sendBuildingPlace() {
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

void BuildingBase::withdraw() {
    if (isPlaced())
        return;
    if (_moveBar)
        endPlacing();
    if (GLOBAL::_newBuilding == this)
        GLOBAL::_newBuilding = {};
    // One from the storage is not paid for yet. Left there, it would make the next of its type cost credits.
    BASE::BuildingStorageRemove(_type);
    Clean();
}

void BuildingBase::endPlacing() {
    _moveBar.reset();
    startTouch();
    endMove();
}

// ---- It joins the base ----

void BuildingBase::processBuildingPlace(const BuildingRecord& record) {
    if (GLOBAL::_newBuilding == this)
        GLOBAL::_newBuilding = {};
    _id = record.id;
    _hp = _hpMax = wholePartInt(Buildings::GetProperty(_type, BuildingStat::Hp));
    const auto boost = GLOBAL::_buildTime < 1 ? BuildingRules::Boost::Yes : BuildingRules::Boost::No;
    _countdownBuild = BuildingRules::buildSeconds(_buildingProps, boost);
    setGridPoint({double(record.X), double(record.Y)});
    clearGround();
    PlaceB();

    if (BASE::BuildingStorageRemove(_type))
        Constructed();
    else if (_countdownBuild > 0)
        WorkerAssign();
}

/// Soldiers who stand where it is about to stand step off, to the nearest side that is free.
void BuildingBase::clearGround() {
    constexpr double step = 50; // they come to rest before they are there
    const Rect& ground = footprint();
    for (const auto& unit : Units::_units) {
        const Point place = fromIso(unit->position()) - gridPoint();
        if (unit->_attacker || unit->flies() || !ground.contains(place))
            continue;
        std::vector<Point> beside{{ground.x - step, place.y},
                                  {ground.right() + step, place.y},
                                  {place.x, ground.y - step},
                                  {place.x, ground.bottom() + step}};
        std::erase_if(beside, [this](Point point) {
            return GRID::Blocked(gridPoint() + point, {.skipBounds = true}) != GRID::Obstacle::None;
        });
        const auto nearest =
            std::ranges::min_element(beside, {}, [&](Point point) { return (point - place).length(); });
        if (nearest != beside.end())
            unit->Order(toIso(gridPoint() + *nearest));
    }
}

void BuildingBase::PlaceB() {
    _placing = false;
    _marks->setBlocked(false);
    if (_destroyed && !isHome()) {
        DisableClicks();
    } else {
        GridCost();
        PATHING::ResetCosts();
    }

    if (_class == BuildingKind::Loot) {
        Buildings::keep(*this);
    } else {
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
    const bool isWall = _type == BuildingType::Wall, isTrap = _class == BuildingKind::Trap;
    joinIf(true, BASE::_buildingsAll);
    CatchupAdd();
    joinIf(isWall, BASE::_buildingsWalls);
    joinIf(!isWall && !isTrap, BASE::_buildingsMain);
    joinIf(isTrap || _class == BuildingKind::Tower, BASE::_buildingsTowers);
    joinIf(_class == BuildingKind::Storage, BASE::_buildingsStorage);
    GLOBAL::_buildingsAllOnInit[_id] = position();
}
