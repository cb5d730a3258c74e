/*
 * Move() carries a unit through one step: it turns, adjusts its speed, advances, is held inside
 * the map and is filed anew in the quad map. steer() runs first, because the step follows the new
 * angle and a sharp turn lowers the wanted speed. Where to go comes from the waypoints and the
 * target point, which other methods set. checkMoveUse() watches for units that get nowhere.
 */
#include "battle/units/Unit.h"

#include "battle/paths/PathCosts.h"
#include "battle/units/Heading.h"
#include "battle/units/Units.h"
#include "display/GMapSprite.h"

/// True if its place has changed.
bool Unit::Move() {
    constexpr double gentleTurn = 9;

    // The stance holds only a unit that acts on its own. Order() clears _useAI, so an ordered unit
    // walks even if its stance is to stand.
    const bool holds = _behavior == Behavior::StandGround || (_useAI && GetStance() == UnitTypes::STANCE_STANDGROUND);
    double wanted = _hasTarget && !_atTarget && !holds ? _maxSpeed : 0;
    if (steer(wanted > 0) > gentleTurn)
        wanted *= 1 - _unitData.turningSlowdown;
    // Only on a straight course: the distance to the target does not tell how much of a winding
    // path is left.
    if (wanted > 0 && _lineOfSight && mustBrake())
        wanted = 0;

    if (_speed < wanted)
        _speed = std::min(wanted, _speed + _unitData.acceleration);
    else if (_speed > wanted)
        _speed = std::max(0.0, _speed - _unitData.breaks);

    const Point before = position();
    if (_speed > 0) {
        const Point step = stepAlong(_angle) * _speed;
        _x += step.x;
        _y += step.y;
    }
    if (OutOfBoundaryCheck()) {
        if (_attacker || !_target.isSet())
            TargetGone();
        else
            fallBack();
    }
    // Compared with the place last filed, not with the start of this step, so jumps made outside
    // Move() are caught too. The exchange hands over the old place while it stores the new one.
    if (_filedAt && *_filedAt != position())
        PATHING::quadMap.updateNode(*this, position(), *std::exchange(_filedAt, position()));
    return position() != before;
}

/// Turns as far as one step allows, and says by how many degrees it was off before.
double Unit::steer(bool wantsToMove) {
    if (wantsToMove && !_waypoints.empty())
        _targetAngle = headingOf(_waypoints.front() - position());
    else if (_targetPoint && *_targetPoint != position())
        _targetAngle = headingOf(*_targetPoint - position());
    if (_angle == _targetAngle)
        return 0;

    // The shorter way round: from 350 to 10 degrees it gives 20, not -340. With 5 degrees a step
    // the angle runs 355, 360, 365 and then snaps to 10.
    double turn = std::remainder(_targetAngle - _angle, 360);
    if (turn == -180)
        turn = 180;
    // The nose stays on the line of fire, yet the full deviation is still returned, so Move()
    // slows the aircraft as in a turn.
    const bool isStrafing = Units::isWing(*this) && _lastFiredCooldown > 0 && !_flyAway;
    if (!isStrafing)
        _angle = std::abs(turn) <= _turningAngle ? _targetAngle : _angle + std::copysign(_turningAngle, turn);
    return std::abs(turn);
}

bool Unit::mustBrake() const {
    // What has no brakes would never come to a stop in time, but it may start.
    if (_unitData.breaks == 0)
        return _speed > 0;
    const double brakingDistance = _speed * (_speed / _unitData.breaks) / 2;
    const double standOff = _behavior == Behavior::Attack ? _attackRange : 0;
    // At speed 4 with brakes of 0.5 the braking distance is 16. With an attack range of 100, an
    // attacker brakes from 120 on, the last 4 being the step about to be made.
    return _targetCenterDistance <= standOff + brakingDistance + _speed;
}

bool Unit::OutOfBoundaryCheck() {
    if (Units::isWing(*this))
        return false;
    const auto within = [](double coordinate, double edge) {
        // Set one inside the edge, or the next check would trip again: for an edge of 1000, 1003
        // becomes 999.
        return std::abs(coordinate) >= edge ? std::copysign(edge - 1, coordinate) : coordinate;
    };
    const Point before = position();
    _x = within(_x, GMapSprite::halfMapWidth);
    _y = within(_y, GMapSprite::halfMapHeight);
    return position() != before;
}

/// A unit that has hung for too long starts afresh from where it stands.
void Unit::checkMoveUse() {
    constexpr int aimlessLimit = 150, waitingLimit = 1200;
    if (_behavior == Behavior::Move) {
        // Counts an attacker's steps under a move order without a target. The 151st in a row is
        // one too many, and anything else starts the count again.
        moveUnuseTick = _attacker && !_hasTarget ? moveUnuseTick + 1 : 0;
    } else {
        moveUnuseTick = 0;
        lookTick = pathId ? lookTick + 1 : 0;
    }
    if (moveUnuseTick <= aimlessLimit && lookTick <= waitingLimit)
        return;
    TargetGone();
    moveUnuseTick = lookTick = 0;
    moveTo(position());
}
