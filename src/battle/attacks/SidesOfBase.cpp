/*
 * Judges the four sides of a base by direction, with the middle of the map as origin. Each side is
 * a vector to the middle of one border, and a place belongs to a side by the angle between the two
 * vectors. The open side is the one towards which the most worth lies, where towers in range lower
 * the worth of a building.
 */
#include "battle/attacks/SidesOfBase.h"

#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/paths/GridPoints.h"
#include "buildings/kinds/BuildingTower.h"

#include <algorithm>
#include <numbers>

using namespace platform;

namespace {

double scalarProduct(Point a, Point b) {
    return a.x * b.x + a.y * b.y;
}

/// Within half a quarter turn, seen from the middle.
bool liesTowards(Point side, Point place) {
    // The cosine of 45 degrees is 1/√2, so this compares angles without a division. For side (0,
    // 100) and place (30, 40), 4000 * 1.414 is more than 50 * 100: it lies there. A place right in
    // the middle gives 0 > 0 and belongs to no side.
    return scalarProduct(place, side) * std::numbers::sqrt2 > place.length() * side.length();
}

int towersReaching(const BuildingBase& building) {
    int count = 0;
    for (const auto& [id, defence] : BASE::_buildingsTowers) {
        const auto* tower = defence->as<BuildingTower>();
        count += tower && PATHING::QuickDistance(building.footprintCentre(), tower->footprintCentre()) < tower->_range;
    }
    return count;
}

/// How much an army finds there to destroy. The more towers reach a building, the less it counts.
double worthOfLandingAt(Point side) {
    double worth = 0;
    for (const auto& [id, building] : BASE::_buildingsMain) {
        // A building that no tower reaches adds 1, one within range of two towers adds a third.
        // Towers themselves add nothing.
        if (building->_class != BuildingKind::Tower && liesTowards(side, fromIso(building->footprintCentre())))
            worth += 1.0 / (1 + towersReaching(*building));
    }
    return worth;
}

} // namespace

std::array<Point, 4> ATTACK::sidesOfBase() {
    const double x = GLOBAL::_mapWidth / 2.0, y = GLOBAL::_mapHeight / 2.0;
    return {{{0, y}, {-x, 0}, {0, -y}, {x, 0}}};
}

Point ATTACK::sideNearest(Point place) {
    // Divided by the length of the side, because on a map that is not square the farther border
    // would win by its distance alone.
    return std::ranges::max(sidesOfBase(), {}, [&](Point side) { return scalarProduct(place, side) / side.length(); });
}

Point ATTACK::openSideOfBase() {
    return std::ranges::max(sidesOfBase(), {}, worthOfLandingAt);
}
