/*
 * Advances one unit by one step and reports whether it is finished. The step runs in a fixed
 * order: counters, search, target check, pursuit, movement, drawing, firing, and then the ends of
 * reloads, returns and moves. The parts talk through the unit's own fields: followTarget()
 * measures _targetCenterDistance and sets _atTarget, which canFire() and the arrival test read
 * later in the same step. A target may be dropped or replaced halfway through, so later parts ask
 * again whether there is one.
 */
#include "battle/units/Unit.h"

#include "battle/paths/GridPoints.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsSearch.h"
#include "battle/units/looks/UnitFigure.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "platform/foundation/Random.h"

bool Unit::Tick() {
    constexpr double reachIntoTheAir = 1.2;
    constexpr int firingImageSteps = 10;

    _rangeMultiplier = targetUnit() && targetUnit()->flies() ? reachIntoTheAir : 1;
    ++_frame;
    if (_lastFiredCooldown > 0)
        --_lastFiredCooldown;
    // True makes Units::Tick() clear the unit and take it off the list, so a dead one gets no
    // further than this.
    if (!isAlive())
        return true;
    if (_countdownDisable > 0) {
        --_countdownDisable;
        return false;
    }
    if (_fadeIn > 0)
        fadeFurther();

    if (isTimeToSearch())
        FindTarget();
    while (!_waypoints.empty() && PATHING::QuickDistance(position(), _waypoints.front()) < ARRIVAL_DISTANCE)
        _waypoints.erase(_waypoints.begin());
    // Comes before the pursuit, because it may swap the target for another or leave none.
    checkTarget();
    if (_hasTarget && _targetPoint)
        followTarget();
    const bool moves = Move();
    keepApart(moves);
    draw(moves);

    if (canFire()) {
        Fire();
        // canFire() does not ask about the reload, so the count is renewed between shots too, and
        // the pose can last ten steps beyond the last of them.
        _firingImageCountdown = firingImageSteps;
    } else if (!pathId && _firingImageCountdown > 0) {
        --_firingImageCountdown;
    }
    // The step that finds the countdown at zero, not the one that brings it there, empties _fired:
    // a countdown of 3 runs 2, 1, 0, and the fourth step clears it.
    if (_reloadCountdown > 0)
        --_reloadCountdown;
    else
        _fired = 0;

    // Acts at the single step when the count falls from 2 to 1; a unit that has a target just then
    // misses it, and the count runs out.
    if (_returnToStartCountdown > 0 && --_returnToStartCountdown == 1 && !_attacker && !_hasTarget)
        fallBack();
    if (_type == UnitTypes::UNIT_WORKER && _target.isSet())
        doJob();
    if (_type == UnitTypes::UNIT_AIR_PLANE1 || _type == UnitTypes::UNIT_AIR_PLANE2)
        soundJet();
    if (_behavior == Behavior::Move && _hasTarget && _targetCenterDistance < ARRIVAL_DISTANCE)
        finishMove();
    checkMoveUse();
    return false;
}

/// Quick at first, lingering at half, and quick again.
void Unit::fadeFurther() {
    --_fadeIn;
    if (!_figure)
        return;
    // Runs from -1 to 1 as _fadeIn runs out, and the product with its absolute value keeps the
    // sign. With three quarters of the frames left it is -0.5 and the opacity (1 - 0.25) / 2 =
    // 0.375; with one quarter left, 0.625.
    const double fromMiddle = 1 - 2.0 * _fadeIn / FADE_IN_FRAMES;
    _figure->setOpacity((1 + fromMiddle * std::abs(fromMiddle)) / 2);
    if (_selected && _fadeIn <= FADE_IN_SELECTION_FRAMES)
        _figure->showRing(true);
}

bool Unit::isTimeToSearch() const {
    constexpr int whileIdle = 40, whileEngaged = 80;
    if (_frame % (_target.isSet() ? whileEngaged : whileIdle) != 0)
        return false;
    // In peace at home only healers look around; until the tutorial is completed it does not count
    // as peace.
    const bool isPeace = isHome() && TUTORIAL::_completed && !Units::isFightAtHome();
    if (isPeace && !_unitData.heal)
        return false;
    return _group != UnitTypes::GROUP_OTHER && _fadeIn <= FADE_IN_SELECTION_FRAMES && _useAI && !_targetLock &&
           _behavior != Behavior::Move && !pathId;
}

/// It cannot shoot from where its way has ended: waypoints count as passed a little early, and prey moves on.
bool Unit::isStranded() const {
    const bool isWayAtEnd = _atTarget || (!_lineOfSight && _waypoints.empty());
    return isWayAtEnd && _target.isSet() && _targetCenterDistance > range() && (_attacker || _targetLock);
}

void Unit::checkTarget() {
    if (_target.isSet() && _type != UnitTypes::UNIT_WORKER) {
        // To a healer, a patient at full health is as good as gone.
        const bool isHealed = _unitData.heal && targetUnit() && targetUnit()->_health >= targetUnit()->_maxHealth;
        if (!_target.isStanding() || isHealed)
            TargetGone();
    }
    if (!_hasTarget)
        return;
    if (_atTarget && !_target.isSet() && _behavior == Behavior::Attack)
        return TargetGone();
    // What follows is about units that wander, for a building cannot leave the range. Retaliation
    // is considered first, so that it also covers those that attack buildings.
    if (!_useAI || considerRetaliation() || !targetUnit())
        return;

    if (_atTarget && (_unitData.heal || GetStance() != UnitTypes::STANCE_STANDGROUND)) {
        if (_targetCenterDistance > range())
            TargetGone();
    } else if (isAtEndOfLeash()) {
        dropTarget();
    }
}

/// True if it has somebody to think about, whether or not it turns on them.
bool Unit::considerRetaliation() {
    if ((_attacker && !Units::isFightAtHome()) || _behavior == Behavior::Move || _unitData.heal)
        return false;
    if (!_lastAttacker.isStanding() || _lastAttacker == _target)
        return false;
    const Unit* enemy = _lastAttacker.unit();
    if (_type == UnitTypes::UNIT_FOOT_SNIPER && enemy && enemy->_group == UnitTypes::GROUP_VEHICLE)
        return false;
    // The way to the enemy would only lead back to this wall, and the unit would never fire.
    if (targetBuilding() && targetBuilding()->_class == BuildingKind::Wall)
        return true;

    // True without any target, so isMoreUrgent() is not reached with an empty _target.
    const bool isTargetHarmless = targetUnit() ? targetUnit()->_unitData.heal
                                               : !targetBuilding() || targetBuilding()->_class != BuildingKind::Tower;
    const auto isMoreUrgent = [&] {
        const double distance = PATHING::QuickDistance(position(), _lastAttacker.centre());
        // The lower number is the more urgent.
        return Units::CacuAttackPriority(*this, _lastAttacker, distance) <
               Units::CacuAttackPriority(*this, _target, _targetCenterDistance);
    };
    if (canHit(_lastAttacker) && (isTargetHarmless || isMoreUrgent()))
        TargetGone(_lastAttacker);
    return true;
}

/// A defender lets go of a unit that is out of sight, or that lures it too far from its post.
bool Unit::isAtEndOfLeash() const {
    if (_attacker || _target == _lastAttacker)
        return false;
    const UnitTypes::Stance stance = GetStance();
    if (stance == UnitTypes::STANCE_AGGRESSIVE)
        return false;
    if (_targetCenterDistance > (_viewRange < range() ? range() * SIGHT_BEYOND_RANGE : _viewRange))
        return true;
    // Measured from the post to the prey, not from the unit: with a sight of 300 and a range of
    // 150 it gives up once the prey is more than 450 from the post.
    return stance == UnitTypes::STANCE_NORMAL && _targetPoint &&
           PATHING::QuickDistance(*_targetPoint, *_startingPoint) > _viewRange + range();
}

void Unit::followTarget() {
    constexpr double atPost = 10, safetyMargin = 30;

    if (const Unit* prey = targetUnit())
        _targetPoint = prey->position();
    // Outlives dropTarget(), so that keepsWayTo() can still tell where the last way led.
    _lastTargetPoint = *_targetPoint;
    _targetCenterDistance = PATHING::QuickDistance(position(), targetBuilding() ? _target.centre() : *_targetPoint);

    if (_behavior == Behavior::Retreat && !_attacker) {
        if (_targetCenterDistance < atPost)
            ChangeBehavior(Behavior::StandGround);
        return;
    }
    if (_behavior == Behavior::Flee) {
        const Unit* threat = _fleeUnit.get();
        if (!threat || !threat->isAlive() ||
            PATHING::QuickDistance(position(), threat->position()) > threat->range() + safetyMargin)
            return ChangeBehavior(Behavior::StandGround);
    }

    if (_behavior == Behavior::Move)
        return;
    if (isStranded()) {
        // Copied because dropTarget() empties _target before the way to it is planned anew.
        const Combatant target = _target;
        _fullPath = false;
        if (!_targetLock)
            return TargetGone();
        dropTarget();
        return approachOrdered(target);
    }
    const bool isWayAtEnd = !_lineOfSight && _waypoints.empty();
    // At the end of its way it halts even out of range; isStranded() can then catch attackers and
    // locked units on a later step.
    if (_atTarget || (_targetCenterDistance > range() && !isWayAtEnd))
        return;
    _lineOfSight = _atTarget = true;
    _waypoints.clear();
    stopLooking();
    if (!_targetLock && !_target.isSet())
        _useAI = true;
}

void Unit::draw(bool moved) {
    if (!GLOBAL::_render || !_figure)
        return;

    // An aircraft that hovers at rest looks about.
    constexpr int glancePeriod = 40;
    constexpr double widestGlance = 10;
    const bool rests = _behavior != Behavior::Move && _behavior != Behavior::Attack && !_hasTarget;
    if (_unitData.air == AirKind::Hovering && rests && _frame % glancePeriod == 0)
        _targetAngle += platform::Random::shared().between(-widestGlance, widestGlance);

    using enum UnitFigure::Pose;
    _figure->Render(moved ? Moving : _hasTarget && _firingImageCountdown > 0 ? Firing : Standing, _frame);
}

bool Unit::canFire() const {
    constexpr double aimTolerance = 5;
    return _hasTarget && _atTarget && _behavior != Behavior::Move && _fadeIn <= FADE_IN_SELECTION_FRAMES &&
           _targetCenterDistance <= range() && (Units::isWing(*this) || std::abs(_angle - _targetAngle) < aimTolerance);
}

/// A jet is heard each time that it comes back over the base.
void Unit::soundJet() {
    constexpr double earshot = 1000;
    // Holds the state of the last step. With y at 0, an x that goes from 1020 to 990 sounds once,
    // and not again until the jet has been beyond 1000.
    const bool wasFar = std::exchange(_offScreen, std::max(std::abs(_x), std::abs(_y)) > earshot);
    if (wasFar && !_offScreen)
        SOUNDS::Play("units_move_jet");
}
