// What the server makes of requests that no window would send, and of the turn of the day.

#include "harness/Matchers.h"
#include "server/Time.h"
#include "server/weapons/Arsenal.h"
#include "support/WithAnswers.h"
#include "weapons.pb.h"

using namespace std::chrono_literals;

namespace {

// Sends requests written as text fields and reads the answers, so that a test can ask for things
// that no button offers. Each test first brings the player into a known state, then runs a table
// of refusals with their codes, and at the end checks that the player's record has not changed.
class WeaponAnswers : public WithAnswers {
protected:
    // Puts the centre into the player's base directly, without a request. Tests that call it late
    // first check the refusal without a centre.
    void buildCentre() { server::addBuilding(player, BuildingType::WeaponCentre, {300, 300}, 1); }
    wire::RseWPCExplore explore(const std::string& fields) {
        return ask<wire::RseWPCExplore, wire::RceWPCExplore>(fields);
    }
    wire::RseWPCComOpt handle(const std::string& fields) { return ask<wire::RseWPCComOpt, wire::RceWPCComOpt>(fields); }
    // Asks the server instead of reading the record, so the counts are those that a player would
    // see on opening the centre today.
    auto totals() {
        const auto answer = ask<wire::RseWPCBaseOpen, wire::RceWPCBaseOpen>();
        return std::pair(answer.todayexploretimes(), answer.yesterdayexploretimes());
    }
};

TEST_F(WeaponAnswers, AnExplorationIsRefusedWholeOrPaidAndCounted) {
    EXPECT_EQ(explore("sceneID: 10001").ret(), 6);
    buildCentre();
    // Ten explorations cost 90 credits, so an offer of 1 does not match the price, and 400 for
    // fifty is more than the player's 100.
    const std::pair<const char*, int> refused[] = {
        {"sceneID: 4", 3},
        {"sceneID: 10002", 1},
        {"sceneID: 10001 expType: 1", 3},
        {"sceneID: 10002 expType: 1 exploreCnt: -1 credit: 10", 3},
        {"sceneID: 10002 expType: 1 exploreCnt: 10 credit: 1", 5},
        {"sceneID: 10002 expType: 1 exploreCnt: 1 useItemID: 10021 useItemCnt: 1", 5},
        {"sceneID: 10002 expType: 1 exploreCnt: 50 credit: 400", 4},
    };
    for (const auto& [fields, code] : refused)
        EXPECT_EQ(explore(fields).ret(), code) << fields;
    EXPECT_THAT(std::pair(player.credits(), player.arsenal().weapons_size()), Pair(100, 0));

    const wire::RseWPCExplore answer = explore("sceneID: 10002 expType: 1 exploreCnt: 10 credit: 90");
    // Of the 100 credits 90 are paid, so the count starts at 10. An id found in the drop table is
    // a bundle that adds its credits; any other is a weapon. Together they must explain all ten
    // finds.
    int weapons = 0, credits = 10;
    for (const int id : answer.itemid()) {
        const WeaponDropData* bundle = server::weaponTables().getDropDataById(id);
        bundle ? credits += bundle->credit : ++weapons;
    }
    EXPECT_THAT(std::tuple(answer.itemid_size(), player.arsenal().weapons_size(), player.credits()),
                FieldsAre(10, weapons, credits));

    // The clock moves on a day after each look: the ten are today's, then yesterday's, then gone.
    for (const auto& [today, yesterday] : {std::pair(10, 0), {0, 10}, {0, 0}}) {
        EXPECT_THAT(totals(), Pair(today, yesterday));
        platform::Clock::setDate(platform::Clock::date() + 24h);
    }
    // With 450 more weapons in the arsenal, the scene that was open to the player is refused too.
    server::grant(session(), {.finds = {{1011, 450}}});
    EXPECT_EQ(explore("sceneID: 10001").ret(), 2);
}

TEST_F(WeaponAnswers, AnOperationThatBreaksARuleChangesNothing) {
    server::grant(session(), {.finds = {{1011, 3}, {1013, 1}, {3011, 1}}}); // their ids are 1 to 5
    EXPECT_EQ(handle("type: 1 baseType: 2 comID: 1").ret(), 2);
    buildCentre();
    // These two requests prepare the refusals below: weapon 1 is now in use, 3 is locked, and 2 is
    // free.
    EXPECT_EQ(handle("type: 1 baseType: 2 comID: 1").ret(), 0);
    EXPECT_EQ(handle("type: 3 comID: 3").retcom().lock(), 1);

    const std::string before = player.arsenal().DebugString();
    // The four of type 5 offer weapon 2 as material first itself, then the one in use, the locked
    // one and one of another kind. Weapon 9 does not exist.
    const std::pair<const char*, int> refused[] = {
        {"type: 77 comID: 2", 1},
        {"type: 1 baseType: 2 comID: 9", 1},
        {"type: 1 baseType: 3 comID: 5", 1},
        {"type: 1 baseType: 3 comID: 1", 1},
        {"type: 1 baseType: 9 comID: 2", 3},
        {"type: 1 baseType: 2 comID: 4", 5},
        {"type: 2 baseType: 3 comID: 1", 1},
        {"type: 5 comID: 2 fittingsID: 2", 1},
        {"type: 5 comID: 2 fittingsID: 1", 1},
        {"type: 5 comID: 2 fittingsID: 3", 1},
        {"type: 5 comID: 2 fittingsID: 4", 6},
        {"type: 6 comID: 2", 7},
    };
    for (const auto& [fields, code] : refused)
        EXPECT_EQ(handle(fields).ret(), code) << fields;
    // Comparing the whole record as text also catches a change in a field that no single check
    // names.
    EXPECT_EQ(player.arsenal().DebugString(), before);

    // Level 10 takes 70 of its like, and no more are used up.
    server::grant(session(), {.finds = {{1011, 80}}});
    EXPECT_EQ(handle("type: 6 comID: 2").retcom().level(), 10);
    // The weapon itself is one of the 70, so 69 of the 5 + 80 are used up and 16 remain.
    EXPECT_EQ(player.arsenal().weapons_size(), 85 - 69);
    EXPECT_EQ(handle("type: 6 comID: 2").ret(), 4);
}

TEST_F(WeaponAnswers, ATechNeedsItsRankItsResearchAndItsPrice) {
    (*player.mutable_arsenal()->mutable_tech_levels())[201] = 10;
    player.mutable_career()->set_rank(3);
    player.set_credits(0);
    // The price comes from the server's own table, so the request that offers it can fail only
    // because the player has no credits.
    const std::string fair = std::to_string(server::findTech(101)->creditsFor(1));
    const std::pair<std::string, int> refused[] = {
        {"type: 2 subtype: 101", 1},
        {"type: 1 subtype: 9", 1},
        {"type: 1 subtype: 201", 2},
        {"type: 1 subtype: 104", 3},
        {"type: 1 subtype: 103", 4},
        {"type: 1 subtype: 101", 5},
        {"type: 1 subtype: 101 credit: " + fair, 6},
        {"type: 1 subtype: 101 credit: -5", 7},
    };
    // The extra brackets are needed because the macro would otherwise split its argument at the
    // comma between the template types.
    for (const auto& [fields, code] : refused)
        EXPECT_EQ((ask<wire::RseObjLevelUp, wire::RceObjLevelUp>(fields).err()), code) << fields;
    // Only the level set at the start is there; a refused request must not leave an entry for its
    // tech.
    EXPECT_EQ(player.arsenal().tech_levels_size(), 1);
}

TEST_F(WeaponAnswers, OnlyTheDayBeforeCountsAsYesterday) {
    for (const auto& [daysAgo, yesterdays] : {std::pair{1, 5}, {2, 0}}) {
        // Both fields are written in each round, so no round depends on what the request before
        // has left. Finds from one day ago count as yesterday's, those from two days ago not at
        // all.
        player.mutable_arsenal()->set_explored_on(server::dayOf(server::unixTime()) - daysAgo);
        player.mutable_arsenal()->set_explored_that_day(5);
        EXPECT_EQ(totals(), std::pair(0, yesterdays));
    }
}

} // namespace
