// What the client of a player sees whose base is attacked by another.

#include "base.pb.h"
#include "base/yard/Buildings.h"
#include "battle.pb.h"
#include "buildings/BuildingBase.h"
#include "server/base/Buildings.h"
#include "support/BareLine.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

TEST_F(WithGame, ABaseThatWasAttackedWhileTheLineWasDownIsLoadedOnceItIsBack) {
    enterBase();
    player.wait(untilLineHolds);
    server::Player& owner = record();
    // A protected base could not be attacked.
    owner.mutable_base()->clear_protected_until();
    // Looks at the client's buildings, not at the server's record, so it turns true only when the
    // damage has reached the player.
    const auto seesRuin = [] {
        const auto factories = BASE::getBuildingsByType(BuildingType::MetalFactory);
        return !factories.empty() && factories.front()->_hp < factories.front()->_hpMax;
    };
    ASSERT_FALSE(seesRuin());

    // The other player connects before the port is closed and keeps that line. The owner's session
    // is cut afterwards and cannot come back until the port opens, so the whole attack happens
    // unseen.
    BareLine rommy(server, "Rommy");
    server.closeGamePort();
    session().close();
    player.wait(61s);
    const std::string target = "baseid: '" + std::to_string(owner.id()) + "' ";
    rommy.send<wire::RceLoad>(target);
    ASSERT_TRUE((rommy.ask<wire::RseAttack, wire::RceAttack>(target + "type: 1").canattack()));
    const int id = server::findBuilding(owner, BuildingType::MetalFactory)->id();
    // Reports the metal factory as destroyed, which is the damage seesRuin waits for.
    rommy.send<wire::RceBattleModif>("damage: 20 enemyPrc { build { id: " + std::to_string(id) + " hp: 0 } }");

    server.openGamePort();
    // Allows a minute, as the client has to connect again and load the base first.
    EXPECT_TRUE(player.waitUntil(seesRuin, 1min));
    EXPECT_FALSE(rommy.player.war().has_running());
    player.wait(2s);
    EXPECT_TRUE(player.sees("byAttackWindow"));
    EXPECT_FALSE(player.sees("simpleInfo")) << "closing it would close the report";
}
