/*
 * Sends the operations of a base to the server as a client does, and checks the answers, the
 * pushes and the player's record. Each operation is a line of fields whose type selects what
 * happens, and operate() returns its answer. Tests often set the player's state directly before a
 * request, then let time pass with wait() or pass() so that work, repairs and research move on.
 * Most numbers follow from the starter base, which begins with 2000 metal, 2000 oil and 100
 * credits and can store 10000 of each resource.
 */
#include "server/answers/Operations.h"
#include "battle.pb.h"
#include "harness/Matchers.h"
#include "platform/foundation/Random.h"
#include "server/army/Research.h"
#include "server/prepared/BasePlan.h"
#include "support/StarterBase.h"
#include "support/WithAnswers.h"

using namespace platform;
using server::Refusal;

namespace {

class Operations : public WithAnswers {
protected:
    // This carries the operation out if the server accepts it, so asking twice is not the same as
    // asking once.
    Refusal refusalOf(const std::string& fields) { return Refusal{operate(fields).error()}; }
    // ASSERT_EQ leaves only this helper and not the test that called it, so the steps that follow
    // still run after a refusal.
    void grantOperation(const std::string& fields) { ASSERT_EQ(refusalOf(fields), Refusal::None) << fields; }

    std::tuple<std::int64_t, std::int64_t, std::int64_t> balances() const {
        return {player.metal(), player.oil(), player.credits()};
    }
    void report(const std::string& building) {
        Transport::Send(make<wire::RceBaseBattleModify>("bld { " + building + " }"));
        wait();
    }
    int buyMissing(const std::string& fields) {
        return ask<wire::RsePurchase, wire::RcePurchase>("type: 'BRTOPUP' " + fields).error();
    }
};

constexpr const char* placeStorage = "type: 3 bldType: 3 x: -400 y: -300";

} // namespace

TEST_F(Operations, AConstructionIsPaidWaitedForAndPushed) {
    const auto pushes = listenFor<wire::RseBuildingUpdate>();
    const wire::RseBuildingModify answer = operate(placeStorage);
    // The storage costs 180 of each resource, which leaves 1820 of 2000. The last two values are
    // the caps, which do not rise before the building stands.
    EXPECT_THAT(answer.resources(), ElementsAre("1820", "1820", "0", "0", "10000", "10000"));
    EXPECT_EQ(answer.credit(), "100");
    EXPECT_EQ(answer.building().id(), FirstNew);
    EXPECT_EQ(answer.building().cb(), 50);

    // The work takes 50 seconds. It must not be finished after 48, and must be after 51.
    wait(48s);
    EXPECT_THAT(*pushes, IsEmpty());
    wait(3s);
    ASSERT_THAT(*pushes, SizeIs(1));
    EXPECT_EQ(pushes->front().building().l(), 1);
    // In whole numbers this is 12 + 72.
    EXPECT_EQ(pushes->front().basepoints(), "84"); // 50 / 4 + 360 / 5
    EXPECT_EQ(server::storageCaps(player).metal, 34000);
}

TEST_F(Operations, ThoseThatTheServerRefusesOnPurposeChangeNothing) {
    server.mischief.refusal = 9;
    const auto before = balances();
    // Such a refusal carries only the type and the error, without the totals that an ordinary one
    // has.
    EXPECT_EQ(operate(placeStorage).ShortDebugString(), "type: 3 error: 9");
    EXPECT_EQ(balances(), before);
    server.mischief = {};
    // The same request now succeeds, so the refused one has left neither costs nor a building on
    // its place.
    grantOperation(placeStorage);
}

TEST_F(Operations, ARefusalCarriesTheTotalsAndChangesNothing) {
    // Each request has one reason to fail. The largest and smallest 32-bit numbers as a position
    // must end as NoRoom and not overflow when the size of the building is added. Negative and
    // zero prices are wrong prices and not gifts.
    const std::pair<const char*, Refusal> cases[] = {
        {"type: 25", Refusal::UnknownCode},
        {"type: 5", Refusal::NoSuchThing},
        {"type: 5 id: -7", Refusal::NoSuchThing},
        {"type: 3 bldType: 99 x: -400 y: -300", Refusal::NoSuchThing},
        {"type: 3 bldType: 14 x: -400 y: -300", Refusal::NoSuchThing},
        {"type: 3 bldType: 44 x: -400 y: -300", Refusal::NoResources}, // it costs exploit
        {"type: 31 bldType: 44 x: -400 y: -300 credit: 5", Refusal::NotPermitted},
        {"type: 3 bldType: 6 x: -400 y: -300", Refusal::NotPermitted}, // one power plant for this centre
        {"type: 3 bldType: 31 x: -400 y: -300", Refusal::NotPermitted},
        {"type: 3 bldType: 3 x: -100 y: 0", Refusal::NoRoom},
        {"type: 3 bldType: 3 x: 470 y: 0", Refusal::NoRoom},
        {"type: 3 bldType: 3 x: 2147483647 y: -2147483648", Refusal::NoRoom},
        {"type: 3 bldType: 26 x: -400 y: -300", Refusal::NoResources},
        {"type: 31 bldType: 3 x: -400 y: -300 credit: 0", Refusal::WrongPrice},
        {"type: 32 id: 1 credit: -10", Refusal::WrongPrice},
        {"type: 5 id: 0", Refusal::NoResources},
        {"type: 5 id: 5", Refusal::NotPermitted},
        {"type: 4 id: 1", Refusal::NotNow},
        {"type: 6 id: 1", Refusal::NotNow},
        {"type: 34 id: 1", Refusal::NotNow},
        {"type: 35 id: 1", Refusal::NotNow},
        {"type: 38 id: 1", Refusal::NotNow},
        {"type: 39 credit: 5", Refusal::NotNow},
        {"type: 12 id: 0", Refusal::NotPermitted},
        {"type: 11 id: 1", Refusal::NotPermitted},
        {"type: 14 id: 1 x: 50 y: -100", Refusal::NoRoom},
        {"type: 15 id: 1 x: 0 y: 0", Refusal::NotPermitted},
        {"type: 15 id: 4 x: 90000 y: 0", Refusal::NoRoom},
        {"type: 7 id: 4 armyType: 2", Refusal::NoSuchThing},
        {"type: 36 id: 4 armyType: 2", Refusal::NotNow},
        {"type: 18 loot { X: 400 Y: 300 st: 99999 }", Refusal::NotPermitted},
        {"type: 19 x: 400 y: 300", Refusal::NoSuchThing},
    };
    player.mutable_career()->set_rank(8); // which allows a decoy gun turret
    // Taken after the rank is set. Comparing the whole record as text also finds changes in fields
    // that no case mentions.
    const std::string before = player.DebugString();
    for (const auto& [fields, refusal] : cases) {
        const wire::RseBuildingModify answer = operate(fields);
        EXPECT_EQ(Refusal{answer.error()}, refusal) << fields;
        EXPECT_THAT(answer.resources(), SizeIs(6)) << fields;
        EXPECT_TRUE(answer.has_credit() && answer.has_basepoints()) << fields;
        // Stops at the first change, since the cases after it would start from a different player.
        ASSERT_EQ(player.DebugString(), before) << fields;
    }
}

TEST_F(Operations, OneWorkerDoesOneJobAndWallsNeedNone) {
    grantOperation(placeStorage);
    EXPECT_EQ(refusalOf("type: 5 id: 1"), Refusal::WorkerBusy);
    grantOperation("type: 3 bldType: 17 x: 400 y: 300");
    // Paid for with credits, the upgrade is finished at once and needs no worker, although the
    // storage still occupies him.
    grantOperation("type: 32 id: 1 credit: 10"); // 700 oil, and a time that is free
    EXPECT_EQ(building(Factory).level(), 2);
    // Neither the wall nor the bought upgrade has brought points, and the storage is not finished
    // yet.
    EXPECT_EQ(player.points(), 0);

    grantOperation("type: 4 id: 26");
    EXPECT_EQ(balances(), std::tuple(1200, 1360, 90));
    // Cancelling has freed both the worker and the place. The storage was 26 and the wall 27, and
    // the new one gets 28, as ids are not used again.
    EXPECT_EQ(operate(placeStorage).building().id(), FirstNew + 2);
}

TEST_F(Operations, ACancelledUpgradeGivesBackWhatTheStoragesHold) {
    player.set_oil(2400);
    grantOperation("type: 5 id: 3");
    // The upgrade costs 1900 metal and 2400 oil.
    EXPECT_EQ(balances(), std::tuple(100, 0, 100));
    EXPECT_EQ(refusalOf("type: 5 id: 3"), Refusal::NotPermitted);

    player.set_metal(9000);
    grantOperation("type: 6 id: 3");
    // 9000 + 1900 would be 10900, but the storage holds 10000 and the rest is lost. The oil fits
    // in full.
    EXPECT_EQ(balances(), std::tuple(10000, 2400, 100));
    // The cancelled work must not finish later by itself.
    pass(1h);
    EXPECT_EQ(building(Plant).level(), 1);
}

TEST_F(Operations, ASpeedUpAllowsForTheMomentsUnderWayAndNoMore) {
    building(Centre).set_work_left(305);
    EXPECT_EQ(refusalOf("type: 35 id: 0 time: 305 credit: 50"), Refusal::WrongPrice);
    // The client may believe that 300 seconds are left when it is still 305, and 300 seconds are
    // free. The small difference is accepted.
    grantOperation("type: 35 id: 0 time: 300 credit: 0");
    EXPECT_EQ(refusalOf("type: 35 id: 0 time: 300 credit: 0"), Refusal::NotNow);
    EXPECT_EQ(building(Centre).level(), 2);

    building(Centre).set_work_left(7200);
    // Here 7200 seconds are left, so the free 300 that the request claims are far off the mark.
    EXPECT_EQ(refusalOf("type: 35 id: 0 time: 300 credit: 0"), Refusal::WrongPrice);
    // One credit less than the price of 25.
    player.set_credits(24);
    EXPECT_EQ(refusalOf("type: 35 id: 0 time: 7200 credit: 25"), Refusal::NoCredits);
    player.set_credits(25);
    grantOperation("type: 35 id: 0 time: 7200 credit: 25");
    EXPECT_EQ(player.credits(), 0);
}

TEST_F(Operations, CollectingLeavesWhatHasNoRoom) {
    player.set_metal(9000);
    const wire::RseBuildingModify answer = operate("type: 12 id: 1");
    // Only 1000 fit below the cap of 10000, and the other 500 stay in the building.
    EXPECT_EQ(answer.resources(0), "10000");
    EXPECT_EQ(answer.building().st(), 500);
    EXPECT_EQ(answer.basepoints(), "20");

    // 359 is just too damaged to collect from, while 360 is enough.
    building(Pump).set_health(359);
    EXPECT_EQ(refusalOf("type: 12 id: 2"), Refusal::NotNow);
    building(Pump).set_health(360);
    // Names no building and collects from all that can give something.
    grantOperation("type: 13");
    EXPECT_EQ(player.oil(), 3500);
}

TEST_F(Operations, MissingResourcesAreSoldAtTheirPriceAndWithinTheCaps) {
    EXPECT_NE(buyMissing("r1: 1000 credit: '5'"), 0);
    // The sum is 1000, which would match the price of 10, but a negative amount would turn the
    // purchase into an exchange.
    EXPECT_NE(buyMissing("r1: 9000 r2: -8000 credit: '10'"), 0);
    // 10000 on top of the 2000 in store would exceed the cap.
    EXPECT_NE(buyMissing("r1: 10000 credit: '15'"), 0);
    // Priced by the sum: 600 + 400 cost 10 credits.
    EXPECT_EQ(buyMissing("r1: 600 r2: 400 credit: '10'"), 0);
    EXPECT_EQ(balances(), std::tuple(2600, 2400, 90));
}

TEST_F(Operations, ARowOfWallsMaySlideAlongItself) {
    // The walls are moved one request at a time, 20 apart. A row that shifts along itself can pass
    // through moments in which two walls share a place, and these must be allowed.
    grantOperation("type: 14 id: 6 x: 340 y: -120");
    grantOperation("type: 14 id: 7 x: 340 y: -100");
    grantOperation("type: 14 id: 19 x: 340 y: -80");
    grantOperation("type: 14 id: 1 x: 175 y: -105");
    EXPECT_EQ(building(Factory).x(), 175);
}

TEST_F(Operations, RepairsComeWithTheReportAndCanBeBought) {
    building(Factory).set_stored(50);
    report("id: 1 t: 1 l: 1 hp: 0 rE: 1");
    EXPECT_EQ(building(Factory).stored(), 0) << "what falls is empty";
    report("id: 2 t: 2 l: 7 hp: 0");
    EXPECT_FALSE(building(Pump).has_health()) << "a record of another level counts for nothing";
    wait(10s);
    EXPECT_EQ(building(Factory).health(), 240); // 720 in 30 seconds
    grantOperation("type: 38 id: 1 time: 20 credit: 0");
    // Full health is recorded by leaving the field out, which is why has_health() is false here
    // and not the health at its maximum.
    EXPECT_FALSE(building(Factory).has_health() || building(Factory).is_repairing());

    building(Centre).set_level(5);
    building(Centre).set_health(0);
    // The time is right, but 598 seconds cost 5 credits.
    EXPECT_EQ(refusalOf("type: 39 time: 598 credit: 0"), Refusal::WrongPrice);
    grantOperation("type: 39 time: 598 credit: 5");
    EXPECT_EQ(server::healthOf(player, building(Centre)), 128100);
    EXPECT_EQ(player.credits(), 95);
}

TEST_F(Operations, OverdriveWearsThePlantDownUntilItIsStopped) {
    // The same operation switches overdrive on and off.
    EXPECT_TRUE(operate("type: 11 id: 3").building().pod());
    wait(200s);
    EXPECT_EQ(building(Plant).health(), 1180);
    // Stopping starts the repair of what was worn off, which takes no more than two seconds here.
    EXPECT_FALSE(operate("type: 11 id: 3").building().pod());
    EXPECT_EQ(server::productivityOf(player), 25) << "it gives no power while it is repaired";
    wait(2s);
    EXPECT_FALSE(building(Plant).has_health());

    grantOperation("type: 11 id: 3");
    // Long enough to wear the plant out: health stops at 0 and overdrive ends by itself.
    pass(4h);
    EXPECT_EQ(building(Plant).health(), 0);
    EXPECT_FALSE(building(Plant).is_overdriven());
}

TEST_F(Operations, ResearchRunsOneAtATimeAndRestsInADamagedBuilding) {
    server::addBuilding(player, BuildingType::Academy, {-400, -300}, 10);
    player.set_metal(1'000'000);
    player.set_oil(1'000'000);
    const auto pushes = listenFor<wire::RseBuildingUpdate>();
    EXPECT_EQ(refusalOf("type: 7 id: 26 armyType: 10"), Refusal::NoSuchThing) << "a vehicle";
    grantOperation("type: 7 id: 26 armyType: 2");
    EXPECT_LT(player.metal() + player.oil(), 2'000'000);
    EXPECT_EQ(refusalOf("type: 7 id: 26 armyType: 3"), Refusal::NotNow);

    // The research has been started, but a whole day passes without progress while the building is
    // damaged. Once the damage is cleared, the next day completes it.
    building(FirstNew).set_health(1);
    pass(24h);
    EXPECT_EQ(server::researchLevel(player, 2), 1);
    building(FirstNew).clear_health();
    pass(24h);
    EXPECT_EQ(server::researchLevel(player, 2), 2);
    // A single push shows that nothing was announced during the first day.
    ASSERT_THAT(*pushes, SizeIs(1));
    EXPECT_EQ(pushes->front().type(), 3);
    EXPECT_EQ(pushes->front().academy(0).t(), 2);
    EXPECT_EQ(refusalOf("type: 36 id: 26 armyType: 2"), Refusal::NotNow);
}

TEST_F(Operations, AScrapHeapTurnsUpEachDayAndIsPickedUpOnce) {
    pass(24h);
    // A copy and not a reference, because picking the heap up removes it from the base.
    const server::Building heap = building(FirstNew);
    const std::string pickUp = "type: 19 x: " + std::to_string(heap.x()) + " y: " + std::to_string(heap.y());
    // With full storages the 200 metal of the heap go above the cap of 10000, unlike what is
    // collected from a building.
    player.set_metal(server::storageCaps(player).metal);
    grantOperation(pickUp);
    EXPECT_EQ(player.metal(), 10'200) << "it would be lost else";
    EXPECT_EQ(refusalOf(pickUp), Refusal::NoSuchThing);
}

TEST_F(Operations, AScrapHeapIsHiddenByNoBuildingBeforeIt) {
    const auto isHeap = [](const server::Building& each) { return server::typeOf(each) == BuildingType::ScrapHeap; };
    auto& buildings = *player.mutable_base()->mutable_buildings();
    for (int day = 0; day < 40; ++day) {
        pass(24h);
        const auto heap = std::ranges::find_if(buildings, isHeap);
        ASSERT_NE(heap, buildings.end());
        for (const server::Building& other : buildings) {
            // The footprint is relative to the building, so it has to be moved to the building's
            // position before points are tested against it.
            const Rect ground = server::propsOf(other).ground.footprint.moved({double(other.x()), double(other.y())});
            // Tests six points, 45 to 95 along both axes from the heap. None may lie on the ground
            // of a building, where it would stand in front of the heap.
            for (double nearer = 45; nearer < 100; nearer += 10)
                EXPECT_FALSE(ground.contains({heap->x() + nearer, heap->y() + nearer})) << "building " << other.id();
        }
        // Cleared away so that the next search finds the heap of the new day and not this one.
        buildings.erase(heap);
    }
}

TEST_F(Operations, NoRequestLeavesABaseThatCouldNotHaveBeenBuilt) {
    // Enough credits that requests with a price are not refused merely for want of them.
    player.set_credits(5000);
    // A fixed seed, so a failure can be repeated.
    Random chance(7);
    // Both ends are included, so any(-1, 12) draws from 14 numbers.
    const auto any = [&](int least, int most) { return std::to_string(least + chance.below(most - least + 1)); };
    int accepted = 0;
    for (int n = 0; n < 1500; ++n) {
        // Walls are left where they stand, since one may be moved onto another.
        const std::string id = chance.below(2) ? any(-1, WarRoom) : any(FirstNew, FirstNew + 12);
        // The ranges reach beyond the valid values on purpose, for instance -1, so that refusals
        // are mixed with successes.
        const std::string type = any(-1, 47);
        if (type == "17")
            continue;
        accepted += refusalOf("type: " + any(0, 41) + " id: " + id + " bldType: " + type + " armyType: " + any(-1, 12) +
                              " x: " + any(-600, 600) + " y: " + any(-500, 500) + " time: " + any(-5, 900) +
                              " credit: " + std::to_string(5 * chance.below(5) - 5)) == Refusal::None;
        // Lets work finish between the requests, so that later ones meet buildings of other levels
        // and a free worker.
        if (n % 50 == 0)
            pass(1h);
        ASSERT_GE(std::min({player.metal(), player.oil(), player.credits()}), 0);
    }
    // If nearly all requests were refused, the check of the base below would prove little.
    EXPECT_GT(accepted, 50);
    EXPECT_THAT(server::faultsOfBase(player), IsEmpty());
}
