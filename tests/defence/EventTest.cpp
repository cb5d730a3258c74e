/*
 * Plays the daily defence run from the hub through its windows and battles, with the game and a
 * server working against each other. A typical test sets the run's wave or stars in the server's
 * record, enters the run, starts an attack, brings the battle to an end and compares the screen,
 * the battle state and the record. Counts of the requests sent show that nothing is reported twice
 * or asked for needlessly. Many steps lean on the ones before them: a cure window may stand
 * between the battle and its result, and the next wave starts from the result window. The last two
 * tests let waves be fought out to see how strong the enemy is.
 */
#include "HoldingTheLine.h"
#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "base/yard/Switching.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "core/global/Screen.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "features/store/VIPManager.h"
#include "launcher/GlobalConfig.h"
#include "platform/foundation/Strings.h"
#include "platform/text/TextField.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"

using enum DefenceProtocol;

namespace {

// Tells the reinforcements lent for one wave from the player's own units.
bool isLoaned(const Unit& unit) {
    return unit._flag == Unit::FLAG_JINNANG;
}
bool isEnemy(const Unit& unit) {
    return unit._attacker;
}

class AtMidnight : public HoldingTheLine {
protected:
    // Starts at 23:59:35, so the day ends 25 seconds into the test.
    AtMidnight() : HoldingTheLine(24h - 25s) {}
};

/// The second wave is missing, and the third brings nobody.
class WithOddWaves : public HoldingTheLine {
protected:
    // The base class is built before the members of this class, so the text it receives has to be
    // static.
    WithOddWaves() : HoldingTheLine(12h, waves) {}

    // Types 99 and 14 never show up among the arrivals that the test records, so those groups must
    // neither appear nor keep the wave from being won.
    static constexpr const char* waves = R"(<waves>
            <node id="1" army="2,1,1,0 3,2,2,1 99,1,1,2 4,3,3,3 2,5,5,7" special="defence_special_tanks" specialArmy="14,2,2,1" specialCondition="0"/>
            <node id="3" army=""/></waves>)";
};

} // namespace

TEST_F(HoldingTheLine, AWaveIsFoughtWonAndRewardedAndLeadsToABonusABoxAndAPackage) {
    // Four waves count as passed, so the one fought next is the fifth.
    beginAtWave(4);
    run().set_stars(8);
    const std::int64_t credits = record().credits(), exploit = record().exploit();
    enterRun();
    tap({"bAttack3"});
    EXPECT_FALSE(player.sees("jinnang"));
    std::string bar;
    ASSERT_TRUE(player.waitUntil([&] {
        // The text is read again and again while it stays the same; only a change is added. The
        // countdown from 5 to 1 and the title thus each appear once.
        if (const std::string text = textOf("xs_tf"); !bar.ends_with(text))
            bar += text;
        return !battle().pauseFight;
    }));
    EXPECT_EQ(bar, "54321Wave 5");

    // A rifleman has 390 hit points, and the hardest attack of this wave adds 445%.
    const auto riflemen =
        unitsWhere([](const Unit& unit) { return unit._attacker && unit._type == Units::UNIT_FOOT_RIFLE; });
    ASSERT_THAT(riflemen.size(), AllOf(Ge(6), Le(7)));
    // 390 * 5.45 is 2125.5, and the fraction is dropped.
    EXPECT_EQ(riflemen.front()->_maxHealth, 2125);
    player.savePicture("defence_wave");

    bool hasTankCome = false;
    ASSERT_TRUE(player.waitUntil(
        [&] {
            // Looked for during the whole battle, since the tanks may be gone by the time it ends.
            hasTankCome |= !unitsWhere([](const Unit& unit) {
                                return unit._attacker && unit._type == Units::UNIT_VEHICLE_TANK1;
                            }).empty();
            return !battle().isStart;
        },
        200s));
    EXPECT_TRUE(hasTankCome) << "the special group";
    // This window opens only if somebody was hurt or fell, which the course of the battle decides.
    if (player.sees("DEFENCE_CURE"))
        tap({"DEFENCE_CURE.exit_bt"});
    player.waitFor("defenceWindow");
    // The hardest attack earned three stars on top of the eight set above.
    EXPECT_THAT(
        std::tuple(textOf("tStatus"), textOf("tCustoms"), textOf("tNum2"), textOf("tR2"), textOf("tNextCustom")),
        FieldsAre("Line held", "Wave 5", "Stars today: 11", "74", "Next checkpoint: wave 10"));
    EXPECT_TRUE(player.sees("cardItem_2")) << "rations and a drawing";
    EXPECT_THAT(std::tuple(run().wave(), record().credits(), record().exploit()),
                FieldsAre(5, credits + 2, exploit + 74));

    // Eleven stars pay for the second offer, but not for the third.
    tap({"defenceWindow.btn"});
    EXPECT_FALSE(DefenceClass::isInDenfece);
    EXPECT_FALSE(canTap("offer3.bBuy"));
    // The offers vary, so the kind behind the second one is read before the purchase.
    const defence::BonusKind kind = DefenceClass::_selectBuffArr.at(1);
    tap({"offer2.bBuy"});
    EXPECT_THAT(textOf("tResult"), EndsWith("Stars to spend: 2"));
    // The server's record and the game's own copy must both hold the bonus; the battle would
    // otherwise not match what was paid for.
    EXPECT_EQ(run().bonuses().at(int(kind)), 18);
    EXPECT_EQ(DefenceData::addBuffObj[kind], 18);
    EXPECT_TRUE(player.sees("bAttack1"));

    record().mutable_bag()->set_level(5);
    const int sandbags = server::itemCount(record(), 60101);
    EXPECT_FALSE(canTap("card1.bGetGift"));
    tap({"card0.bGetGift"});
    EXPECT_THAT(player.textOf("content_tf"),
                AllOf(HasSubstr("Sandbag Revetment I ×1"), HasSubstr("Hand-Loaded Rounds I ×1")));
    tap({"LONGTEXTWINDOW.exit_bt"});
    EXPECT_FALSE(canTap("card0.bGetGift"));

    tap({"discount.bFight", "card1.get_btn"});
    EXPECT_TRUE(isTold("not held that many waves"));
    tap({"card0.get_btn", "LONGTEXTWINDOW.exit_bt"});
    EXPECT_EQ(textOf("card0.buyNum_tf"), "Bought today: 1/3");
    // Two credits came from the wave, and the package cost 20.
    EXPECT_EQ(BASE::_credits, credits + 2 - 20);
    // One sandbag card came from the box and one from the package.
    EXPECT_EQ(server::itemCount(record(), 60101), sandbags + 2);

    // The way back in skips the door, and the bonus that has been bought.
    tap({"DEFENCEDISCOUNTWINDOW.exit_bt", "exit_bt"});
    enterFromHub();
    EXPECT_TRUE(player.sees("bAttack1"));
    // Coming back must not open the run on the server a second time, nor report the wave again.
    EXPECT_THAT(std::tuple(asked(DEFENCE_OPEN_WINDOW), asked(DEFENCE_SUCCESS_PASS)), FieldsAre(1, 1));
}

TEST_F(HoldingTheLine, AWaveIsNotBrokenOffBecauseTheProgramHasHung) {
    beginAtWave(1);
    enterRun();
    tap({"bAttack1"});
    player.waitFor("jinnang");
    const int loads = GLOBAL::_loadCount, secondsLeft = DefenceData::endTime();
    // Forty seconds pass at once, as if the program had stood still. The ticks missed are not made
    // up for, so the remaining time has to follow the clock: 40 + 3 = 43 seconds less.
    platform::Clock::jumpTo(platform::Clock::now() + 40s);
    player.wait(3s);
    // An unchanged load count shows that the base was not loaded anew, which would have ended the
    // wave.
    EXPECT_EQ(GLOBAL::_loadCount, loads);
    EXPECT_TRUE(battle().isStart);
    EXPECT_NEAR(secondsLeft - DefenceData::endTime(), 43, 1) << "the day has not stood still";
}

TEST_F(HoldingTheLine, BonusesAndReinforcementsLastForAWaveAndTheWoundedAndTheFallenCanBeCured) {
    beginAtWave(1);
    (*run().mutable_bonuses())[int(defence::BonusKind::Health)] = 30;
    (*run().mutable_bonuses())[int(defence::BonusKind::Speed)] = 18;
    record().set_credits_bought(0);
    VIPManager::getInstance().setVIPLevel(0);
    Unit& wounded = *ownGroundUnits().at(0);
    // Noted before the wave starts, because the health bonus raises the maximum as long as the
    // wave lasts.
    const int health = wounded._maxHealth, armySize = record().army().units_size();
    const double speed = Units::GetProperty(wounded._type, UnitStat::MaxSpeed);
    const std::int64_t credits = record().credits();

    enterRun();
    tap({"bAttack1"});
    EXPECT_EQ(textOf("total1.amount"), "+30%");
    EXPECT_GT(wounded._maxHealth, health * 1.2);
    EXPECT_NEAR(Units::GetProperty(wounded._type, UnitStat::MaxSpeed), speed + 0.09, 0.02);
    player.waitFor("jinnang");
    pinTheEnemy();
    tap({"jinnang"});
    const auto& announcement = player.get<platform::TextField>("TUTORIAL_MC.panel.text");
    EXPECT_EQ(announcement.text(), "The reserve platoon is here, Commander!");
    EXPECT_EQ(announcement.styledText().styleAt(0).color, 0xffff00u);
    // The first reinforcement is free; the price of 10 credits appears on the button only for the
    // second.
    EXPECT_THAT(unitsWhere(isLoaned).size(), AllOf(Ge(10), Le(12)));
    player.waitFor("jinnang");
    EXPECT_EQ(textOf("jinnang.terms"), "10 credits");
    tap({"jinnang"});
    EXPECT_EQ(BASE::_credits, credits - 10);

    player.waitFor("jinnang"); // the adviser has had her say
    wounded.Damage(50);
    routTheEnemy();
    // The lent units leave with the end of the wave, and the bonus goes with it: the maximum is
    // back at its old value.
    EXPECT_THAT(unitsWhere(isLoaned), IsEmpty());
    EXPECT_EQ(wounded._maxHealth, health);
    player.wait(600ms);
    // No unit of the player's own has fallen, and the lent ones that left do not count as losses.
    EXPECT_FALSE(canTap("mSpeedCure2.bSpeed"));
    tap({"mSpeedCure1.bSpeed", "rightBtn"});
    EXPECT_EQ(wounded._health, health);
    EXPECT_FALSE(server::findUnit(record(), wounded._id)->has_wounds());
    // Ten for the second reinforcement and 20 for the healing.
    EXPECT_EQ(BASE::_credits, credits - 10 - 20);

    // The next wave: one falls early enough for the server to hear of it during the battle, and one at its end.
    tap({"defenceWindow.btn", "bAttack1"});
    const std::size_t onTheMap = ownGroundUnits().size();
    ownGroundUnits().at(1)->Kill();
    // Time enough for the first loss to reach the server on its own; the second has to arrive with
    // the end of the wave. Both must be missing from the record afterwards.
    player.wait(6s);
    ownGroundUnits().back()->Kill();
    routTheEnemy();
    player.wait(600ms);
    EXPECT_EQ(record().army().units_size(), armySize - 2);
    tap({"mSpeedCure2.bSpeed", "rightBtn"});
    EXPECT_FALSE(player.sees("defenceWindow")) << "they are marching in";
    player.waitFor("defenceWindow", 3s);
    // The two fallen units are back on the map and not merely in the record.
    EXPECT_EQ(ownGroundUnits().size(), onTheMap);
    EXPECT_THAT(std::tuple(record().army().units_size(), record().credits(), run().wave()),
                FieldsAre(armySize, credits - 70, 3));
    EXPECT_EQ(asked(DEFENCE_SUCCESS_PASS), 2);

    tap({"defenceWindow.btn", "bAttack1"});
    ownGroundUnits().at(1)->Kill();
    routTheEnemy();
    player.wait(600ms);
    // Set only in the server's record, so the refusal comes from there. The window must stay open
    // and no unit may return.
    record().set_credits(0);
    tap({"mSpeedCure2.bSpeed", "rightBtn"});
    EXPECT_TRUE(player.sees("mSpeedCure2")) << "refused";
    tap({"DEFENCE_CURE.exit_bt"});
    EXPECT_TRUE(player.sees("defenceWindow")) << "nobody marches in";
}

TEST_F(HoldingTheLine, TheViewGoesToWhereTheEnemyArrivesAndStaysThere) {
    beginAtWave(0);
    enterRun();
    tap({"bAttack1"});
    ASSERT_TRUE(player.waitUntil([] { return !unitsWhere(isEnemy).empty(); }));
    EXPECT_TRUE(GLOBAL::_gameTargetSize.contains(GMainDisplay::mapToStage(unitsWhere(isEnemy).front()->position())));
    // Taken while the battle is still held back, so that a jump of the view at its start would be
    // noticed.
    const platform::Point view = GMainDisplay::GROUND_->position();
    ASSERT_TRUE(player.waitUntil([] { return !battle().pauseFight; }));
    player.wait(1s);
    EXPECT_EQ(GMainDisplay::GROUND_->position(), view);
}

TEST_F(HoldingTheLine, AWaveShowsTheBaseInItsNormalSize) {
    beginAtWave(0);
    // The number and the picture are set separately, and both have to be back at 1 once the wave
    // has begun.
    GLOBAL::zoomNum = 2;
    GMainDisplay::zoomOut(2);
    enterRun();
    tap({"bAttack1"});
    player.wait(3s);
    EXPECT_EQ(GLOBAL::zoomNum, 1);
    EXPECT_EQ(GMainDisplay::GROUND_->scaleX(), 1);
}

TEST_F(HoldingTheLine, AWaveLeavesTheDrillAloneThatThePlayerIsPuttingTogether) {
    beginAtWave(0);
    // A copy of the queue, to be compared after the wave has been begun and given up.
    const ByUnitType drill = GOGOBAR::_queue;
    // With an empty queue the comparison at the end would prove nothing.
    ASSERT_FALSE(drill.empty());
    enterRun();
    tap({"bAttack1", "stopButton", "rightBtn"});
    ASSERT_FALSE(battle().isStart);
    EXPECT_EQ(GOGOBAR::_queue, drill);
}

TEST_F(HoldingTheLine, TheHospitalTakesNothingForHealingNobody) {
    beginAtWave(0);
    const std::int64_t credits = record().credits();
    enterRun();
    tap({"bAttack1"});
    player.waitFor("jinnang");
    pinTheEnemy();
    Unit& wounded = *ownGroundUnits().at(0);
    wounded.Damage(50);
    routTheEnemy();
    player.wait(600ms);
    ASSERT_TRUE(canTap("mSpeedCure1.bSpeed"));
    for (Unit* unit : ownGroundUnits())
        unit->Heal(unit->_maxHealth); // the player's own medics, behind the window
    // Sent past the window, which shows that the server refuses by itself when nobody is hurt.
    DefenceClass::requestRecoveDefenceArmy(Cure::Heal);
    player.wait(1s);
    EXPECT_EQ(record().credits(), credits) << "refused by the server";
    // The button was still active from before the healing. It must notice that nobody needs it,
    // take no payment and let the result follow.
    tap({"mSpeedCure1.bSpeed"});
    EXPECT_TRUE(player.sees("defenceWindow")) << "no sale, and on to the result";
}

TEST_F(HoldingTheLine, AWaveThatIsLostOrGivenUpLeavesTheBaseWholeAndCanBeFoughtAgain) {
    beginAtWave(6);
    enterRun();
    tap({"bAttack1"});
    player.wait(1s);
    tap({"stopButton", "rightBtn"});
    EXPECT_EQ(textOf("tStatus"), "Line broken");
    // Groups that had not yet arrived when the wave was given up must not turn up afterwards.
    player.wait(6s);
    EXPECT_THAT(unitsWhere(isEnemy), IsEmpty()) << "the groups that were due stay away";

    tap({"defenceWindow.btn", "bAttack1"});
    player.waitFor("jinnang");
    // Opens the question about giving up and leaves it unanswered until the battle is already
    // lost.
    tap({"stopButton"});
    // Goes through a copy of the map, so the loop does not depend on what the destruction does to
    // the original.
    for (const auto& [id, building] : BASE::BuildingMap(BASE::_buildingsMain))
        building->Damage(building->_hp);
    fightToTheEnd();
    tap({"rightBtn"}); // a surrender that comes too late
    if (player.sees("DEFENCE_CURE"))
        tap({"DEFENCE_CURE.exit_bt"});
    EXPECT_EQ(textOf("tNum1"), "Stars for this wave: 0");
    tap({"close_btn"});
    player.wait(25s);
    // The ruins of a lost wave exist only in the battle: the base on the map is whole again, and
    // the server has stored no damage.
    EXPECT_TRUE(BASE::IsUnharmed());
    EXPECT_TRUE(player.sees("mainMenuBtn"));
    EXPECT_FALSE(player.sees("defenceSupport"));
    for (const server::Building& building : record().base().buildings())
        EXPECT_FALSE(building.has_health()) << building.type();
    // One defeat for giving up and one for the lost battle. The late surrender adds none, and the
    // run stays at wave 6.
    EXPECT_THAT(std::tuple(run().wave(), asked(DEFENCE_DEFEATE_PASS), asked(DEFENCE_SUCCESS_PASS)), FieldsAre(6, 2, 0));
}

TEST_F(HoldingTheLine, AWaveOutlastsALostLineAndNoResultIsReportedTwice) {
    beginAtWave(0);
    // The line has to be settled before it is cut, so that the loss falls into the wave.
    player.wait(untilLineHolds);
    enterRun();
    tap({"bAttack2"});
    server.dropLines();
    routTheEnemy();
    player.waitFor("defenceWindow");
    // The second attack earns two stars, and they arrive although the line was lost during the
    // battle.
    EXPECT_EQ(run().stars(), 2);

    // The answer to a cure comes after the player has gone on without it.
    tap({"defenceWindow.btn", "bAttack1"});
    ownGroundUnits().at(0)->Kill();
    routTheEnemy();
    player.wait(600ms);
    tap({"exit_bt"});
    // This produces an answer to a cure when no window is waiting for one. It must not set off
    // another report.
    session().send(wire::RseRecoverDefenseArmy());
    player.wait(1s);
    EXPECT_EQ(asked(DEFENCE_SUCCESS_PASS), 2);

    // The report is carried out, and its answer is lost.
    tap({"defenceWindow.btn", "bAttack1"});
    // The server carries out the request and then drops the line, so the game cannot know whether
    // its report arrived.
    server.mischief.dropsLineAfter = {wire::RceDefenseActive::descriptor()};
    routTheEnemy();
    player.wait(3s);
    server.mischief = {};
    EXPECT_FALSE(DefenceClass::isInDenfece);
    // The server has counted the wave, and the game has not sent the report again after
    // reconnecting.
    EXPECT_THAT(std::tuple(run().wave(), asked(DEFENCE_SUCCESS_PASS)), FieldsAre(3, 3));
    tap({"close_btn"});

    // Another load ends a wave without any result.
    enterFromHub();
    tap({"bAttack1"});
    BASE::LoadBase();
    player.wait(1s);
    waitForBase();
    // Long enough for further groups of the abandoned wave to arrive, if they were still due.
    player.wait(6s);
    EXPECT_FALSE(battle().isStart);
    EXPECT_THAT(unitsWhere(isEnemy), IsEmpty());
    EXPECT_TRUE(player.sees("mainMenuBtn"));
    // The wave cut off by the load counts neither as won nor as lost.
    EXPECT_EQ(asked(DEFENCE_SUCCESS_PASS) + asked(DEFENCE_DEFEATE_PASS), 3);
}

TEST_F(HoldingTheLine, AMineThatWentOffStaysSpentAndALateReinforcementIsCountedAndBringsNobody) {
    beginAtWave(0);
    enterRun();
    tap({"bAttack1"});
    player.waitFor("jinnang");
    pinTheEnemy();
    const BuildingBase& mine = *BASE::getBuildingsByType(BuildingType::Mine).front();
    const int mineId = mine._id;
    ASSERT_FALSE(server::findBuilding(record(), mineId)->is_spent());
    // The tank is set down on the mine and held there to make it go off.
    Units::Spawn(aimPointOf(mine), Units::UNIT_VEHICLE_MEGATANK, Units::NO_ID, {.side = Side::Attacker})->Disable(1000);
    player.wait(2s);
    ownGroundUnits().at(0)->Kill(); // the cure window holds the wave's report back
    routTheEnemy();
    player.wait(600ms);
    // The report of the wave is still waiting behind the cure window, so the spent mine must have
    // reached the server separately.
    EXPECT_TRUE(server::findBuilding(record(), mineId)->is_spent());

    DefenceClass::requestDefenceActive(DEFENCE_USE_STRATEGY);
    player.wait(1s);
    // The answer comes when no battle is running. Both sides count the reinforcement as used, yet
    // no units may appear on the map.
    EXPECT_THAT(std::tuple(DefenceData::strategy, run().reinforcements()), FieldsAre(1, 1));
    EXPECT_THAT(unitsWhere(isLoaned), IsEmpty());
}

TEST_F(AtMidnight, AWaveThatOutlastsTheDayEarnsNothingAndTheNextDayBegins) {
    beginAtWave(2);
    run().set_stars(5);
    enterRun();
    tap({"bAttack3"});
    ASSERT_GT(DefenceData::endTime(), 0);
    ASSERT_TRUE(player.waitUntil([] {
        // Repeated at each look, because later groups arrive after the first call.
        pinTheEnemy();
        // Two seconds past midnight, so the end of the day is surely noticed while the battle goes
        // on.
        return DefenceData::endTime() < -2;
    }));
    EXPECT_TRUE(DefenceClass::isEntered) << "the end waits for the battle";
    routTheEnemy();
    if (player.sees("DEFENCE_CURE"))
        tap({"DEFENCE_CURE.exit_bt"});
    // The wave was held, but the stars stay at 5 and no success is sent, since the day it belonged
    // to is over.
    EXPECT_THAT(std::tuple(textOf("tStatus"), textOf("tNum2")), FieldsAre("Line held", "Stars today: 5"));
    EXPECT_FALSE(player.sees("rewards"));
    EXPECT_EQ(asked(DEFENCE_SUCCESS_PASS), 0);

    player.wait(1s);
    tap({"defenceWindow.btn"});
    EXPECT_TRUE(isTold("A new one has begun"));

    // Five stars won no place: their bonus is shown rounded up, and given rounded down.
    enterFromHub();
    EXPECT_THAT(textOf("tResult"), AllOf(HasSubstr("Waves held: 2"), HasSubstr("No place")));
    tap({"bFight", "bTake"});
    // The exact bonus lies between 2 and 3 percent: the window shows 3, while the server and the
    // game use 2.
    EXPECT_EQ(textOf("DEFENCE_ATTACK1.t2"), "3%");
    EXPECT_TRUE(isTold("No bonus is chosen"));
    // The third offer belongs to the third icon; its kind is read before the choice is made.
    const defence::BonusKind kind = DefenceClass::startingOffers().at(2);
    tap({"mcIcon3", "bTake"});
    EXPECT_TRUE(player.sees("bAttack1"));
    EXPECT_THAT(std::tuple(run().wave(), run().bonuses().at(int(kind))), FieldsAre(0, 2));
    EXPECT_EQ(DefenceData::addBuffObj[kind], 2) << "it counts in the first wave";
}

TEST_F(AtMidnight, TheEndOfTheDayClosesTheRunsWindows) {
    enterRun();
    tap({"discount.bFight"});
    // No battle is running, so the run ends with the day itself and takes its open window along.
    ASSERT_TRUE(player.waitUntil([] { return !DefenceClass::isEntered; }));
    EXPECT_EQ(WindowManager::getInstance().gameWindowCount(), 0);
    EXPECT_TRUE(player.sees("mainMenuBtn"));
}

TEST_F(HoldingTheLine, YesterdaysPlaceIsPaidOnceAndAMissedDayCanBeBoughtBack) {
    record().mutable_defence_runs(0)->set_stars(180);
    // Whether yesterday's place has been paid is noted in today's run. Clearing the mark makes the
    // payment due again.
    run().clear_is_rank_gift_paid();
    const std::int64_t exploit = record().exploit(), credits = record().credits();
    enterFromHub();
    EXPECT_TRUE(isTold("For yesterday's place: 1,500 reputation and 3,000 merit."));
    EXPECT_THAT(textOf("tResult"), EndsWith("Place: 1"));
    tap({"bRank"});
    EXPECT_THAT(std::tuple(textOf("card0.t2"), textOf("card0.t3"), textOf("card1.t4")),
                FieldsAre("Iron Duchess", "Stars: 180   Waves: 31", "1,200 reputation, 2,400 merit"));
    tap({"DEFENCE_RANK.exit_bt", "bLast", "item1.bPay"});
    EXPECT_TRUE(isTold("You fought yesterday"));
    tap({"exit_bt"});
    enterFromHub();
    // Entering a second time must not pay the 3,000 merit again.
    EXPECT_EQ(record().exploit(), exploit + 3000);

    tap({"exit_bt"});
    // Moves the two latest days back, so that yesterday is left without a run and can be bought.
    for (server::DefenceRun& day : *record().mutable_defence_runs())
        day.set_day(day.day() - 2);
    enterFromHub();
    EXPECT_EQ(textOf("tResult"), "You did not take part.");
    tap({"bLast", "item2.bPay"});
    EXPECT_TRUE(isTold("For yesterday:"));
    tap({"bLast", "item1.bPay"});
    EXPECT_TRUE(isTold("already"));
    // One purchase was sent in all. The attempt for a day that was fought and the second one for
    // the same day are stopped before they reach the server.
    EXPECT_THAT(std::tuple(BASE::_credits, asked(DEFENCE_BUY_LAST_GIFT)), FieldsAre(credits - 800, 1));

    // Two stars buy no bonus, so none is offered; and an edition without boxes shows today's ranking.
    run().set_wave(60);
    run().set_stars(170);
    // 170 - 168 leaves two stars.
    run().set_stars_spent(168);
    run().mutable_bonus_offers()->Resize(3, 1);
    GlobalConfig::DefenceChangeOn = false;
    tap({"bFight", "bAttack1"});
    EXPECT_TRUE(isTold("every wave"));
    EXPECT_EQ(textOf("ranking.card0.t2"), "Iron Duchess");
    EXPECT_TRUE(player.sees("ranking.card0.velmarIcon") && !player.sees("ranking.card1.velmarIcon"))
        << "she is a member";
    player.savePicture("defence_todays_ranking");
}

TEST_F(WithOddWaves, NoWaveIsWonBeforeAllOfItHasComeAndOneThatIsMissingOrEmptyIsNotFought) {
    beginAtWave(0);
    enterRun();
    player.tap("bAttack1");
    const platform::Duration start = platform::Clock::now();
    std::map<int, int> secondOfArrival;
    ASSERT_TRUE(player.waitUntil([&] {
        for (Unit* enemy : unitsWhere(isEnemy)) {
            // A later unit of the same type overwrites the time, so the last arrival of each type
            // remains.
            secondOfArrival[enemy->_type] = int(std::lround(platform::toSeconds(platform::Clock::now() - start)));
            // Each enemy dies as soon as it is seen, which leaves the field empty between the
            // groups. The wave must still not be won before the last type has come in the eighth
            // second.
            enemy->Kill();
        }
        return battle().bResult;
    }));
    EXPECT_THAT(secondOfArrival, ElementsAre(Pair(2, 2), Pair(3, 4), Pair(4, 8)));

    player.waitFor("defenceWindow");
    tap({"defenceWindow.btn", "bAttack1"});
    // The second wave has no entry in the list, so the battle is not begun at all.
    EXPECT_TRUE(isTold("cannot begin"));
    EXPECT_FALSE(DefenceClass::isInDenfece || battle().isStart);

    run().set_wave(2);
    enterFromHub();
    tap({"bAttack1"});
    fightToTheEnd();
    // The third wave has an entry but an empty army. It ends without a victory instead of being
    // won for nothing.
    EXPECT_FALSE(battle().bResult);
    player.wait(600ms);
    EXPECT_EQ(textOf("btnTf"), "Reconnect");
}

/// Without bonuses, cures or reinforcements. `DEFENCE_WAVES="20 30"` tries others.
TEST_F(HoldingTheLine, TheVeteranHoldsTheFirstWavesAndFallsBeforeTheLast) {
    const char* wanted = std::getenv("DEFENCE_WAVES");
    std::vector<bool> results;
    enterFromHub();
    // A list of one's own should begin with a wave that is held and contain one that is lost, as
    // the last two checks demand.
    for (const std::string& wave : platform::split(wanted ? wanted : "11 15 59", " ")) {
        beginAtWave(std::stoi(wave) - 1);
        // The first wave starts from the run's opening page, the others from the result of the one
        // before.
        tap({results.empty() ? "bFight" : "defenceWindow.btn", "bAttack1"});
        const platform::Duration start = platform::Clock::now();
        int damage = 0;
        const auto hasEnded = [&] {
            // Keeps the highest value seen, because the base is made whole again after a wave.
            damage = std::max(damage, BASE::GetPercentDamaged());
            return !battle().isStart;
        };
        // The last tank of a hard wave may need eleven minutes to go through the base alone.
        ASSERT_TRUE(player.waitUntil(hasEnded, 15min))
            << "wave " << wave << " does not end: " << unitsWhere(isEnemy).size() << " enemies, " << damage
            << "% in ruins";
        std::printf("wave %s %s: %d%% in ruins after %.0f s, %zu ground units left\n", wave.c_str(),
                    battle().bResult ? "held" : "lost", damage, platform::toSeconds(platform::Clock::now() - start),
                    ownGroundUnits().size());
        results.push_back(battle().bResult);
        player.wait(3s);
        if (player.sees("DEFENCE_CURE"))
            tap({"DEFENCE_CURE.exit_bt"});
    }
    EXPECT_TRUE(results.front());
    EXPECT_THAT(results, Contains(false));
}

TEST_F(HoldingTheLine, ABaseThatHasJustBeenAdmittedHoldsTheFirstWaves) {
    // Replaces the veteran by a commander of the lowest level admitted to the defence; the lines
    // below take away what else could strengthen the base.
    server::makeCommander(record(), {.level = server::leastDefenceLevel, .seed = 1});
    record().clear_drawings();
    record().clear_staff();
    record().clear_career();
    record().clear_arsenal();
    // The game still shows the veteran's base, so the changed record has to be loaded before the
    // run begins.
    BASE::Load();
    waitForBase();
    player.wait(2s);
    beginAtWave(0);
    enterRun();
    // The wave is set only once, before the loop; each further one is reached by winning the last.
    for (int wave = 1; wave <= 3; ++wave) {
        tap({"bAttack1"});
        fightToTheEnd();
        EXPECT_TRUE(battle().bResult) << "wave " << wave;
        player.wait(3s);
        if (player.sees("DEFENCE_CURE"))
            tap({"DEFENCE_CURE.exit_bt"});
        tap({"defenceWindow.btn"});
    }
}
