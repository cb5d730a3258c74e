#include "base/yard/Buildings.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/global/Settings.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "support/WithGame.h"

using namespace platform;

TEST(ComingBack, AfterANightTheUpgradeIsFinishedTheFactoryFullAndTheSettingsKept) {
    const auto evening = std::chrono::sys_days(std::chrono::June / 6 / 2024) + 22h;
    const auto factory = []() -> BuildingResource& {
        return *BASE::getBuildingsByType(BuildingType::MetalFactory).at(0)->as<BuildingResource>();
    };
    harness::inEarlierRun([&] {
        Clock::setDate(evening);
        Game game;
        game.enterBase();
        ASSERT_EQ(factory()._lvl, 1);
        ASSERT_TRUE(factory().Upgrade());
        GLOBAL::StatSet("mutemusic", 1);
        game.player.stage().dispatchEvent(Stage::closing);
        EXPECT_TRUE(game.player.waitUntil([] { return Device::exitCode().has_value(); }, 1s));
    });

    Clock::setDate(evening + 10h);
    Game game;
    game.enterBase();
    EXPECT_EQ(factory()._lvl, 2);
    EXPECT_EQ(factory().PercentFullPixels(), 100);
    EXPECT_EQ(GLOBAL::StatGet("mutemusic"), 1);
}
