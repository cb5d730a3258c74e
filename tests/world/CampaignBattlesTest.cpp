// Battles against the computer, from the window in which they are chosen to what the player has of them afterwards.

#include "attacks/Landing.h"
#include "battle/rules/UnitCatalogue.h"
#include "server/prepared/Commanders.h"
#include "world/InTheWorld.h"

using namespace std::chrono_literals;

namespace {

using enum UnitTypes::Type;

class ComputerBattles : public InTheWorld {
protected:
    void setOutWith(const ByUnitType& army) {
        replaceArmy(record(), army);
        goHome();
    }

    void scoutNextStage() {
        for (const char* button : {"pveBtn", "card0.enterBtn", "current.scoutBtn"})
            tap(button);
        waitForArrival(Mode::WmView);
    }

    /// Lands everybody in one place and gives no orders. True if the base falls.
    bool fight() {
        player.tap("attackPanel.attackBtn");
        player.wait(1200ms);
        landWholeArmy();
        player.wait(1s);
        player.tap("selectMc.attackBtn");
        while (ATTACK::isRunning())
            player.wait(1s);
        const bool hasWon = ATTACK::BaseFlattened();
        std::cout << (hasWon ? "won" : "lost") << " after " << ATTACK::finalAttackTime - ATTACK::_countdown << " s with "
                  << BASE::GetPercentDamaged() << " % damage\n";
        player.waitFor("attackResultWindow", 5s);
        EXPECT_TRUE(player.waitUntil(BASE::isSaved, 10s));
        player.wait(200ms);
        player.tap("attackResultWindow.btn");
        waitForArrival(Mode::Build);
        return hasWon;
    }
};

struct Trial {
    int stage;
    int playerLevel;
    std::vector<int> arms; ///< as many of each as the base houses
    bool isWon = true;
};

class CampaignBalance : public ComputerBattles, public testing::WithParamInterface<Trial> {
protected:
    void fillHousingWith(const std::vector<int>& arms) {
        record().mutable_army()->clear_units();
        for (std::size_t n = 0;; ++n) {
            const int type = arms[n % arms.size()];
            server::enlistAround(record(), type, {});
            if (server::freeHousing(record(), *UnitCatalogue::find(type)) <= 0)
                return record().mutable_army()->mutable_units()->RemoveLast();
        }
    }
};

} // namespace

TEST_F(ComputerBattles, AHandfulOfRiflemenTakesTheFirstStageAndOpensTheSecond) {
    setOutWith({{UNIT_FOOT_RIFLE, 6}});
    const std::int64_t metalBefore = record().metal();
    scoutNextStage();
    EXPECT_TRUE(fight());
    EXPECT_EQ(GLOBAL::pveLevel, 1);
    EXPECT_GT(record().metal(), metalBefore);
}

TEST_F(ComputerBattles, AFallenFactionBaseLeavesTheList) {
    setOutWith({{UNIT_VEHICLE_TANK3, 6}});
    tap("pvpBtn");
    EXPECT_EQ(textOf("card0.name"), "Iron Legion");
    tap("card0.scoutBtn");
    waitForArrival(Mode::WmView);
    EXPECT_TRUE(fight());
    EXPECT_EQ(GLOBAL::pveLevel, 0);
    tap("pvpBtn");
    EXPECT_EQ(textOf("card0.name"), "Desert Jackals");
}

TEST_P(CampaignBalance, APlainAttackerWinsWithTheArmyThatIsDueByThen) {
    const Trial& trial = GetParam();
    server::makeCommander(record(), {.level = trial.playerLevel});
    fillHousingWith(trial.arms);
    record().mutable_conquests()->set_stages_cleared(trial.stage - 1);
    std::cout << "stage " << trial.stage << ", " << record().army().units_size() << " units: ";
    goHome();
    scoutNextStage();
    EXPECT_EQ(fight(), trial.isWon);
    EXPECT_EQ(GLOBAL::pveLevel, trial.isWon ? trial.stage : trial.stage - 1);
}

// Minutes of battle each: whoever changes units, towers or stages runs them with --gtest_also_run_disabled_tests.
INSTANTIATE_TEST_SUITE_P(DISABLED_Long, CampaignBalance,
                         testing::Values(Trial{2, 2, {UNIT_FOOT_RIFLE}}, Trial{3, 2, {UNIT_FOOT_RIFLE}},
                                         Trial{10, 4, {UNIT_FOOT_RIFLE, UNIT_FOOT_SAW}},
                                         Trial{30, 11, {UNIT_FOOT_SAW, UNIT_FOOT_RPG, UNIT_VEHICLE_BUGGY}},
                                         Trial{60, 22, {UNIT_FOOT_RPG, UNIT_FOOT_SNIPER, UNIT_VEHICLE_TANK1}},
                                         Trial{98, 36, {UNIT_FOOT_RPG, UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK3}},
                                         Trial{30, 1, {UNIT_FOOT_RIFLE}, false}));
