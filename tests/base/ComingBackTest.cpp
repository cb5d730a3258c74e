/*
 * Checks what a player finds when the game has lost touch with the time for a while. Two of the
 * tests play a first run through harness::inEarlierRun, move the date on and start a second Game,
 * which knows of the first only what was kept. The other two stay in one Game, open the gap with
 * Clock::jumpTo and compare the client's GLOBAL::Timestamp with server::unixTime.
 */
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Settings.h"
#include "core/global/Wealth.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"
#include "support/WithGame.h"

using namespace platform;

TEST(ComingBack, AfterANightTheUpgradeIsFinishedTheFactoryFullAndTheSettingsKept) {
    const auto evening = std::chrono::sys_days(std::chrono::June / 6 / 2024) + 22h;
    // Looked up anew at each call, because the building belongs to the Game then running, and two
    // of them run here.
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

TEST(ComingBack, WhenTheMachineHasSleptTheBaseIsAsLateAsTheWorld) {
    Game game;
    game.enterBase();
    const std::int64_t shield = server::unixTime() + 9 * 3600;
    game.record().mutable_base()->set_protected_until(shield);
    // The shield lasts nine hours. After the first jump it has one hour left, after the second it
    // ended an hour ago, yet _isProtected keeps the same end time.
    for (const auto hours : {8h, 2h}) {
        Clock::jumpTo(Clock::now() + hours);
        game.player.wait(10s);
        EXPECT_NEAR(GLOBAL::Timestamp(), server::unixTime(), 2);
        EXPECT_EQ(BASE::_isProtected, shield);
    }
    EXPECT_FALSE(game.player.sees("protectTime")) << "no shield is shown that no longer stands";
}

TEST(ComingBack, HoweverOftenTheProgramHasHungTheBaseIsWithinSecondsOfTheWorld) {
    Game game;
    game.enterBase();
    for (int hitch = 0; hitch < 40; ++hitch) {
        // Twenty jumps of 3 s come to 60 s, so even if only the short ones went unnoticed, the
        // clocks would part by more than the 12 s allowed.
        Clock::jumpTo(Clock::now() + (hitch % 2 == 0 ? 20s : 3s));
        game.player.wait(10s);
        EXPECT_NEAR(GLOBAL::Timestamp(), server::unixTime(), 12) << hitch;
    }
}

TEST(ComingBack, RaidersHaveTakenWhatTheirReportSaysAndNoSaveTakesItAgain) {
    constexpr int metal = 300'000;
    harness::inEarlierRun([] {
        Game game;
        game.enterBase();
        server::makeCommander(game.record(), {.level = 12});
        game.record().set_metal(metal);
        // The towers hold nobody up, and without factories all metal comes from the stock.
        auto& buildings = *game.record().mutable_base()->mutable_buildings();
        buildings.erase(
            std::remove_if(buildings.begin(), buildings.end(),
                           [](const auto& building) { return server::typeOf(building) == BuildingType::MetalFactory; }),
            buildings.end());
        for (server::Building& building : buildings)
            if (server::propsOf(building).type == BuildingKind::Tower)
                building.set_health(1);
        // Hands the altered record to storage, where the server of the next run finds it.
        ASSERT_TRUE(game.server.keep({&game.record()}));
    });

    Clock::setDate(Clock::date() + std::chrono::days(7));
    Game game;
    game.enterBase();
    std::int64_t lost = 0;
    for (const server::Battle& raid : game.record().war().battles())
        lost += raid.defender().metal();
    ASSERT_GT(lost, 0);
    game.player.waitFor("byAttackWindow");
    EXPECT_EQ(game.player.textOf("byAttackWindow.r1"), GLOBAL::FormatNumber(lost));
    EXPECT_EQ(BASE::_resources.r1, metal - lost);

    // The server has already taken the loss off its record. Were 40,000 lost, both sides must stay
    // at 260,000; a save that sent the loss as a change of its own would bring the record to
    // 220,000.
    ASSERT_TRUE(BASE::SaveB());
    EXPECT_EQ(BASE::_savedDeltaResources, ResourceDelta{});
    game.player.wait(5s);
    EXPECT_EQ(std::pair(BASE::_resources.r1, game.record().metal()), std::pair(metal - lost, metal - lost));
}
