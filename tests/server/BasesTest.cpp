/*
 * Checks what a base becomes through time, orders, visits and saves, mostly on the player's
 * starter base. Tests change the record directly or send requests, let time pass and then read
 * either the record or a fresh load, which also brings the base up to date. Expected stocks follow
 * from the pace of production: a batch of 9 every 15 seconds at full power.
 */
#include "base.pb.h"
#include "base/rules/Level.h"
#include "features/store/rules/StoreCode.h"
#include "harness/Matchers.h"
#include "net/Encoding.h"
#include "net/PkgHead.h"
#include "server/Time.h"
#include "server/army/Army.h"
#include "server/players/Goods.h"
#include "server/prepared/BasePlan.h"
#include "server/prepared/Veteran.h"
#include "session.pb.h"
#include "support/StarterBase.h"
#include "support/WithAnswers.h"

using namespace platform;

namespace {

class Bases : public WithAnswers {
protected:
    // The id "0" stands for the player's own base, so a load without argument also brings a
    // visitor home.
    wire::RseLoad load(const std::string& baseId = "0") {
        return ask<wire::RseLoad, wire::RceLoad>("type: 'build' baseid: '" + baseId + "'");
    }
    wire::RseQuest collectMission(const std::string& key) {
        return ask<wire::RseQuest, wire::RceQuest>("type: '" + key + "'");
    }
};

} // namespace

TEST_F(Bases, ANewcomerHasTheStarterBase) {
    const wire::RseLoad base = load();
    EXPECT_THAT(base.buildingdata(), SizeIs(26));
    EXPECT_EQ(base.buildingdata(Factory).st(), 1500);
    EXPECT_EQ(base.buildingdata(Barracks).rallyx(), 187);
    EXPECT_THAT(base.rescur(), ElementsAre("2000", "2000"));
    EXPECT_EQ(base.tutorialstage(), "120");
    EXPECT_THAT(server::faultsOfBase(player), IsEmpty());
}

TEST_F(Bases, TheVeteransBaseIsLegalPoweredAndFitsHalfAFrame) {
    server::makeVeteran(player);
    EXPECT_THAT(server::faultsOfBase(player), IsEmpty());
    EXPECT_EQ(server::productivityOf(player), 100);
    EXPECT_LT(player.metal(), server::storageCaps(player).metal);
    // Half a frame leaves room for the base to grow before its load no longer fits into one
    // message.
    EXPECT_LT(encodeMessage(load()).size(), PkgHead::longestBody / 2);
}

TEST_F(Bases, APlanIsCentredAndAWrongOneIsFoundOut) {
    server::layOut(player, {.drawing = "gggg.#\n gggg.#\n gggg..\n gggg..", .centreLevel = 2, .lag = 1});
    // The numbers fit cells of 20, centred on 0: six columns and four rows begin at -60 and -40.
    // The second # in column 5, row 1 lands at -60 + 100 = 40 and -40 + 20 = -20. The turret fills
    // four by four cells and sits 5 further in, at -55 and -35.
    EXPECT_THAT(std::tuple(building(0).x(), building(0).y(), building(0).level()), FieldsAre(-55, -35, 4));
    EXPECT_THAT(std::tuple(building(2).x(), building(2).y(), building(2).level()), FieldsAre(40, -20, 1));
    EXPECT_THAT(server::faultsOfBase(player), Contains("Gun Turret 0 is too high for the command centre"));

    // The block lacks its last cell and so is no whole building; the drawing below has a sign that
    // stands for nothing.
    EXPECT_THROW(server::layOut(player, {.drawing = "gggg\n gggg\n gggg\n ggg."}), std::invalid_argument);
    EXPECT_THROW(server::layOut(player, {.drawing = "?"}), std::invalid_argument);
}

TEST_F(Bases, AfterANightTheUpgradeIsFinishedAndTheFactoriesAreFull) {
    operate("type: 5 id: 1");
    pass(8h);
    const wire::RseLoad base = load();
    EXPECT_EQ(base.buildingdata(Factory).l(), 2);
    EXPECT_EQ(base.buildingdata(Factory).st(), 13790);
    // Eight hours of batches would bring 17,280 on top of the first 1,500, so 10,260 is the limit
    // of the store and not the harvest.
    EXPECT_EQ(base.buildingdata(Pump).st(), 10260);
    EXPECT_FALSE(base.buildingdata(Pump).pr());
}

TEST_F(Bases, LowPowerSlowsTheHarvestAndABuffRaisesItWhileItLasts) {
    building(Plant).set_health(0);
    *player.mutable_base()->add_buffs() = make<wire::AvailableBuff>("type: 1 percent: 10000");
    player.mutable_base()->mutable_buffs(0)->set_endtime(static_cast<int>(player.clock() + 300));
    wait(601s); // ten batches of 9, at a quarter of the pace
    EXPECT_EQ(building(Pump).stored(), 1590);
    // In 600 seconds at a quarter of the pace there is a batch each minute. The buff doubles the
    // five in its 300 seconds: 1,500 + 5 * 18 + 5 * 9 = 1,635.
    EXPECT_EQ(building(Factory).stored(), 1635);
    EXPECT_THAT(load().availablebuff(), IsEmpty());
}

TEST_F(Bases, AnUpgradeMendsItsBuildingAndANewLevelHealsTheArmy) {
    building(Factory).set_health(1);
    server::raiseLevel(player, building(Factory), /*creditsPaid=*/1);
    EXPECT_FALSE(building(Factory).has_health());

    server::Soldier& unit = server::enlist(player, UnitTypes::UNIT_FOOT_RIFLE, {});
    unit.set_wounds(5);
    const std::int64_t missing = levelOf(player.points() + player.base_value()).needed;
    // One point short of the next level nothing may heal; the single point after it crosses the
    // border.
    server::score(player, missing - 1);
    EXPECT_EQ(unit.wounds(), 5);
    server::score(player, 1);
    EXPECT_EQ(unit.wounds(), 0);
}

TEST_F(Bases, WorkOnADamagedBuildingRestsUntilThatIsWhole) {
    building(Factory).set_work_left(100);
    building(Factory).set_health(1);
    pass(49s);
    EXPECT_EQ(building(Factory).work_left(), 100);
    server::makeWhole(building(Factory));
    pass(49s);
    // The work goes on from the 100 at which it rested. Were the time of the damage made up for,
    // hardly anything would be left.
    EXPECT_EQ(building(Factory).work_left(), 50);
}

TEST_F(Bases, WhatTheStoreHastensTakesLessTime) {
    wire::StoreData& good = *player.mutable_base()->add_owned_goods();
    good.set_type(StoreCode::fasterBuilding);
    good.set_e(player.clock() + 3'600);
    operate("type: 5 id: 1");
    EXPECT_EQ(building(Factory).work_left(), 80) << "in place of 100";

    // Turns the same good into another kind, so the faster building no longer plays a part in the
    // harvest.
    good.set_type(StoreCode::harvestOverdrive);
    pass(30s);
    EXPECT_EQ(building(Pump).stored(), 1500 + 2 * 18) << "in place of two batches of 9";
}

TEST_F(Bases, NoBalanceOutgrowsWhatAMessageCanCarry) {
    player.set_metal(server::greatestBalance - 5);
    // The first gift passes the limit by 5 and is cut off there; the second finds the balance full
    // and must not push it over.
    for (int gift = 0; gift < 2; ++gift)
        server::grant(session(), {.metal = 10});
    EXPECT_EQ(player.metal(), server::greatestBalance);
}

TEST_F(Bases, TimeAwayEndsInTheSameRecordAsTimeOnline) {
    building(Plant).set_is_overdriven(true);
    building(Plant).set_health(90);
    building(Pump).set_stored(10000);
    building(Factory).set_work_left(100);
    building(Factory).set_health(1);
    building(Factory).set_is_repairing(true);
    // Copied before the clock moves, so both records start from the same second and differ only in
    // how they are caught up.
    server::Player away = player;

    const auto start = Clock::date();
    // Steps the online record through each second, while the copy takes all 2,000 at once below.
    // Wear, repair, building work and a nearly full store all change the pace on the way, and one
    // long step has to find those moments itself.
    for (int second = 1; second <= 2000; ++second) {
        Clock::setDate(start + std::chrono::seconds(second));
        server::catchUp(server, player);
    }
    server::catchUp(server, away);
    // Proves that the power plant broke down and the upgrade finished within the time, so the
    // comparison covers both.
    EXPECT_EQ(building(Plant).health(), 0);
    EXPECT_EQ(building(Factory).level(), 2);
    EXPECT_EQ(away.base().DebugString(), player.base().DebugString());
}

TEST_F(Bases, WhoeverPlaysOnAnotherRealmIsNeitherListedNorFound) {
    server::Player& other = server.players().create("Erwin");
    const std::string otherId = std::to_string(other.id());
    player.set_realm(3);
    other.set_realm(2);

    const auto listed = ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 1");
    EXPECT_THAT(listed.bases(), SizeIs(50)) << "the prepared commanders are everywhere";
    EXPECT_THAT(listed.bases(), Not(Contains(testing::Property(&wire::PlayerBase::userid, otherId))));
    EXPECT_THAT((ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '" + otherId + "'").bases()), IsEmpty());
    EXPECT_NO_THROW((ask<wire::RseError, wire::RceLoad>("type: 'view' baseid: '" + otherId + "'")));
}

TEST_F(Bases, AVisitorSeesAnothersBaseAndNoPushAboutTheOwn) {
    server::Player& host = server.players().create("Erwin");
    host.set_metal(777);
    host.set_credits(5);
    const std::string hostId = std::to_string(host.id());
    const auto everyone = ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 1");
    ASSERT_THAT(everyone.bases(), SizeIs(50));
    // The host stands first, and with him the list still has 50 entries.
    EXPECT_EQ(everyone.bases(0).basename(), "Erwin's base");
    EXPECT_EQ(everyone.bases(0).attackpermitted(), 6) << "a newcomer is protected";
    EXPECT_THAT((ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '" + hostId + "'").bases()), SizeIs(1));
    // An id that is not a number finds nobody.
    EXPECT_THAT((ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '../1'").bases()), IsEmpty());

    const auto pushes = listenFor<wire::RseBuildingUpdate>();
    operate("type: 5 id: 1");
    const wire::RseLoad visited = load(hostId);
    // Stock and id are the host's, but the credits are the visitor's own 100 and not the host's 5.
    EXPECT_THAT(std::tuple(visited.userid(), visited.rescur(0), visited.credits()), FieldsAre(hostId, "777", "100"));
    // The upgrade at home finishes during the visit; no push may tell of it, as the client is
    // showing another base.
    pass(1h);
    EXPECT_THAT(*pushes, IsEmpty());
    EXPECT_EQ(load().buildingdata(Factory).l(), 2);
    EXPECT_NO_THROW((ask<wire::RseError, wire::RceLoad>("type: 'view' baseid: '12'")));
}

TEST_F(Bases, ASaveKeepsSettingsAndMissionsButMakesNoPointsAndNoReward) {
    ask<wire::RseSave, wire::RceSave>("quests { g { b1lvl: 2 } c: ['Q1:1', 'Q2:2', 'Q9999:1', 'x'] } "
                                      "selfInfo { stats { mutemusic: 1 } points: '999999' }");
    const wire::RseLoad base = load();
    EXPECT_EQ(base.stats().mutemusic(), 1);
    EXPECT_EQ(base.quests().g().b1lvl(), 2);
    // A mission marked 2 has been paid, which a save cannot claim, so Q2 falls back to 1. The
    // unknown Q9999 and the malformed entry are dropped.
    EXPECT_THAT(base.quests().c(), ElementsAre("Q1:1", "Q2:1"));
    EXPECT_EQ(base.points(), 0);
}

TEST_F(Bases, AMissionPaysOnce) {
    EXPECT_EQ(collectMission("Q1").error(), 0);
    const std::int64_t rewarded = player.metal() + player.oil();
    EXPECT_GT(rewarded, 4000);
    // One point for each 50 of metal and oil, rounded up by the 49: a reward of 1,001 would give
    // 21. The 4,000 is the stock at the start.
    EXPECT_EQ(player.points(), (rewarded - 4000 + 49) / 50);
    EXPECT_EQ(collectMission("Q1").error(), 1);
    EXPECT_EQ(collectMission("Q9999").error(), 2);
    EXPECT_EQ(player.metal() + player.oil(), rewarded);
    EXPECT_THAT(load().quests().c(), ElementsAre("Q1:2"));
}
