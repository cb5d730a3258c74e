/*
 * Makes a building from its catalogue entry, fills it from a record, writes it back into one and
 * takes it out of the base again. `Setup` works out the times first, then the level, then the hit
 * points that depend on that level, and only then lets the building join the base and resume its
 * work. The place is held twice, as the node's position in map pixels and as an exact grid point,
 * and the two setters keep them together. Blocking ground is a separate step, `GridCost`, which
 * reads the current place.
 */
#include "buildings/BuildingBase.h"

#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "battle/attacks/AttackKind.h"
#include "battle/paths/PathCosts.h"
#include "buildings/Buildings.h"
#include "buildings/GroundMarks.h"
#include "buildings/MoveBar.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

constexpr int mostTripsAtHeap = 2, mostTripsAtBuilding = 10;
/// Beyond every base: the load then finds the building a free place.
constexpr Point asideFromBase{1200, 1200};

/// The buildings of which a base has one, and under which name the game finds them.
struct BuildingRole {
    BuildingType type;
    GLOBAL::BuildingRef* holder;
    // Without this flag the role is taken only once the building is constructed.
    bool whileBeingBuilt = false;
};

constexpr BuildingRole buildingRoles[] = {
    {BuildingType::CommandCentre, &GLOBAL::_bTownhall, true},
    {BuildingType::OutpostCentre, &GLOBAL::_bTownhall, true},
    {BuildingType::WarRoom, &GLOBAL::_bMap, true},
    {BuildingType::MineFactory, &GLOBAL::_bMineFactory},
    {BuildingType::Junkyard, &GLOBAL::_bJunkyard},
    {BuildingType::DrillBar, &GLOBAL::_bBar},
    {BuildingType::Academy, &GLOBAL::_bAcademy},
    {BuildingType::TechCentre, &GLOBAL::_bTechCenter},
    {BuildingType::WeaponCentre, &GLOBAL::_bWeaponCenter},
    {BuildingType::Barracks, &GLOBAL::_bBarracks},
    {BuildingType::WarFactory, &GLOBAL::_bWarFactory},
    {BuildingType::Airfield, &GLOBAL::_bAirfield},
};

} // namespace

// The initialisers follow the order of declaration: `_class` and `footprint()` read
// `_buildingProps`, and `_trips` reads `_class`. A footprint 70 high gives a `_middle` of 35.
BuildingBase::BuildingBase(BuildingType type)
    : _buildingProps(BuildingCatalogue::of(type)), _type(type), _class(_buildingProps.type),
      _middle(wholePartInt(footprint().height / 2)),
      _trips(_class == BuildingKind::Loot ? mostTripsAtHeap : mostTripsAtBuilding),
      _mc(GMainDisplay::BUILDINGTOPS_->addChild(SceneNode::create(std::string(_buildingProps.assetname)))),
      _marks(std::make_unique<GroundMarks>(footprint().size())) {
    _buildingDisplay.attachTo(*_mc);
    listenToPointer();
}

BuildingBase::~BuildingBase() {
    _mc->removeFromParent();
}

// ---- From a record, and back ----

void BuildingBase::Setup(const BuildingRecord& record, Arrival arrival) {
    const auto keptAlive = shared_from_this(); // it is dropped if its construction has no worker
    _id = record.id;
    setGridPoint({double(record.X), double(record.Y)});

    _prefab = std::max(record.prefab, 0);
    // A running countdown in the record wins; otherwise the time follows from the prefab level.
    _countdownBuild = record.cB > 0 ? record.cB : BuildingRules::prefabSeconds(_buildingProps, _prefab);
    _countdownUpgrade = std::max(record.cU, 0);
    _constructed = _countdownBuild == 0;
    // A plain construction site has level 0, while a prefab has its final level from the start. So
    // `cB` 120 with `prefab` 0 gives 0, and with `prefab` 3 it gives 3. A finished building has at
    // least level 1, even if the record says 0.
    _lvl = _constructed && _prefab == 0 ? std::max(record.l, 1) : _prefab;
    _helpList = record.hl;
    _thread = record.thread;
    // Needs `_lvl`, since the full hit points are looked up by level.
    readHitPoints(record);
    readRecord(record);

    if (_constructed)
        BASE::TallyBuilding(_type);
    if (arrival == Arrival::CheckPlace && isHome() && TUTORIAL::_completed) {
        testPlace();
        if (!canPutDown)
            setGridPoint(asideFromBase);
    }
    PlaceB();
    afterSetup();
    // Comes last, because it may recycle the building that has just joined the base.
    resumeWork();
}

void BuildingBase::readHitPoints(const BuildingRecord& record) {
    _hpMax = fullHitPoints();
    // A record without hit points means an undamaged building. The clamp matters when the maximum
    // has changed since: 900 recorded against a maximum of 800 gives 800.
    _hp = record.hp && !ATTACK::terms().startsWhole ? std::clamp(*record.hp, 0, _hpMax) : _hpMax;
    // The tutorial's enemy is weakened, so that the first attack cannot fail.
    if (!TUTORIAL::_completed && !isHome() && _class != BuildingKind::Wall)
        _hp = _hpMax / 2;
    // Derived after every change to `_hp` above, so a recorded 0 comes back as a ruin.
    _destroyed = _hp == 0;
    _repairing = record.rE;
}

/// There is one worker. The first building of the record that needs him keeps him, and later work is dropped.
void BuildingBase::resumeWork() {
    if (!isUnderWork()) {
        raiseLevelCounters();
    } else if (_prefab > 0 && _countdownBuild > 0) {
        // A prefab builds without the worker, so it sets both flags itself and leaves him to other
        // work.
        _hasResources = _hasWorker = true;
    } else if (canHaveWorker()) {
        _hasResources = true;
        WorkerAssign();
    } else if (_countdownBuild > 0) {
        // With no worker to be had, a first construction is given up with the whole building,
        // while an upgrade loses only its countdown and the building stays.
        RecycleB();
    } else {
        UpgradeCancelB();
    }
}

void BuildingBase::takeRole() {
    for (const BuildingRole& role : buildingRoles)
        if (role.type == _type && (_constructed || role.whileBeingBuilt))
            *role.holder = this;
}

// `prefab` is written only while construction runs. If a finished building kept it, `Setup` would
// find `cB` 0 and take a new construction time from the prefab level.
BuildingRecord BuildingBase::Export() const {
    BuildingRecord record{.t = _type,
                          .id = _id,
                          .X = wholePartInt(_gridPoint.x),
                          .Y = wholePartInt(_gridPoint.y),
                          .l = _lvl,
                          .cB = _countdownBuild,
                          .prefab = _countdownBuild > 0 ? _prefab : 0,
                          .cU = _countdownUpgrade,
                          .hp = _hp,
                          .rE = _repairing,
                          .thread = _thread};
    if (isUnderWork())
        record.hl = _helpList;
    if (_hp <= 0)
        record.destroytime = _damageTick;
    writeRecord(record);
    return record;
}

void BuildingBase::Clean() {
    // The lists erased below may hold the last owners, and the steps after them still use the
    // building.
    const auto keptAlive = shared_from_this();
    // A building that was never placed has the id 0, and so has the command centre of a new base.
    for (BASE::BuildingMap* list :
         {&BASE::_buildingsAll, &BASE::_buildingsMain, &BASE::_buildingsWalls, &BASE::_buildingsTowers,
          &BASE::_buildingsStorage, &BASE::_buildingsCatchup, &BASE::_buildingsFast})
        if (const auto entry = list->find(_id); entry != list->end() && entry->second == keptAlive)
            list->erase(entry);
    Buildings::release(*this);
    leaveMap();
    endLifetime();
}

void BuildingBase::leaveMap() {
    endPreview();
    stopSelectEffect();
    _mc->removeFromParent();
    _buildingDisplay.clearDestroyedTexture();
    _marks->hideFootprint();
    _marks->hideRange();
    _moveBar.reset();
}

// ---- What it is ----

std::string BuildingBase::name() const {
    return Buildings::nameOf(_type);
}

// A type without any costs also has no next cost, so the second test keeps it from being called
// fully upgraded.
std::string BuildingBase::Description() const {
    return isAtTopLevel() && !_buildingProps.costs.empty() ? Locales::Get("fully_upgraded_des") : "";
}

// ---- Where it stands ----

int BuildingBase::x() const {
    return wholePartInt(_mc->x());
}

int BuildingBase::y() const {
    return wholePartInt(_mc->y());
}

Point BuildingBase::position() const {
    return {double(x()), double(y())};
}

Point BuildingBase::gridPoint() const {
    return _gridPoint;
}

Point BuildingBase::footprintCentre() const {
    return position() + GRID::ToISO(footprint().center());
}

void BuildingBase::setPosition(Point position) {
    // The node moves first, because `footprintCentre` reads the position back from it.
    _mc->setPosition(position);
    _gridPoint = GRID::FromISO(position);
    _marks->moveTo(footprintCentre());
    computeDepth();
}

void BuildingBase::setGridPoint(Point point) {
    setPosition(GRID::ToISO(point));
    _gridPoint = point; // both conversions cut, so there and back can end one unit beside it
}

// Both grids take the area from the current place. To move a building, free its ground before its
// position changes and block it afterwards; otherwise the old ground stays taken.
void BuildingBase::GridCost(Ground ground) {
    // A trap in another player's base enters neither grid.
    if (_class == BuildingKind::Trap && !isHome())
        return;
    // The building grid gets the uncut anchor and the path grid the whole pixels. Grid point (10,
    // 5) has the anchor (5, 7.5), while `position` has a whole y.
    const Rect area{anchor().x, anchor().y, footprint().width, footprint().height};
    GRID::Block(area, ground == Ground::Block ? GRID::Tile::Building : GRID::Tile::Free);
    PATHING::RegisterBuilding({position().x, position().y, area.width, area.height}, *this, ground == Ground::Block);
}
