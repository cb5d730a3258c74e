// A building's seconds and frames: construction and upgrade count down, and end.
#include "buildings/BuildingBase.h"

#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Stock.h"
#include "battle/units/Unit.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/social/Notify.h"
#include "platform/foundation/Random.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

/// A catch-up does not count out a repair that lies further back than this.
constexpr int longestRepairSeconds = 3600;
// Deliveries fall on multiples of 6 above 30, so the last one comes with 36 seconds left.
constexpr int secondsBetweenDeliveries = 6, secondsWithoutDeliveries = 30;

// Without a metal cost it is oil, without an oil cost it is metal, and with both the chance is
// even.
Resource resourceToDeliver(const BuildingCost& construction) {
    const bool isOil = construction.r1 == 0 || (construction.r2 > 0 && Random::shared().next() >= 0.5);
    return isOil ? Resource::Oil : Resource::Metal;
}

void offerToShare(const BuildingBase& building) {
    if (isHome())
        Notify::Popup(Notify::BUILDINGS, {.uid = numberOf(building._type), .lvl = building._lvl});
}

} // namespace

void BuildingBase::Tick() {
    if (GLOBAL::_catchup && _repairing && BASE::_currentTime - GLOBAL::Timestamp() > longestRepairSeconds)
        Repaired();

    // Repair and work exclude each other, and a damaged building that is not being repaired does
    // not get on with its work: the countdowns stand still until `_hp` is full again.
    if (_repairing)
        advanceRepair();
    else if (_hasWorker && _hp == _hpMax)
        advanceWork();

    // During a catch-up nothing is redrawn. A building leaves the list when it has no timed work
    // left, or when it lies destroyed and no repair is running.
    if (!GLOBAL::_catchup)
        Update();
    else if (!hasTimedWork() || (_hp <= 0 && !_repairing))
        CatchupRemove();
}

// Takes one off a single countdown per call, the upgrade's first. During the tutorial an upgrade
// waits until `_hasResources` is set; afterwards it runs without it.
void BuildingBase::advanceWork() {
    if (isUpgrading() && (_hasResources || TUTORIAL::_completed)) {
        if (--_countdownUpgrade == 0)
            return Upgraded();
        const bool isDeliveryDue =
            _countdownUpgrade > secondsWithoutDeliveries && _countdownUpgrade % secondsBetweenDeliveries == 0;
        // The cost of construction, not that of the running upgrade, decides which resource is
        // brought.
        if (const BuildingCost* construction = _buildingProps.costFrom(0); construction && isDeliveryDue)
            DroneNeeded(resourceToDeliver(*construction), 1);
    } else if (_countdownBuild > 0 && --_countdownBuild == 0) {
        Constructed();
    }
}

// Acts only on the step from 1 to 0, so a building that is not jammed is neither redrawn nor
// listed anew on each call.
void BuildingBase::countDownJam() {
    if (_countdownDisable > 0 && --_countdownDisable == 0) {
        Update();
        updateFastList();
    }
}

void BuildingBase::updateFastList() {
    needsFrames() ? TickFastAdd() : TickFastRemove();
}

// One that is not in the base, as a scrap heap or while it is placed, is in neither list.

void BuildingBase::TickFastAdd() {
    // Compares the object and not just the id, here and in the three methods below. An unlisted
    // building can thus neither replace nor erase the entry of a listed one with the same `_id`.
    if (BASE::getBuilding(_id) == this)
        BASE::_buildingsFast[_id] = shared_from_this();
}

void BuildingBase::TickFastRemove() {
    if (BASE::getBuilding(_id) == this)
        BASE::_buildingsFast.erase(_id);
}

void BuildingBase::CatchupAdd() {
    if (BASE::getBuilding(_id) == this)
        BASE::_buildingsCatchup[_id] = shared_from_this();
}

void BuildingBase::CatchupRemove() {
    if (BASE::getBuilding(_id) == this)
        BASE::_buildingsCatchup.erase(_id);
}

// ---- The work is done ----

void BuildingBase::Constructed(std::int64_t credits) {
    SOUNDS::Play("ui_voice_constructioncomplete");
    // Cleared here too, so that a call before the count has run out leaves no building time
    // behind.
    _countdownBuild = 0;
    _constructed = true;
    // A `_prefab` of 0 starts at level 1, one of 4 at level 4.
    _lvl = std::max(_prefab, 1);
    takeRole();

    BASE::CalcResources();
    raiseLevelCounters();
    // `RecycleC` takes this count back, but only for a building whose `_countdownBuild` is 0.
    BASE::TallyBuilding(_type);
    // Points are given only when no credits were spent, here as in `Upgraded`.
    if (credits == 0)
        BASE::PointsAdd(BuildingRules::constructionPoints(_buildingProps));

    // Offered only while the type's list holds a single building, whereas `Upgraded` offers it
    // every time.
    if (BASE::getBuildingsByType(_type).size() == 1)
        offerToShare(*this);
    Update();
    TextTipManager::getInstance().addTip(Locales::Get("jianzaowancheng_tishi", {{"v7", name()}}));
}

// Ends an upgrade, whether counted down or not. The level rises before anything else reads it:
// going from 3 to 4, quests and points are reckoned with 4. Hit points are filled up, so earlier
// damage is gone.
void BuildingBase::Upgraded(std::int64_t credits) {
    SOUNDS::Play("ui_voice_upgradecomplete");
    _countdownUpgrade = 0;
    ++_lvl;
    _hp = _hpMax = fullHitPoints();

    raiseLevelCounters();
    BASE::CalcResources();
    if (credits == 0)
        BASE::PointsAdd(BuildingRules::upgradePoints(_buildingProps, _lvl));

    offerToShare(*this);
    Update();
    TextTipManager::getInstance().addTip(Locales::Get("shengji_tishi", {{"v7", name()}, {"v8", _lvl}}));
}

// Reports the level under a general key, one for resource buildings and one for the type: number
// 20 at level 5 reports 5 as `b20lvl`.
void BuildingBase::raiseLevelCounters() const {
    QUESTS::Check("blvl", _lvl);
    if (_class == BuildingKind::Resource)
        QUESTS::Check("brlvl", _lvl);
    QUESTS::Check("b" + std::to_string(numberOf(_type)) + "lvl", _lvl);
}

// ---- Worker and power ----

bool BuildingBase::canHaveWorker() const {
    return _buildingProps.noworker || !BASE::_worker || !BASE::_worker->isBusy();
}

// Without a worker to wait for, the work may count down at once. Otherwise the order goes to the
// worker, and `_hasWorker` is not touched here.
void BuildingBase::WorkerAssign() {
    if (_buildingProps.noworker || !BASE::_worker)
        _hasWorker = true;
    else
        BASE::_worker->WorkerAssign(*this);
}

int BuildingBase::PowerUsage(PowerQuery query) const {
    return BuildingRules::powerUsage(
        _buildingProps, {.level = _lvl, .upgrading = isUpgrading(), .standing = _hp > 0, .working = isWorking()},
        query);
}
