// Guild fights, from their window through a real battle to the history.

#include "attacks/Landing.h"
#include "base.pb.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "core/global/Wealth.h"
#include "features/world/ArenaSystem.h"
#include "guild/InTheGuild.h"
#include "server/prepared/Commanders.h"
#include "session.pb.h"

namespace {

// Takes the player from the guild's war window to an enemy's base, through the battle and home
// again. The steps use the real controls, and each waits for the base or the result before the
// next.
class GuildWar : public InTheGuild {
protected:
    void openWar() {
        openGuild();
        press({"fightBtn"});
    }
    // Returns the owner of the base that is shown afterwards. It serves for the way home too,
    // where the result is not needed.
    std::int64_t goToEnemy(std::string_view button) {
        press({button});
        waitForBase();
        player.wait(600ms);
        return session().hostId();
    }
    void attack() {
        player.tap("attackPanel.attackBtn");
        player.wait(1200ms);
    }
    void waitForResult() {
        player.waitFor("attackResultWindow", 120s);
        // The window can show before the battle is saved, and the tests then read the server's
        // record, which must already hold the outcome.
        EXPECT_TRUE(player.waitUntil(BASE::isSaved, 10s));
        player.wait(1200ms);
    }
    std::string history() { return player.textOf("ctl_history"); }
    // The id must belong to a member of some guild, as both lookups are dereferenced unchecked.
    const server::GuildMember& memberOf(std::int64_t id) {
        return *server::findMember(*server.guilds().guildOf(id), id);
    }
};

TEST_F(GuildWar, ABoughtFightAgainstAnotherEnemyIsWonPaidAndFiled) {
    replaceArmy(record(), {{UnitTypes::UNIT_VEHICLE_MAMMOTH, 6}});
    // Four fights use up the day's allowance, so the first one here has to be bought.
    record().mutable_guild()->mutable_today()->set_fights_fought(4);
    // The record was changed on the server's side, and the client sees it only after loading the
    // base again.
    BASE::LoadBase();
    waitForBase();
    const std::int64_t credits = BASE::_credits, guildHonor = guild().honor();
    openWar();
    EXPECT_EQ(textOf("txt_fightnum"), "0/4");
    EXPECT_FALSE(canTap("btn_detect"));
    press({"btn_buy"});
    EXPECT_EQ(textOf("txt_fightnum"), "1/4");
    EXPECT_EQ(textOf("txt_btnbuy"), "20");

    const std::int64_t first = goToEnemy("btn_detect");
    EXPECT_NE(server.guilds().guildOf(first), &guild());
    goToEnemy("attackPanel.returnBtn");
    openWar();
    EXPECT_EQ(goToEnemy("btn_detect"), first) << "looking again is no way round the price of a change";
    EXPECT_EQ(textOf("txt_changeprice"), "5");
    // Nobody knows yet whom the change will bring, so every commander gets the same weak base. The
    // level is put back afterwards because making the base alters it.
    for (int number = 0; number < server::commanderCount; ++number) {
        server::Player& other = server.change(server::commanderId(number));
        const int level = other.level();
        server::makeCommander(other, {.level = 3, .seed = 1});
        other.set_level(level);
    }
    const std::int64_t enemy = goToEnemy("btn_change");
    ASSERT_NE(enemy, first);
    EXPECT_EQ(BASE::_credits, credits - 10 - 5);
    // The stake and the enemy's honour and metal are noted before the battle, to be compared with
    // what it leaves.
    const server::Guild& hostile = *server.guilds().guildOf(enemy);
    const int stake = server::guildTables().levelOrNothing(hostile.level()).honorbase;
    const std::int64_t enemyHonor = memberOf(enemy).honor(), enemyMetal = server.players().find(enemy)->metal();
    EXPECT_EQ(textOf("stakes.txt_honornum"), std::to_string(stake));
    EXPECT_THAT(textOf("txt_guild"), EndsWith(hostile.name()));
    player.savePicture("guild_war_scouting");

    attack();
    landWholeArmy();
    player.tap("selectMc.attackBtn");
    waitForResult();
    player.savePicture("guild_war_result");
    EXPECT_EQ(textOf("destory_tf"), "100%");
    EXPECT_EQ(textOf("txt_gethonorl"), "Honour +" + std::to_string(stake));
    // With a stake of 30, the guild would gain 36, the leader himself 30, and the beaten member
    // would lose 6.
    EXPECT_EQ(guild().honor(), guildHonor + stake * 120 / 100) << "a leader wins a fifth more for the guild";
    EXPECT_EQ(model().personalInfo().honor, 6'840 + stake);
    EXPECT_EQ(memberOf(enemy).honor(), enemyHonor - stake / 5);
    // Unlike honour, the loser's metal stays as it was.
    EXPECT_EQ(server.players().find(enemy)->metal(), enemyMetal);

    goToEnemy("attackResultWindow.btn");
    EXPECT_EQ(record().army().units_size(), 6);
    openGuild();
    EXPECT_EQ(badgeOf("fightBtn"), "none");
    press({"fightBtn"});
    EXPECT_THAT(history(), AllOf(StartsWith("Victory over"),
                                 HasSubstr(server.players().find(enemy)->name() + " of " + hostile.name())));
}

TEST_F(GuildWar, AnArenaFightAfterAGuildsIsTheArenas) {
    std::vector<int> kinds;
    // Notes the kind of battle in each attack message; a fight sends one when it begins and one
    // when it ends.
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* attack = dynamic_cast<const wire::RceAttack*>(&request))
            kinds.push_back(attack->battletype());
    };
    const auto fight = [&] {
        attack();
        landWholeArmy();
        player.tap("selectMc.attackBtn");
        // Going back early is enough here, since only the kind of the fight matters and not who
        // wins.
        player.tap("AttackUI.returnBtn");
        waitForResult();
        goToEnemy("attackResultWindow.btn");
    };
    openWar();
    goToEnemy("btn_detect");
    EXPECT_TRUE(player.sees("txt_guild"));
    fight();

    ArenaSystem::getInstance().openMainWindow();
    player.wait(2s);
    goToEnemy("item_0.attackBtn");
    EXPECT_FALSE(player.sees("txt_guild"));
    EXPECT_FALSE(player.sees("stakes"));
    fight();
    EXPECT_THAT(kinds, ElementsAre(12, 12, 13, 13)) << "each begins and ends as what it is";
}

TEST_F(GuildWar, APlayerAtHomeIsFoughtAsACopyAndHearsOfIt) {
    // The names carry markup on purpose; the history further down must show it as plain
    // characters.
    Comrade rommy(server, "<b>Rommy");
    rommy.does(OPT_CREATE_GUILD, "guildname: '<i>' flag: 1");
    // With the commanders' guilds emptied, Rommy is the only enemy left to find, and a change has
    // nobody else to offer.
    for (const server::Guild* other : server.guilds().all()) {
        if (server::isCommander(server::leaderOf(*other).id()))
            server.guilds().change(*other).clear_members();
    }
    openWar();
    EXPECT_EQ(goToEnemy("btn_detect"), rommy.player.id());
    const std::int64_t credits = BASE::_credits;
    press({"btn_change"});
    EXPECT_THAT(readMessage(), HasSubstr("no enemy"));
    // A change that finds nobody must not be charged.
    EXPECT_EQ(BASE::_credits, credits);

    attack();
    ASSERT_TRUE(record().war().has_running());
    rommy.send<wire::RceInit>();
    EXPECT_TRUE(record().war().has_running()) << "the owner's login does not end it";
    // Leaving without having landed a unit counts as a defeat, which costs honour and stands as a
    // success in the defender's report.
    tap({"AttackUI.returnBtn"});
    waitForResult();
    EXPECT_EQ(textOf("txt_gethonorl"), "Honour -10");
    EXPECT_EQ(rommy.heard<wire::RseGuildInfo>().back().guildhonor(), 30);
    const wire::CombatDetailInfo defence = rommy.order(OPT_GUILD_FIGHT_INFO).combatdetail().info(0);
    EXPECT_THAT(std::tuple(defence.type(), defence.success(), defence.enemyguildname()), FieldsAre(0, 1, "Wolves"));

    goToEnemy("attackResultWindow.btn");
    openWar();
    EXPECT_EQ(textOf("txt_fightnum"), "3/4");
    EXPECT_THAT(history(), StartsWith("Repulsed by Commander <b>Rommy of <i>,"));

    const std::string base = "baseid: '" + std::to_string(server::commanderId(3)) + "'";
    // Looking at a base does not open a guild fight there: the attack is refused because this
    // enemy was not assigned by a search.
    rommy.send<wire::RceLoad>(base);
    EXPECT_FALSE((rommy.ask<wire::RseAttack, wire::RceAttack>("type: 1 battleType: 12 " + base).canattack()))
        << "nobody was called out";
}

} // namespace
