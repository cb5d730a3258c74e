/*
 * Checks how a yard's stock is charged, funded and topped up, and how power and points turn into
 * productivity and level. The fixture enters a home base without storages and with little oil, so
 * that cap and shortage are both close at hand. Several checks read the stock from BASE and others
 * from GLOBAL, as both must agree after a change.
 */
#include "base/yard/Stock.h"
#include "base/WithBase.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "buildings.pb.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"

using enum BuildingType;

namespace {

class Stock : public WithBase {
protected:
    Stock() {
        enterHome(R"(resCur: "9800" resCur: "40" buildingdata { id: 0 t: 14 l: 1 X: -80 Y: -80 }
            buildingdata { id: 1 t: 1 l: 1 X: 200 Y: 0 } buildingdata { id: 2 t: 6 l: 1 X: 200 Y: 200 })");
    }
};

} // namespace

TEST_F(Stock, AChargeTakesBothOrNeither) {
    // The metal would do, but 50 oil are not there, so neither may be taken.
    EXPECT_FALSE(BASE::ChargeEach(100, 50));
    EXPECT_EQ(BASE::Charge(Resource::Oil, 41), 0);
    EXPECT_TRUE(BASE::ChargeEach(0, 0));
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_resources.r2), std::tuple(9800, 40));

    EXPECT_TRUE(BASE::ChargeEach(100, 40));
    EXPECT_EQ(std::tie(GLOBAL::_resources.r1, GLOBAL::_resources.r2), std::tuple(9700, 0));
}

TEST_F(Stock, FundsStopAtTheCapUnlessTheyAreForced) {
    // Only 200 fit below the cap of 10,000, and the return value tells how much was really added.
    EXPECT_EQ(BASE::Fund(Resource::Metal, 500), 200);
    EXPECT_EQ(BASE::_deltaResources.r1, 200);
    EXPECT_TRUE(BASE::isSaveDue());
    settle();

    EXPECT_EQ(BASE::Fund(Resource::Metal, 500), 0);
    EXPECT_FALSE(BASE::isSaveDue());
    EXPECT_EQ(BASE::Fund(Resource::Metal, 500, BASE::Funding::Forced), 500);
    EXPECT_EQ(GLOBAL::_resources.r1, 10'500);
    EXPECT_EQ(BASE::_savedDeltaResources, ResourceDelta{});
}

TEST_F(Stock, ATopUpFundsExactlyWhatIsMissing) {
    EXPECT_EQ(BASE::GetResTopupAmount(GunTurret, 2), -1) << "15,600 metal do not fit";
    // The turret needs 8000 oil and 40 are there; the metal suffices.
    EXPECT_EQ(BASE::GetResTopupAmount(GunTurret, 1), 7960);
    BASE::TopupResources(GunTurret, 1);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_resources.r2), std::tuple(9800, 8000));
}

TEST_F(Stock, TheServerHearsOfEachChangeOfProductivityOnce) {
    EXPECT_EQ(BASE::_powerProduction, 105);
    // The rate is per hour: 240 times 9.
    EXPECT_EQ(BASE::_resources.r1Rate, 2160) << "9 every 15 seconds";
    building(2)._countdownDisable = 600;
    BASE::CalcResources();
    // The second call finds the same productivity and must send nothing.
    BASE::CalcResources();
    EXPECT_EQ(BASE::_powerProduction, 0);
    ASSERT_EQ(sent<wire::RceElectricPct>().size(), 1u);
    EXPECT_EQ(sent<wire::RceElectricPct>()[0].percent(), 25);

    // Now only 5 of the 105 are lost instead of the whole output.
    building(2)._disableAmount = 5;
    BASE::CalcResources();
    EXPECT_EQ(BASE::_powerProduction, 100);
}

TEST_F(Stock, ANewLevelIsAnnouncedOnceAndNotDuringTheTutorial) {
    BASE::PointsAdd(15'000);
    TUTORIAL::_completed = false;
    TUTORIAL::_tutorialStep = 118;
    // The points suffice for level 4, but the rise is held back until the tutorial is completed.
    EXPECT_EQ(BASE::BaseLevel().level, 1);

    TUTORIAL::_completed = true;
    EXPECT_TRUE(BASE::BaseLevel().leveled);
    EXPECT_FALSE(BASE::BaseLevel().leveled);
    EXPECT_EQ(BASE::_baseLevel, 4);
    EXPECT_TRUE(BASE::levelupFlag && BASE::isSaveDue());
}
