/*
 * Follows the army groups, a world event in which one group after another can be attacked for
 * three days, stage by stage. The stages cleared are kept on the server, while the window goes by
 * the last event message that the client received. The tests either set both together or push a
 * message alone, to see what the window does with it and what the server still refuses. Frames of
 * the window's clips tell which stages are cleared, next or closed, and how the chests stand.
 */
#include "base/yard/Loading.h"
#include "core/global/Fights.h"
#include "core/global/GameClock.h"
#include "display/GMapSprite.h"
#include "features/world/NPCGroupSystem.h"
#include "server/Time.h"
#include "server/store/Bag.h"
#include "world.pb.h"
#include "world/AtWar.h"

using namespace std::chrono_literals;

namespace {

class ArmyGroups : public AtWar {
protected:
    /// The first hour of a turn of the first group.
    ArmyGroups() {
        // Four groups take turns of three days each, so twelve days bring the first one back.
        // Rounding down and adding one leads to the next such round.
        constexpr std::int64_t allTurns = 12 * server::secondsInADay;
        setClockTo((server::unixTime() / allTurns + 1) * allTurns + 3600);
        goHome();
    }

    // Tells the client alone. Both times are seconds from now, and negative ones lie in the past.
    void tellEvent(int group, int cleared, int opensIn, int endsIn) {
        const auto in = [](int seconds) { return std::to_string(GLOBAL::Timestamp() + seconds); };
        push<wire::RseBaseChgData>("periods: " + std::to_string(group) + " custom: " + std::to_string(cleared) +
                                   " timeopen: " + in(opensIn) + " timeover: " + in(endsIn));
    }
    // Sets the server's record and then tells the client the same. The turn is the number of
    // three-day spans up to now, so that the progress belongs to the group whose turn it is.
    void setStagesCleared(int stages) {
        server::ArmyGroupProgress& progress = *record().mutable_conquests()->mutable_army_group();
        progress.set_turn(server::unixTime() / (3 * server::secondsInADay));
        progress.set_stages_cleared(stages);
        tellEvent(1, stages, -10, 9000);
    }
    // Joins the frame numbers without a separator, which can be read back as long as each has one
    // digit.
    std::string framesOf(const std::string& stem, int count) {
        std::string frames;
        for (int index = 0; index < count; ++index)
            frames += std::to_string(player.get<platform::MovieClip>(stem + std::to_string(index)).currentFrame());
        return frames;
    }
};

} // namespace

TEST_F(ArmyGroups, AStageIsFoughtToTheLastBuildingAndPaysItsFixedPrize) {
    setStagesCleared(1);
    setOutWith({{UnitTypes::UNIT_VEHICLE_TANK3, 12}});
    const std::int64_t oilBefore = record().oil();

    enterFromHub("npcGroup_title");
    EXPECT_FALSE(player.sees("attackBtn"));
    tap("item_1");
    EXPECT_EQ(textOf("reward"), "1 × 10,000 metal\n1 × 10,000 oil + Ration Crate");
    // Has to watch before the attack is tapped, because the one save happens on the way to the
    // outpost.
    const auto saves = watch<wire::RceSave>();
    tap("attackBtn");
    waitForArrival(Mode::WmView);
    EXPECT_THAT(*saves, SizeIs(1));
    EXPECT_EQ(BASE::_baseName, "Radio Outpost");

    // The amount that the event adds to a value of 1,000: 20 is 2 % and 80 is 8 %. Defenders alone
    // get it, and it is gone once the battle is over.
    const auto bonus = [](Ability ability, Side side) {
        return NPCGroupSystem::getAddNpcGroupValueTwo({.ability = ability, .side = side}, 1000);
    };
    EXPECT_EQ(bonus(Ability::Health, Side::Defender), 20);
    EXPECT_EQ(bonus(Ability::Speed, Side::Defender), 80);
    EXPECT_EQ(bonus(Ability::StrengthBuilding, Side::Defender), 0);
    EXPECT_EQ(bonus(Ability::Health, Side::Attacker), 0);

    ASSERT_TRUE(fight());
    EXPECT_NEAR(record().oil(), oilBefore + 10'000, 20) << "the pumps have not stood still";
    EXPECT_EQ(server::itemCount(record(), 30128), 1);
    EXPECT_EQ(bonus(Ability::Health, Side::Defender), 0);
    // Frame 6 is a cleared stage and frame 5 a closed one. With two cleared, the third is next and
    // shows frame 3.
    EXPECT_EQ(framesOf("item_", 10), "6635555555") << "the window is back, and the next stage has the bronze chest";

    tap("exit_bt");
    goHome();
    EXPECT_FALSE(isOpen(WindowManager::NPC_GROUP_WINDOW));
    // Of these bases just the next stage of the current group can be entered: the second has been
    // cleared, the fourth is not yet due, and 3203 belongs to the second group.
    for (const auto& [baseId, isOpen] : {std::pair{3102, false}, {3103, true}, {3104, false}, {3203, false}})
        EXPECT_EQ(session().goTo(baseId) != nullptr, isOpen) << baseId;

    setClockTo(server::unixTime() + 3 * server::secondsInADay);
    player.wait(2s);
    EXPECT_EQ(NPCGroupSystem::groupID, 2);
    EXPECT_EQ(NPCGroupSystem::custom, 0);
}

TEST_F(ArmyGroups, TheWindowFollowsTheEventAndStartsNothingWithoutLeave) {
    tellEvent(1, 0, 90, 200);
    NPCGroupSystem::open();
    EXPECT_THAT(takeTips(), ElementsAre("This operation begins in 01m30s"));
    // An end that falls on this very second already counts as over.
    tellEvent(1, 0, -5, 0);
    NPCGroupSystem::open();
    EXPECT_THAT(takeTips(), ElementsAre(Locales::Get("npcGroup_isOver")));
    push<wire::RseNPCActive>("type: 2 ret: 0");
    EXPECT_EQ(GLOBAL::_mode, Mode::Build) << "no stage is chosen";

    // The stage after the last cleared one has frame 4, 2 or 1 here, depending on the stage. The
    // three chests change from 2 to 3 once stages 3, 6 and 10 are cleared, so 5 stages have opened
    // one chest and 8 have opened two.
    for (const auto& [cleared, stages, milestones] : {std::tuple{0, "4555555555", "222"},
                                                      {5, "6666625555", "322"},
                                                      {8, "6666666615", "332"},
                                                      {10, "6666666666", "333"}}) {
        tellEvent(1, cleared, 0, 100);
        NPCGroupSystem::open();
        EXPECT_EQ(framesOf("item_", 10), stages);
        EXPECT_EQ(framesOf("reward_", 3), milestones);
        EXPECT_EQ(player.sees("endMark"), cleared == 10);
        tap("exit_bt");
    }

    tellEvent(77, 0, 0, 100);
    NPCGroupSystem::open();
    EXPECT_FALSE(player.sees("item_0")) << "the tables lack the group";
    tap("exit_bt");

    // The client believes that four stages are cleared, but the server's record has not been
    // touched. The attack is offered and then refused.
    tellEvent(1, 4, 0, 30);
    NPCGroupSystem::open();
    tap("item_4");
    tap("attackBtn");
    EXPECT_EQ(GLOBAL::_mode, Mode::Build) << "the server knows that the fifth stage is not the next";
    // From here on the request gets no answer, and the client must give up waiting by itself.
    server.mischief.ignored = {wire::RceNPCActive::descriptor()};
    tap("attackBtn");
    player.wait(30s);
    EXPECT_TRUE(player.sees("popup_bg")) << "the player is told of the lost answer";
    tap("close_btn");
    // The stage is chosen while the event is still open and attacked after its end, so the time
    // has to be checked again at the tap.
    tellEvent(1, 4, 0, 3);
    NPCGroupSystem::open();
    tap("item_4");
    player.wait(5s);
    tap("attackBtn");
    EXPECT_THAT(takeTips(), ElementsAre(Locales::Get("npcGroup_notOpen")));
    tap("item_3");
    EXPECT_FALSE(player.sees("attackBtn"));
}

TEST_F(ArmyGroups, TheNextOneShowsWhenTheWindowIsOpenedAgain) {
    // Ten seconds before the first group's turn ends: the midnight at which it began, plus three
    // days. The wait below crosses the border with the window open.
    setClockTo(server::unixTime() / server::secondsInADay * server::secondsInADay + 3 * server::secondsInADay - 10);
    goHome();
    enterFromHub("npcGroup_title");
    const std::string first = textOf("groupName");
    player.wait(15s);
    EXPECT_EQ(textOf("groupName"), first);
    EXPECT_EQ(textOf("time"), Locales::Get("npcGroup_isOver"));
    tap("exit_bt");
    enterFromHub("npcGroup_title");
    EXPECT_NE(textOf("groupName"), first);
}

TEST_F(ArmyGroups, EachStandsOnItsOwnGround) {
    for (const auto ground : {GMapSprite::Normal, GMapSprite::Snow, GMapSprite::Desert}) {
        NPCGroupSystem::open();
        tap("item_0");
        tap("attackBtn");
        waitForArrival(Mode::WmView);
        EXPECT_EQ(GLOBAL::pveGround, ground) << "group " << NPCGroupSystem::groupID;
        // One turn further, so that the next round of the loop meets the next group.
        setClockTo(server::unixTime() + 3 * server::secondsInADay);
        goHome();
    }
}

TEST_F(ArmyGroups, TheChestsAndTheLastStageAreWithinReachOfAPlainAttacker) {
    using enum UnitTypes::Type;
    const std::tuple<int, int, std::vector<int>> trials[] = {
        {3, 11, {UNIT_FOOT_SAW, UNIT_FOOT_RPG, UNIT_VEHICLE_BUGGY}},
        {6, 22, {UNIT_FOOT_RPG, UNIT_FOOT_SNIPER, UNIT_VEHICLE_TANK1}},
        {10, 40, {UNIT_FOOT_RPG, UNIT_VEHICLE_TANK3, UNIT_VEHICLE_MEGATANK}}};
    for (const auto& [stage, level, arms] : trials) {
        // The order matters. The level brings the base whose housing is then filled, the journey
        // home loads both, and only after it is the client told of the stages.
        riseToLevel(level);
        fillHousingWith(arms);
        goHome();
        setStagesCleared(stage - 1);
        NPCGroupSystem::open();
        tap("item_" + std::to_string(stage - 1));
        tap("attackBtn");
        waitForArrival(Mode::WmView);
        EXPECT_TRUE(fight()) << stage;
        // The window comes back after a won battle and has to be closed before the next trial.
        tap("exit_bt");
    }
}
