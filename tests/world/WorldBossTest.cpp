/*
 * Plays rounds against the world bosses from both ends: through the player's windows and battles,
 * and through bare lines that send the messages of other players. The fixture puts the clock at
 * the start of a round and equips the player; the tests then move the clock to reach a cooldown,
 * the end of the fight or the payment. Damage is checked where it is kept, in the server's siege
 * and assault, and where it is shown, in the window, the news and the rewards. The order load,
 * attack, start and report runs through the battles on the bare lines.
 */
#include "base/yard/Loading.h"
#include "battle.pb.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "features/social/ticker/BroadcastData.h"
#include "features/social/ticker/BroadcastView.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "server/store/Bag.h"
#include "server/world/Siege.h"
#include "social.pb.h"
#include "support/BareLine.h"
#include "world.pb.h"
#include "world/AtWar.h"

using namespace std::chrono_literals;

namespace {

class AtTheBoss : public AtWar {
protected:
    /// The first second of a round against the first boss.
    AtTheBoss() {
        // The round is a member and so is ready before this body runs. The clock is set first, so
        // that levels and units are given within the round.
        setClockTo(round.start());
        riseToLevel(15);
        setOutWith({{UnitTypes::UNIT_VEHICLE_MEGATANK, 6}});
    }

    // Made anew for each question, so that an answer does not rest on a siege from before the
    // clock or the damage changed.
    server::Siege siege() { return {server, record(), round}; }

    /// As the ticker words it.
    static std::string lastNewsOf(BareLine& line) {
        platform::TextField field(platform::Size{2000, 50});
        // Each piece of news replaces the one before, so the last stays in the field; without news
        // the text is empty.
        for (const wire::RseBroadcast& news : line.heard<wire::RseBroadcast>())
            field.setHtmlText(BroadcastView::broadcastContentDeal(BroadcastDataItem::from(news)));
        return field.text();
    }

    /// It takes one blow.
    void bringDownCentre(BareLine& line) {
        const int centre = server::Stronghold::of(round.boss).centre().id();
        server::makeCommander(line.player, {.level = 15});
        line.send<wire::RceLoad>("baseid: '200'");
        line.send<wire::RceAttack>("type: 1 baseid: '200'");
        line.send<wire::RceStartBoss>();
        // A report names the health that is left, so 0 fells the centre whatever it had. No
        // message ends the attack, and the battle of this line is still running afterwards.
        line.send<wire::RceBattleModif>("type: 0 selfPrc {} enemyPrc { build { hp: 0 id: " + std::to_string(centre) +
                                        " } }");
    }

    // The round after the present one, so that its start still lies ahead when the constructor
    // sets the clock to it.
    const server::Round round{worldBosses[0], server::Round::at(worldBosses[0], server::unixTime()).number + 1};
};

} // namespace

TEST_F(AtTheBoss, AnAttackWithABuffCountsAndIsPaidWhenTheRoundEnds) {
    enterFromHub("worldBoss_enterName");
    EXPECT_FALSE(isEnabled("giftBtn") || isEnabled("resetTimeBtn"));
    tap("challengeBtn");
    waitForArrival(Mode::WmView);
    EXPECT_EQ(BASE::_baseName, "Fortress Grauwall");
    const server::Stronghold& stronghold = server::Stronghold::of(round.boss);
    EXPECT_EQ(GLOBAL::_bTownhall->_hpMax, stronghold.centre().health());
    // The client must show the boss's centre with the server's health, which is 800 times what
    // such a building has otherwise.
    EXPECT_EQ(GLOBAL::_bTownhall->_hpMax, 800 * server::fullHealth(stronghold.owner(), stronghold.centre()));
    tap("buyBuffBtn");
    tap("rightBtn");
    EXPECT_EQ(textOf("buffTipsTx"), "10%");
    EXPECT_EQ(record().credits(), 980);

    launchAttack();
    ASSERT_TRUE(player.waitUntil([] { return BASE::GetPercentDamaged() > 0; }, 100s));
    ATTACK::End();
    player.waitFor("attackResultWindow", 5s);
    player.wait(1s);
    // Taken before the way home but read after it, when the result of the attack has been entered.
    const server::Assault& assault = server::assaultIn(record(), round);
    comeBack();
    EXPECT_GT(assault.damage(), 0);
    // The buff served for this one attack, whereas the six tanks are still in the army.
    EXPECT_EQ(assault.buffs(), 0);
    EXPECT_EQ(record().army().units_size(), 6);
    EXPECT_THAT(textOf("me.contribute_tf"), StartsWith(GLOBAL::FormatNumber(assault.damage()) + " ("))
        << "the window is back";

    EXPECT_FALSE(isEnabled("challengeBtn"));
    // The price is one credit for each twelve seconds begun: a little over 14 × 12 = 168 seconds
    // are left, which makes 15. The credits then go from 980 to 965.
    EXPECT_EQ(textOf("resetTimeTx"), "15") << "fourteen times twelve seconds, and one more";
    tap("resetTimeBtn");
    EXPECT_EQ(BASE::_credits, 965);
    EXPECT_TRUE(isEnabled("challengeBtn"));

    // The fight ends while the window is open: the clock stands two seconds before the end and
    // three go by. The button must go dark without a new opening.
    setClockTo(round.endOfFight() - 2);
    player.wait(3s);
    EXPECT_FALSE(isEnabled("challengeBtn"));
    tap("closeBtn");
    goHome();
    enterFromHub("worldBoss_enterName");
    // The reward is measured as a difference, because the player may already own light power.
    const std::int64_t lightBefore = record().light_power();
    tap("giftBtn");
    EXPECT_EQ(textOf("heading"), Locales::Get("wBossAwardPanelTitle2"));
    EXPECT_THAT(textOf("section0.award"), StartsWith("1,200 light power, "));
    tap("claimBtn");
    EXPECT_EQ(record().light_power(), lightBefore + 1200);
    EXPECT_EQ(textOf("giftBtn_tf"), "Claimed");
    EXPECT_FALSE(isEnabled("giftBtn"));
}

TEST_F(AtTheBoss, AnotherPlayersDamageIsSharedUpToTheLastBlow) {
    BareLine rommy(server, "Rommy");
    server::makeCommander(rommy.player, {.level = 15});
    // Returns the server's answer to the attack: 0 lets Rommy in, 16 comes during his cooldown and
    // 19 once the boss has fallen. The start is sent even after a refusal.
    const auto start = [&] {
        rommy.send<wire::RceLoad>("baseid: '200'");
        const int refusal = rommy.ask<wire::RseAttack, wire::RceAttack>("type: 1 baseid: '200'").errorid();
        rommy.send<wire::RceStartBoss>();
        return refusal;
    };
    const auto report = [&](int id, int health) {
        rommy.send<wire::RceBattleModif>("type: 0 selfPrc {} enemyPrc { build { id: " + std::to_string(id) +
                                         " hp: " + std::to_string(health) + " } }");
    };
    const auto claim = [&] { return rommy.ask<wire::RseGetBossReward, wire::RceGetBossReward>("npcId: '200'").ret(); };
    const server::Stronghold& stronghold = server::Stronghold::of(round.boss);
    const server::Building &centre = stronghold.centre(),
                           &tower = *server::findBuilding(stronghold.owner(), BuildingType::Mortar);
    enterFromHub("worldBoss_enterName");

    ASSERT_EQ(start(), 0);
    // The first 0 fells the tower, the second must not bring another prize, and the full health
    // must not raise it again. Hence there is one RseKillTowe below.
    for (const int health : {0, 0, tower.health()}) // nothing falls twice, and no report mends
        report(tower.id(), health);
    report(centre.id(), centre.health() - 1000);
    // No building has this id; the report must leave the damage and the news as they are.
    report(9999, 0);
    EXPECT_THAT(rommy.heard<wire::RseKillTowe>(), SizeIs(1));
    EXPECT_EQ(lastNewsOf(rommy), "Rommy has destroyed a Mortar Tower of Fortress Grauwall and earned Ration Crate ×2!");
    EXPECT_EQ(textOf("TowerFirstKillTx"), "Rommy");
    rommy.send<wire::RceAttack>("type: 3");
    // The attack is over, but its damage stays with the siege for the next one.
    EXPECT_EQ(siege().healthOf(centre.id()), centre.health() - 1000);
    tap("label_2");
    EXPECT_EQ(textOf("playerMc0.txt_guildbossname"), "Rommy");
    // This list counts the centre alone: the fallen tower is missing from the 1,000, though the
    // reward later includes it.
    EXPECT_THAT(textOf("playerMc0.contribute_tf"), StartsWith("1,000 ("));
    EXPECT_EQ(textOf("playerMc1.txt_guildname"), "");

    EXPECT_NE(claim(), 0) << "the round goes on";
    EXPECT_EQ(start(), 16);
    const auto endCooldown = [&](const std::string& credits) {
        return rommy.ask<wire::RseCancleCDTimes, wire::RceCancleCDTimes>("npcId: '200' credit: " + credits).err();
    };
    // The client names the price itself, so the server has to compare it with its own: 2 is
    // refused and 15 accepted.
    EXPECT_NE(endCooldown("2"), 0);
    EXPECT_EQ(endCooldown("15"), 0);
    ASSERT_EQ(start(), 0);
    report(centre.id(), 0);
    rommy.send<wire::RceAttack>("type: 2");
    EXPECT_EQ(textOf("lastAttackTx"), "Rommy");
    EXPECT_FALSE(isEnabled("challengeBtn"));
    EXPECT_EQ(start(), 19);
    // With credits enough for a buff, a refusal can only come from the fallen boss.
    rommy.player.set_credits(1000);
    EXPECT_NE((rommy.ask<wire::RseBuyBuff, wire::RceBuyBuff>("npcId: '200'").err()), 0) << "it would be of no use";

    // The reward still waits five days after the round and can be claimed once.
    setClockTo(round.end() + 5 * server::secondsInADay);
    const auto reward = rommy.ask<wire::RseGetRewardInfo, wire::RceGetRewardInfo>("npcId: '200'");
    EXPECT_EQ(reward.ret(), 1);
    // The tower counts once with its whole health. The centre counts whole as well, 1000 from the
    // first attack and the rest from the second.
    EXPECT_EQ(reward.damage(), std::to_string(tower.health() + centre.health()));
    EXPECT_EQ(reward.rank(), 1) << "the commanders stopped when the boss fell";
    EXPECT_EQ(claim(), 0);
    EXPECT_NE(claim(), 0);
    EXPECT_EQ(server::itemCount(rommy.player, 30123), 1);
    EXPECT_EQ(rommy.player.light_power(), 8000 + 4000);
}

TEST_F(AtTheBoss, NobodyFightsOnOnceAnotherHasFelledHim) {
    enterFromHub("worldBoss_enterName");
    tap("challengeBtn");
    waitForArrival(Mode::WmView);
    launchAttack();
    player.wait(2s);
    BareLine rommy(server, "Rommy");
    bringDownCentre(rommy);
    // Nobody calls ATTACK::End here: the result opens because Rommy has felled the centre.
    player.waitFor("attackResultWindow", 2s);
    player.wait(1s);
    EXPECT_FALSE(record().war().has_running());
    EXPECT_TRUE(rommy.player.war().has_running()) << "the victor sees the end of his own battle";
    comeBack();
}

TEST_F(AtTheBoss, HisGoldenTanksStandOnTheField) {
    for (const auto& [boss, tanks] : {std::pair(worldBosses[0], 1), {worldBosses[1], 3}}) {
        const auto& guards = server::Stronghold::of(boss).owner().army().units();
        EXPECT_THAT(guards, SizeIs(tanks));
        // A soldier with a bunker would stand inside it; without one he is out on the field.
        EXPECT_THAT(guards, Each(testing::Property(&server::Soldier::has_bunker, false)));
    }
}

TEST_F(AtTheBoss, TheCommandersLeaveTheLastBlowToAPlayer) {
    // The damage is written straight into the player's share of the round, which leaves the centre
    // 1000 health for the commanders to take.
    const server::Building& centre = server::Stronghold::of(round.boss).centre();
    (*server::joinRound(record(), round).mutable_damage_by_building())[centre.id()] = centre.health() - 1000;
    setClockTo(round.endOfFight() - 600); // by now they have done far more than is left
    // The commanders' damage stops at 1, so the centre still stands and the name of its victor
    // stays open for Rommy.
    EXPECT_EQ(siege().healthOf(centre.id()), 1);

    BareLine rommy(server, "Rommy");
    bringDownCentre(rommy);
    EXPECT_EQ(siege().centreTakenBy(), "Rommy");
    EXPECT_EQ(lastNewsOf(rommy), "Rommy has dealt the last blow to Fortress Grauwall!");
}

TEST_F(AtTheBoss, TheCommandersGoOnWithWhatAPlayerLeaves) {
    const server::Stronghold& stronghold = server::Stronghold::of(round.boss);
    // Half the health outside the centre goes to the player, building by building. The last one is
    // taken whole, so the sum may run somewhat over the half.
    std::int64_t share = (stronghold.totalHealth() - stronghold.centre().health()) / 2; // of what they take first
    for (const server::Building& building : stronghold.owner().base().buildings()) {
        if (&building != &stronghold.centre() && share > 0) {
            (*server::joinRound(record(), round).mutable_damage_by_building())[building.id()] = building.health();
            share -= building.health();
        }
    }
    setClockTo(round.start() + 600);
    // If the commanders spent their blows on buildings the player had already felled, the health
    // would stand still between these two moments.
    const std::int64_t before = siege().healthLeft();
    setClockTo(round.start() + 900);
    EXPECT_LT(siege().healthLeft(), before);
}

TEST_F(AtTheBoss, TheFallOfAnotherRealmsBossIsNoNews) {
    enterFromHub("worldBoss_enterName");
    BareLine rommy(server, "Rommy"), ike(server, "Ike");
    rommy.player.set_realm(record().realm() + 1);
    bringDownCentre(rommy);
    EXPECT_EQ(lastNewsOf(rommy), "Rommy has dealt the last blow to Fortress Grauwall!");
    // Rommy hears of his own victory, but the window of the player, one realm away, must not
    // change.
    EXPECT_EQ(textOf("lastAttackTx"), "");
    EXPECT_TRUE(isEnabled("challengeBtn"));

    ike.player.set_realm(record().realm());
    // Ike can fell the same boss again, because on his realm it has lost nothing to Rommy.
    bringDownCentre(ike);
    EXPECT_EQ(textOf("lastAttackTx"), "Ike");
}

TEST_F(AtTheBoss, TheWindowShowsWhatTheServerSaysOfItsOwnBossOnly) {
    // The server keeps silent on these two messages, so that its true numbers do not overwrite the
    // ones pushed below.
    server.mischief.ignored = {wire::RceUpdateHpInfo::descriptor(), wire::RceUpdateRemainHp::descriptor()};
    const auto waitingLists = answerWith<wire::RceUpdateWaitUsers, wire::RseUpdateWaitUsers>("npcId: '201'");
    const std::string state = "npcId: '201' bOpen: true totalHp: '1000' leftHp: '800' cdtime: 2 selfdamage: '25'"
                              "waitusers { username: 'Ann' cdtime: 2 } waitusers { username: 'Bob' cdtime: 3700 }";
    push<wire::RseWorldBossActivity>(state);
    // 25 of a total of 1000 is 2.50%. Bob's 3700 seconds are 1 hour, 1 minute and 40 seconds; the
    // check leaves the seconds open because the clock runs.
    EXPECT_EQ(textOf("me.contribute_tf"), "25 (2.50%)");
    EXPECT_THAT(textOf("card1.contribute_tf"), StartsWith("01:01:"));
    EXPECT_EQ(textOf("resetTimeTx"), "1") << "the hub has named no price";
    // Four seconds outlast the cooldowns of two seconds, the player's and Ann's. The button comes
    // back, and the list is asked for once more and arrives empty.
    player.wait(4s);
    EXPECT_TRUE(isEnabled("challengeBtn"));
    EXPECT_EQ(*waitingLists, 1);
    EXPECT_TRUE(player.sees("nobodyWaits"));

    // The bar has three layers, ending at 200, 500 and 1000. With 775 left the third shows (775 -
    // 500) / 500 = 0.55 and two full ones lie beneath, hence x2. The loss is the step from the
    // value before, first 800 - 775 = 25.
    for (const auto& [health, layer, width, counter, loss] : {std::tuple{"775", "bossHpMc3", 0.55, "x2", "-25"},
                                                              {"500", "bossHpMc2", 1, "x1", "-275"},
                                                              {"200", "bossHpMc1", 1, "", "-300"},
                                                              {"50", "bossHpMc1", 0.25, "", "-150"}}) {
        push<wire::RseUpdateRemainHp>("npcId: '201' leftHp: '" + std::string(health) + "'");
        EXPECT_NEAR(player.get(layer).scaleX(), width, 0.001) << health;
        EXPECT_EQ(textOf("hpBarNums"), counter);
        EXPECT_EQ(textOf("totelHpNumTx"), loss);
    }
    EXPECT_FALSE(player.sees("bossHpMc2"));

    // The window belongs to boss 201, so news of 200, even of its end, must leave health and
    // button alone.
    push<wire::RseUpdateRemainHp>("npcId: '200' leftHp: '7'");
    push<wire::RseKillCenter>("npcId: '200' KillUser: 'Cy'");
    push<wire::RseBossEnd>("npcId: '200'");
    EXPECT_EQ(textOf("bossHpPerNums"), "50/1,000");
    EXPECT_TRUE(isEnabled("challengeBtn"));
    tap("label_2");
    push<wire::RseUpdateHpInfo>("npcId: '201' selfdamage: '25'");
    EXPECT_EQ(textOf("me.contribute_tf"), "25 (0.00%)") << "nor the centre's health";

    // Clears the tips so far, so that the next check sees only the one for the tower.
    takeTips();
    push<wire::RseKillTowe>("items { itemid: 30128 itemcouont: 3 } items { itemid: 1 itemcouont: 5 }");
    // An item without a known name keeps its place with its number, as the " ×5" shows.
    EXPECT_THAT(takeTips(), ElementsAre("Tower destroyed! You receive Ration Crate ×3,  ×5"));
    for (const auto& [fields, heading] :
         {std::pair{"", "For taking part"}, {"firtKill { itemid: 30122 itemcouont: 1 }", "Last blow"}}) {
        push<wire::RseGetRewardInfo>("ret: 1 otherReward { itemid: 30114 itemcouont: 1 } " + std::string(fields));
        // An empty string begins with its closing zero and so counts as false. The last blow adds
        // a second section below the one for taking part.
        EXPECT_EQ(textOf(*fields ? "section1.title" : "section0.title"), heading);
        EXPECT_FALSE(player.sees("section2"));
        tap("exit_bt");
    }

    tap("challengeBtn");
    waitForArrival(Mode::WmView);
    EXPECT_EQ(BASE::_baseID, "201");
    // The same message opened the window at the beginning; during the battle it must not.
    push<wire::RseWorldBossActivity>(state);
    EXPECT_FALSE(isOpen(WindowManager::WorldBossWindow)) << "it came late";
}

TEST_F(AtTheBoss, APlainAttackerLeavesAMarkButDoesNotWinAtOnce) {
    using enum UnitTypes::Type;
    const std::tuple<int, const char*, std::vector<int>> trials[] = {
        {15, "worldBoss_enterName", {UNIT_FOOT_SAW, UNIT_FOOT_RPG, UNIT_VEHICLE_HUMVEE}},
        {40, "worldBoss_enterName", {UNIT_FOOT_RPG, UNIT_VEHICLE_TANK3, UNIT_VEHICLE_MEGATANK}},
        {40, "femsuifaxisi_enterName", {UNIT_FOOT_RPG, UNIT_VEHICLE_TANK3, UNIT_VEHICLE_MEGATANK}}};
    for (const auto& [level, card, arms] : trials) {
        // Ten minutes past the end of the present round, so that a trial does not meet the damage
        // of the one before.
        setClockTo(server::Round::at(worldBosses[0], server::unixTime()).end() + 10 * 60);
        riseToLevel(level);
        fillHousingWith(arms);
        goHome();
        enterFromHub(card);
        tap("challengeBtn");
        waitForArrival(Mode::WmView);
        EXPECT_FALSE(fight());
        // Printed for whoever weighs the strength of the bosses; the checks are only that the
        // fight is not won and that a place is earned.
        std::cout << "level " << level << ": " << textOf("me.contribute_tf") << ", place " << textOf("me.txt_guildname")
                  << ", boss at " << textOf("bossHpPerNums") << "\n";
        EXPECT_NE(textOf("me.txt_guildname"), "0");
        tap("closeBtn");
    }
}
