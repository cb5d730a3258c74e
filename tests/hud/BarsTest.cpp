/*
 * Puts the game into a known state, lets the bars catch up and reads back what a player would see
 * of them. The cases write the static game state directly, then bring the display up to date, by a
 * call such as MainUIs::Update or by letting time pass, and look parts up by name through the
 * player. They go through home, visits, battles of several kinds, the tutorial and the warning
 * bar, where the mode or the kind of attack decides which parts show. That state is shared by the
 * whole process, and since each case runs in a process of its own, most of what a case changes is
 * left as it is. The last case needs no display and checks plain arithmetic.
 */
#include "base/rules/Level.h"
#include "base/yard/Damage.h"
#include "base/yard/Housing.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "features/guild/GuildAttack.h"
#include "features/guild/rules/GuildStakes.h"
#include "features/ranks/RankRecords.h"
#include "features/social/NoticeData.h"
#include "features/store/Boosts.h"
#include "game/menu/Wnd_UI.h"
#include "hud/WithHud.h"
#include "launcher/GMainLoader.h"
#include "launcher/operator/TongjiEvent.h"
#include "support/Fights.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

class Bars : public WithHud {
protected:
    Bars() { enterHome(centre); }

    // The total counts the value of the base too, so the points are set to what that value leaves
    // missing. With a value of 300, a total of 1,000 takes 700 points.
    void reachTotal(std::int64_t total) {
        BASE::_basePoints = total - BASE::CalcBaseValue();
        letHudSettle();
        POPUPS::Setup();
    }
    // Sets the mode alone and then has the top bar lay itself out by it, so the mode has to come
    // first. The opponent comes from an earlier visit or meet.
    void beginBattle(Mode mode) {
        GLOBAL::_mode = mode;
        MainUIs::UITop_->setAllAiPanelVisible();
        MainUIs::UITop_->setTimeTickVisible();
    }
};

TEST_F(Bars, FollowMetalOilAndCredits) {
    // Without a storage each cap is 10,000.
    BASE::_resources.r1 = 2500;
    // More than the cap of 10,000: the number is shown whole, but the bar stops at 1 and does not
    // go on to 1.2.
    BASE::_resources.r2 = 12'000;
    BASE::setCredit(1'234'567);
    // Credits show their new amount at once, without any wait. The stores count up to theirs and
    // are still on the way after 300 ms.
    EXPECT_EQ(textOf("cash.num5"), "1,234,567");
    player.wait(300ms);
    EXPECT_NE(textOf("r1.num"), "2,500") << "it is still counting";
    letHudSettle();
    EXPECT_EQ(textOf("r1.num"), "2,500");
    EXPECT_EQ(textOf("r2.num"), "12,000");
    EXPECT_EQ(textOf("r1.max"), "MAX:10,000");
    EXPECT_DOUBLE_EQ(fillOf("r1.bar"), 0.25);
    EXPECT_DOUBLE_EQ(fillOf("r2.bar"), 1);

    // The cap is multiplied by this, 10,000 times 2, and the field learns of it with the next
    // update.
    GLOBAL::_upgradePacking = 2;
    MainUIs::Update();
    EXPECT_EQ(textOf("r1.max"), "MAX:20,000");
    // Has to be 1 again for the last check, as 2,500 of 20,000 would fill an eighth of the bar and
    // not a quarter.
    GLOBAL::_upgradePacking = 1;

    // Once the wait panel has come and gone, the counters begin again at nothing and climb to the
    // unchanged amount.
    PLEASEWAIT::Show();
    PLEASEWAIT::Hide();
    EXPECT_EQ(textOf("r1.num"), "0");
    EXPECT_EQ(fillOf("r1.bar"), 0);
    letHudSettle();
    EXPECT_EQ(textOf("r1.num"), "2,500");
    EXPECT_DOUBLE_EQ(fillOf("r1.bar"), 0.25);
}

TEST_F(Bars, FollowThePopulationAndExplainIt) {
    letHudSettle();
    EXPECT_EQ(textOf("popNum"), "0");
    Units::Spawn({200, 0}, Units::UNIT_FOOT_RIFLE, 5);
    letHudSettle();
    // With no housing used, the checks below would compare nothing with nothing and pass although
    // no troops had come.
    ASSERT_GT(BASE::GetHousingUsed(), 0);
    EXPECT_EQ(textOf("popNum"), std::to_string(BASE::GetHousingUsed()));
    EXPECT_DOUBLE_EQ(fillOf("popBar"), double(BASE::GetHousingUsed()) / BASE::GetHousingCapacity());

    player.tap("pop");
    EXPECT_THAT(textOf("contenttf"),
                StartsWith("Room for " + GLOBAL::FormatNumber(BASE::GetHousingCapacity()) + " troops"));
    // The explanation leaves by itself; nothing is tapped to close it.
    player.wait(2s);
    EXPECT_FALSE(player.sees("contenttf"));
}

TEST_F(Bars, FollowThePointsAndReportTheTenthLevelOnce) {
    int reports = 0;
    GLOBAL::_mainLoader->addEventListener(TongjiEvent::tapjoyLevelToTen, [&] { ++reports; });
    // A quarter of the way from the ninth level to the tenth: if they began at 1,000 and 2,000,
    // this would be 1,250. The bar measures the way within the level, not the whole total, and the
    // tolerance below leaves room for rounding.
    reachTotal(startOfLevel(9) + (startOfLevel(10) - startOfLevel(9)) / 4);
    EXPECT_EQ(textOf("levelTf"), "9");
    EXPECT_NEAR(fillOf("expBar"), 0.25, 0.001);
    reachTotal(startOfLevel(10));
    // One point further the level is still ten. This second look must not report it again, so the
    // count stays at 1.
    reachTotal(startOfLevel(10) + 1);
    EXPECT_EQ(textOf("levelTf"), "10");
    EXPECT_EQ(reports, 1);
}

TEST_F(Bars, CountTheProtectionDownAndShowSecondsOnItsLastDay) {
    // Protection is kept as the moment it ends, so the seconds are added to the present time.
    // "nothing" stands for a bar that does not show at all, as its field could not be read then.
    const auto shownFor = [this](int seconds) {
        BASE::_isProtected = GLOBAL::Timestamp() + seconds;
        MainUIs::Update();
        return player.sees("protectTime") ? textOf("protectTime.tf") : "nothing";
    };
    // One day, one hour, one minute and five seconds: while a day is left, the seconds are
    // dropped. The same time without the day, 3600 + 60 + 5, shows them.
    EXPECT_EQ(shownFor(86'400 + 3665), "1d01h01m");
    EXPECT_EQ(shownFor(3665), "01h01m05s");
    EXPECT_EQ(shownFor(0), "nothing");
    // No update is called after this one, so the bar has to notice by itself that its two seconds
    // are over.
    shownFor(2);
    player.wait(3s);
    EXPECT_FALSE(player.sees("protectTime"));
}

TEST_F(Bars, KeepEveryTapFromTheMap) {
    // Without protection its bar would not show, and asking for its centre below would fail the
    // test.
    BASE::_isProtected = GLOBAL::Timestamp() + 500;
    letHudSettle();
    int presses = 0;
    // Counts the presses that get through to the map.
    GMainDisplay::mouseNode->addEventListener(MouseEvent::mouseDown, [&] { ++presses; });
    for (const char* part : {"levelTf", "expBar", "pop", "protectTime", "r1", "r2.max", "cash", "announceIcon",
                             "fangdaBtn", "setBtn", "missionBtn", "mainMenuBtn"}) {
        // Taps the place and not the part, since it does not matter here what lies on top there,
        // as long as it is not the map.
        player.tapAt(player.centerOf(part));
        EXPECT_EQ(presses, 0) << part;
        // A window opened by this tap could catch the next one and hide a gap in the bars.
        WindowManager::getInstance().clear();
    }
    // The menu button came last in the row, so its menu is open. A tap beside it closes the menu
    // and is used up by that.
    player.tapAt({480, 300});
    EXPECT_EQ(presses, 0) << "beside the menu";
    EXPECT_FALSE(Wnd_UI::open());
    // With the menu gone a tap does reach the map. This also shows that the listener works,
    // without which the zeros above would mean nothing.
    player.tapAt({480, 200});
    EXPECT_EQ(presses, 1);
}

TEST_F(Bars, ZoomInAndOutAgain) {
    const double before = GLOBAL::zoomNum;
    player.tap("fangdaBtn");
    // The two scales are 1 and 2, so 3 less the one is the other, whichever the game starts with.
    EXPECT_EQ(GMainDisplay::GROUND_->scaleX(), 3 - before);
    player.tap("fangdaBtn");
    EXPECT_EQ(GMainDisplay::GROUND_->scaleX(), before);
}

TEST_F(Bars, TheWheelZoomsWhereThePointerIsAndNotBesideAWindow) {
    const auto turn = [this](double steps) {
        player.input().turnWheel(steps);
        return GMainDisplay::GROUND_->scaleX();
    };
    constexpr Point spot{300, 250};
    player.input().move(spot);
    // The spot of the map under the pointer. It must still be there after zooming, which would
    // fail if the map grew about its corner or the middle of the screen.
    const Point beneath = GMainDisplay::stageToMap(spot);
    EXPECT_EQ(turn(1), 2);
    EXPECT_EQ(turn(0.3), 2);
    EXPECT_EQ(GMainDisplay::stageToMap(spot), beneath);
    EXPECT_EQ(turn(-1), 1);

    player.tap("setBtn");
    // The pointer returns to the same spot, so the open window is all that tells this turn from
    // the first one, which went to 2.
    player.input().move(spot);
    EXPECT_EQ(turn(1), 1);
}

TEST_F(Bars, InTheTutorialComeInOneByOneAndHeedOnlyItsSteps) {
    // Has to be false before the setup, which lays the bars out for the tutorial by it.
    TUTORIAL::_completed = false;
    MainUIs::Setup();
    int arrivals = 0;
    MainUIs::UILeft_->addjustForTutorial([&] { ++arrivals; });
    player.wait(1300ms);
    const Point raised = player.centerOf("missionBtn");
    // The button has already arrived, so this second call must report back at once: no time passes
    // before the count is checked.
    MainUIs::UILeft_->addjustForTutorial([&] { ++arrivals; });
    EXPECT_EQ(arrivals, 2);
    EXPECT_THAT(seenOf({"missionBtn", "mainMenuBtn", "headBar"}), ElementsAre("missionBtn"));

    // The step that must refuse comes first. The other way round, the window opened by step 22
    // would still be there for step 23.
    for (const auto& [step, opens] : {std::pair{23, false}, {22, true}}) {
        TUTORIAL::_tutorialStep = step;
        player.tap("missionBtn");
        EXPECT_EQ(isOpen(WindowManager::MissionWindow), opens) << step;
    }
    WindowManager::getInstance().clear();

    TUTORIAL::_completed = true;
    MainUIs::resetFromTutorial();
    player.wait(1300ms);
    // During the tutorial the button sits 100 higher than usual; y grows downwards, so it has to
    // come down by that much.
    EXPECT_EQ(player.centerOf("missionBtn"), raised + (Point{0, 100}));
    EXPECT_THAT(seenOf({"mainMenuBtn", "headBar", "resourceBar"}), SizeIs(3));
}

TEST_F(Bars, GiveWayToTheWarningBarWhoseButtonGoesForGood) {
    int stops = 0;
    GOGOBAR::_attacking = true;
    // Makes the horn due, so that its absence during the warning, and its return afterwards, tell
    // something.
    NoticeData::getInstance().isNew = true;
    MainUIs::beginWarning();
    letHudSettle();
    EXPECT_THAT(seenOf({"headBar", "resourceBar", "announceIcon", "laba", "pvpBtn", "mainMenuBtn", "fangdaBtn",
                        "btn_changeAI"}),
                ElementsAre("fangdaBtn", "btn_changeAI"));
    // The things on the map take no taps while the warning lasts.
    EXPECT_FALSE(GMainDisplay::GROUND_->mouseChildren());
    // Both taps find the button, or they would throw, yet together they may stop the attack only
    // once.
    MainUIs::UIWarning_->Update("", [&] { ++stops; });
    player.tap("stopButton");
    MainUIs::UIWarning_->Update("Under way", [&] { ++stops; });
    player.tap("stopButton");
    EXPECT_EQ(stops, 1);
    // An update without an action takes the button away, and the next one does not bring it back
    // although it carries an action again.
    MainUIs::UIWarning_->Update("Over");
    MainUIs::UIWarning_->Update("Again", [&] { ++stops; });
    EXPECT_FALSE(player.sees("stopButton"));

    GOGOBAR::_attacking = false;
    MainUIs::endWarning();
    EXPECT_THAT(seenOf({"xs_tf", "headBar", "laba", "btn_changeAI"}), ElementsAre("headBar", "laba"));
    EXPECT_TRUE(GMainDisplay::GROUND_->mouseChildren());
}

TEST_F(Bars, OneButtonTurnsTheStanceAtHomeAndTheTargetingAway) {
    // Gives the picture on the button and the notice beside it after one more tap, so the order of
    // the calls matters: each goes on from the last.
    const auto afterTap = [this] {
        player.tap("btn_changeAI");
        return std::pair(player.get<MovieClip>("btn_changeAI").currentFrame(), textOf("QVChangeAINoticeTxt.tf"));
    };
    // At home the button shows only during a warning. Its frames there are the stance plus 3:
    // stance 3 is frame 6, then 1 is 4 and 2 is 5. Away, the frame is the targeting type itself.
    MainUIs::beginWarning();
    EXPECT_THAT(afterTap(), Pair(6, Locales::Get("qv_defencestance_3")));
    EXPECT_THAT(afterTap(), Pair(4, Locales::Get("qv_defencestance_1")));
    EXPECT_THAT(afterTap(), Pair(5, Locales::Get("qv_defencestance_2")));
    MainUIs::endWarning();

    visit(centre);
    for (const int type : {2, 3, 1})
        EXPECT_THAT(afterTap(), Pair(type, Locales::Get("qv_change_aimode_" + std::to_string(type))));
    letHudSettle();
    EXPECT_FALSE(player.sees("QVChangeAINoticeTxt"));
}

TEST_F(Bars, AwayFromHomeShowTheOwnerAndTheLootAndComeBack) {
    const auto parts = [this] {
        return seenOf({"headBar", "pop", "resourceBar", "announceIcon", "pvpBtn", "mainMenuBtn", "loot", "own",
                       "AttackUI.returnBtn"});
    };
    // The name is added to the base's text message. Its tag must come out as letters and not turn
    // the rest bold.
    visit(std::string(centre) + "basename: '<b>Rommy'");
    BASE::_resources = {8000, 4000, 10'000, 10'000};
    MainUIs::UITop_->setTotalResNum();
    letHudSettle();
    EXPECT_THAT(parts(), ElementsAre("headBar", "loot"));
    EXPECT_EQ(textOf("nameTf"), "<b>Rommy" + MilitaryRankManager::getPlayerMilitaryRankName(neighbour));
    // If both amounts were alike, a field filled from the wrong one would pass.
    ASSERT_GT(BASE::getTotalTookResource().r1, BASE::getTotalTookResource().r2);
    EXPECT_EQ(textOf("loot.metal.total"), GLOBAL::FormatNumber(BASE::getTotalTookResource().r1));

    MainUIs::UITop_->setAllAiPanelVisible();
    player.tap("AttackUI.returnBtn");
    // The mode alone is not enough, since the base may still be loading when it is already the one
    // for home.
    ASSERT_TRUE(player.waitUntil([] { return GLOBAL::_mode == Mode::Build && !BASE::_loading; }));
    EXPECT_THAT(parts(), ElementsAre("headBar", "pop", "resourceBar", "announceIcon", "pvpBtn", "mainMenuBtn"));
}

TEST_F(Bars, TheBattleClockTurnsRedInItsLastMinute) {
    visit(centre);
    beginBattle(Mode::Attack);
    // Sets the countdown, updates and gives the text with whether its first letter is red. Sixty
    // seconds are the first to be red, and at 0 the words are no longer red.
    const auto clockAt = [this](int seconds) {
        ATTACK::_countdown = seconds;
        MainUIs::Update();
        return std::pair(textOf("tTime"), player.get<TextField>("tTime").styledText().styleAt(0).color == 0xff0000u);
    };
    // Must not show in the ordinary battle. Against the world boss the 25 replaces the countdown,
    // which is 300 there.
    ATTACK::sendArmyCount = 25;
    EXPECT_THAT(clockAt(300), Pair("05m", false));
    EXPECT_THAT(clockAt(61), Pair("01m01s", false));
    EXPECT_THAT(clockAt(60), Pair("01m", true));
    EXPECT_THAT(clockAt(0), Pair("Time is up", false));

    meet(ATTACK::Kind::WorldBoss);
    beginBattle(Mode::WmAttack);
    EXPECT_THAT(seenOf({"loot", "own", "AttackUI.returnBtn"}), ElementsAre("AttackUI.returnBtn"));
    EXPECT_THAT(clockAt(300), Pair("Deploy within 25s", false));
}

TEST_F(Bars, FullStoresAreAWarningOnlyInACampaign) {
    visit(centre);
    // r1 stands at its limit of 500 and r2 at 100, so in the end one number has to be red and the
    // other white.
    GLOBAL::_resources = {500, 100, 500, 500};
    beginBattle(Mode::Attack);
    EXPECT_FALSE(player.sees("txt_toomushres"));
    // The kinds without a warning come before the campaign, so that none can be passing or failing
    // by a text it left behind.
    meet(ATTACK::Kind::Faction);
    beginBattle(Mode::WmAttack);
    EXPECT_FALSE(player.sees("txt_toomushres"));
    meet(ATTACK::Kind::Campaign);
    beginBattle(Mode::WmAttack);
    EXPECT_TRUE(player.sees("txt_toomushres"));
    EXPECT_EQ(player.get<TextField>("tR1.num").format().color.rgb, 0xff0000);
    EXPECT_EQ(player.get<TextField>("tR2.num").format().color.rgb, 0xffffff);
}

TEST_F(Bars, AGuildFightShowsItsStakesAndTheEnemysGuildAsWritten) {
    visit(centre);
    meet(ATTACK::Kind::GuildWar);
    // Has to be in place before the setup below, which reads it. The tag in the name must be shown
    // as it is written.
    GlobalReference::guildEnemyInfo = {.r1 = 1000, .r2 = 500, .guildlv = 4, .guildname = "<i>Foxes"};
    MainUIs::Setup();
    EXPECT_EQ(textOf("txt_guild"), "Level 4 guild <i>Foxes");
    EXPECT_EQ(textOf("txt_honornum"), "1,000");
    EXPECT_THAT(seenOf({"loot", "stakes", "gains"}), ElementsAre("stakes"));
    // The gains join the stakes when the battle begins; neither the loot nor the own stores show
    // in a guild fight.
    beginBattle(Mode::Attack);
    player.savePicture("hud_guild");
    EXPECT_THAT(seenOf({"own", "stakes", "gains"}), ElementsAre("stakes", "gains"));
}

TEST(GuildStakes, AreSharedOutByTheTenthsDestroyed) {
    // Each full tenth moves one bracket up, starting from 1: 9 percent is still 1, 10 is 2, 100 is
    // 11. Values beyond either end are held at 1 and 11.
    for (const auto& [percent, bracket] : {std::pair{0, 1}, {9, 1}, {10, 2}, {100, 11}, {130, 11}, {-20, 1}})
        EXPECT_EQ(damageBracket(percent), bracket) << percent;
    // The attacker's punishment is taken off the reward: 30 - 10 = 20 percent of 1,000 is 200. The
    // defender keeps 100 - 25 = 75 percent, which is 375 of 500.
    const GuildCombatShares shares{.attackerRewardPct = 30, .attackerPunishPct = 10, .defenserPunishPct = 25};
    EXPECT_EQ(shares.wonByAttacker(1000), 200);
    EXPECT_EQ(shares.leftToDefender(500), 375);
}

} // namespace
