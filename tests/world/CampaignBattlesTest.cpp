// Battles against the computer and its commanders, from the window in which they are chosen to what the player has of
// them afterwards.

#include "base/yard/Buildings.h"
#include "core/global/Wealth.h"
#include "features/world/CampaignStage.h"
#include "features/world/WorldExchanges.h"
#include "features/world/rules/Campaign.h"
#include "server/Time.h"
#include "server/attacks/Battles.h"
#include "server/prepared/Arsenals.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Generals.h"
#include "server/prepared/Veteran.h"
#include "world/AtWar.h"

using namespace std::chrono_literals;

namespace {

using enum UnitTypes::Type;

class ComputerBattles : public AtWar {
protected:
    // Walks through the campaign's windows to the first card, which offers the stage after the
    // last one cleared.
    void scoutNextStage() {
        for (const char* button : {"pveBtn", "card0.enterBtn", "current.scoutBtn"})
            tap(button);
        waitForArrival(Mode::WmView);
    }
    // Goes straight to one commander by his id, without looking for him in the list. A player's
    // base is viewed in another mode than one of the computer's.
    void scoutCommander(std::int64_t id) {
        CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, std::to_string(id),
                                                std::to_string(id));
        waitForArrival(Mode::View);
    }
};

struct Trial {
    // Counted from 1. The test marks the stages before it as cleared, so that it is the next one
    // offered.
    int stage;
    int playerLevel;
    std::vector<int> arms; ///< as many of each as the base houses
    bool isWon = true;
};

class CampaignBalance : public ComputerBattles, public testing::WithParamInterface<Trial> {};
struct Duel {
    int level;
    std::vector<int> arms;
};
class NeighbourBalance : public ComputerBattles, public testing::WithParamInterface<Duel> {};

} // namespace

TEST_F(ComputerBattles, AHandfulOfRiflemenTakesTheFirstStageAndOpensTheSecond) {
    setOutWith({{UNIT_FOOT_RIFLE, 6}});
    const std::int64_t metalBefore = record().metal();
    scoutNextStage();
    EXPECT_TRUE(fight());
    EXPECT_EQ(GLOBAL::pveLevel, 1);
    EXPECT_GT(record().metal(), metalBefore);
}

TEST_F(ComputerBattles, TheSecondStageHasTheOneGunOfItsStoryAndFallsToTheFirstSoldiersOnItsOpenFlank) {
    record().mutable_conquests()->set_stages_cleared(1);
    setOutWith({{UNIT_FOOT_RIFLE, 10}, {UNIT_FOOT_SAW, 5}});
    scoutNextStage();
    EXPECT_THAT(BASE::_buildingsTowers, SizeIs(1));
    player.savePicture("second_stage");
    EXPECT_TRUE(fight(landOnTheOpenFlank));
}

TEST_F(ComputerBattles, AFallenFactionBaseLeavesTheList) {
    setOutWith({{UNIT_VEHICLE_TANK3, 6}});
    tap("pvpBtn");
    EXPECT_EQ(textOf("card0.name"), "Desert Jackals");
    tap("card0.scoutBtn");
    waitForArrival(Mode::WmView);
    EXPECT_TRUE(fight());
    // A faction base is not a stage of the campaign, so its fall leaves the level at 0. The next
    // base moves up into the first card.
    EXPECT_EQ(GLOBAL::pveLevel, 0);
    tap("pvpBtn");
    EXPECT_EQ(textOf("card0.name"), "Black Eagle Corps");
}

TEST_F(ComputerBattles, ANeighbourIsLootedFromTheListAndARivalFromHisReport) {
    const server::Player& rival = *server.players().find(server::commanderId(4));
    // Files a battle in which the rival was the attacker. The report of it is what offers revenge.
    server::fileBattle(record(), server::battleBetween(rival, record(), server::unixTime()));
    record().mutable_base()->clear_protected_until();
    setOutWith({{UNIT_VEHICLE_TANK3, 8}});

    const std::vector<std::vector<const char*>> ways{{"pvpBtn", "reportsTab", "reports.card0.revengeBtn"},
                                                     {"pvpBtn", "card3.scoutBtn"}};
    for (const auto& way : ways) {
        // Compares addresses, which works because the loop variable is a reference into the list
        // and not a copy.
        const bool isRevenge = &way == &ways.front();
        const std::int64_t metalBefore = record().metal();
        for (const char* button : way)
            tap(button);
        waitForArrival(Mode::View);
        const server::Player& victim = *session().host();
        // The revenge must lead to the rival and the list to somebody else. Otherwise the metal
        // compared below would be that of the wrong victim.
        ASSERT_EQ(&victim == &rival, isRevenge);
        const std::int64_t victimsMetal = victim.metal();
        EXPECT_TRUE(fight());
        EXPECT_GT(record().metal(), metalBefore);
        // What the client shows after the journey home has to agree with the server's record.
        EXPECT_EQ(BASE::_resources.r1, record().metal());
        EXPECT_LT(victim.metal(), victimsMetal);
        EXPECT_EQ(record().war().battles().rbegin()->defender().id(), victim.id());
    }
}

TEST_F(ComputerBattles, TheFirstNeighboursFallToWhatTheFirstHourBrings) {
    record().mutable_base()->clear_protected_until();
    for (int number = 0; number < 3; ++number) {
        // Repeated in each round, so that losses against one neighbour do not weaken the attack on
        // the next.
        setOutWith({{UNIT_FOOT_RIFLE, 5}, {UNIT_FOOT_SAW, 5}});
        scoutCommander(server::commanderId(number));
        EXPECT_TRUE(fight(landAtTheFront)) << number;
    }
}

// The player gets what he would have at that level: base, generals, weapons and full housing. All
// of it is written to the record first, and the journey home then loads it in one go.
TEST_P(CampaignBalance, TheArmyThatIsDueByThenWinsOnTheOpenFlank) {
    const Trial& trial = GetParam();
    server::makeCommander(record(), {.level = trial.playerLevel});
    server::appointGenerals(record());
    server::armCommander(record());
    fillHousingWith(trial.arms);
    record().mutable_conquests()->set_stages_cleared(trial.stage - 1);
    std::cout << "stage " << trial.stage << ", " << record().army().units_size() << " units: ";
    goHome();
    scoutNextStage();
    EXPECT_EQ(fight(landOnTheOpenFlank), trial.isWon);
    // A victory counts the stage as cleared, while a defeat leaves the player where he was before
    // it.
    EXPECT_EQ(GLOBAL::pveLevel, trial.isWon ? trial.stage : trial.stage - 1);
}

// Stage 30 appears twice: it falls to a player of level 15 and must hold against riflemen of level
// 1. Without the second trial, stages that anybody could beat would pass as well.
INSTANTIATE_TEST_SUITE_P(Long, CampaignBalance,
                         testing::Values(Trial{2, 2, {UNIT_FOOT_RIFLE}}, Trial{3, 2, {UNIT_FOOT_RIFLE}},
                                         Trial{10, 9, {UNIT_FOOT_SAW, UNIT_FOOT_RPG}},
                                         Trial{30, 15, {UNIT_FOOT_FLAME, UNIT_FOOT_RPG}},
                                         Trial{76, 26, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK1}},
                                         Trial{97, 38, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_MEGATANK}},
                                         Trial{30, 1, {UNIT_FOOT_RIFLE}, false}));

TEST_P(NeighbourBalance, AnEqualHoldsHisFrontAndFallsOnHisOpenFlank) {
    const auto& [level, arms] = GetParam();
    // Finds a commander of the player's own level. Levels 6, 12 and 32 lead to the numbers 11, 26
    // and 76: for 6 it is 4 * 5 / 2 + 1. The multiplication comes first, so that the half is not
    // lost too early.
    const std::int64_t equal = server::commanderId((level - 2) * 5 / 2 + 1);
    // The same army attacks the same base twice, from the front and from the flank, so the place
    // of landing is all that is meant to differ. That is why both sides are restored before each
    // battle.
    for (void (*const land)() : {landAtTheFront, landOnTheOpenFlank}) {
        server::restoreCommander(server.change(equal));
        riseToLevel(level);
        record().mutable_base()->clear_protected_until();
        fillHousingWith(arms);
        goHome();
        scoutCommander(equal);
        // Stops here if the formula above has missed the level, since the result would then say
        // nothing about equals.
        ASSERT_EQ(session().host()->level(), level);
        std::cout << "level " << level << ": ";
        // Attacking the front has to fail and attacking the flank has to succeed. Winning both
        // ways is as wrong as losing both.
        EXPECT_EQ(fight(land), land == landOnTheOpenFlank);
    }
}

INSTANTIATE_TEST_SUITE_P(Long, NeighbourBalance,
                         testing::Values(Duel{6, {UNIT_FOOT_RIFLE, UNIT_FOOT_RPG}},
                                         Duel{12, {UNIT_FOOT_FLAME, UNIT_FOOT_RPG}},
                                         Duel{32, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK3}}));

TEST_F(ComputerBattles, TheBalanceOfTheLastStageCostsTheVeteranTroops) {
    server::makeVeteran(record());
    // With every stage but the last marked as cleared, the last is the one that gets scouted.
    record().mutable_conquests()->set_stages_cleared(campaignStages - 1);
    const int unitsBefore = record().army().units_size();
    goHome();
    scoutNextStage();

    EXPECT_TRUE(fight(landOnTheOpenFlank));
    std::cout << record().army().units_size() << " of " << unitsBefore << " units are left\n";
    // Winning is not enough: the last stage must also cost units, even to the strongest army
    // prepared here.
    EXPECT_LT(record().army().units_size(), unitsBefore);
}
