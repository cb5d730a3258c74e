/*
 * Most of these tests put units or queues straight into the server's record, let the client or the
 * server's clock act on them, and compare the record with what the client shows. They cover
 * refused requests, ids, housing, production during an absence, and what outlasts a load. A reload
 * before the checks throws away the client's own state, so what is then found has come from the
 * server.
 */
#include "army/WithArmy.h"
#include "battle/army/Academy.h"
#include "battle/paths/GridPoints.h"
#include "battle/paths/PathCosts.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/SingleBuildings.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "features/store/rules/StoreCode.h"
#include "server/Time.h"
#include "server/army/Queues.h"
#include "server/prepared/Veteran.h"
#include "support/StarterBase.h"
#include "support/WithAnswers.h"

using enum CommunicateTypeList::BuildingModify;

TEST_F(WithArmy, TheServerRefusesWhatNoWindowWouldSend) {
    // These three give the scrap requests real ids, so that a refusal is for the kind of unit or
    // building and not for an id nobody has.
    const int rifleman = server::enlist(record(), Units::UNIT_FOOT_RIFLE, {}).id();
    const int golden = server::enlist(record(), Units::UNIT_VEHICLE_GOLDMEGATANK, {}).id();
    const int tank = server::enlist(record(), Units::UNIT_VEHICLE_TANK1, {}).id();
    // The airfield gets one plane, which is in production at once. That makes "none that waits"
    // differ from an empty queue, and gives "a made-up price" something to finish.
    server::addToQueue(record(), recordOf(GLOBAL::_bAirfield), Units::UNIT_AIR_PLANE2, {});
    const struct {
        const char* what;
        CommunicateTypeList::BuildingModify code;
        GLOBAL::BuildingRef building;
        BuildingOrder order;
    } requests[] = {
        {"an unknown type", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bBarracks, {.armyType = 900}},
        {"a tank in the barracks", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bBarracks, {.armyType = 14}},
        {"a locked type", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bBarracks, {.armyType = Units::UNIT_FOOT_SNIPER}},
        {"a prize", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bBarracks, {.armyType = Units::UNIT_FOOT_KESSARA}},
        {"too dear", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bWarFactory, {.armyType = Units::UNIT_VEHICLE_MAMMOTH}},
        {"no producer", BUILDINGMODIFY_ADD_QUEUE, GLOBAL::_bTownhall, {.armyType = 2}},
        {"nothing to take out", BUILDINGMODIFY_DEL_QUEUE, GLOBAL::_bBarracks, {}},
        {"none that waits", BUILDINGMODIFY_DEL_QUEUE, GLOBAL::_bAirfield, {.armyType = Units::UNIT_AIR_PLANE2}},
        {"nothing to finish", BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT, GLOBAL::_bBarracks, {}},
        {"a made-up price", BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT, GLOBAL::_bAirfield, {.time = 8640, .credit = 5}},
        {"a soldier for scrap", BUILDINGMODIFY_RECYCLE, GLOBAL::_bJunkyard, {.armyList = {tank, rifleman}}},
        {"gold for scrap", BUILDINGMODIFY_RECYCLE, GLOBAL::_bJunkyard, {.armyList = {golden}}},
        {"no junkyard", BUILDINGMODIFY_RECYCLE, GLOBAL::_bBarracks, {.armyList = {tank}}},
    };
    for (const auto& [what, code, building, order] : requests) {
        bool wasRefused = false;
        // The callback writes to a local of this round by reference, so the frames for the answer
        // must pass before the round ends.
        CommunicateWatcher::requestBuildingModify(code, building.get(), order, {.failed = [&] { wasRefused = true; }});
        player.waitFrames(2);
        EXPECT_TRUE(wasRefused) << what;
    }
    // No refusal may leave a trace: the three enlisted units are still there, and no metal was
    // taken or paid out.
    EXPECT_EQ(record().army().units_size(), 3);
    EXPECT_EQ(record().metal(), stock);
}

// An id is 30,000 plus the count of units made, starting over after 99,999. With the count at
// 69,999 the next id is 99,999; then it would be 30,000 again, but the first rifleman still has
// that one, so 30,001 is given.
TEST_F(WithArmy, IdsStartAnewBelowThoseOfReinforcementsAndSkipTheLiving) {
    const auto enlist = [&] { return server::enlist(record(), Units::UNIT_FOOT_RIFLE, {}).id(); };
    EXPECT_EQ(enlist(), 30'000);
    record().mutable_army()->set_units_made(69'999);
    EXPECT_EQ(enlist(), 99'999);
    EXPECT_EQ(enlist(), 30'001);
}

TEST_F(WithArmy, HastyTapsCannotOverfillTheHousing) {
    // Fills the housing until at most 30 places are free, which is room for two more of type 2 but
    // not for five.
    while (server::freeHousing(record(), *UnitCatalogue::find(Units::UNIT_FOOT_RIFLE)) > 30)
        server::enlist(record(), Units::UNIT_FOOT_RIFLE, {});
    // No frame passes between the requests, so each is sent before the client has an answer to the
    // one before. Two are kept and three dropped.
    for (int tap = 0; tap < 5; ++tap)
        CommunicateWatcher::requestBuildingModify(BUILDINGMODIFY_ADD_QUEUE, &barracks(), {.armyType = 2});
    player.waitFrames(2);
    EXPECT_EQ(barracks()._monsterQueue, (std::vector<QueuedUnits>{{2, 2}}));
}

TEST_F(WithArmy, QueuesRunOnInAnAbsenceButNotInADamagedBuilding) {
    server::Building& sound = recordOf(GLOBAL::_bBarracks);
    server::Building& damaged = recordOf(GLOBAL::_bWarFactory);
    sound.set_level(5);
    damaged.set_health(1);
    for (int unit = 0; unit < 4; ++unit)
        server::addToQueue(record(), sound, Units::UNIT_FOOT_SAW, {});
    server::addToQueue(record(), damaged, Units::UNIT_VEHICLE_BUGGY, {});

    // Setting the record's clock back makes catchUp work through 100 seconds. At 48 seconds a unit
    // that is two finished units, 96 seconds, and 4 seconds of the third, which leaves 44. The
    // damaged factory keeps its full 480.
    record().set_clock(server::unixTime() - 100);
    server::catchUp(server, record());
    EXPECT_EQ(record().army().units_size(), 2) << "48 seconds each";
    EXPECT_EQ(sound.production().seconds_left(), 44);
    EXPECT_EQ(damaged.production().seconds_left(), 480);
    reload();
    EXPECT_EQ(Units::_units.size(), 2u);
}

TEST_F(WithAnswers, ABoughtOverdriveDoesFourSecondsWorkInEach) {
    wire::StoreData& overdrive = *player.mutable_base()->add_owned_goods();
    overdrive.set_type(StoreCode::productionOverdrive);
    // The overdrive runs for an hour from now, far longer than the time that passes here, so it
    // holds throughout.
    overdrive.set_e(player.clock() + 3'600);
    server::Production& production = *building(Barracks).mutable_production();
    production.add_queue()->set_type(Units::UNIT_FOOT_RIFLE);
    production.set_seconds_left(60);
    pass(9s);
    // 40 of the 60 seconds of work are done, where nine seconds at the usual pace would leave
    // about 50.
    EXPECT_EQ(production.seconds_left(), 20);
}

TEST_F(WithArmy, PlacesWoundsAndDeathsOutlastALoad) {
    const int sent = server::enlist(record(), Units::UNIT_FOOT_SAW, {-900, 300}).id();
    const int fallen = server::enlist(record(), Units::UNIT_FOOT_SAW, {-900, 340}).id();
    const int whole = server::enlist(record(), Units::UNIT_VEHICLE_TANK1, {-800, 400}).id();
    reload();
    unitWithId(sent)->Order(platform::Point{-1000, 350});
    unitWithId(sent)->Damage(25);
    unitWithId(fallen)->Kill();
    // Time for the walk, and for the client to tell the server of the place, the wound and the
    // death before the reload drops what it knows.
    player.wait(10s);

    reload();
    // The order leads about 112 away from where the unit was enlisted, so one that never left, or
    // was put back at its start, would not pass with 35.
    EXPECT_LT(PATHING::QuickDistance(unitWithId(sent)->position(), {-1000, 350}), 35);
    EXPECT_EQ(unitWithId(sent)->_health, unitWithId(sent)->_maxHealth - 25);
    EXPECT_EQ(unitWithId(fallen), nullptr);
    EXPECT_EQ(unitWithId(whole)->_health, unitWithId(whole)->_maxHealth);
}

TEST_F(WithArmy, WhatAWoundedUnitGainsByResearchOutlastsALoad) {
    const int id = server::enlist(record(), Units::UNIT_FOOT_RIFLE, {-900, 300}).id();
    // Pays for the instant upgrades below.
    record().set_credits(100'000);
    reload();
    unitWithId(id)->Damage(25);
    player.wait(5s);

    Academy::_building = GLOBAL::_bAcademy;
    // SetUp leaves the rifleman's research at level 1, so three upgrades bring it to 4. The frames
    // in between let each answer come before the next request.
    for (int level = 2; level <= 4; ++level) {
        Academy::InstantUpgrade(Units::UNIT_FOOT_RIFLE);
        player.waitFrames(2);
    }
    // 468 is the full health at level 4. The unit stays 25 points short of the maximum while that
    // rises, so 443 is expected here and again after the load.
    ASSERT_EQ(unitWithId(id)->_health, 468 - 25);
    player.wait(5s);
    reload();
    EXPECT_EQ(unitWithId(id)->_health, 468 - 25);
}

TEST_F(WithArmy, GrantedTroopsMarchInAndStay) {
    server::grantTroops(server, record(), Units::UNIT_VEHICLE_HUMVEE, 3);
    // No unit has type 900, so this grant must add nothing, and the three of the first are all
    // that come.
    server::grantTroops(server, record(), 900, 3);
    player.wait(7s);
    EXPECT_EQ(Units::_units.size(), 3u);
    // The middle of the map is no longer within the 960 by 640 screen.
    EXPECT_FALSE(platform::Rect(0, 0, 960, 640).contains(GMainDisplay::mapToStage({}))) << "the view has gone to them";
    reload();
    EXPECT_TRUE(unitWithId(30000) && unitWithId(30001) && unitWithId(30002));
}

// This builds on WithGame, since WithArmy's SetUp would clear the very army that is checked here.
TEST_F(WithGame, TheVeteranHasEveryTrainedUnitOnFreeGroundAndRoomForMore) {
    startAsVeteran();
    MAP::FocusTo(PATHING::ToISO(server::veteranParadeGround.center()),
                 {.time = 0.1s, .target = Glide::MapPointToCentre});
    player.wait(3s);
    player.savePicture("army.parade");
    for (const UnitKind& kind : UnitCatalogue::all())
        if (kind.availability == Availability::Trained) {
            EXPECT_GT(std::ranges::count(Units::_units, kind.id, &Unit::_type), 0) << kind.fileName;
        }
    for (const auto& unit : Units::_units)
        EXPECT_TRUE(!unit->_visible || !PATHING::cellUnder(unit->position())->building) << unit->_unitData.name;
    EXPECT_GE(server::freeHousing(record(), *UnitCatalogue::find(Units::UNIT_VEHICLE_MEGATANK)), 250);
}
