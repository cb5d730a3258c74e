/*
 * Gives a unit its course, either straight or along waypoints. approach() and setCourse() take
 * effect at once, while GetWaypoints() files a request whose answer comes back through
 * SetWaypoints() and, if a path was found, takePath(). pathId holds the key of the open request.
 * Each new course or request withdraws the old one first, so a late answer cannot overwrite a
 * newer decision.
 */
#include "battle/units/Unit.h"

#include "battle/paths/Floods.h"
#include "battle/paths/LineOfSight.h"
#include "buildings/BuildingBase.h"

/// Straight if it can, or else along a path that starts where the straight line ends.
void Unit::approach(Point goal, Point goalOfPath) {
    // The two goals may differ: moveTo() checks the line to the unit's own spot but asks for a
    // path to the goal shared by its group.
    const LineResult line = flies() ? LineResult{} : PATHING::LineOfSight(position(), goal);
    if (line.block)
        return GetWaypoints({}, goalOfPath, line.target);
    stopLooking();
    _target = {};
    _targetPoint = goal;
    _waypoints.clear();
    _hasTarget = _lineOfSight = true;
    _atTarget = false;
}

void Unit::setCourse(const Combatant& target, Way way, std::vector<Point> waypoints) {
    stopLooking();
    _target = target;
    _targetPoint = target.centre();
    _waypoints = std::move(waypoints);
    _hasTarget = true;
    // A short cut sets neither flag, as it follows waypoints that were not searched for in full.
    // BlockedInReach leaves the unit at its target without a line of sight.
    _lineOfSight = _fullPath = way == Way::Straight || way == Way::StraightInReach;
    _atTarget = way == Way::StraightInReach || way == Way::BlockedInReach;
}

/// The answer comes between two later steps. Until then the unit keeps to the way that it has.
void Unit::GetWaypoints(const Combatant& target, Point destination, Point start) {
    stopLooking();
    const BuildingBase* building = target.building();
    pathId = PATHING::GetPath({
        .from = start,
        .to = destination,
        .footprint = building ? std::optional(building->footprint().size()) : std::nullopt,
        .defender = !_attacker,
        .heals = _unitData.heal,
        .unit = this,
        .callback = [this, target](PathAnswer answer) { SetWaypoints(std::move(answer), target); },
    });
    // No key means that no answer will come, so the unit must not go on waiting.
    if (!pathId)
        dropTarget();
}

void Unit::SetWaypoints(PathAnswer answer, const Combatant& target) {
    // Must come first: a new search may start below, and it would otherwise withdraw the finished
    // request. Resetting later would lose the new key.
    pathId.reset();
    BuildingBase* building = target.building();
    // The target was set when the path was requested, but now refers to neither a building nor a
    // unit.
    const bool hasLeft = target.isSet() && !building && !target.unit();
    const bool isWorker = _type == UnitTypes::UNIT_WORKER;

    if (hasLeft && isWorker)
        return; // its next step finds the job gone
    if (answer.outcome == PathAnswer::Outcome::Failed && isWorker && building)
        return GetWaypoints(target, building->position(), position());
    if (answer.outcome == PathAnswer::Outcome::Failed || hasLeft)
        return dropTarget();
    // If the path leads to a wall, the wall becomes the target in place of the one asked for.
    if (answer.outcome == PathAnswer::Outcome::Found)
        return takePath(std::move(answer.path), answer.wall ? answer.wall : target);

    // It is there already.
    if (!target.isSet()) {
        // Taken out before it runs, because it may give the unit a new order with a callback of
        // its own.
        const OnArrival onArrival = std::move(_callbackFunction);
        dropTarget();
        if (onArrival)
            onArrival(*this);
        return;
    }
    setCourse(target, Way::Straight);
    if (building && !isWorker)
        ChangeBehavior(Behavior::Attack);
}

void Unit::takePath(std::vector<Point> path, const Combatant& target) {
    const bool endsAtWall = target.building() && target.building()->_class == BuildingKind::Wall;
    // A unit on its way changes only for a path at least three points shorter: with 8 points left,
    // 5 will do and 6 will not. Adding on the left avoids a subtraction that would wrap round
    // below zero.
    const bool isShorter = path.size() + 2 < _waypoints.size() && !endsAtWall;
    // A moving target makes the old path stale, so the new one is taken even if it is longer.
    const bool followsItsPrey = target.unit() && target == _target;
    if (path.empty() || (_hasTarget && !isShorter && !followsItsPrey))
        return;

    _target = target;
    // Read before the next line moves the path away.
    _targetPoint = path.back();
    _waypoints = std::move(path);
    _hasTarget = _fullPath = true;
    _lineOfSight = _atTarget = false;
    if (target.isSet() && _type != UnitTypes::UNIT_WORKER)
        ChangeBehavior(Behavior::Attack);
}

void Unit::stopLooking() {
    if (const auto key = std::exchange(pathId, std::nullopt))
        PATHING::removeTask(*key, this);
}
