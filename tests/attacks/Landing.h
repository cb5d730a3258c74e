#pragma once

// An army and its landing, for tests and benchmarks that have a game and its server.

#include "base/GRID.h"
#include "base/rules/Area.h"
#include "base/yard/Buildings.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/paths/GridPoints.h"
#include "buildings/BuildingBase.h"
#include "buildings/kinds/BuildingTower.h"
#include "core/Records.h"
#include "core/global/Armies.h"
#include "server/army/Army.h"
#include "server/prepared/Veteran.h"

/// Two hundred units of all arms: more than any base houses.
inline const ByUnitType largeArmy{{UnitTypes::UNIT_FOOT_RIFLE, 60},     {UnitTypes::UNIT_FOOT_SAW, 30},
                                  {UnitTypes::UNIT_FOOT_RPG, 30},       {UnitTypes::UNIT_FOOT_FLAME, 12},
                                  {UnitTypes::UNIT_VEHICLE_BUGGY, 12},  {UnitTypes::UNIT_VEHICLE_TANK1, 20},
                                  {UnitTypes::UNIT_VEHICLE_TANK3, 16},  {UnitTypes::UNIT_VEHICLE_MEGATANK, 8},
                                  {UnitTypes::UNIT_VEHICLE_MAMMOTH, 4}, {UnitTypes::UNIT_AIR_CHOPPER1, 8}};

/// The middles of the base's sides at the border, clockwise: map points.
inline std::array<platform::Point, 4> sidesOfBase() {
    const double x = GLOBAL::_mapWidth / 2.0, y = GLOBAL::_mapHeight / 2.0;
    return {{{0, y}, {-x, 0}, {0, -y}, {x, 0}}};
}
inline double scalarProduct(platform::Point a, platform::Point b) {
    return a.x * b.x + a.y * b.y;
}
/// The side before which that map point lies.
inline platform::Point sideNearest(platform::Point place) {
    return std::ranges::max(sidesOfBase(), {},
                            [&](platform::Point side) { return scalarProduct(place, side) / side.length(); });
}

/// How much an army finds there to destroy. The more towers reach a building, the less it counts.
inline double worthOfLandingAt(platform::Point side) {
    double worth = 0;
    for (const auto& [id, building] : BASE::_buildingsMain) {
        const platform::Point middle = building->footprintCentre(), place = fromIso(middle);
        const bool isBehindThatSide = scalarProduct(place, side) * std::numbers::sqrt2 > place.length() * side.length();
        if (building->_class == BuildingKind::Tower || !isBehindThatSide)
            continue;
        worth += 1.0 / (1 + std::ranges::count_if(BASE::_buildingsTowers, [&](const auto& entry) {
                            const auto* tower = entry.second->template as<BuildingTower>();
                            return tower && PATHING::QuickDistance(middle, tower->footprintCentre()) < tower->_range;
                        }));
    }
    return worth;
}
/// Where a look at the base tells to land.
inline platform::Point openSideOfBase() {
    return std::ranges::max(sidesOfBase(), {}, worthOfLandingAt);
}

/// The client hears of it with the next load.
inline void replaceArmy(server::Player& player, const ByUnitType& army) {
    player.mutable_army()->clear_units();
    for (const auto& [type, count] : army)
        for (int i = 0; i < count; ++i)
            server::enlistAround(player, type, toIso(server::veteranParadeGround.center()));
}

/// Drops all types in turn before a side of the base, whose middle this is, as long as the deployment allows.
inline void landBefore(platform::Point side) {
    const platform::Point outward = side * (1 / side.length()), along{outward.y, outward.x};
    int landed = 0;
    for (bool isGoingOn = true; isGoingOn;) {
        isGoingOn = false;
        for (const auto& [type, count] : ByUnitType(ATTACK::tally())) {
            ATTACK::BucketAdd(type);
            if (ATTACK::UnitsLeft(type) == count)
                continue;
            ATTACK::Spawn(toIso(side + along * (landed % 20 * 30.0 - 300) + outward * (20 + landed / 20 * 14)));
            ++landed;
            isGoingOn = true;
        }
    }
}

/// The side to which most towers stand.
inline platform::Point frontOfBase() {
    return std::ranges::max(sidesOfBase(), {}, [](platform::Point side) {
        return std::ranges::count_if(BASE::_buildingsTowers, [side](const auto& entry) {
            const BuildingBase& building = *entry.second;
            return building._class == BuildingKind::Tower && sideNearest(fromIso(building.footprintCentre())) == side;
        });
    });
}
inline void landAtTheFront() {
    landBefore(frontOfBase());
}
/// The same, whatever housing it takes.
inline void landWholeArmy() {
    GLOBAL::_attackerMaxCapacity = 12'000;
    landAtTheFront();
}

inline void landOnTheOpenFlank() {
    landBefore(openSideOfBase());
}
