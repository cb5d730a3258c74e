/*
 * Checks how quest counters rise, when a mission becomes Completed and what collecting its reward
 * changes. The fixture loads a base with known counters, addMission puts a mission into
 * QUESTS::_quests, and QUESTS::Check compares its rules with the state of the base. collect then
 * sets the server's answer and sends the request, as that answer decides the state and the reward.
 */
#include "base/QUESTS.h"
#include "base/WithBase.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"

using namespace platform;
using enum MissionState;

namespace {

class Quests : public WithBase {
protected:
    Quests() {
        enterHome(centre + std::string(R"(resCur: "10" resCur: "20" points: 700 attackcnt: 6
            buildingdata { id: 1 t: 21 l: 3 X: 200 Y: 0 } buildingdata { id: 2 t: 21 l: 4 X: 200 Y: 100 }
            buildingdata { id: 3 t: 21 l: 3 X: 200 Y: 200 cB: 900 } academy { type: "u4" l: 2 }
            quests { g { b14lvl: 5 AttackEnemy: 99 ResLoot: 250 } c: "Q1:2" })"));
        QUESTS::_quests.clear();
        // Missions completed by the load itself go, so that each test begins with its own. Q1,
        // sent as "Q1:2", is Collected and stays.
        std::erase_if(QUESTS::_completed, [](const auto& entry) { return entry.second == Completed; });
    }

    static void addMission(int id, const std::string& rules = "{}") {
        QUESTS::_quests[missionKey(id)] = {.id = id, .rules = Json::parse(rules), .rewardRes = {120, 30}};
        // The mission added last sets the highest index, so ids have to be added in rising order.
        QUESTS::maxQuestIndex = id;
    }

    void collect(const std::string& key, const std::string& answer) {
        server.answers().set<wire::RceQuest>([answer](server::Session& line, const wire::RceQuest& request) {
            line.send(make<wire::RseQuest>("type: '" + request.type() + "' " + answer));
        });
        CommunicateWatcher::requestQuest(key, [] {});
        player.wait({});
    }
};

} // namespace

TEST_F(Quests, CountersOnlyRiseAndOnlyOnTheirOwnSide) {
    QUESTS::Check("b14lvl", 2);
    // Ignored in Build mode, just as blvl is in Attack mode below. _attack_enemy goes from
    // attackcnt 6 to 7, not up from the 99 in the quest record.
    QUESTS::Check("_resLoot", 900);
    QUESTS::Increment("built5");
    GLOBAL::_mode = Mode::Attack;
    QUESTS::Check("blvl", 9);
    QUESTS::Increment("_attack_enemy");
    EXPECT_THAT(QUESTS::_global,
                testing::IsSupersetOf(
                    QuestCounters{{"b14lvl", 5}, {"_resLoot", 250}, {"built5", 1}, {"blvl", 4}, {"_attack_enemy", 7}}));
}

TEST_F(Quests, AMissionIsCompletedWhenAllItsRulesHold) {
    // The academy entry u4 at level 2 meets [4, 2] but not [4, 3]. Three buildings of type 21 have
    // level 3 or more, but the one with cB set does not count, which leaves two.
    const std::pair<const char*, MissionState> cases[] = {
        {R"({})", Completed},
        {R"({"getBaseBack": 1})", Completed},
        {R"({"b14lvl": 5, "_resLoot": 250})", Completed},
        {R"({"b14lvl": 5, "wallcount": 1})", Open},
        {R"({"UNIT": [4, 2]})", Completed},
        {R"({"UNIT": [4, 3]})", Open},
        {R"({"UNIT": [26, 0]})", Open},
        {R"({"buildingCheck": [{"type": 21, "level": 3, "count": 2}]})", Completed},
        {R"({"buildingCheck": [{"type": 21, "level": 3, "count": 3}]})", Open},
    };
    for (int id = 1; const auto& [rules, state] : cases) {
        addMission(++id, rules);
        QUESTS::Check();
        EXPECT_EQ(QUESTS::stateOf(missionKey(id)), state) << rules;
    }
}

TEST_F(Quests, TheFirstThreeThatAreNotCollectedShow) {
    for (const int id : {1, 2, 4, 5, 6})
        addMission(id, R"({"doodad": 1})");
    QUESTS::updateMissionData();
    EXPECT_THAT(GLOBAL::missionNumArr, testing::ElementsAre(2, 4, 5));
    EXPECT_FALSE(QUESTS::checkMissionComp());

    GLOBAL::_catchup = true;
    // The counter itself rises during the catch-up, so a plain Check afterwards is enough to
    // complete the missions.
    QUESTS::Check("doodad", 1);
    EXPECT_FALSE(QUESTS::checkMissionComp()) << "nothing is completed during a catch-up";
    GLOBAL::_catchup = false;
    QUESTS::Check();
    EXPECT_TRUE(QUESTS::checkMissionComp());
    EXPECT_EQ(QUESTS::stateOf("Q1"), Collected);
}

TEST_F(Quests, CollectingTakesTheServersWord) {
    for (const int id : {2, 3, 4, 5})
        addMission(id);
    QUESTS::Check();

    // Error 2 leaves the mission to be collected later; error 1 marks it Collected. Neither pays
    // the 999.
    collect("Q2", "error: 2 r1: '999'");
    EXPECT_EQ(QUESTS::stateOf("Q2"), Completed);
    collect("Q2", "error: 1 r1: '999'");
    EXPECT_EQ(QUESTS::stateOf("Q2"), Collected);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_basePoints), std::tuple(10, 700));

    // The answer holds new totals, not gains: r1 goes from 10 to 130, and r2, which is absent,
    // stays at 20.
    collect("Q3", "r1: '130' basepoints: '800'");
    EXPECT_EQ(QUESTS::stateOf("Q3"), Collected);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_resources.r2, BASE::_basePoints), std::tuple(130, 20, 800));
    EXPECT_TRUE(BASE::isSaveDue());

    collect("Q4", "");
    // Without basepoints in the answer the client adds 3 points itself.
    EXPECT_EQ(BASE::_basePoints, 803);

    TUTORIAL::_completed = false;
    // Before the tutorial is completed the basepoints sent are passed over and 3 are added
    // instead: 803 becomes 806.
    collect("Q5", "r2: '50' basepoints: '9000'");
    EXPECT_EQ(std::tie(BASE::_resources.r2, BASE::_basePoints), std::tuple(50, 806));
    EXPECT_FALSE(QUESTS::CollectB("Q4"));
    EXPECT_EQ(BASE::_basePoints, 806);
}
