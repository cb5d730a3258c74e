#pragma once

// An army and its landing, for tests and benchmarks that have a game and its server.

#include "base/GRID.h"
#include "base/rules/Area.h"
#include "battle/attacks/AttackDeployment.h"
#include "core/Records.h"
#include "core/global/Armies.h"
#include "server/army/Army.h"
#include "server/prepared/Veteran.h"

/// Two hundred units of all arms: more than any base houses.
inline const ByUnitType largeArmy{
    {UnitTypes::UNIT_FOOT_RIFLE, 60},     {UnitTypes::UNIT_FOOT_SAW, 30},        {UnitTypes::UNIT_FOOT_RPG, 30},
    {UnitTypes::UNIT_FOOT_FLAME, 12},     {UnitTypes::UNIT_VEHICLE_BUGGY, 12},   {UnitTypes::UNIT_VEHICLE_TANK1, 20},
    {UnitTypes::UNIT_VEHICLE_TANK3, 16},  {UnitTypes::UNIT_VEHICLE_MEGATANK, 8}, {UnitTypes::UNIT_VEHICLE_MAMMOTH, 4},
    {UnitTypes::UNIT_AIR_CHOPPER1, 8}};

/// The client hears of it with the next load.
inline void replaceArmy(server::Player& player, const ByUnitType& army) {
    player.mutable_army()->clear_units();
    for (const auto& [type, count] : army)
        for (int i = 0; i < count; ++i)
            server::enlistAround(player, type, toIso(server::veteranParadeGround.center()));
}

/// Drops all that is left along the edge at which the attack's camera looks, whatever housing it takes.
inline void landWholeArmy() {
    GLOBAL::_attackerMaxCapacity = 12'000;
    int landed = 0;
    for (const auto& [type, count] : ByUnitType(ATTACK::tally())) {
        for (int i = 0; i < count; ++i, ++landed) {
            ATTACK::BucketAdd(type);
            ATTACK::Spawn(toIso({landed % 20 * 30.0 - 300, GLOBAL::_mapHeight / 2.0 + 20 + landed / 20 * 14}));
        }
    }
}
