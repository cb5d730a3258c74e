// Gems, the trial in which they are won, and heroes.

#include "attacks/Landing.h"
#include "base/yard/Buildings.h"
#include "battle/attacks/AttackKind.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings/kinds/BuildingTower.h"
#include "core/global/Wealth.h"
#include "features/ranks/JewelSystemManager.h"
#include "ranks/InService.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "ui/PopupQueue.h"

namespace {

// Plays through the gem window, the trial camp and the hero window as a player would, and holds
// what is on screen against the server's record. A test first writes gems, army or stamina into
// the record and reloads, since the client learns of direct changes that way. A trial then runs
// through openTrialCamp, challenge, sendIn, waitForResult and goHome, in this order, as each
// helper starts from the screen that the one before leaves. The waits between the taps give
// windows and battles time to get there.
class Gems : public InService {
protected:
    using enum GemType;

    int loose(Gem gem) { return server::countInCasket(record(), gem.itemId()); }
    void giveGems(Gem gem, int count) { give({.items = {{gem.itemId(), count}}}); }
    void openGemWindow() {
        WindowManager::getInstance().openWindow(WindowManager::jewelComposeWindow);
        player.wait(600ms);
    }

    void openTrialCamp() {
        tap({"pveBtn"});
        // The trial may be on either card of the hub, so it is found by its title.
        for (const std::string card : {"card1", "card2"}) {
            if (textOf("activities." + card + ".title") == "Trial Camp")
                return tap({"activities." + card + ".enterBtn"});
        }
        // FAIL leaves only this helper; the test that called it goes on.
        FAIL() << "the hub does not list the trial";
    }
    // Difficulties count from 0, as the buttons do. It returns only when the trial base is loaded,
    // so sendIn can follow at once.
    void challenge(int difficulty) {
        tap({"difficulty" + std::to_string(difficulty), "challengeBtn"});
        player.waitFor("attackPanel.attackBtn", 10s);
        waitForBase();
        player.wait(1s);
    }
    void sendIn() {
        player.tap("attackPanel.attackBtn");
        player.wait(1200ms);
        landWholeArmy();
        player.wait(1s);
        player.tap("selectMc.attackBtn");
        player.wait(1s);
    }
    void waitForResult() {
        // Five minutes at most, as the battle is fought out in full unless the player retreats.
        player.waitFor("attackResultWindow", 300s);
        player.wait(2s);
    }
    void goHome() {
        player.tap("attackResultWindow.btn");
        waitForBase();
        player.wait(2s);
        // The popups are set up afresh after the way home, as becomeVeteran does after its reload.
        POPUPS::Setup();
    }
};

TEST_F(Gems, AreComposedPageByPage) {
    // Ten kinds of gem fill one page of nine cells and one cell of the next. The highest level
    // comes first, so cell0 holds level 10, cell8 level 2, and level 1 is alone on the second
    // page.
    for (int level = 2; level <= 10; ++level)
        giveGems({Range, level}, 1);
    giveGems({Range, 1}, 6);
    openGemWindow();
    tap({"composeBtn"});
    EXPECT_TRUE(isTold("No gem is chosen"));
    tap({"grid.cell0"});
    // A gem of the highest level has nothing to become, so neither a target nor a cost is shown.
    EXPECT_EQ(textOf("targetName") + textOf("composePage.cost"), "");
    tap({"composeBtn"});
    EXPECT_TRUE(isTold("highest level"));
    // This is the single level 2 gem, and composing takes three.
    tap({"grid.cell8", "composeBtn"});
    EXPECT_TRUE(isTold("not have enough gems"));

    tap({"pageDownBtn", "grid.cell0", "composeBtn"});
    EXPECT_TRUE(isTold("new level 2 Range Gem"));
    // Three of the six level 1 gems are used up.
    EXPECT_EQ(textOf("grid.cell0.count"), "x3");
    expectWealth(1'000, 0, 2'000);
    tap({"composeBtn"});
    // Three gems are still there, so only the metal spent on the first composing stands in the
    // way.
    EXPECT_TRUE(isTold("not have enough metal"));
    give({.metal = 2'000});
    tap({"composeBtn"});
    EXPECT_EQ(textOf("grid.page"), "1/1") << "the second page has gone";
    EXPECT_EQ(textOf("grid.cell8.count"), "x3");
    // Level 1 goes from 6 to 3 to 0, and level 2 from the 1 given to 3.
    EXPECT_THAT(std::tuple(loose({Range, 1}), loose({Range, 2})), FieldsAre(0, 3));
    EXPECT_THAT(record().bag().DebugString(), Not(HasSubstr("70301"))) << "gems take no room in the bag";
}

TEST_F(Gems, AreMountedExchangedAndTakenOff) {
    server::addBuilding(record(), BuildingType::GunTurret, {-400, -300}, 1);
    reload();
    // Taken after the reload, and good only as long as the base is not loaded again.
    const auto& turret = static_cast<BuildingTower&>(*BASE::getBuildingsByType(BuildingType::GunTurret).front());
    const int range = turret._range;
    giveGems({Range, 3}, 1);
    giveGems({Range, 10}, 1);
    openGemWindow();
    tap({"inlayTab", "slots.card1", "socket3", "unmountBtn"});
    EXPECT_TRUE(isTold("socket is empty"));
    // The pool is sorted like the grid, so level 10 is in cell0 and level 3 in cell1.
    tap({"pool.grid.cell1", "mountBtn"});
    EXPECT_EQ(textOf("heading"), "These gems strengthen your Gun Turret");
    EXPECT_EQ(textOf("socket3.bonus"), "Range +6");
    // The socket is not emptied first: the new gem pushes out the old one, which goes back to the
    // casket.
    tap({"socket3", "pool.grid.cell0", "mountBtn"});
    EXPECT_EQ(textOf("socket3.caption"), "Level 10 Range Gem");
    EXPECT_THAT(std::tuple(loose({Range, 3}), loose({Range, 10})), FieldsAre(1, 0));
    // Only the 40 of level 10 counts, not 46 with the 6 of the gem that was there before.
    EXPECT_EQ(turret._range, range + 40);
    tap({"exit_bt"});

    // Opened anew, so that the mounted gem has to come from the stored data and not from the old
    // window.
    openGemWindow();
    tap({"inlayTab", "slots.card1", "socket3", "unmountBtn"});
    EXPECT_EQ(textOf("socket3.bonus"), "Range +0");
    EXPECT_EQ(turret._range, range);
    tap({"exit_bt"});
    EXPECT_EQ(loose({Range, 10}), 1);

    push(make<wire::RseGemOp>("opid: 5 ret: 1 openMountUI { mount { onArmy { type: 1 lv: 9 } } }"));
    EXPECT_TRUE(JewelSystemManager::getJewelInlayData("").onarmy().empty())
        << "what only fills a window is lost with it";
}

TEST_F(Gems, AreWonByRazingATrialBase) {
    becomeVeteran();
    replaceArmy(record(), {{Units::UNIT_VEHICLE_MEGATANK, 8}});
    record().clear_casket();
    // Of 60 stamina 19 are left, one too few for difficulty 2, which costs 20. Buying adds 30 and
    // makes 49, the retreat leaves 29, and difficulty 0 takes 10 more, down to 19.
    record().mutable_casket()->set_stamina_spent(41);
    reload();
    // Noted before the battles, because the checks below look at the gain alone.
    const std::int64_t exploit = record().exploit(), reputation = record().prestige(), credits = record().credits();

    openTrialCamp();
    EXPECT_THAT(textOf("rewards"), StartsWith("Metal ×30,000   Oil ×30,000\nLevel 1 gems ×3–5\nPerhaps: Psiron"));
    tap({"difficulty2", "challengeBtn"});
    EXPECT_TRUE(isTold("not have enough stamina"));
    tap({"staminaBtn", "buyBtn", "exit_bt"});
    EXPECT_EQ(textOf("stamina"), "49");
    EXPECT_EQ(BASE::_credits, credits - 20);

    challenge(2);
    const BuildingBase& centre = *BASE::getBuildingsByType(BuildingType::CommandCentre).front();
    EXPECT_EQ(centre._hpMax, 3 * centre._buildingProps.hp.at(5));
    EXPECT_EQ(centre._hp, centre._hpMax);
    sendIn();
    // Leaves right after landing, so that the trial ends without a victory and without gems.
    player.tap("AttackUI.returnBtn");
    waitForResult();
    EXPECT_THAT(record().casket().counts(), IsEmpty());
    goHome();
    EXPECT_EQ(GLOBAL::jewelFlag(), -1);

    openTrialCamp();
    EXPECT_EQ(textOf("stamina"), "29") << "a retreat costs as much as a victory";
    challenge(0);
    sendIn();
    waitForResult();
    // The kind of each gem is left to chance, so the three kinds are added up.
    EXPECT_THAT(loose({Attack, 1}) + loose({Health, 1}) + loose({Range, 1}), AllOf(Ge(3), Le(5)));
    EXPECT_TRUE(player.sees("awardGrid_0"));
    EXPECT_GT(Ranks::exploit, exploit);
    // The reputation grows with the level of the player: at level 40 it would be 10 + 80.
    EXPECT_EQ(Ranks::reputation, reputation + 10 + 2 * record().level());
    goHome();

    openTrialCamp();
    EXPECT_EQ(textOf("stamina"), "19");
    tap({"gemsBtn"});
    EXPECT_EQ(textOf("grid.cell0.level"), "Lv 1");
    EXPECT_FALSE(isOpen(WindowManager::ShiLianYingWindow));
}

TEST_F(Gems, CanBeFoughtForAgainAtMidnight) {
    becomeVeteran();
    // The number of the next day times the length of a day: at second 200,000, in day 2, midnight
    // is 3 * 86,400 = 259,200.
    const std::int64_t midnight = (server::dayOf(server::unixTime()) + 1) * server::secondsInADay;
    skip(std::chrono::seconds(midnight - 60 - server::unixTime()));
    // Spent after the skip, so that it belongs to the day that is about to end.
    record().mutable_casket()->set_stamina_spent(60);
    reload();
    openTrialCamp();
    EXPECT_EQ(textOf("stamina"), "0");
    tap({"exit_bt"});
    player.wait(1min);
    // Nothing is reloaded in between, so opening the camp has to be enough to show the new day's
    // stamina.
    openTrialCamp();
    EXPECT_EQ(textOf("stamina"), "60");
}

TEST_F(Gems, OfEveryTrialAreWithinReachOfOneAttack) {
    using enum UnitTypes::Type;
    // One army for each difficulty, in order. If trialDifficulties grows without a new entry here,
    // the last army is empty.
    const ByUnitType armies[trialDifficulties] = {
        {{UNIT_VEHICLE_TANK1, 6}, {UNIT_FOOT_RPG, 6}},
        {{UNIT_VEHICLE_MEGATANK, 5}},
        {{UNIT_SUPER_HERO_Grennar, 1}, {UNIT_SUPER_HERO_Shieldan, 2}, {UNIT_SUPER_HERO_Voltrack, 1}}};
    becomeVeteran();
    EXPECT_GE(server::freeHousing(record(), *UnitCatalogue::find(firstHero)), 300) << "the veteran has room for a hero";
    for (int difficulty = 0; difficulty < trialDifficulties; ++difficulty) {
        replaceArmy(record(), armies[difficulty]);
        // Emptied for each round, so that neither gems nor spent stamina of the last trial count
        // in this one.
        record().clear_casket();
        reload();
        openTrialCamp();
        challenge(difficulty);
        player.savePicture("gem_trial_" + std::to_string(difficulty));
        sendIn();
        waitForResult();
        // Difficulty 0 yields level 1 gems, difficulty 2 level 3.
        const int level = difficulty + 1;
        EXPECT_GE(loose({Attack, level}) + loose({Health, level}) + loose({Range, level}), 3) << difficulty;
        goHome();
    }
}

using Heroes = InService;

TEST_F(Heroes, AreComposedOfTheirPiecesAndMarchIn) {
    constexpr int hero = Units::UNIT_SUPER_HERO_Psiron;
    server::addSlot(record(), 1, 11); // 12 % more damage for infantry
    serveAs(2);
    // One piece short of the 20 that a hero takes.
    give({.items = {{server::pieceItemOf(hero), 19}}});
    openFromMenu("hero");
    EXPECT_EQ(textOf("heroChipNum"), "0");
    EXPECT_EQ(textOf("health.tSpeed"), "50,000");
    EXPECT_EQ(textOf("damage.tSpeed"), "5,680"); // 7100 * 1.12 * 40 / 56
    EXPECT_THAT(player.get<platform::TextField>("damage.tSpeed").styledText().spans, SizeIs(1));
    EXPECT_EQ(textOf("powerNum"), "29,260"); // 50000 * 0.3 + 7100 * 2 + 300 * 0.2, without the bonus
    tap({"mcIcon2"});
    EXPECT_EQ(textOf("activityBg.txt"), "Against aircraft: deadly");

    const platform::Point low = player.centerOf("heroes.card5");
    // Starts on a card and ends well above it, so the press must be taken for scrolling and not
    // for a choice.
    player.drag(low, low - platform::Point{0, 420});
    player.wait(600ms);
    EXPECT_EQ(textOf("SuperHeroWindow.heroName"), "Strelbox") << "a drag chooses nobody";
    tap({"heroes.card10", "mcIcon2"});
    EXPECT_EQ(textOf("activityBg.txt"), "Against aircraft: useless");
    EXPECT_EQ(textOf("heroChipNum"), "19");
    tap({"composeBtn", "SuperHeroComposePanel.btn"});
    EXPECT_TRUE(isTold("takes 20 pieces"));

    give({.items = {{server::pieceItemOf(hero), 2}}});
    // The panel has stayed open after the refusal, so its button is tapped again directly. Of 19 +
    // 2 pieces 20 are used and one is left.
    tap({"SuperHeroComposePanel.btn"});
    EXPECT_TRUE(isTold("on the way"));
    EXPECT_EQ(WindowManager::getInstance().gameWindowCount(), 0);
    EXPECT_EQ(server::countInCasket(record(), server::pieceItemOf(hero)), 1);
    EXPECT_EQ(std::ranges::count(Units::_units, hero, [](const auto& unit) { return unit->_type; }), 1);
    // The first count shows the hero in the client, the second that the server has kept him, and
    // only once.
    reload();
    EXPECT_EQ(std::ranges::count(Units::_units, hero, [](const auto& unit) { return unit->_type; }), 1);
}

} // namespace
