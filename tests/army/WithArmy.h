#pragma once

#include "battle/units/Unit.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/global/SingleBuildings.h"
#include "server/army/Army.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

/// The veteran at home with 100,000 of metal and of oil, no unit, no queue and no tech. The producers are of level 1,
/// and the trained types too, but for the sniper, who is locked.
class WithArmy : public WithGame {
protected:
    static constexpr std::int64_t stock = 100'000;

    void SetUp() override;

    /// Loads the base anew, as the server has it now.
    void reload();
    server::Building& recordOf(const GLOBAL::BuildingRef& building);
    /// In the middle of the screen.
    void lookAt(platform::Point place);
    platform::Point onScreen(platform::Point place);
    void tapAndWait(std::string_view path);

    static BuildingProducer& barracks() { return *GLOBAL::_bBarracks->as<BuildingProducer>(); }
    /// Null if it is not on the map.
    static Unit* unitWithId(int id);
};
