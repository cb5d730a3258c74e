/*
 * Starts the game with the veteran's base loaded and gives tests the means to reach a building on
 * the map, in the client and in the server's record. Tests look buildings up again after reload
 * instead of keeping references.
 */
#pragma once

#include "base/yard/Buildings.h"
#include "base/yard/Switching.h"
#include "buildings/BuildingBase.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "server/base/Buildings.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

/// The veteran at home.
class WithTowers : public WithGame {
protected:
    WithTowers() {
        startAsVeteran();
        player.wait(2s);
    }

    void reload() {
        const int loads = GLOBAL::_loadCount;
        BASE::LoadBase();
        // Waiting for a higher count tells the new load from the one already there. A failed
        // ASSERT leaves just this function, and the test itself goes on.
        ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
        waitForBase();
        player.wait(1s);
    }

    /// By ascending id.
    template <class Kind = BuildingBase>
    static Kind& building(BuildingType type, int index = 0) {
        return *BASE::getBuildingsByType(type).at(index)->as<Kind>();
    }
    server::Building& recordOf(const BuildingBase& building) { return *server::findBuilding(record(), building._id); }

    void tapOnMap(const BuildingBase& building) {
        // The wait outlasts the glide of 0.1 s, so that the building stands still when its place
        // on the screen is worked out.
        MAP::FocusTo(building.footprintCentre(), {.time = 0.1s, .target = Glide::MapPointToCentre});
        player.wait(500ms);
        player.tapAt(
            GMainDisplay::GROUND_->localToWorld(building.position() + building._buildingDisplay.bounds().center()));
        player.wait(600ms);
    }
    /// Each tap is given the time to have its effect.
    void tap(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            player.tap(path);
            player.wait(600ms);
        }
    }
};
