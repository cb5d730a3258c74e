/*
 * Brings a unit into the game and takes it out again. The constructor reads its stats and, if it
 * appears on this map, gives it a place, an angle and a picture; only a defender then gets a post
 * to hold. Entering the quad map is a separate call, which `Remove` undoes, while `Clear` also
 * drops the picture.
 */
#include "battle/units/Unit.h"

#include "battle/paths/PathCosts.h"
#include "battle/units/Heading.h"
#include "battle/units/Units.h"
#include "battle/units/looks/UnitFigure.h"
#include "core/global/Modes.h"
#include "platform/foundation/Random.h"

namespace {

bool isCommandedByPlayer(Side side) {
    return side == Side::Attacker ? isAttack(GLOBAL::_mode) : isHome();
}

/// A base's aircraft stay in their hangar, and its worker shows only to its owner.
bool appearsOnMap(const UnitKind& kind, Side side) {
    if (kind.id == UnitTypes::UNIT_WORKER)
        return isHome();
    return side == Side::Attacker || !kind.flies();
}

} // namespace

Unit::Unit(int id, const Obj_unitData& data, Point at, Side side)
    : _id(id), _type(data.id), _group(data.group), _unitData(data), _attacker(side == Side::Attacker),
      _mine(appearsOnMap(data, side) && isCommandedByPlayer(side)), _visible(appearsOnMap(data, side)),
      _frame(platform::Random::shared().below(40)) {
    readStatsOfNewUnit();
    if (_visible)
        takeTheField(at);

    if (_attacker) {
        _behavior = Behavior::Attack;
        return;
    }
    // Taken after `takeTheField`, whose boundary check may have moved the unit.
    _startingPoint = position();
    _startingAngle = _angle;
    ChangeBehavior(_type == UnitTypes::UNIT_DRONE    ? Behavior::DroneIdle
                   : _type == UnitTypes::UNIT_WORKER ? Behavior::WorkerIdle
                                                     : Behavior::StandGround);
}

Unit::~Unit() = default;

void Unit::takeTheField(Point at) {
    constexpr double flyingHeight = 100, runUp = 1000;
    const bool isFlyBy = Units::isWing(*this);
    // A fly-by aircraft starts 1000 pixels farther out, on the line from the map's origin through
    // its goal: for (300, 0) at (1300, 0).
    const Point start = isFlyBy ? at + stepAlong(std::trunc(headingOf(at))) * runUp : at;
    _x = start.x;
    _y = start.y;
    _targetPoint = at;
    _height = flies() ? flyingHeight : 0;
    joinCrowd();
    _angle = platform::Random::shared().between(-270, -90);
    _targetAngle = _angle + 1;
    OutOfBoundaryCheck();
    if (const Obj_unitSprite* sheet = Obj_unitSprite::of(_type)) {
        _figure = std::make_unique<UnitFigure>(*this, *sheet);
        _unitMC = &_figure->picture();
    }
}

void Unit::FadeIn(Entry entry) {
    if (!_visible)
        return;
    // Until these steps have run out `isInTheField` is false, so searches and towers pass it over.
    _fadeIn = FADE_IN_FRAMES;
    if (_figure)
        _figure->setOpacity(0);
    if (entry == Entry::OnTheSpot)
        return;

    const Point goal = position();
    _angle = headingOf(goal) + 180;
    // With a top speed of 2 it starts 160 pixels out, which is the way it can drive in the 80
    // steps of the fade.
    const Point start = goal - stepAlong(_angle) * (_maxSpeed * FADE_IN_FRAMES);
    _x = start.x;
    _y = start.y;
    approach(goal);
}

void Unit::enterQuadMap() {
    _filedAt = position();
    PATHING::quadMap.addNode(*this, position());
}

void Unit::Remove() {
    _dead = true;
    Deselect();
    stopLooking();
    // The node is deleted at the place it was filed under, and emptying that lets `Clear` follow
    // `Remove` without deleting twice.
    if (const auto place = std::exchange(_filedAt, std::nullopt))
        PATHING::quadMap.delNode(*this, *place);
    endLifetime();
}

void Unit::Clear() {
    Remove();
    stopFlame();
    _figure.reset();
}
