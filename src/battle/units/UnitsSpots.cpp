/*
 * Spreads units sent to one point over a grid of spots. SpaceMapAdd claims the goal's own spot or
 * a free one nearby, and SpaceMapRemove gives a claim back; both keep the set of taken spots and
 * the claims by id in step.
 */
#include "battle/units/UnitsSpots.h"

#include "battle/paths/GridPoints.h"
#include "battle/paths/LineOfSight.h"
#include "battle/units/Units.h"

#include <map>
#include <set>

namespace {

using Spot = std::pair<int, int>;
constexpr int spotSide = 10;

/// From the inside out, in steps of two spots.
constexpr Spot searchPattern[] = {{0, -1},  {1, 0},  {0, 1},  {-1, 0},  {1, -1},  {1, 1},   {-1, 1},
                                  {-1, -1}, {0, -2}, {2, 0},  {0, 2},   {-2, 0},  {1, -2},  {2, -1},
                                  {2, 1},   {1, 2},  {-1, 2}, {-2, 1},  {-2, -1}, {-1, -2}, {0, -3},
                                  {3, 0},   {0, 3},  {-3, 0}, {-2, -2}, {2, -2},  {2, 2},   {-2, 2}};

std::set<Spot> claimedSpots;
std::multimap<int, Spot> claimsById;

void claim(Spot spot, int id) {
    if (id == 0)
        return;
    claimedSpots.insert(spot);
    claimsById.emplace(id, spot);
}

} // namespace

Units::Point Units::SpaceMapAdd(Point goal, int id) {
    goal = PATHING::cut(goal);
    const Spot wanted{int(goal.x) / spotSide, int(goal.y) / spotSide};
    if (!claimedSpots.contains(wanted)) {
        claim(wanted, id);
        return goal;
    }
    for (const auto& [right, down] : searchPattern) {
        // With a goal of (103, 57) the wanted spot is (10, 5); the first try is (10, 3), which
        // stands at (100, 30).
        const Spot spot{wanted.first + 2 * right, wanted.second + 2 * down};
        const Point place = Point{double(spot.first), double(spot.second)} * spotSide;
        if (claimedSpots.contains(spot) || PATHING::LineOfSight(goal, place).block)
            continue;
        claim(spot, id);
        return place;
    }
    // With every try taken or blocked, the goal itself is returned, unclaimed.
    return goal;
}

void Units::SpaceMapRemove(int id) {
    // Equal keys keep their order of insertion, so this is the oldest claim of that id, and one
    // call frees one spot.
    const auto oldest = claimsById.lower_bound(id);
    if (oldest == claimsById.end() || oldest->first != id)
        return;
    claimedSpots.erase(oldest->second);
    claimsById.erase(oldest);
}
