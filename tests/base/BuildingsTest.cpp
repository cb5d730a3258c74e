/*
 * Checks the rules of a base outside battle: what may be built, how walls are picked and moved,
 * what housing, repairs and loot amount to. Most tests write a base as message text and load it
 * with enterHome as the player's own or with visit as somebody else's, then question the functions
 * of BASE. These work on shared global state, so the order inside a test matters: a visit replaces
 * the home, and a selection has to be given up before the next one. The expected figures follow
 * from the data of the buildings and units in that text.
 */
#include "base/yard/Buildings.h"
#include "base/WithBase.h"
#include "base/yard/Damage.h"
#include "base/yard/Housing.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "buildings.pb.h"
#include "buildings/BuildingExchanges.h"
#include "buildings/Buildings.h"
#include "core/global/Handling.h"
#include "display/GMainDisplay.h"

using namespace platform;
using enum BuildingType;

namespace {

class BuildingsOfABase : public WithBase {
protected:
    // Keeps the order of movingBuildings, so the tests check the sequence of a row as well as its
    // members.
    static std::vector<int> idsInRow() {
        std::vector<int> ids;
        for (const auto& moving : BASE::movingBuildings)
            ids.push_back(moving->_id);
        return ids;
    }
};

} // namespace

TEST_F(BuildingsOfABase, APermitNamesWhatStandsInTheWay) {
    enterHome(R"(resCur: "100" resCur: "100" buildingdata { id: 0 t: 14 l: 1 X: -80 Y: -80 }
        buildingdata { id: 1 t: 3 l: 1 X: 200 Y: 0 } buildingdata { id: 2 t: 21 l: 3 X: 200 Y: 200 })");
    // The base holds 100 oil and lacks 300, so the turret costs 400.
    const Permission turret = BASE::CanBuild(GunTurret);
    EXPECT_EQ(turret.needResource, Resource::Oil);
    EXPECT_EQ(turret.errorMessage, "You need 300 more " + Locales::Get("oil_label") + ".");
    EXPECT_EQ(BASE::CanBuild(MetalStorage).errorMessage, Locales::Get("base_builderr_uth"));
    // The third building stands at level 3 while the command centre has level 1, and the message
    // names the level that is needed.
    EXPECT_THAT(BASE::CanUpgrade(building(2)).errorMessage,
                testing::HasSubstr(Buildings::nameOf(CommandCentre) + " of level 2"));
    EXPECT_EQ(BASE::CanUpgrade(building(1)).needResource, Resource::Oil);

    BASE::BuildingStorageAdd(GunTurret);
    EXPECT_FALSE(BASE::CanBuild(GunTurret).error) << "one from storage is paid for";
    EXPECT_TRUE(BASE::BuildingStorageRemove(GunTurret));
    // Only one turret was put into storage, so a second removal fails.
    EXPECT_FALSE(BASE::BuildingStorageRemove(GunTurret));

    visit("");
    EXPECT_EQ(BASE::CanBuild(Wall).errorMessage, Locales::Get("base_builderr_ownyard2"));
}

TEST_F(BuildingsOfABase, ABusyWorkerStopsAllPlacingButThatOfWalls) {
    enterHome(centre + std::string(R"(resCur: "5000" resCur: "5000" buildingdata { id: 1 t: 3 X: 200 Y: 0 cB: 900 })"));
    EXPECT_EQ(BASE::addBuildingB(GunTurret), nullptr);
    // The weak pointer does not keep the wall alive. It turns empty when the placing is given up,
    // which the selection below must bring about.
    const Weak<BuildingBase> wall = BASE::addBuildingB(Wall);
    ASSERT_TRUE(wall);
    EXPECT_EQ(GLOBAL::_newBuilding, wall.get());

    BASE::BuildingSelect(building(1));
    EXPECT_FALSE(wall) << "a selection gives up the placing";
    EXPECT_EQ(GLOBAL::_selectedBuilding, &building(1));
    BASE::BuildingDeselect();
    EXPECT_FALSE(GLOBAL::_selectedBuilding || BASE::_blockSave());
}

TEST_F(BuildingsOfABase, ARowRunsBothWaysAlongOneAxisUpToItsFirstGap) {
    std::string walls;
    // Walls stand 20 apart. Walls 1 to 3 form a row, and wall 4 is cut off from it by the gap at
    // 260. Walls 5 and 6 run on from wall 2 along the other axis, and wall 7 stands alone.
    const std::pair<int, int> places[] = {{200, 0}, {220, 0}, {240, 0}, {280, 0}, {220, 20}, {220, 40}, {400, 300}};
    for (int id = 0; const auto& [x, y] : places)
        walls += "buildingdata { t: 17 id: " + std::to_string(++id) + " X: " + std::to_string(x) + " Y: " + std::to_string(y) + " }";
    enterHome(centre + walls);

    // Wall 2 has neighbours on both axes, yet only 1 and 3 come along. Wall 6 takes 5 and then 2,
    // the nearest first.
    const std::pair<int, std::vector<int>> cases[] = {{2, {1, 3}}, {6, {5, 2}}, {7, {}}};
    for (const auto& [taken, others] : cases) {
        BASE::BuildingSelect(building(taken));
        BASE::MoveInRow(building(taken));
        EXPECT_EQ(idsInRow(), others) << "wall " << taken;
        // Ends the move, so that the next wall starts with an empty row.
        BASE::BuildingDeselect();
    }
    EXPECT_EQ(BASE::getNeighberBuilding(building(2)), &building(1));
    EXPECT_EQ(BASE::getNeighberBuilding(building(7)), nullptr);
}

TEST_F(BuildingsOfABase, AnOrderForAScrapHeapSaysWhatItHolds) {
    enterHome(centre);
    const auto heap = make<wire::Loot>("X: 10 Y: 20 f: 1 st: 300");
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_CREATECARS, nullptr, {.loot = &heap});
    EXPECT_EQ(sent<wire::RceBuildingModify>().at(0).loot().DebugString(), heap.DebugString());
}

TEST_F(BuildingsOfABase, ALineIsCrossedByWhatStandsBetweenItsEnds) {
    enterHome(centre + std::string("buildingdata { id: 1 t: 17 X: 300 Y: -300 }")); // at (600, 0), radius 18
    // The line passes 17 from the centre and crosses. At 18, exactly the radius, it no longer
    // does.
    EXPECT_TRUE(BASE::WallIntersects({500, 17}, {700, 17}));
    EXPECT_TRUE(BASE::WallIntersects({595, 0}, {605, 0}));
    EXPECT_FALSE(BASE::WallIntersects({500, 18}, {700, 18}));
    EXPECT_FALSE(BASE::WallIntersects({500, 0}, {580, 0}));
    // The centre must lie strictly between the ends: a line that stops on it does not cross, while
    // one from 595 to 605 does, though both its ends are within the radius. A line without length
    // crosses nothing.
    EXPECT_FALSE(BASE::WallIntersects({500, 0}, {600, 0}));
    EXPECT_FALSE(BASE::WallIntersects({601, 0}, {601, 0}));
}

TEST_F(BuildingsOfABase, HousingCountsBunkersAndGroundQueues) {
    enterHome(centre + std::string(R"(
        buildingdata { id: 1 t: 22 X: 200 Y: 0 troops { id: 2 health: 5 armyId: 30009 } }
        buildingdata { id: 2 t: 29 X: 200 Y: 200 prcArmy { armyType: 2 armyCnt: 3 inProduceArmy: 2 leftTime: 900 } }
        buildingdata { id: 3 t: 13 X: -500 Y: 200 prcArmy { armyType: 24 armyCnt: 5 inProduceArmy: 24 leftTime: 900 } }
        army { id: 30001 type: 2 X: 50 Y: 300 health: 10 } army { id: 30002 type: 24 health: 10 })"));
    const int soldier = Units::dataOf(Units::UNIT_FOOT_RIFLE)->storage;
    const int helicopter = Units::dataOf(Units::UNIT_AIR_CHOPPER1)->storage;
    // The soldier in the yard and the one in the bunker take up room. Those in the queue do not
    // yet.
    EXPECT_EQ(BASE::GetHousingSpace(), 1025 - 2 * soldier);
    EXPECT_EQ(BASE::GetHousingUsed(BASE::Housing::Air), helicopter);
    // The total adds the ground queue: one in the yard, one in the bunker, three waiting and one
    // in production make six. The helicopters are left out.
    EXPECT_EQ(BASE::GetTotalUnitsStorage(), 6 * soldier);
    EXPECT_EQ(BASE::GetHousingCapacity(BASE::Housing::Air, BASE::AtLevel::Next), 820);
    EXPECT_EQ(BASE::GetAttackCapacity(), 640);
    EXPECT_EQ(BASE::GetDroneCount(), 8);
}

TEST_F(BuildingsOfABase, DamageIsReckonedWithoutWallsAndOnlyLongRepairsHaveAPrice) {
    enterHome("");
    // The centre of 4,200 mends 18 a second, the factory of 36,600 mends 61.
    visit(R"(buildingdata { id: 0 t: 14 l: 1 X: -80 Y: -80 hp: 2100 } buildingdata { id: 1 t: 1 l: 10 X: 200 Y: 0 hp: 12200 }
             buildingdata { id: 2 t: 17 X: 400 Y: 0 hp: 0 })");
    // Without the wall, 14,300 of 40,800 hit points are left, or 35.05 percent. Damage and health
    // are both cut to whole numbers, so 64 and 35 do not add up to 100.
    EXPECT_EQ(BASE::GetPercentDamaged(), 64);
    EXPECT_EQ(BASE::getCommanCenterDamamge(), 50);
    // The centre needs 2,100 / 18, about 117 seconds, and the factory 24,400 / 61 = 400. Repairs
    // run side by side, so the time is the longest and not the sum. The wall does count among the
    // three damaged buildings.
    const RepairFigures figures = BASE::CostToRepair();
    EXPECT_EQ(std::tie(figures.buildingsDamaged, figures.time, figures.timeSaving, figures.percentHealth),
              std::tuple(3, 400, 400, 35));
    EXPECT_GT(figures.cost, 0);

    BASE::StartRepairs();
    // Buildings already under repair are no longer counted as damaged.
    EXPECT_EQ(BASE::CostToRepair().buildingsDamaged, 0);
    EXPECT_TRUE(BASE::IsRepairing());
    BASE::CompleteRepairs();
    EXPECT_TRUE(BASE::IsUnharmed());
    EXPECT_EQ(BASE::GetPercentDamaged(), 0);
}

TEST_F(BuildingsOfABase, ARuinsRepairIsReckonedAtTheRateAtWhichItIsDone) {
    enterHome("");
    // A gun turret of 2,000 hit points and 3,600 seconds mends one a second.
    visit(centre + std::string("buildingdata { id: 1 t: 44 l: 1 X: 200 Y: 0 hp: 0 }"));
    // 2,000 points in 3,600 seconds would be less than one a second, but the rate is at least one.
    // The repair thus takes 2,000 seconds, and the forecast must say the same before and after the
    // start.
    EXPECT_EQ(BASE::CostToRepair().time, 2000);
    BASE::StartRepairs();
    EXPECT_EQ(BASE::CostToRepair().time, 2000);
}

TEST_F(BuildingsOfABase, EachStorageForecastsItsShareOfWhatIsLeft) {
    const std::string base = R"(resCur: "10000" resCur: "1000" buildingdata { id: 1 t: 3 X: 200 Y: 0 }
        buildingdata { id: 2 t: 14 X: -80 Y: -80 } buildingdata { id: 3 t: 2 X: 200 Y: 200 st: 101 })";
    enterHome(base);
    EXPECT_EQ(BASE::getTotalTookResource(), MetalAndOil{});
    visit(base);
    // The storage gives a tenth of 10,000 metal, and the centre a fifth of the 9,000 left, which
    // is 1,800. Of the 1,000 oil the centre gives a fifth, and the last building adds half of its
    // 101, rounded down.
    EXPECT_EQ(BASE::getTotalTookResource(), (MetalAndOil{1000 + 1800, 200 + 50}));
    GLOBAL::resTax = 50;
    // A tax of 50 percent halves both sums, 2,800 and 250.
    EXPECT_EQ(BASE::getTotalTookResource(), (MetalAndOil{1400, 125}));
}

TEST_F(BuildingsOfABase, AShakeJoltsTheGroundAndEnds) {
    enterHome("");
    const Point before = GMainDisplay::GROUND_->position();
    BASE::Shake(80);
    player.waitFrames(80);
    const Point after = GMainDisplay::GROUND_->position();
    EXPECT_NE(after, before);
    // The shake does not return the ground to where it was, so its end is recognised by a position
    // that stays the same for 30 more frames.
    player.waitFrames(30);
    EXPECT_EQ(GMainDisplay::GROUND_->position(), after);
}
