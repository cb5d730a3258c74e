/*
 * Checks missions, daily targets and awards for time online from both sides: the first tests tap
 * through the windows of a player on his own base, the later ones send requests to the server and
 * read its answers. Conditions are often written straight into the server's record instead of
 * being played for; the window or the base has to be opened after that, or the client still shows
 * the old state. The day of the targets follows from the account's creation date, so moving that
 * back makes a day overdue. The last tests deal with the targets' configuration.
 */
#include "base/QUESTS.h"
#include "base/yard/Switching.h"
#include "battle/units/Units.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/activities/OnlineAward.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/tutorial/QuestData.h"
#include "features/tutorial/rules/TargetDay.h"
#include "net/PendingRequests.h"
#include "platform/display/Button.h"
#include "platform/foundation/Strings.h"
#include "server/store/Bag.h"
#include "server/tutorial/Targets.h"
#include "tests/support/WithAnswers.h"
#include "tests/tutorial/Beginner.h"
#include "ui/Layers.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

#include <pugixml.hpp>

using namespace platform;

namespace {

/// A player on the own base, with the tutorial behind him.
class Tasks : public WithGame {
protected:
    Tasks() {
        enterBase();
        // Windows that open on entering would lie over the buttons that the tests tap.
        WindowManager::getInstance().clear();
    }

    static std::string tips() { return join(harness::textsIn(*GLOBAL::_layerTip), "|"); }
    static std::string message() {
        return join(harness::textsIn(*GLOBAL::_layerTop), "|") + join(harness::textsIn(*GLOBAL::_layerMessages), "|");
    }

    std::vector<std::string> missionsListed() {
        std::vector<std::string> keys;
        for (const DisplayObjectPtr& row : player.get<Sprite>("missionWindow.list").children())
            keys.push_back(row->name());
        return keys;
    }

    void tapAndWait(std::string_view path, Duration time = 300ms) {
        player.tap(path);
        player.wait(time);
    }

    // One more day of service makes day 1 overdue, and what is missing can then be bought. The
    // credits go into the record and the client's copy alike, since the client was loaded before
    // and the server charges by its own.
    void openOverdueDay(int credits) {
        record().set_created(record().created() - 24 * 3600);
        record().set_credits(BASE::_credits = credits);
        tapAndWait("freshBtn");
        tapAndWait("day1");
    }

    void closeMessage() {
        player.wait(1s);
        player.tap("messageWindow.close_btn");
    }
};

TEST_F(Tasks, MissionsAreCollectedOneAfterTheOther) {
    using enum MissionState;
    // The client's own table is filled in by hand. Q1 is collected and Q3 removed, so Q2, Q4 and
    // Q5 take the three rows, and Q6 waits although it is done.
    QUESTS::_completed = {{"Q1", Collected}, {"Q2", Completed}, {"Q6", Completed}};
    QUESTS::_quests.erase("Q3");
    QUESTS::_quests.at("Q4").rewardRes = {0, 99'999, 0, 100'500, 0};
    tapAndWait("missionBtn");
    EXPECT_THAT(missionsListed(), ElementsAre("Q2", "Q4", "Q5"));
    EXPECT_FALSE(player.get<Button>("Q4.collectBtn").enabled());
    EXPECT_EQ(textOf("Q4.reward0.amount"), "99,999");
    EXPECT_EQ(textOf("Q4.reward1.amount"), "100.5K");
    EXPECT_FALSE(player.sees("Q4.reward2"));

    tapAndWait("Q2.collectBtn");
    EXPECT_THAT(tips(), HasSubstr("Metal +1,500  Oil +1,500  Merit +20  Reputation +20"));
    player.press(Key::Back);
    EXPECT_FALSE(player.sees("rightBtn")) << "while the rows move, nobody is asked whether to leave";
    player.wait(2s);
    EXPECT_THAT(missionsListed(), ElementsAre("Q4", "Q5", "Q6"));
    EXPECT_EQ(player.get("Q4").y(), 0);
    EXPECT_EQ(BASE::_resources.r1, 3500);
    EXPECT_EQ(record().exploit(), 20);

    TextTipManager::getInstance().kill();
    // The server refuses Q6, yet the list moves on to Q7; opening the window again shows Q6 once
    // more, as it was not collected.
    server.answers().set<wire::RceQuest>(
        [](server::Session& line, const auto&) { line.send(make<wire::RseQuest>("type: 'Q6' error: 2")); });
    tapAndWait("Q6.collectBtn");
    EXPECT_EQ(tips(), "");
    player.wait(2s);
    EXPECT_THAT(missionsListed(), ElementsAre("Q4", "Q5", "Q7"));
    tapAndWait("exit_bt");
    tapAndWait("missionBtn");
    EXPECT_THAT(missionsListed(), ElementsAre("Q4", "Q5", "Q6"));

    server.mischief.ignored.insert(wire::RceQuest::descriptor());
    tapAndWait("Q6.collectBtn", 2s);
    EXPECT_THAT(missionsListed(), ElementsAre("Q4", "Q5", "Q7"));
    player.wait(25s);
    EXPECT_FALSE(player.sees("missionWindow")) << "it would show what the server may have granted";
}

TEST_F(Tasks, TheFingerPointsAtTheFirstOfTheMissionsThatAreDone) {
    using enum MissionState;
    TUTORIAL::_completed = false;
    QUESTS::_completed = {{"Q1", Completed}, {"Q2", Completed}};
    WindowManager::getInstance().openWindow(WindowManager::MissionWindow);
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), player.find("Q1.collectBtn"));
}

TEST_F(Tasks, EveryMissionHasWordsARewardAndSomethingToDo) {
    ASSERT_THAT(QUESTS::_quests, SizeIs(QUESTS::maxQuestIndex));
    for (const auto& [key, mission] : QUESTS::_quests) {
        EXPECT_NE(QuestData::description(mission), "") << key;
        EXPECT_NE(QuestData::rubi_pre(mission), "") << key;
        EXPECT_GT(pointsFor(mission), 0) << key;
        EXPECT_EQ(QUESTS::stateOf(key), MissionState::Open) << key << " asks nothing of a newcomer";
    }
}

TEST_F(Tasks, TargetsAreTakenOneByOneAndAsAWholeDay) {
    // Five missions are counted for a target of three, and the display stops at 3 / 3.
    server::countForTargets(record(), TargetType::Missions, 5);
    server::countForTargets(record(), TargetType::ResourcesCollected, 500);
    tapAndWait("freshBtn");
    EXPECT_EQ(textOf("progress.tf"), "3 / 3");
    EXPECT_EQ(textOf("card0.name"), "The whole day (Under way)");
    EXPECT_THAT(textOf("countdown"), StartsWith("Day 1 ends in 1d"));
    tapAndWait("day3");
    EXPECT_THAT(textOf("welcome"), StartsWith("Day one")) << "only tomorrow can be looked at";
    tapAndWait("nextDayBtn");
    EXPECT_EQ(textOf("card1.name"), "Recruits (Not yet open)");
    EXPECT_FALSE(player.get<Button>("nextDayBtn").enabled());
    tapAndWait("day1");
    EXPECT_EQ(textOf("progress.tf"), "2 / 6");

    tapAndWait("card6");
    tapAndWait("takeBtn");
    EXPECT_THAT(tips(), HasSubstr("Metal +5,000 Oil +5,000 Rhino +2"));
    EXPECT_FALSE(player.sees("freshTargetWindow"));
    EXPECT_EQ(BASE::_resources.r1, 7000);
    EXPECT_EQ(server::itemCount(record(), 30213), 2) << "the tanks wait in the bag";
    EXPECT_THAT(Units::_units, IsEmpty()) << "and leave the housing to recruits";

    for (const TargetType type :
         {TargetType::Upgrades, TargetType::FreeSpeedups, TargetType::UnitsProduced, TargetType::CampaignBattles})
        server::countForTargets(record(), type, 3);
    tapAndWait("freshBtn");
    tapAndWait("card6");
    EXPECT_EQ(textOf("takeBtn.tf"), "Collected");
    tapAndWait("card0");
    tapAndWait("takeBtn");
    EXPECT_EQ(BASE::_resources.r1, 107'000) << "even beyond what the stores hold";
    EXPECT_EQ(BASE::_credits, 150);
}

TEST_F(Tasks, AnOverdueTargetIsFinishedWithCredits) {
    // Nineteen credits pay for one target at 10; the 9 left are too few for the second, so no
    // purchase is offered.
    openOverdueDay(19);
    tapAndWait("card2");
    EXPECT_EQ(textOf("card2.name"), "Upgrades (Overdue)");
    tapAndWait("takeBtn");
    EXPECT_EQ(textOf("confirm.cost.price"), "10");
    tapAndWait("buyBtn");
    EXPECT_EQ(BASE::_credits, 9);
    EXPECT_EQ(BASE::_resources.r2, 12'000);

    tapAndWait("freshBtn");
    tapAndWait("day1");
    tapAndWait("card3");
    tapAndWait("takeBtn");
    EXPECT_FALSE(player.sees("buyBtn"));
    EXPECT_THAT(message(), HasSubstr("Credits"));
}

TEST_F(Tasks, AWholeDayThatIsBoughtLeavesItsTargetsToBeTaken) {
    openOverdueDay(100);
    tapAndWait("takeBtn");
    tapAndWait("buyBtn");
    tapAndWait("freshBtn");
    tapAndWait("day1");
    EXPECT_EQ(textOf("card0.name"), "The whole day (Collected)");
    tapAndWait("card1");
    EXPECT_TRUE(player.get<Button>("takeBtn").enabled());
}

TEST_F(Tasks, TargetsThatTheServerCannotAccountForAreRefusedInWords) {
    // The answer is put together at each request from this string, so changing it later changes
    // what the next opening of the window receives.
    std::string progress = "day: 2";
    server.answers().set<wire::RceNewTask>(
        [&](server::Session& line, const auto&) { line.send(make<wire::RseNewTask>(progress)); });
    tapAndWait("freshBtn");
    EXPECT_THAT(message(), HasSubstr("cannot deal with this target"));
    closeMessage();

    // The days come in any order, and the third has no record.
    progress = "day: 4";
    // Day 1 comes with three counted for its first target, which the client takes as reached; the
    // server's record knows nothing of it and refuses.
    for (const int day : {2, 1})
        progress += " newTaskInfo {" + DayProgress{.count = {0, day == 1 ? 3 : 0}}.toWire(day).ShortDebugString() + "}";
    tapAndWait("freshBtn");
    tapAndWait("day3");
    tapAndWait("takeBtn");
    EXPECT_FALSE(player.sees("buyBtn"));
    EXPECT_THAT(message(), HasSubstr("cannot deal with this target"));
    closeMessage();

    tapAndWait("day1");
    tapAndWait("card1");
    tapAndWait("takeBtn");
    EXPECT_THAT(message(), HasSubstr("cannot deal with this target")) << "the real record has not reached it";
    closeMessage();

    // While the request is open the screen takes no taps, so tapping a day throws; after 21
    // seconds the request is given up and the player gets to read something about it.
    server.mischief.ignored.insert(wire::RceFinishNewTask::descriptor());
    tapAndWait("takeBtn");
    EXPECT_THROW(player.tap("day2"), std::exception);
    player.wait(21s);
    EXPECT_FALSE(PendingRequests::awaits<wire::RseFinishNewTask>());
    EXPECT_NE(message() + tips(), "");
}

TEST_F(Tasks, StayingOnlineBringsOneAwardAfterTheOther) {
    constexpr int scrapMetal = 30101;
    // After 280 seconds the award is not due and a tap only names it; 22 seconds later it goes
    // into the bag.
    record().mutable_tasks()->mutable_online_awards()->set_seconds_online(280);
    BASE::LoadBase();
    waitForBase();
    WindowManager::getInstance().clear();
    tapAndWait("onlinerewardIcon");
    EXPECT_THAT(tips(), HasSubstr("Scrap Metal ×1"));
    EXPECT_EQ(server::itemCount(record(), scrapMetal), 0);

    player.wait(22s);
    tapAndWait("onlinerewardIcon");
    EXPECT_THAT(message(), HasSubstr("Scrap Metal ×1"));
    EXPECT_EQ(server::itemCount(record(), scrapMetal), 1);
    EXPECT_NEAR(GlobalReference::onlineAwardCanGetTime(), 601, 1);
}

// ---- The server's side ----

class TaskAnswers : public WithAnswers {
protected:
    bool finish(int day, int row, bool withCredits) {
        return ask<wire::RseFinishNewTask, wire::RceFinishNewTask>("day: " + std::to_string(day) +
                                                                   " taskid: " + std::to_string(row) +
                                                                   " usecash: " + (withCredits ? "true" : "false"))
            .success();
    }
    int takeOnlineAward() { return ask<wire::RseLuckyOnlineAward, wire::RceLuckyOnlineAward>().succ(); }
};

TEST_F(TaskAnswers, TargetsCountOnTheirDayAndPayOnce) {
    operate("type: " + std::to_string(CommunicateTypeList::BUILDINGMODIFY_TACK_RES) + " id: 1");
    EXPECT_FALSE(finish(1, 1, true)) << "what is still open cannot be bought";
    player.set_created(player.created() - 24 * 3600);

    const auto week = ask<wire::RseNewTask, wire::RceNewTask>();
    ASSERT_EQ(week.newtaskinfo_size(), 2);
    EXPECT_EQ(week.day(), 2);
    EXPECT_EQ(week.newtaskinfo(0).t6(), 1500);
    EXPECT_EQ(week.newtaskinfo(1).t3(), 0);

    // Refused with credits as well as without: days 0 and 8 lie outside the week, day 3 has not
    // begun, rows -1 and 7 lie outside the six targets, and day 2 is still running with nothing
    // done for its first target.
    for (const auto& [day, row] : {std::pair(0, 1), {8, 1}, {1, -1}, {1, 7}, {3, 1}, {2, 1}})
        EXPECT_FALSE(finish(day, row, false) || finish(day, row, true)) << day << " " << row;
    EXPECT_FALSE(finish(1, 1, false));

    // Six targets at 10 credits, though one of them is reached; and the day brings 50.
    EXPECT_TRUE(finish(1, 0, true));
    // 100 at the start, less 60 for the six targets, plus the 50 that the day brings.
    EXPECT_EQ(player.credits(), 90);
    // Fills the bag to the brim, so that the soldiers of the next reward have to go to the
    // temporary place.
    server::putIntoBag(player, {30101, server::roomFor(player, 30101)});
    EXPECT_TRUE(finish(1, 1, false));
    ASSERT_EQ(player.bag().temporary_size(), 1) << "there is no room in the bag for the gunners";
    EXPECT_EQ(player.bag().temporary(0).count(), 10);
    EXPECT_FALSE(finish(1, 1, false) || finish(1, 0, false) || finish(1, 0, true));
    EXPECT_EQ(player.metal(), 2000 + 1500 + 100'000 + 10'000);

    // Eight days after the start the week is over: even a target that was bought with its day but
    // not yet taken is gone.
    player.set_created(player.created() - 7 * 24 * 3600);
    EXPECT_FALSE(finish(1, 2, false));
    EXPECT_TRUE((ask<wire::RseInit, wire::RceInit>().newtaskover()));
}

TEST_F(TaskAnswers, OnlyTimeOnlineCountsAndTheChainEndsForTheDay) {
    constexpr int notReady = 6, usedUp = 7;
    pass(2h);
    EXPECT_EQ(takeOnlineAward(), notReady) << "those hours lay before the login";
    for (int award = 0; award < 6; ++award) {
        // An hour online is enough for each of the six awards. Taking one uses the time up, so a
        // second request at once finds the next not ready, and after the sixth there is none left
        // for the day.
        player.mutable_tasks()->mutable_online_awards()->set_seconds_online(3600);
        EXPECT_EQ(takeOnlineAward(), 0);
        EXPECT_EQ(takeOnlineAward(), award < 5 ? notReady : usedUp);
    }
}

TEST(TargetConfig, IsReadWhateverItsElementsAreCalled) {
    pugi::xml_document xml;
    // Only the nesting tells what an element is: b and c are the first and second day, d is a
    // target. The XML comment does not count as a day.
    xml.load_string("<a color_has_got='0x777777' color_not_open='#0099CC' cash='7'><!-- none --><b/>"
                    "<c all_finish_reward='1,,3' soldierId='-1'><d type='6' total='9' reward='30000,3000'/></c></a>");
    FreshTargetConfig config;
    config.initWithXml(xml.document_element());

    EXPECT_EQ(config.color_has_got, "#777777");
    EXPECT_EQ(config.color_not_open, "#0099CC");
    ASSERT_THAT(config.day_target, SizeIs(2));
    // Gaps are filled with 0: '1,,3' gives 1, 0 and 3, and a missing number of soldiers gives 0.
    EXPECT_THAT(config.day(2)->all_finish_reward, FieldsAre(1, 0, 3, -1, 0));
    EXPECT_THAT(config.day(2)->target,
                ElementsAre(FieldsAre(TargetType::ResourcesCollected, 9, FieldsAre(30000, 3000, 0, 0, 0))));
}

TEST(TargetConfig, GivesOnlySoldiersForWhomThereIsAnItem) {
    const auto expectItem = [](const FreshTargetReward& reward) {
        // Soldiers from a reward wait in the bag as an item, so those without such an item could
        // not be handed over.
        EXPECT_TRUE(!reward.hasSoldiers() || server::itemThatSends(reward.soldierId) != 0) << reward.soldierId;
    };
    for (const FreshTargetDayTarget& day : server::targetConfig().day_target) {
        expectItem(day.all_finish_reward);
        for (const FreshTargetSingleTarget& target : day.target)
            expectItem(target.reward);
    }
}

} // namespace
