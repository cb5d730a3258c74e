/*
 * Checks how the server refuses requests about mines, mortars, bunkers and light power, and how it
 * makes up for time that has passed. The fixture turns the newcomer into a veteran, whose base has
 * these buildings. One test compares the text of state() before and after a row of requests that
 * must fail; the other sets building records directly, lets pass() turn the player's clock back,
 * and reads the records again.
 */
#include "server/army/Army.h"
#include "server/prepared/Veteran.h"
#include "support/WithAnswers.h"

namespace {

class TowerAnswers : public WithAnswers {
protected:
    TowerAnswers() { server::makeVeteran(player); }

    std::string idOf(BuildingType type) { return std::to_string(server::findBuilding(player, type)->id()); }
    /// All that these requests could change.
    std::string state() {
        std::string text = player.army().DebugString();
        for (const BuildingType type : {BuildingType::Mine, BuildingType::Mortar})
            text += server::findBuilding(player, type)->DebugString();
        for (const std::int64_t number : {player.credits(), player.metal(), player.exploit(), player.light_power()})
            text += " " + std::to_string(number);
        return text + " " + std::to_string(player.base().mine_level()) + " " +
               std::to_string(player.base().buildings_size());
    }
};

TEST_F(TowerAnswers, WhatMayNotBeDoneIsRefusedAndChangesNothing) {
    const std::string mine = idOf(BuildingType::Mine), mortar = idOf(BuildingType::Mortar),
                      bunker = idOf(BuildingType::Bunker);
    // Enlisted before state() is taken, since a new unit changes the army that is compared.
    const std::string tank = std::to_string(server::enlist(player, UnitTypes::UNIT_VEHICLE_TANK1, {}).id());
    const std::string before = state();

    for (const std::string& request : std::vector<std::string>{
             "type: 1 id: -1 x: 0 y: 0", "type: 1 id: -1 x: 2000000000 y: 0", "type: 1 id: " + mortar,
             "type: 2 id: " + mine, "type: 3 id: 99999", "type: 11 credit: -5 time: 800", "type: 12 credit: 5",
             "type: 13 credit: 0", "type: 14"})
        EXPECT_NE((ask<wire::RseMineModify, wire::RceMineModify>(request).error()), 0) << request;
    for (const std::string& request :
         {"id: " + bunker + " armyLst: " + tank, "id: " + bunker + " armyLst: 5", "id: " + mortar})
        EXPECT_NE(operate("type: 10 " + request).error(), 0) << request;
    for (const std::string& request : {"buildid: " + bunker, "buildid: " + mortar + " type: 2"})
        EXPECT_NE((ask<wire::RseBuildRemake, wire::RceBuildRemake>(request).err()), 0) << request;
    // This answer says 1 for success, where the ones above say 0.
    for (const std::string& request : {mortar + " costcnt: 1000", idOf(BuildingType::PrismTower) + " costcnt: -1000"})
        EXPECT_NE((ask<wire::RseLightPowerReactionSliceOp, wire::RceLightPowerReactionSliceOp>(
                       "opType: 2 buildingID: " + request)
                       .ret()),
                  1);
    EXPECT_EQ(state(), before);
}

TEST_F(TowerAnswers, AnAbsenceArmsTheMinesInTurnAndBurnsLightPower) {
    const int first = std::stoi(idOf(BuildingType::Mine)), prism = std::stoi(idOf(BuildingType::PrismTower));
    // The second mine is expected under the id after the first; building() throws if there is
    // none.
    for (const int id : {first, first + 1}) {
        building(id).set_is_spent(true);
        building(id).set_arming_left(1200);
    }
    building(prism).set_light_power(1000);
    // The mines arm one after the other. Of the 2400 seconds, 800 go to neither, 1200 finish the
    // first, and 400 go to the second, which leaves it 1200 - 400 = 800.
    pass(std::chrono::seconds(800 + 1200 + 400));
    EXPECT_FALSE(building(first).is_spent());
    EXPECT_NEAR(building(first + 1).arming_left(), 800, 2);
    // 2400 seconds are 40 minutes at 4 light power each, so 1000 - 160 = 840 remain.
    EXPECT_NEAR(building(prism).light_power(), 1000 - 40 * 4, 4);
    // A day would burn 1440 * 4 = 5760, far more than is left, so the store has to stop at zero.
    pass(std::chrono::hours(24));
    EXPECT_EQ(building(prism).light_power(), 0);
}

} // namespace
