// Where the figures of a squad stand that heads for one point.
#include "battle/units/Unit.h"

#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Heading.h"

namespace {

/// The places around a unit's own lie on a spiral, flat as the ground is. Each figure needs so much room there.
struct Spread {
    int places;
    double spacing, room;
};

Spread spreadOf(const Obj_unitData& data) {
    return data.group == UnitTypes::GROUP_FOOT ? Spread{.places = 24, .spacing = 16, .room = 17}
                                               : Spread{.places = 16, .spacing = 33, .room = 38};
}

platform::Point placeOnSpiral(const Spread& spread, int number) {
    constexpr double goldenAngle = 137.5, flatness = 0.5;
    const platform::Point step = stepAlong(number * goldenAngle) * (spread.spacing * std::sqrt(number + 0.5));
    return {step.x, step.y * flatness};
}

bool standsAlone(const Unit& unit) {
    return unit._type == UnitTypes::UNIT_WORKER || unit._type == UnitTypes::UNIT_DRONE;
}

} // namespace

void Unit::joinCrowd() {
    if (!standsAlone(*this))
        _besideIt = _placeInCrowd = freePlaceNear(placeOnSpiral(spreadOf(_unitData), 0));
}

/// Whoever comes too close to another draws aside.
void Unit::keepApart(bool moves) {
    constexpr int stepsBetweenLooks = 16;
    constexpr double pace = 3;
    _moves = moves;
    if (_frame % stepsBetweenLooks == 0 && !standsAlone(*this))
        _placeInCrowd = freePlaceNear(_placeInCrowd);
    const Point left = _placeInCrowd - _besideIt;
    _besideIt = left.length() <= pace ? _placeInCrowd : _besideIt + left * (pace / left.length());
}

/// The wanted one if there is no other. Who stands makes no room for those who pass.
Unit::Point Unit::freePlaceNear(Point wanted) const {
    constexpr double farthest = 120;
    const Spread spread = spreadOf(_unitData);
    std::vector<std::pair<Point, double>> taken; // seen from here, with the square of the room between the two
    const auto note = [&](const Unit& other) {
        const bool matters = &other != this && other._visible && other.flies() == flies() && (_moves || !other._moves);
        const Point place = other.position() + other._placeInCrowd - position();
        const double room = std::max(spreadOf(other._unitData).room, spread.room);
        if (matters && PATHING::squaredDistance(place, {}) < farthest * farthest)
            taken.emplace_back(place, room * room);
    };
    for (int column = QuadMap::cellOf(_x - farthest); column <= QuadMap::cellOf(_x + farthest); ++column)
        for (int row = QuadMap::cellOf(_y - farthest); row <= QuadMap::cellOf(_y + farthest); ++row)
            if (const QuadNode* node = PATHING::quadMap.getNode(column, row))
                for (const auto& filed : node->units)
                    if (const Unit* other = filed.get())
                        note(*other);
    const auto isFree = [&](Point place) {
        return std::ranges::none_of(
            taken, [&](const auto& other) { return PATHING::squaredDistance(place, other.first) < other.second; });
    };
    if (isFree(wanted))
        return wanted;

    std::optional<Point> nearest;
    for (int number = 0; number < spread.places; ++number) {
        const Point place = placeOnSpiral(spread, number);
        const bool isNearer = !nearest || (place - wanted).length() < (*nearest - wanted).length();
        if (isNearer && isFree(place))
            nearest = place;
    }
    return nearest.value_or(wanted);
}
