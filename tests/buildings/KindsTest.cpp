/*
 * Checks what sets the kinds of building apart: harvesters filling and emptying their store,
 * looting, unit production, overdrive, tower values, recycling and scrap. The three aliases name
 * one fixture, so the suites differ in name but share the same set-up. Most numbers are reached by
 * putting a building down in a chosen state and ticking it, which keeps the server out of the sum.
 * Where a request matters, the building is ticked or tapped and then frames are waited for, since
 * the effect comes with the answer. Global modes and boosts are set just before the step that
 * reads them.
 */
#include "InTheYard.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Stock.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingLoot.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PowerPlant.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/GameClock.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "features/store/Boosts.h"
#include "features/world/WMBASE.h"

using Harvesters = InTheYard;
using Producers = InTheYard;
using OtherKinds = InTheYard;

// ---- Factories and pumps ----

TEST_F(Harvesters, TakeLongerForABatchWithLessPower) {
    // In each row productivity times seconds is 1500, the length of a batch. At 25 a tick takes
    // off 25, so 60 ticks are needed; the check one second earlier proves that nothing is stored
    // in part.
    for (const auto& [productivity, seconds] : {std::pair{100, 15}, {50, 30}, {25, 60}}) {
        auto& pump = put<BuildingResource>({.t = OilPump});
        BASE::_powerProductivity = productivity;
        pump.StartProduction();
        tick(pump, seconds - 1);
        EXPECT_EQ(pump._stored, 0);
        tick(pump, 1);
        EXPECT_EQ(pump._stored, 9);
        EXPECT_EQ(showsIcon(pump, "icon_powerlow_small"), productivity < 100);
    }
}

// A cP of 100 is what one tick at full power takes off, so a single tick ends the batch.
TEST_F(Harvesters, MakeMoreUnderOverdriveAndABuffOfTheirOwnResource) {
    auto& factory = put<BuildingResource>({.t = MetalFactory, .pr = true, .cP = 100});
    auto& pump = put<BuildingResource>({.t = OilPump, .pr = true, .cP = 100});
    // A value equal to the current time is enough for the overdrive to count in this tick.
    GLOBAL::_harvesterOverdrive = GLOBAL::t;
    GLOBAL::_harvesterOverdrivePower = 2;
    BuildingResource::s_metalacc = 1.25;
    tick(factory, 1);
    tick(pump, 1);
    // A batch of 9 doubled and raised by a quarter is 22.5, cut to 22. The pump gets the doubling
    // but not the metal buff, hence 18.
    EXPECT_EQ(factory._stored, 22);
    EXPECT_EQ(pump._stored, 18);
}

TEST_F(Harvesters, CatchUpInOneStep) {
    auto& pump = put<BuildingResource>({.t = OilPump, .st = 10, .pr = true, .cP = 1500});
    GLOBAL::_catchup = true;
    // At 15 seconds a batch, 100 seconds hold six whole batches, so one tick adds 54 to the 10
    // already there. The pump must then be out of the catch-up set, or the same gap could be
    // counted again.
    BASE::_currentTime = GLOBAL::t + 100;
    tick(pump, 1);
    EXPECT_EQ(pump._stored, 10 + 6 * 9);
    EXPECT_FALSE(BASE::_buildingsCatchup.contains(pump._id));
}

TEST_F(Harvesters, StopWhenFullAndGoOnWhenCollected) {
    auto& factory = build<BuildingResource>(MetalFactory);
    // The server's store is full while the client's is five short, so one more batch of 9 has to
    // be cut off at 10,260. The 17 ticks leave two to spare over the 15 of a batch. A full factory
    // stops drawing power, and goes back to 15 once it is emptied.
    server::findBuilding(record(), factory._id)->set_stored(10260);
    factory._stored = 10255;
    tick(factory, 17);
    EXPECT_EQ(factory._stored, 10260);
    EXPECT_TRUE(showsIcon(factory, "full_icon"));
    EXPECT_EQ(factory.PowerUsage(), 0);

    factory.sendBank();
    player.waitFrames();
    EXPECT_EQ(BASE::_resources.r1, startingStock + 10260);
    EXPECT_EQ(factory._stored, 0);
    EXPECT_EQ(factory.PowerUsage(), 15);
    EXPECT_FALSE(showsIcon(factory, "full_icon"));
    EXPECT_THAT(player.texts(), Contains("+10,260"));
    player.savePicture("buildings_collected");
    // The floating number is gone after another 700 ms, so it has to be looked for straight after
    // the answer.
    player.wait(700ms);
    EXPECT_THAT(player.texts(), Not(Contains("+10,260")));
}

TEST_F(Harvesters, AreNotCollectedBelowHalfTheirHitPoints) {
    auto& factory = build<BuildingResource>(MetalFactory);
    // After 360 points of damage the factory may still be collected from; one point more and the
    // second call sends nothing. That leaves one request for the two calls.
    factory.Damage(360);
    factory.sendBank();
    factory.Damage(1);
    factory.sendBank();
    player.waitFrames();
    EXPECT_THAT(operations, SizeIs(1));
}

// ---- Loot ----

TEST_F(OtherKinds, GiveUpTheirShareOfWhatIsLeftWhenTheyFall) {
    // Puts a building down, sets the stock, then deals exactly its remaining hit points, so it
    // falls in one blow. The st of 1001 is there to show which kinds touch the stock and which
    // just their own store.
    const auto stockAfterFall = [](BuildingType type, MetalAndOil before) {
        BuildingBase& building = put({.t = type, .st = 1001});
        BASE::_resources.r1 = before.r1, BASE::_resources.r2 = before.r2;
        building.Damage(building._hp);
        return MetalAndOil{BASE::_resources.r1, BASE::_resources.r2};
    };
    EXPECT_EQ(stockAfterFall(MetalStorage, {1000, 1000}), (MetalAndOil{1000, 1000})) << "not at home";

    GLOBAL::_mode = Mode::WmAttack;
    // A storage gives up a tenth of its own resource, 100 of 1000, and leaves the other alone.
    EXPECT_EQ(stockAfterFall(MetalStorage, {1000, 1000}), (MetalAndOil{900, 1000}));
    EXPECT_EQ(stockAfterFall(OilPump, {1000, 1000}), (MetalAndOil{1000, 1000})) << "it loses its own store";
    EXPECT_FALSE(WMBASE::_destroyed);
    // The centre takes a fifth of both: 200 of the 1000 metal. A fifth of the oil would be
    // 20,000,000, but the loss stops at 10,000,000. Its fall is also what marks the base as
    // destroyed.
    EXPECT_EQ(stockAfterFall(CommandCentre, {1000, 100'000'000}), (MetalAndOil{800, 90'000'000}));
    EXPECT_TRUE(WMBASE::_destroyed);
    // With this tax the storage's share goes from a tenth to 0.15, so 150 of 1000 oil is lost.
    GLOBAL::techTax = 250;
    EXPECT_EQ(stockAfterFall(OilStorage, {1000, 1000}), (MetalAndOil{1000, 850}));
    // The running total of metal is 100 from the storage and 200 from the centre. The fall at
    // home, before the mode changed, added nothing.
    EXPECT_EQ(BASE::_deltaResources.r1, -300);
    EXPECT_EQ(BuildingRules::lootAfterTax(10'000'000, 10), 9'000'000);
}

// ---- Producers ----

TEST_F(Producers, TakeTheNextUnitFromTheQueueAndCountItDown) {
    constexpr int gunner = Units::UNIT_FOOT_SAW;
    const int plain = int(Units::GetProperty(gunner, UnitStat::ProductionTime));
    auto& barracks = put<BuildingProducer>({.t = Barracks, .l = 5, .mq = {{gunner, 3}}});
    barracks.StartProduction();
    EXPECT_EQ(barracks._inProduction, gunner);
    EXPECT_THAT(barracks._monsterQueue, ElementsAre(QueuedUnits{gunner, 2}));
    // Level 5 is four steps of 5% above the first, so a unit takes four fifths of the plain time.
    // The one second less is already gone when StartProduction() returns.
    EXPECT_EQ(barracks._countdownProduce, plain * 4 / 5 - 1);
    // The units still queued are counted at the plain time, without the level's cut.
    EXPECT_EQ(barracks.getRemainingQueueTime(), barracks._countdownProduce + 2 * plain);

    // Six seconds go in one tick, so 4 becomes -2 at the first. The other two ticks leave it
    // there, because the client doesn't finish a unit by itself.
    barracks._countdownProduce = 4;
    GLOBAL::_hatcheryOverdrive = 60;
    GLOBAL::_hatcheryOverdrivePower = 6;
    tick(barracks, 3);
    EXPECT_EQ(barracks._countdownProduce, -2) << "and there it waits for the server";
}

TEST_F(Producers, SendWhatIsFinishedToTheRallyPoint) {
    const Point rally{300, 150};
    auto& barracks = put<BuildingProducer>({.t = Barracks, .rIP = 2, .rCP = 9, .mq = {{2, 1}}, .rally = rally});
    // One unit is in production and one in the queue, and both are reported finished. The third
    // entry has a type that yields no unit. Sending the list twice must not double the units: the
    // ids 30001 and 30002 are already known by then.
    const BuildingProducer::FinishedUnit finished[] = {{2, 30001}, {2, 30002}, {999, 30003}};
    barracks.FinishNow(finished);
    barracks.FinishNow(finished);
    EXPECT_EQ(barracks._inProduction, 0);
    EXPECT_THAT(barracks._monsterQueue, IsEmpty());

    ASSERT_THAT(Units::_units, SizeIs(2));
    // The units walk to the point, so they need time, and they gather around it instead of
    // standing on one spot.
    player.wait(30s);
    for (const auto& unit : Units::_units)
        EXPECT_LT((unit->position() - rally).length(), 70);
}

TEST_F(Producers, LetThePlayerChooseAFreeRallyPoint) {
    auto& barracks = build<BuildingProducer>(Barracks);
    const auto choose = [&] {
        barracks.SetRallyPoint();
        player.wait(1100ms);
    };
    choose();
    // The tap falls on the barracks' own ground at the origin, so the point ends up beside it at
    // {100, -50}. The tap is used up by the choice and doesn't select the building.
    player.tapAt(onScreen(barracks));
    EXPECT_EQ(barracks._rallyPoint, (Point{100, -50}));
    EXPECT_FALSE(GLOBAL::_selectedBuilding);

    choose();
    // A drag of 21 pixels moves the map and is not taken for a choice. The target's place on the
    // screen is worked out after it, since an earlier result would no longer fit.
    player.drag({700, 300}, {721, 300});
    player.tapAt(GMainDisplay::mapToStage({-200, -30}));
    EXPECT_EQ(barracks._rallyPoint, (Point{-200, -30}));
    EXPECT_EQ(onServer(barracks).rally_x(), -200);
    // Two choices and a drag lead to a single request.
    EXPECT_THAT(operations, SizeIs(1));

    // The flag stays for about two seconds: still there after 1900 ms, gone 200 ms later.
    player.wait(1900ms);
    EXPECT_EQ(countOn(GMainDisplay::EFFECTSLAYER_, "rally flag"), 1);
    player.savePicture("buildings_rally");
    player.wait(200ms);
    EXPECT_EQ(countOn(GMainDisplay::EFFECTSLAYER_, "rally flag"), 0);
    // A rally point this close to the airfield's own centre is dropped, and the record goes out
    // without one.
    EXPECT_EQ(put({.t = Airfield, .rally = Point{1, 1}}).Export().rally, std::nullopt);
}

// ---- The others ----

TEST_F(OtherKinds, APlantInOverdriveGivesMoreAndWearsOut) {
    auto& plant = build<Building6>(PowerPlant);
    plant.sendOverdrive();
    player.waitFrames();
    // Half as much again on the 105 of level 1 is 157.5, cut to 157.
    EXPECT_EQ(plant.PowerProduced(), 157);
    EXPECT_TRUE(showsIcon(plant, "icon_halt"));
    player.wait(60s);
    // Wear comes in steps: three in 60 seconds, each costing 2 hit points at this level.
    EXPECT_EQ(plant._hp, 1200 - 3 * 2);

    // The same call switches the overdrive off again. As the plant is worn by then, its repair
    // starts at once.
    plant.sendOverdrive();
    player.waitFrames();
    EXPECT_TRUE(plant._repairing);
    EXPECT_EQ(plant.PowerProduced(), 105);

    // At level 10 a step costs more than the 90 points left. The hit points stop at 0 and the
    // overdrive ends with them, so it isn't exported either.
    auto& spent = put<Building6>({.t = PowerPlant, .X = 200, .l = 10, .hp = 90, .pod = true});
    player.wait(20s);
    EXPECT_EQ(spent._hp, 0);
    EXPECT_FALSE(spent.Export().pod);
    EXPECT_EQ(put<Building6>({.t = PowerPlant, .X = -200, .cB = 60}).PowerProduced(), 0) << "it is still being built";
}

TEST_F(OtherKinds, TheStatChainGivesTheCataloguesValuesWithoutBonuses) {
    using enum BuildingStat;
    // A stat that a kind lacks, a level past its table or an unknown type gives 0, not an error.
    // Level 0 has a value of its own for the turret's damage, and its hit points reach level 11
    // although its damage does not.
    const struct {
        BuildingType type;
        BuildingStat stat;
        int level;
        double value;
    } cases[] = {{GunTurret, Damage, 0, 41}, {GunTurret, Damage, 3, 55},  {GunTurret, Damage, 11, 0},
                 {GunTurret, Hp, 11, 32560}, {MetalFactory, Range, 1, 0}, {Bunker, Damage, 1, 0},
                 {Mortar, Rate, 3, 80},      {Mortar, Splash, 10, 150},   {MeritGunTurret, Damage, 1, 0},
                 {OutpostCentre, Hp, 1, 0},  {BuildingType{47}, Hp, 1, 0}};
    for (const auto& [type, stat, level, value] : cases)
        EXPECT_EQ(Buildings::GetProperty(type, stat, level), value) << numberOf(type) << " at " << level;
}

TEST(BuildingTints, LeanTowardsTheColourOfTheirQuality) {
    // Runs a single sand-coloured pixel through the filter. Sand has more red than blue, so equal
    // values in the grey case show that the filter really took the colour out.
    const auto tinted = [](int quality) {
        Image sand(1, 1, 0x907850);
        Buildings::getColorFilter(quality)->applyTo(sand);
        return sand.color(0, 0);
    };
    const Color grey = tinted(1), green = tinted(2), blue = tinted(3), purple = tinted(4), orange = tinted(5);
    EXPECT_EQ(grey.red(), grey.blue());
    EXPECT_GT(green.green(), std::max(green.red(), green.blue()));
    EXPECT_GT(blue.blue(), std::max(blue.red(), blue.green()));
    EXPECT_LT(purple.green(), std::min(purple.red(), purple.blue()));
    EXPECT_TRUE(orange.red() > orange.green() && orange.green() > orange.blue());
    // Qualities 1 to 5 have a filter; the numbers on either side give none, so callers have to
    // check for null.
    EXPECT_FALSE(Buildings::getColorFilter(0) || Buildings::getColorFilter(6));
}

TEST_F(OtherKinds, SayWhatTheNextLevelBrings) {
    // The rows cover the wording that depends on the level. The first cut in production time
    // stands alone, while a later one also names the total. A wall at its top level falls back to
    // the fully upgraded text, and a kind with nothing to say gives an empty one.
    const struct {
        BuildingType type;
        int level;
        std::string text;
    } cases[] = {
        {MetalFactory, 1, "Raises the output from 2,160 to 2,880 an hour, and holds 3,530 more."},
        {OilStorage, 2, "Oil storage grows by 47,000."},
        {PowerPlant, 1, "Supplies 105 more power."},
        {CommandCentre, 1, "Houses 140 more on the ground and 70 more in the air."},
        {Barracks, 1, "Cuts production time by 5%."},
        {Airfield, 3, "Cuts production time by a further 5%, 15% in all."},
        {Wall, 2, "Raises its strength from 480 to 1,200."},
        {Wall, 3, Locales::Get("fully_upgraded_des")},
        {WeaponCentre, 2, "Raises the number of components that you can fit from 5 to 6."},
        {Mortar, 1,
         "Range rises from 345 to 359.<br/>Firepower rises from 180 to 211.<br/>The blast widens from 105 to 110."},
        {SpareWall, 1, ""},
    };
    for (const auto& [type, level, text] : cases)
        EXPECT_EQ(put({.t = type, .l = level}).Description(), text);
}

TEST_F(OtherKinds, TowersTakeTheValuesAndTheArtOfTheirLevel) {
    auto& mortar = put<Building20>({.t = Mortar, .l = 2});
    // Upgraded() raises the mortar from level 2 to 3 and then takes over that level's values: the
    // range goes past the 359 of level 2 to 374.
    mortar.Upgraded();
    EXPECT_EQ((std::array{mortar._range, mortar._damage, mortar._rate}), (std::array{374, 494, 80}));

    const ImagePtr plain = player.picture();
    mortar.setChangeLevel(1);
    EXPECT_GT(harness::difference(*plain, *player.picture()), 0);

    // The icon marks a tower that has run out: hidden with 5 left, shown at 0.
    auto& prism = put<Building46>({.t = PrismTower, .X = 200, .lightPower = 5});
    EXPECT_FALSE(showsIcon(prism, "lightTowerBullet"));
    prism.setLightPowerNum(0);
    EXPECT_TRUE(showsIcon(prism, "lightTowerBullet"));
}

TEST_F(OtherKinds, AllButTheTownHallCanBeRecycled) {
    // The refusal opens a popup, which must be closed or it would cover the dialogue of the next
    // part.
    GLOBAL::_bTownhall->RecycleB();
    EXPECT_TRUE(GLOBAL::_bTownhall);
    EXPECT_THAT(player.texts(), Contains(Locales::Get("msg_cantrecycleth")));
    player.tap("close_btn");

    // A weak pointer, because confirming destroys the plant and a plain reference would dangle. It
    // is also how the test sees that the plant is gone.
    const Weak plant = &put({.t = PowerPlant, .l = 1});
    plant->Recycle();
    // The plant adds 105 to the 8,400 of the fixture's own, so the dialogue can name both totals
    // before anything happens.
    EXPECT_THAT(player.texts(), Contains("This will lower your power level from 8,505 to 8,400."));
    player.tap("rightBtn");
    EXPECT_FALSE(plant);
    EXPECT_EQ(BASE::_resources.r1, startingStock + 700);
    EXPECT_EQ(BASE::_powerProduction, 8400);
}

TEST_F(OtherKinds, AScrapHeapIsPickedUpOnce) {
    auto& heap = put<BuildingLoot>({.t = ScrapHeap, .X = 30, .Y = 40, .hp = 0, .st = 1200, .f = 4});
    // A heap takes up ground but isn't listed among the base's buildings, so it can't be found by
    // its id. Its request therefore names it by its place. The 0 hit points of the record become
    // 10.
    EXPECT_EQ(BASE::getBuilding(heap._id), nullptr);
    EXPECT_EQ(heap._hp, 10);
    EXPECT_EQ(heap.tooltip(), "Value: 1,200");
    // The second call comes before any answer and must not send a second request.
    heap.PickWorker();
    heap.PickWorker();
    player.waitFrames();
    ASSERT_THAT(operations, SizeIs(1));
    EXPECT_EQ(operations[0].ShortDebugString(), "type: 19 x: 30 y: 40");
    EXPECT_FALSE(isTaken({30, 40}));
}
