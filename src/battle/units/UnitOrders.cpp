/*
 * The player's taps and orders reach a single unit here. A tap selects one of his own units at
 * home, or turns into an order against a unit that is not his. Order() sends the unit to a point
 * through moveTo(), and orderAttack() sends it at a target through approachOrdered(), which
 * chooses between a direct course, firing from the spot and a path search. Both orders clear
 * _useAI, so that the unit follows them rather than its own judgement.
 */
#include "battle/units/Unit.h"

#include "base/yard/Selecting.h"
#include "battle/Reports.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/LineOfSight.h"
#include "battle/units/UnitsOrders.h"
#include "battle/units/UnitsSpots.h"
#include "battle/units/looks/UnitFigure.h"
#include "buildings/BuildingBase.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "display/GMainDisplay.h"

void Unit::Select() {
    _selected = true;
    // The selection counts at once, but the ring is held back while the figure is still early in
    // its fade-in.
    if (_figure && _fadeIn <= FADE_IN_SELECTION_FRAMES)
        _figure->showRing(true);
}

void Unit::Deselect() {
    _selected = false;
    if (_figure)
        _figure->showRing(false);
}

bool Unit::isHit(Point tap) const {
    return _figure && _figure->isHit(tap);
}

void Unit::onMouseClick(Point tap) {
    constexpr platform::Duration doubleTap = std::chrono::milliseconds(400);
    GLOBAL::nextMoveDisable = true;
    BASE::BuildingDeselect();
    if (TUTORIAL::isBefore(TutorialStage::attackRaiders))
        return;

    // The exchange yields the time of the previous tap and is empty on the first. A tap 300 ms
    // after the last one selects the whole type, one after 500 ms just this unit.
    const auto tappedBefore = std::exchange(_clickTime, platform::Clock::now());
    if (!_mine) {
        Units::Order(*this);
        GMainDisplay::UI_Order_.Attack(tap);
    } else if (isHome()) {
        const bool isSecondTap = tappedBefore && platform::Clock::now() - *tappedBefore < doubleTap;
        Units::Select(*this, isSecondTap ? Units::Selection::WholeType : Units::Selection::One);
    }
}

void Unit::Order(Point goal, OnArrival onArrival, Occasion occasion) {
    constexpr double samePlace = 20;
    if (_group == UnitTypes::GROUP_OTHER || !_visible || _dead)
        return;
    Units::SpaceMapRemove(_id);

    // Ordered again to within 20 of its present goal, the unit keeps its course and stays silent.
    // Only the callback is replaced, so the latest order decides what happens on arrival.
    const bool isOnItsWay = IsOrdered() && _targetPoint && PATHING::QuickDistance(goal, *_targetPoint) <= samePlace;
    if (!isOnItsWay) {
        dropTarget();
        // Does nothing once _flyAway is set, which is why fallBack() gives its order first and
        // sets the flag afterwards.
        moveTo(goal);
        if (_mine && occasion == Occasion::Command)
            SOUNDS::PlayFromUnitPack(_type, UnitSound::Move);
        if (_mine)
            SOUNDS::PlayFromUnitPack(_type, occasion == Occasion::Command ? UnitSound::VoOrder : UnitSound::VoCreate);
    }
    _useAI = false;
    _callbackFunction = std::move(onArrival);
    GLOBAL::addArmyModify(*this);
}

void Unit::orderAttack(const Combatant& target) {
    // Cleared before the checks, so even a refused attack cancels what an earlier order wanted
    // done on arrival.
    _callbackFunction = nullptr;
    // Whether the target can be hit is asked for units only; a building passes unchecked.
    if (_unitData.heal || _group == UnitTypes::GROUP_OTHER || !_visible || _dead || (target.unit() && !canHit(target)))
        return;
    Units::SpaceMapRemove(_id);

    approachOrdered(target);
    if (_mine) {
        SOUNDS::PlayFromUnitPack(_type, UnitSound::Move);
        SOUNDS::PlayFromUnitPack(_type, UnitSound::VoAttack);
    }
    GLOBAL::addArmyModify(*this);
}

void Unit::approachOrdered(const Combatant& target) {
    constexpr double stillThere = 50;
    const BuildingBase* building = target.building();
    const Point aim = target.centre();
    const auto wayPoints = building ? PATHING::WayPoints::Yes : PATHING::WayPoints::No;
    // Fliers get an empty result, which counts as a clear line, so they take the direct course.
    const LineResult line = flies() ? LineResult{} : PATHING::LineOfSight(position(), aim, building, wayPoints);
    const bool isInReach = PATHING::QuickDistance(position(), aim) < _attackRange;

    const auto attack = [&](Way way, std::vector<Point> waypoints = {}) {
        dropTarget();
        ChangeBehavior(Behavior::Attack);
        setCourse(target, way, std::move(waypoints));
    };
    // Must be worked out before attack() replaces the target. A building stays put, so the same
    // one is enough. A unit may have strayed up to 50 from the point headed for; at 80 a new path
    // is sought.
    const bool isOnItsWay =
        target == _target && (building || (_targetPoint && PATHING::QuickDistance(*_targetPoint, aim) <= stillThere));
    if (!line.block) {
        attack(isInReach ? Way::StraightInReach : Way::Straight);
    } else if (isInReach) {
        // Something is in the way, but the target is near enough to be attacked from here.
        attack(Way::BlockedInReach);
    } else if (line.wayPoints && _fullPath && PATHING::QuickDistance(line.target, aim) < _attackRange) {
        // The way points of the line serve without a search, provided that its end is within
        // attack range of the target.
        attack(Way::ShortCut, {line.wayPoints->begin(), line.wayPoints->end()});
    } else if (!isOnItsWay) {
        // Behavior::Attack is not set yet: takePath() or SetWaypoints() does that when the answer
        // comes.
        dropTarget();
        _target = target;
        _fullPath = false;
        GetWaypoints(target, building ? building->position() : aim, line.target);
    }
    _useAI = false;
    _targetLock = true;
}
