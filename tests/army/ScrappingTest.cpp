/*
 * These tests scrap vehicles at the junkyard, from the announced sums through the drive to the
 * repayment, and check who stays in the army. The fixture enlists on the server, reloads so that
 * the client has the units, selects them and taps the junkyard, so each test begins with the
 * window open. What the server holds is read from its record, what the client shows from its units
 * and resources.
 */
#include "army/WithArmy.h"
#include "battle/units/Units.h"
#include "core/global/Wealth.h"

namespace {

/// A tank that cost 2,000 metal and 2,500 oil, a buggy of 450 and 800 and a rifleman are selected, near the junkyard.
class AtTheJunkyard : public WithArmy {
protected:
    // The fixture's army starts empty, so ids count up from 30000 in the order of enlisting in
    // SetUp; reordering that list would swap these names.
    static constexpr int tank = 30000, buggy = 30001, rifleman = 30002;

    void SetUp() override {
        WithArmy::SetUp();
        const platform::Point near = GLOBAL::_bJunkyard->position() + platform::Point{0, 260};
        for (const int type : {Units::UNIT_VEHICLE_TANK1, Units::UNIT_VEHICLE_BUGGY, Units::UNIT_FOOT_RIFLE})
            server::enlist(record(), type, near);
        reload();
        lookAt(GLOBAL::_bJunkyard->footprintCentre());
        for (const auto& unit : Units::_units)
            unit->Select();
        player.tapAt(onScreen(GLOBAL::_bJunkyard->footprintCentre()));
        player.wait(500ms);
        player.savePicture("army.scrapping");
    }
};

} // namespace

TEST_F(AtTheJunkyard, VehiclesDriveInAndBringBackTheHalfThatWasAnnounced) {
    EXPECT_EQ(textOf("tA"), "Vehicles to scrap: 2");
    // Half of what both vehicles cost: (2,000 + 450) / 2 = 1,225 metal and (2,500 + 800) / 2 =
    // 1,650 oil. The selected rifleman adds nothing.
    EXPECT_EQ(textOf("r1"), "1,225");
    EXPECT_EQ(textOf("r2"), "1,650");
    tapAndWait("bAction");
    EXPECT_EQ(record().army().units_size(), 3) << "not before they are there";

    ASSERT_TRUE(player.waitUntil([&] { return record().army().units_size() == 1; }));
    player.waitFrames(2);
    EXPECT_EQ(BASE::_resources.r1, stock + 1225);
    EXPECT_EQ(BASE::_resources.r2, stock + 1650);
    EXPECT_TRUE(!unitWithId(tank) && !unitWithId(buggy) && unitWithId(rifleman));
}

TEST_F(AtTheJunkyard, CancellingKeepsTheSelection) {
    tapAndWait("bCancel");
    EXPECT_FALSE(player.sees("bAction"));
    EXPECT_TRUE(unitWithId(tank)->_selected && !unitWithId(tank)->IsOrdered());
}

TEST_F(AtTheJunkyard, AUnitThatIsCalledBackOrRefusedStays) {
    unitWithId(tank)->Damage(40);
    tapAndWait("bAction");
    // A new order takes the buggy off its way to the junkyard.
    unitWithId(buggy)->Order(unitWithId(buggy)->position() + platform::Point{80, 40});
    // This changes the server's record alone, with no reload, so the tank still drives there.
    recordOf(GLOBAL::_bJunkyard).set_health(1);
    // The weak pointer empties when the arriving unit is destroyed; the tank looked up afterwards
    // by the same id is another object and must still carry its 40 points of damage.
    const platform::Weak<Unit> arriving = unitWithId(tank);

    ASSERT_TRUE(player.waitUntil([&] { return !arriving; }));
    player.wait(1s);
    ASSERT_TRUE(unitWithId(tank) && unitWithId(buggy));
    EXPECT_EQ(unitWithId(tank)->_health, unitWithId(tank)->_maxHealth - 40);
    EXPECT_EQ(record().army().units_size(), 3);
}
