/*
 * Lets a player build a wall segment after segment. Constructed remembers the last two positions
 * in GLOBAL and at once offers another wall, for which firstPosition reckons a place that carries
 * on the line.
 */
#include "buildings/kinds/Walls.h"

#include "base/QUESTS.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Stock.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"

using namespace platform;

std::string Building17::Description() const {
    if (isAtTopLevel())
        return BuildingBase::Description();
    return Locales::Get("build_17_upgrade_des", positional(_buildingProps.hp.at(_lvl), _buildingProps.hp.at(_lvl + 1)));
}

void Building17::FollowMouse() {
    BuildingBase::FollowMouse();
    BlockClicks();
}

Point Building17::firstPosition() const {
    const std::optional<Point>&first = GLOBAL::firstBuildPlace, &second = GLOBAL::secondBuildPlace;
    const Point step{footprint().width, double(_middle)};
    if (!first)
        return BuildingBase::firstPosition();
    if (!second)
        return *first + step;
    // The new wall goes one step beyond the second, away from the first. With a step of (20, 10),
    // walls at (0, 0) and (-20, 10) lead to (-40, 20).
    return *second + Point{second->x > first->x ? step.x : -step.x, second->y > first->y ? step.y : -step.y};
}

void Building17::PlaceB() {
    _lvl = std::max(_lvl, 1);
    BuildingBase::PlaceB();
    UnblockClicks();
    QUESTS::Check("wallcount", static_cast<int>(BASE::_buildingsWalls.size()));
}

void Building17::Constructed(std::int64_t credits) {
    BuildingBase::Constructed(credits);
    if (GLOBAL::buildInstance || GLOBAL::_catchup || BASE::CanBuild(_type).error ||
        BASE::GetResTopupAmount(_type, 0) < 0)
        return;

    // The two places slide along: after walls A, B and C they hold B and C. This must precede
    // addBuildingB, so that the next wall can start from them.
    if (GLOBAL::secondBuildPlace)
        GLOBAL::firstBuildPlace = GLOBAL::secondBuildPlace;
    (GLOBAL::firstBuildPlace ? GLOBAL::secondBuildPlace : GLOBAL::firstBuildPlace) = position();
    BASE::addBuildingB(_type, BASE::Placing::Forced);
}
