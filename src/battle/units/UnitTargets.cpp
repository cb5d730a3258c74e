/*
 * Chooses what a unit attacks and how it gets there. FindTarget() takes a given target or the
 * result of searchTarget(), and passes it to engageBuilding() or engageUnit(). These try the cheap
 * answers first, such as a straight line, a target within reach, a short cut or the present way,
 * and ask GetWaypoints() for a new path when none fits. TargetGone() lets go of the old target
 * and, unless the unit is on a move, starts over.
 */
#include "battle/units/Unit.h"

#include "battle/attacks/AttackCourse.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/LineOfSight.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsSearch.h"
#include "buildings/BuildingBase.h"
#include "core/global/TutorialProgress.h"
#include "features/defence/DefenceManager.h"
#include "platform/foundation/Random.h"

namespace {

bool isCeaseFire() {
    return TUTORIAL::isBefore(TutorialStage::finishRaiders) || ATTACK::isBeingPrepared() ||
           DefenceManager::getInstance().pauseFight;
}

/// Null in the open.
BuildingBase* shelterOf(const Unit& unit) {
    const auto cell = PATHING::cellUnder(unit.position());
    return cell && cell->cost >= PATHING::BLD_COST && cell->building && cell->building->_hp > 0 ? cell->building
                                                                                                : nullptr;
}

/// Whether the free part of a blocked line leads well within reach.
bool offersShortCut(const LineResult& line, platform::Point aim, double reach) {
    // With a reach of 300 the free part must end within 200 of the aim; a reach of 0 rules it out.
    constexpr double margin = 100;
    return line.wayPoints && PATHING::QuickDistance(line.target, aim) < reach - margin;
}

PATHING::WayPoints wayPointsFor(double reach) {
    return reach > 0 ? PATHING::WayPoints::Yes : PATHING::WayPoints::No;
}

} // namespace

/// A preferred target is taken without a search, and approached as if nothing were within reach.
void Unit::FindTarget(const Combatant& preferred) {
    if (!_useAI || isCeaseFire())
        return;
    const Combatant candidate = preferred.isSet() ? preferred : searchTarget();
    if (!candidate.isSet()) {
        stopLooking();
        if (_behavior == Behavior::Attack)
            _attacker ? ChangeBehavior(Behavior::StandGround) : fallBack();
        return;
    }

    ChangeBehavior(Behavior::Attack);
    const double reach = preferred.isSet() ? 0 : _attackRange;
    BuildingBase* building = candidate.building();
    // An attacker on the ground goes for the building that a unit stands in, not for the unit.
    if (!building && _attacker && !_unitData.heal && !flies())
        building = shelterOf(*candidate.unit());
    if (building)
        engageBuilding(*building, reach);
    else
        engageUnit(*candidate.unit(), reach);
}

Combatant Unit::searchTarget() const {
    constexpr int wholeMap = 1'000'000;
    const UnitTypes::Stance stance = GetStance();
    int sight = _attacker ? wholeMap : stance == UnitTypes::STANCE_AGGRESSIVE ? 2 * _viewRange : _viewRange;
    if (sight < _attackRange)
        sight = platform::wholePartInt(_attackRange * SIGHT_BEYOND_RANGE);

    const Combatant nearest = Units::FindNearestTarget(*this, sight);
    const bool isInTheThick = Units::isFightAtHome() && _atTarget && targetUnit();
    const bool isLeashed = !_attacker && stance == UnitTypes::STANCE_NORMAL && !isInTheThick;
    // The post is the centre of this circle: with a sight of 300 and a range of 200, 500 away is
    // already too far. Only the nearest target is weighed, so the search then ends with nothing.
    if (isLeashed && nearest.isSet() &&
        PATHING::QuickDistance(nearest.centre(), *_startingPoint) >= _viewRange + _attackRange)
        return {};
    return nearest;
}

void Unit::engageBuilding(BuildingBase& building, double reach) {
    // A building stays put, so the present course still holds.
    if (targetBuilding() == &building)
        return;
    const Point aim = aimPointOf(building);
    if (flies())
        return setCourse(&building, Way::Straight);
    if (PATHING::QuickDistance(position(), aim) < reach)
        return setCourse(&building, Way::BlockedInReach);

    const LineResult line = PATHING::LineOfSight(position(), aim, &building, wayPointsFor(reach));
    if (!line.block)
        return setCourse(&building, Way::Straight);
    if (offersShortCut(line, aim, reach))
        return setCourse(&building, Way::ShortCut, {line.wayPoints->begin(), line.wayPoints->end()});
    if (keepsWayTo(&building, reach))
        return;
    _fullPath = false;
    GetWaypoints(&building, building.position(), line.target);
}

void Unit::engageUnit(Unit& unit, double reach) {
    if (!_attacker && GetStance() == UnitTypes::STANCE_STANDGROUND)
        return setCourse(&unit, Way::StraightInReach);

    const Point aim = unit.position();
    const bool isInReach = PATHING::QuickDistance(position(), aim) < reach;
    const LineResult line =
        flies() ? LineResult{} : PATHING::LineOfSight(position(), aim, nullptr, wayPointsFor(reach));
    if (!line.block)
        return setCourse(&unit, isInReach ? Way::StraightInReach : Way::Straight);
    // Asked only after the free line, unlike for a building: prey moves, so a free line resets the
    // course even to the same unit, while a blocked one leaves the present way alone.
    if (targetUnit() == &unit)
        return;
    if (isInReach)
        return setCourse(&unit, Way::BlockedInReach);
    if (keepsWayTo(&unit, reach))
        return;
    if (_fullPath && offersShortCut(line, aim, reach))
        return setCourse(&unit, Way::ShortCut, {line.wayPoints->begin(), line.wayPoints->end()});
    _fullPath = false;
    GetWaypoints(&unit, aim, position());
}

/// Takes the new target along the present way, if that ends near it.
bool Unit::keepsWayTo(const Combatant& target, double reach) {
    // Near means within the smaller of reach and 100: a reach of 300 allows 100, one of 60 allows
    // 60, and one of 0, as for a preferred target, keeps no way at all.
    const auto isNear = [&](Point end) {
        return PATHING::QuickDistance(end, target.centre()) < std::min(reach, 100.0);
    };
    if (!(_fullPath && isNear(_lastTargetPoint)) && (_waypoints.empty() || !isNear(_waypoints.back())))
        return false;
    _target = target;
    _targetPoint = target.centre();
    _hasTarget = true;
    _fullPath = false;
    return true;
}

void Unit::TargetGone(const Combatant& preferred) {
    // Must go first: it turns _useAI on, without which FindTarget() returns at once, and empties
    // _target, so that the same target can be engaged afresh.
    dropTarget();
    if (_behavior != Behavior::Move)
        FindTarget(preferred);
}

void Unit::dropTarget() {
    constexpr int shortestPause = 20, pauseSpread = 10;
    stopLooking();
    stopFlame();
    _target = {};
    _targetPoint.reset();
    _callbackFunction = nullptr;
    _hasTarget = _atTarget = _targetLock = false;
    _useAI = true;
    // From 20 to 29 steps, so units that lose their targets together need not turn back on the
    // same step.
    _returnToStartCountdown = shortestPause + platform::Random::shared().below(pauseSpread);
}

bool Unit::canHit(const Combatant& target) const {
    // A building, or no target at all, counts as on land.
    return target.unit() && target.unit()->flies() ? _unitData.canTargetAir : _unitData.canTargetLand;
}
