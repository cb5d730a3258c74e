/*
 * Plays the windows of the bunker, the prism tower and the mortar at the veteran's base, and
 * compares what they show with the server's record. A test usually opens a window with tapOnMap
 * and tap, acts in it, and then reads the client's objects, the texts or record(). Changes made
 * straight to the record stay unknown to the client until an answer or a reload brings them. Many
 * tests reload at the end to prove that a result was kept by the server and not just shown.
 */
#include "base/defences/AigoChangeManager.h"
#include "base/defences/MineAndTowerExchanges.h"
#include "base/yard/Housing.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Player.h"
#include "core/global/Wealth.h"
#include "features/ranks/RankRecords.h"
#include "net/Transport.h"
#include "platform/display/Button.h"
#include "server/army/Army.h"
#include "server/base/Health.h"
#include "support/Messages.h"
#include "towers/WithTowers.h"

namespace {

// ---- Each of the veteran's bunkers holds four soldiers ----

class AtTheBunker : public WithTowers {
protected:
    static Building22& bunker() { return building<Building22>(BuildingType::Bunker); }
    int freeHousing() { return server::freeHousing(record(), *UnitCatalogue::find(Units::UNIT_FOOT_RIFLE)); }
};

TEST_F(AtTheBunker, SoldiersLeaveAndEnterAndKeepTheirHousing) {
    // The army id tells whether the same man returns. Housing is noted from both sides, since
    // soldiers take up room whether they are in the bunker or out.
    const int free = freeHousing(), used = BASE::GetHousingUsed(), id = bunker().troopIn(1)->armyId;
    const std::size_t onMap = Units::_units.size();
    tapOnMap(bunker());
    // The window's slots count from 1, so diaobao2 is the place that troopIn(1) gives.
    tap({"bunker", "diaobao2.delete_bt"});
    EXPECT_TRUE(player.sees("diaobao2.free"));
    EXPECT_FALSE(server::findUnit(record(), id)->has_bunker());
    tap({"exit_bt"});

    // The soldier who has just left is the last in the list. Tapping the bunker while he is
    // selected sends him in, and the walk may take some seconds.
    Units::Select(*Units::_units.back());
    tapOnMap(bunker());
    ASSERT_TRUE(player.waitUntil([] { return bunker().housed() == 4; }, 20s));
    EXPECT_EQ(bunker().troopIn(1)->armyId, id);
    player.wait(1s);
    reload();
    EXPECT_EQ(std::tuple(bunker().housed(), Units::_units.size()), std::tuple(4, onMap));

    tapOnMap(bunker());
    tap({"ejectall"});
    reload();
    EXPECT_EQ(std::tuple(bunker().housed(), Units::_units.size()), std::tuple(0, onMap + 4));
    EXPECT_EQ(std::tuple(freeHousing(), BASE::GetHousingUsed()), std::tuple(free, used));
}

TEST_F(AtTheBunker, TheServerEmptiesOneThatHasFallen) {
    record().clear_arsenal(); // the server reckons health without bonuses
    reload();
    const int id = bunker().troopIn(0)->armyId;
    bunker().Damage(bunker()._hp);
    // Read after the fall, because falling costs the soldiers health and the server has to arrive
    // at the same figure.
    const int health = (*std::ranges::find(Units::_units, id, &Unit::_id))->_health;
    CommunicateWatcher::requestBaseBattleModify();
    player.wait(1s);
    EXPECT_FALSE(server::findUnit(record(), id)->has_bunker());
    EXPECT_EQ(server::healthOf(record(), *server::findUnit(record(), id)), health);
}

// ---- The first prism tower is of level 5: it holds 16,000 and burns 4 a minute ----

using AtThePrismTower = WithTowers;

TEST_F(AtThePrismTower, FeedsFillItAsFarAsRoomAndStockReach) {
    auto& tower = building<Building46>(BuildingType::PrismTower);
    tapOnMap(tower);
    tap({"LightTower"});
    // A feed moves 1,000, or less if the room or the stock is smaller: 500 becomes 1,500; 15,700
    // has room for 300, which leaves 1,700 of 2,000; and a stock of 40 goes in whole. At 4 a
    // minute, 1,500 lasts 375 minutes, or 6 h 15 min.
    const struct {
        int reserve, stock;
        const char *shownReserve, *shownStock, *lasts;
    } feeds[] = {{500, 3000, "1,500/16,000", "2,000", "Lasts 6 h 15 min"},
                 {15'700, 2000, "16,000/16,000", "1,700", "Lasts 66 h 40 min"},
                 {0, 40, "40/16,000", "0", "Lasts 0 h 10 min"}};
    for (const auto& feed : feeds) {
        recordOf(tower).set_light_power(feed.reserve);
        record().set_light_power(feed.stock);
        // Tapped without the 600 ms of the fixture's tap, so that hardly any light burns before
        // the texts are read.
        player.tap("feed");
        player.waitFrames();
        EXPECT_EQ(textOf("reserve_tf"), feed.shownReserve);
        EXPECT_EQ(textOf("stock_tf"), feed.shownStock);
        EXPECT_EQ(textOf("timeLeft_tf"), feed.lasts);
    }
    tap({"feed"});
    EXPECT_EQ(textOf("tipTxt"), "You have no light power in stock.");
    // With the 600 ms after the last tap this makes one minute, in which 4 of the 40 burn.
    player.wait(59s + 400ms);
    EXPECT_EQ(textOf("timeLeft_tf"), "Lasts 0 h 9 min");
    EXPECT_EQ(recordOf(tower).light_power(), 36);
}

TEST_F(AtThePrismTower, AnAnswerFillsTheTowerThatAsked) {
    auto &fed = building<Building46>(BuildingType::PrismTower),
         &other = building<Building46>(BuildingType::PrismTower, 1);
    const int before = fed.lightPowerNum(), ofOther = other.lightPowerNum();
    server.mischief.delay = 2s;
    CommunicateWatcher::requestLightPower(fed, LightPowerOp::Feed);
    // The other tower is opened while the answer is on its way, so an answer applied to whichever
    // tower is open would fill the wrong one. The tolerance of 4 is a minute's burning.
    tapOnMap(other);
    player.wait(4s);
    EXPECT_NEAR(fed.lightPowerNum(), before + 1000, 4);
    EXPECT_NEAR(other.lightPowerNum(), ofOther, 4);
}

// ---- The second mortar is of level 7, and has never been remade ----

class AtTheMortar : public WithTowers {
protected:
    AtTheMortar() {
        tapOnMap(mortar());
        tap({"aigoChange"});
    }
    static Building20& mortar() { return building<Building20>(BuildingType::Mortar, 1); }
    static bool isRepeating() { return AigoChangeManager::getInstance().isRepeating(); }
};

TEST_F(AtTheMortar, AnAttemptByHandIsPaidForAndLasts) {
    EXPECT_EQ(textOf("now.figure_tf"), "0");
    tap({"exploit.button"});
    EXPECT_EQ(textOf("now.figure_tf"), "450");
    EXPECT_EQ(MilitaryRankManager::exploit, 18'400 - 200);
    tap({"credit.button"});
    EXPECT_EQ(BASE::_credits, 25'000 - 15);
    // The level after the second attempt is not fixed here, so it is noted and compared with
    // itself after the reload.
    const int level = mortar().changeLevel();
    reload();
    EXPECT_EQ(mortar().changeLevel(), level);
    EXPECT_EQ(mortar().getPrefixAssetsName(), "Air_");
}

TEST_F(AtTheMortar, TheRepeatGoesOnToItsTargetAndNoFurther) {
    MilitaryRankManager::setUserMilitaryData(BASE::home, nullptr); // a recruit, as far as the client knows
    // Set after the rank data is replaced, so that the exploit matches the server's 18,400 again.
    MilitaryRankManager::exploit = 18'400;
    tap({"repeat.button", "levels.card5", "useCredit", "start"});
    EXPECT_EQ(textOf("repeat.caption_tf"), "Stop");
    ASSERT_TRUE(player.waitUntil([] { return !isRepeating(); }));
    // The cards count from 0, so card5 stands for level 6. Going beyond it takes a higher rank
    // than the client believes he has, which is why the button is disabled.
    EXPECT_EQ(recordOf(mortar()).remake_level(), 6);
    EXPECT_LE(record().credits(), 25'000 - 170);
    EXPECT_EQ(record().exploit(), 18'400);
    EXPECT_THAT(textOf("reason_tf"), testing::HasSubstr("higher rank"));
    EXPECT_FALSE(player.get<platform::Button>("credit.button").enabled());
}

TEST_F(AtTheMortar, TheServerAsksForTheRankThatALevelNeeds) {
    recordOf(mortar()).set_remake_level(6);
    record().mutable_career()->set_rank(1);
    tap({"exploit.button"});
    EXPECT_EQ(record().exploit(), 18'400);
    record().mutable_career()->set_rank(2);
    // Sent past the window, so that the server's own check decides. With rank 2 it lets the
    // attempt through and takes 1,600.
    Transport::Send(make<wire::RceBuildRemake>("buildid: " + std::to_string(mortar()._id) + " type: " +
                                               std::to_string(static_cast<int>(remake::Currency::Exploit))));
    player.waitFrames(2);
    EXPECT_EQ(record().exploit(), 18'400 - 1'600);
}

TEST_F(AtTheMortar, TheRepeatEndsAtItsButtonWithItsWindowAndWithALostAnswer) {
    tap({"repeat.button", "levels.card5", "start", "repeat.button"});
    EXPECT_FALSE(isRepeating());
    tap({"repeat.button", "levels.card3", "start", "exit_bt"});
    EXPECT_FALSE(isRepeating());

    // The server leaves these requests unanswered, so the repeat has to give up by itself within
    // the 21 seconds below.
    server.mischief.ignored = {wire::RceBuildRemake::descriptor()};
    mortar().showChangeWindow();
    player.wait(600ms);
    tap({"repeat.button", "start"});
    EXPECT_TRUE(isRepeating());
    player.wait(21s);
    EXPECT_FALSE(isRepeating());
}

TEST_F(AtTheMortar, LevelsThatNoServerShouldSendAreShownWithoutAnOverflow) {
    using Limits = std::numeric_limits<int>;
    for (const int level : {Limits::min(), Limits::max()}) {
        mortar().setChangeLevel(level);
        tap({"exit_bt"});
        // The window is closed and opened again so that it is built with the extreme level; there
        // must be no next level to show.
        mortar().showChangeWindow();
        player.wait(600ms);
        EXPECT_FALSE(player.sees("next")) << level;
    }
}

} // namespace
