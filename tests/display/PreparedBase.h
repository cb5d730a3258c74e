#pragma once

#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"

#include <array>
#include <span>
#include <utility>

/// Puts a building on the loaded base, as a record of the server would.
inline BuildingBase& putBuilding(BuildingRecord record) {
    static int lastId = 1000;
    record.id = ++lastId;
    const auto building = Buildings::make(record.t);
    building->Setup(record);
    building->Update(BuildingBase::Force::Yes);
    return *building;
}

/// 250 buildings, more than a player may have: 25 large ones in the middle, a ring of 28 towers, and 197 walls.
inline void putCrowdedBase() {
    using enum BuildingType;
    constexpr BuildingType large[] = {MetalFactory, MetalStorage, PowerPlant,    OilStorage, OilPump,
                                      MetalFactory, Academy,      Barracks,      TechCentre, OilPump,
                                      MineFactory,  WarRoom,      CommandCentre, WarFactory, Junkyard,
                                      MetalFactory, WeaponCentre, DrillBar,      Barracks,   OilPump,
                                      MetalFactory, MetalStorage, PowerPlant,    OilStorage, OilPump};
    for (int i = 0; i < 25; ++i)
        putBuilding({.t = large[i], .X = i % 5 * 170 - 420, .Y = i / 5 * 170 - 420, .l = 5});

    // A square ring is walked side by side, each side a quarter turn on from the last.
    const auto putRing = [](int radius, int spacing, int size, int count, std::span<const BuildingType> types) {
        const int perSide = 2 * radius / spacing;
        for (int i = 0; i < count; ++i) {
            int x = i % perSide * spacing - radius, y = -radius;
            for (int turn = 0; turn < i / perSide; ++turn)
                x = -std::exchange(y, x);
            putBuilding({.t = types[i % types.size()], .X = x - size / 2, .Y = y - size / 2, .l = 1 + i / perSide});
        }
    };
    putRing(490, 140, 70, 28, std::array{GunTurret, Mortar, PrismTower, GoldenGun});
    putRing(560, 20, 20, 197, std::array{Wall});
}
