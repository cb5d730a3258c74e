#include "battle/units/Unit.h"

#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Heading.h"
#include "battle/units/Units.h"
#include "battle/units/looks/UnitFigure.h"
#include "core/global/Modes.h"
#include "platform/foundation/Random.h"

namespace {

bool isCommandedByPlayer(Side side) {
    return side == Side::Attacker ? isAttack(GLOBAL::_mode) : GLOBAL::_mode == Mode::Build;
}

/// A base's aircraft stay in their hangar, and its worker shows only to its owner.
bool appearsOnMap(const UnitKind& kind, Side side) {
    if (kind.id == UnitTypes::UNIT_WORKER)
        return GLOBAL::_mode == Mode::Build;
    return side == Side::Attacker || !kind.flies();
}

/// How figures are spread that would look like one: over places on a spiral, so far apart on the ground.
struct Spread {
    int places;
    double spacing, room;
};

Spread spreadOf(const Obj_unitData& data) {
    return data.group == UnitTypes::GROUP_FOOT ? Spread{.places = 24, .spacing = 16, .room = 17}
                                               : Spread{.places = 10, .spacing = 24, .room = 30};
}

bool isInTheWay(const Unit& other, const Obj_unitData& data, platform::Point place) {
    const double room = (spreadOf(other._unitData).room + spreadOf(data).room) / 2;
    return other._visible && other.flies() == data.flies() &&
           PATHING::QuickDistance(place, other.figurePosition()) < room;
}

/// The next free place around the unit's own. They do not all begin to look in its middle, or those who came to
/// different spots would still be seen as one when they have gone to the same.
platform::Point placeInCrowd(const Obj_unitData& data, platform::Point at) {
    constexpr int innerPlaces = 6;
    constexpr double goldenAngle = 137.5, flatness = 0.5;
    static int comers = 0;
    if (data.id == UnitTypes::UNIT_WORKER || data.id == UnitTypes::UNIT_DRONE)
        return {};
    const Spread spread = spreadOf(data);
    const int first = ++comers % innerPlaces;
    platform::Point beside;
    for (int tried = 0; tried < spread.places; ++tried) {
        const int place = (first + tried) % spread.places;
        const platform::Point step = stepAlong(place * goldenAngle) * (spread.spacing * std::sqrt(place + 0.5));
        beside = {step.x, step.y * flatness};
        if (std::ranges::none_of(Units::_units,
                                 [&](const auto& other) { return isInTheWay(*other, data, at + beside); }))
            break;
    }
    return beside;
}

} // namespace

Unit::Unit(int id, const Obj_unitData& data, Point at, Side side)
    : _id(id), _type(data.id), _group(data.group), _unitData(data), _attacker(side == Side::Attacker),
      _mine(appearsOnMap(data, side) && isCommandedByPlayer(side)), _visible(appearsOnMap(data, side)),
      _placeInCrowd(placeInCrowd(data, at)), _frame(platform::Random::shared().below(40)) {
    readStatsOfNewUnit();
    if (_visible)
        takeTheField(at);

    if (_attacker) {
        _behavior = Behavior::Attack;
        return;
    }
    _startingPoint = position();
    _startingAngle = _angle;
    ChangeBehavior(_type == UnitTypes::UNIT_DRONE    ? Behavior::DroneIdle
                   : _type == UnitTypes::UNIT_WORKER ? Behavior::WorkerIdle
                                                     : Behavior::StandGround);
}

Unit::~Unit() = default;

void Unit::takeTheField(Point at) {
    constexpr double flyingHeight = 100, runUp = 1000;
    const bool isFlyBy = _unitData.air == AirKind::FlyBy;
    const Point start = isFlyBy ? at + stepAlong(std::trunc(headingOf(at))) * runUp : at;
    _x = start.x;
    _y = start.y;
    _targetPoint = at;
    _height = flies() ? flyingHeight : 0;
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
    _fadeIn = FADE_IN_FRAMES;
    if (_figure)
        _figure->setOpacity(0);
    if (entry == Entry::OnTheSpot)
        return;

    const Point goal = position();
    _angle = headingOf(goal) + 180;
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
    if (const auto place = std::exchange(_filedAt, std::nullopt))
        PATHING::quadMap.delNode(*this, *place);
    endLifetime();
}

void Unit::Clear() {
    Remove();
    stopFlame();
    _figure.reset();
}
