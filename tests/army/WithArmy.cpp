/*
 * This sets up the base for the army tests and gives them their shared helpers. SetUp changes the
 * server's record first and reloads last, because the client learns of such changes only by a
 * load. Tests that change the record later have to call reload themselves.
 */
#include "army/WithArmy.h"
#include "base/yard/Switching.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/SingleBuildings.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "server/base/Buildings.h"

void WithArmy::SetUp() {
    startAsVeteran();
    record().clear_army();
    record().clear_arsenal();
    record().set_metal(stock);
    record().set_oil(stock);
    for (const GLOBAL::BuildingRef& producer : {GLOBAL::_bBarracks, GLOBAL::_bWarFactory, GLOBAL::_bAirfield}) {
        recordOf(producer).clear_production();
        recordOf(producer).set_level(1);
    }
    for (server::UnitResearch& research : *record().mutable_research()) {
        // No research is left running, so no level can rise in the middle of a test.
        research.clear_time_left();
        research.set_level(research.unit() == Units::UNIT_FOOT_SNIPER ? 0 : 1);
    }
    reload();
}

void WithArmy::reload() {
    // The count is read before the load is asked for; a base that is already there would otherwise
    // pass for the new one.
    const int loads = GLOBAL::_loadCount;
    BASE::LoadBase();
    ASSERT_TRUE(player.waitUntil([&] { return GLOBAL::_loadCount > loads; }));
    waitForBase();
}

server::Building& WithArmy::recordOf(const GLOBAL::BuildingRef& building) {
    // The building must be in the record, as the result is dereferenced unchecked.
    return *server::findBuilding(record(), building->_id);
}

void WithArmy::lookAt(platform::Point place) {
    MAP::FocusTo(place, {.time = 0.1s, .target = Glide::MapPointToCentre});
    // Longer than the glide of 0.1 seconds, so that points from onScreen hold still afterwards.
    player.wait(500ms);
}

platform::Point WithArmy::onScreen(platform::Point place) {
    return GMainDisplay::GROUND_->localToWorld(place);
}

void WithArmy::tapAndWait(std::string_view path) {
    player.tap(path);
    player.waitFrames(2);
}

Unit* WithArmy::unitWithId(int id) {
    const auto unit = std::ranges::find(Units::_units, id, &Unit::_id);
    return unit == Units::_units.end() ? nullptr : unit->get();
}
