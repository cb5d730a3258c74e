/*
 * Plays the mine factory through its window and checks that the client and the server agree on
 * mines, levels and wealth. The static classes such as MineFactory and BASE hold the client's
 * view, while record() and recordOf() give the server's. Tests change the server's side directly
 * to set up a case, and reload when the client has to learn of it. Slots count from 0, so the
 * eleven mines are slots 0 to 10 and a newly laid one is slot 11.
 */
#include "base/defences/MineFactory.h"
#include "base/yard/Placing.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings.pb.h"
#include "buildings/kinds/BuildingTrap.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "support/Messages.h"
#include "towers/WithTowers.h"

namespace {

/// The veteran has eleven mines of level 3: nine armed, one being armed, and the last spent.
class AtTheMineFactory : public WithTowers {
protected:
    static BuildingTrap& mine(int slot) { return *MineFactory::mineIn(slot); }

    void openFactory() {
        tapOnMap(*GLOBAL::_bMineFactory);
        tap({"minefactory"});
    }
    void expectEqualWealth() {
        EXPECT_EQ(std::tuple(BASE::_resources.r1, BASE::_resources.r2, BASE::_credits),
                  std::tuple(record().metal(), record().oil(), record().credits()));
    }
    void layAt(platform::Point place) {
        tapOnMap(*GLOBAL::_bMineFactory);
        tap({"placemine"});
        // The button only creates the new building; it is moved and placed by direct calls, and
        // the wait leaves time for the server's answer.
        GLOBAL::_newBuilding->setGridPoint(place);
        GLOBAL::_newBuilding->Place();
        player.wait(1s);
    }
};

TEST_F(AtTheMineFactory, AMineIsLaidArmedGoesOffAndIsArmedAgain) {
    layAt({-380, 100});
    ASSERT_EQ(MineFactory::_flagCount, 12);
    EXPECT_TRUE(mine(11)._fired);
    const std::int64_t metal = record().metal(), credits = record().credits();
    openFactory();
    tap({"slot11.spent"});
    EXPECT_EQ(record().metal(), metal - 1200);
    EXPECT_EQ(textOf("slot11.progress.time"), "20m");
    // The price has to be read before buying.
    const int price = std::stoi(textOf("finishMines.price"));
    tap({"finishMines.buy"});
    // Buying finishes both slot 9, which was already being armed, and slot 11. Slot 10 is still
    // spent, which leaves 11 of 12.
    EXPECT_EQ(textOf("overall_tf"), "11/12 mines armed");
    EXPECT_EQ(record().credits(), credits - price);
    expectEqualWealth();
    tap({"exit_bt"});

    Units::Spawn(mine(11).position(), Units::UNIT_FOOT_RIFLE, Units::NO_ID, {.side = Side::Attacker});
    ASSERT_TRUE(player.waitUntil([] { return mine(11)._fired; }, 3s));
    // Tells the server what the fight did; its record of the mine is checked after this.
    CommunicateWatcher::requestBaseBattleModify();
    player.wait(1s);
    EXPECT_TRUE(recordOf(mine(11)).is_spent());
    openFactory();
    tap({"slot11.spent", "finishMines.buy", "exit_bt"});
    reload();
    EXPECT_EQ(std::tuple(mine(11)._fired, mine(11)._lvl, mine(11).gridPoint().x), std::tuple(false, 3, -380));
}

TEST_F(AtTheMineFactory, BothSidesFinishTheBegunMineFirstAndRestWhileTheFactoryIsUpgraded) {
    recordOf(mine(9)).set_arming_left(12);
    reload();
    openFactory();
    // Slot 10 is asked for before slot 0, yet one mine is armed at a time: first slot 9 with its
    // 12 seconds left, then slot 0 as the lowest waiting. Slot 10 keeps its full 1200 seconds, and
    // so gives back its whole 1200 metal when removed.
    tap({"slot10.spent", "slot0.remove", "slot0.spent"});
    player.wait(20s);
    EXPECT_FALSE(mine(9)._fired);
    EXPECT_LT(mine(0)._countdownRebuild, 1195);
    EXPECT_NEAR(mine(0)._countdownRebuild, recordOf(mine(0)).arming_left(), 2);
    EXPECT_EQ(mine(10)._countdownRebuild, 1200);
    EXPECT_EQ(recordOf(mine(10)).arming_left(), 1200);

    const std::int64_t metal = record().metal();
    tap({"slot10.remove", "exit_bt"});
    EXPECT_EQ(record().metal(), metal + 1200);
    expectEqualWealth();

    // Work left on the factory itself halts the arming on both sides, so the figure must be
    // unchanged after five seconds.
    recordOf(*GLOBAL::_bMineFactory).set_work_left(1000);
    const int left = recordOf(mine(0)).arming_left();
    reload();
    player.wait(5s);
    EXPECT_EQ(mine(0)._countdownRebuild, left);
    EXPECT_EQ(recordOf(mine(0)).arming_left(), left);
}

TEST_F(AtTheMineFactory, TheServersWordArmsAMineThatIsStillCountedHere) {
    // Without a reload the client goes on with its own longer count, so only word from the server
    // can end it within 3 seconds.
    recordOf(mine(9)).set_arming_left(1);
    player.wait(3s);
    EXPECT_EQ(std::tuple(mine(9)._fired, mine(9)._countdownRebuild), std::tuple(false, 0));
}

TEST_F(AtTheMineFactory, TheLevelIsRaisedForResourcesAndForCreditsUpToTheFifth) {
    const std::int64_t oil = record().oil();
    openFactory();
    tap({"upgrade.offer.start"});
    EXPECT_EQ(record().oil(), oil - 100'000);
    EXPECT_TRUE(player.sees("upgrade.progress"));
    // Credits first finish the upgrade begun with oil, from level 3 to 4, and then buy level 5
    // outright. With the highest level reached, the upgrade panel is gone.
    tap({"upgrade.instant.buy"});
    EXPECT_EQ(textOf("kind.name"), "Bouncing Betty");
    EXPECT_TRUE(player.sees("popup_bg")) << "the new mine is news";
    tap({"close_btn", "upgrade.instant.buy"});
    EXPECT_FALSE(player.sees("upgrade"));
    expectEqualWealth();
    reload();
    EXPECT_EQ(MineFactory::_mineLevel, 5);
}

TEST_F(AtTheMineFactory, TheServerCanCallAnUpgradeOff) {
    openFactory();
    tap({"upgrade.offer.start"});
    ASSERT_GT(MineFactory::_countdownUpgrade, 0);
    session().send(make<wire::RseMineModify>("type: 5 credit: '7'"));
    player.wait(1s);
    EXPECT_TRUE(player.sees("upgrade.offer"));
    EXPECT_EQ(std::tuple(MineFactory::_mineLevel, BASE::_credits), std::tuple(3, 7));
}

TEST_F(AtTheMineFactory, AFinishThatIsAnsweredAfterTheUpgradeHasEndedGivesNoSecondLevel) {
    record().mutable_base()->set_mine_upgrade_left(12);
    reload();
    openFactory();
    // The upgrade has 12 seconds left and so ends by itself before the delayed answer comes. The
    // level must go from 3 to 4 once, not on to 5.
    server.mischief.delay = 15s;
    tap({"upgrade.instant.buy"});
    player.wait(17s);
    EXPECT_EQ(MineFactory::_mineLevel, 4);
    EXPECT_EQ(record().base().mine_level(), 4);
}

TEST_F(AtTheMineFactory, ARefusedMineIsWithdrawnOrPutBack) {
    server::addBuilding(record(), BuildingType::Wall, {-380, 100}, 1); // the client knows nothing of it
    layAt({-380, 100});
    EXPECT_EQ(MineFactory::_flagCount, 11);
    EXPECT_FALSE(GLOBAL::_newBuilding);

    // The first aim is the hidden wall, so the mine goes back to -60; the second is free and is
    // kept. Neither move may spend the mine.
    for (const auto& [aim, end] : {std::pair<double, double>{100, -60}, {140, 140}}) {
        mine(0).StartMove();
        mine(0).setGridPoint({-380, aim});
        mine(0).moveOk();
        player.wait(1s);
        EXPECT_EQ(mine(0).gridPoint().y, end);
        EXPECT_EQ(recordOf(mine(0)).y(), end);
        EXPECT_FALSE(mine(0)._fired);
    }
}

} // namespace
