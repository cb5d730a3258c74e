#include "battle/units/Unit.h"

#include "battle/Reports.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/units/Heading.h"
#include "battle/units/Stance.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "battle/units/UnitsSearch.h"
#include "battle/units/UnitsSpots.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"

namespace {

/// Farther than any map reaches.
constexpr double farAway = 10000;

} // namespace

void Unit::ChangeBehavior(Behavior behavior) {
    if (_flyAway)
        return;
    if (behavior != Behavior::Move)
        _callbackFunction = nullptr;
    _behavior = behavior;
    _returnToStartCountdown = 0;
    if (behavior == Behavior::StandGround) {
        _hasTarget = _targetLock = false;
        _atTarget = _useAI = true;
    }
}

// ---- Stance ----

UnitTypes::Stance Unit::GetStance() const {
    using enum UnitTypes::Stance;
    if (_flag == FLAG_JINNANG)
        return STANCE_AGGRESSIVE;
    if (_attacker) {
        const bool waitsForOrders = _mine && Units::_disableAI && !_unitData.heal && !Units::isWing(*this);
        return waitsForOrders ? STANCE_STANDGROUND : Units::_nurfEnemy ? STANCE_NORMAL : STANCE_AGGRESSIVE;
    }
    if (GLOBAL::unitStance != STANCE_STANDGROUND)
        return GLOBAL::unitStance == STANCE_AGGRESSIVE ? STANCE_AGGRESSIVE : STANCE_NORMAL;

    // Only fighters stand their ground, and only in a fight.
    const bool isPeace = isHome() && !Units::isFightAtHome();
    return isPeace || _unitData.heal || _type == UnitTypes::UNIT_WORKER ? STANCE_NORMAL : STANCE_STANDGROUND;
}

bool Unit::SetStance(int stance) {
    return !_attacker && std::exchange(_stance, stance) != stance;
}

// ---- Moving ----

void Unit::moveTo(Point goal) {
    if (_flyAway)
        return;
    ChangeBehavior(Behavior::Move);
    _fullPath = false;
    const Point spot = Units::SpaceMapAdd(goal, _id);
    if (isHome())
        _startingPoint = spot;
    // The whole group asks for the same goal, and so shares one search.
    approach(spot, goal);
}

void Unit::finishMove() {
    const OnArrival onArrival = std::exchange(_callbackFunction, nullptr);
    _waypoints.clear();
    _atTarget = _useAI = true;
    if (isHome())
        _startingAngle = _angle;
    ChangeBehavior(_attacker ? Behavior::Attack : Behavior::StandGround);
    if (onArrival)
        onArrival(*this);
}

void Unit::fleeFrom(Unit& enemy) {
    ChangeBehavior(Behavior::Flee);
    _fleeUnit = &enemy;
    approach(position() + stepAlong(headingOf(position() - enemy.position())) * farAway);
}

// ---- Retreating ----

void Unit::Retreat(Force force) {
    fallBack();
    if (force == Force::Yes || !_attacker || !Units::isWing(*this))
        RetreatB();
}

/// To its post; an attacking fly-by aircraft flies off the map.
void Unit::fallBack() {
    if (_flyAway)
        return;
    ChangeBehavior(Behavior::Retreat);
    if (_attacker && Units::isWing(*this)) {
        Order(position() + stepAlong(headingOf(position())) * farAway);
        _flyAway = true;
    } else if (_visible && _startingPoint && TUTORIAL::_completed) {
        _hasTarget = _fullPath = false;
        approach(*_startingPoint);
    }
}

void Unit::RetreatB() {
    if (_health == 0)
        return;
    _flyAway = false;
    if (ArmyRecord* record = poolRecord(); record && record->type < 0) {
        record->type = _type;
        ++ATTACK::tally()[_type];
    }
    GLOBAL::delArmyModify(*this);
}

/// Null for all but the attackers that the player has deployed from the army.
ArmyRecord* Unit::poolRecord() const {
    if (!_attacker || !isAttack(GLOBAL::_mode))
        return nullptr;
    Armies& pool = ATTACK::pool();
    const auto army = pool.find(_startingCell);
    const bool exists = army != pool.end() && _startingIndex >= 0 && _startingIndex < std::ssize(army->second);
    return exists ? &army->second[_startingIndex] : nullptr;
}

// ---- The worker ----

void Unit::WorkerAssign(BuildingBase& job) {
    // The last job may have ended in this very second.
    if (BuildingBase* lastJob = targetBuilding(); lastJob && lastJob != &job)
        lastJob->_hasWorker = false;
    dropTarget();
    ChangeBehavior(Behavior::WorkerBusy);
    _target = &job;

    if (_visible && !GLOBAL::_catchup) {
        GetWaypoints(&job, job.position(), position());
        SOUNDS::PlayFromUnitPack(_type, UnitSound::VoOrder);
        return;
    }
    // Nobody watches, so it is there at once.
    _x = job.position().x;
    _y = job.position().y;
    _targetPoint = _startingPoint = position();
    _hasTarget = _atTarget = job._hasWorker = true;
}

void Unit::WorkerCancel(const BuildingBase& job) {
    if (targetBuilding() != &job)
        return;
    dropTarget();
    ChangeBehavior(Behavior::WorkerIdle);
}

void Unit::doJob() {
    BuildingBase* job = targetBuilding();
    const bool isDone = !job || !job->isUnderWork();
    if (isDone) {
        if (job)
            job->_hasWorker = false;
        dropTarget();
        ChangeBehavior(Behavior::WorkerIdle);
    } else if (_hasTarget && _atTarget) {
        // The edge of a large building lies farther from its middle than the worker reaches: arriving is enough.
        job->_hasWorker = true;
    }
}
