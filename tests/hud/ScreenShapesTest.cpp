// The HUD at its fullest, on screens of every shape. The pictures go to build/pictures/.

#include "base/GRID.h"
#include "base/rules/Area.h"
#include "base/yard/Loading.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/units/Units.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "features/activities/OnlineAward.h"
#include "features/social/DailyGifts.h"
#include "features/social/NoticeData.h"
#include "features/social/ticker/BroadcastData.h"
#include "features/store/NewShop.h"
#include "features/store/VipFunctions.h"
#include "features/world/WorldExchanges.h"
#include "game/hud/MainUiAdapt.h"
#include "game/menu/Wnd_UI.h"
#include "hud/WithHud.h"
#include "launcher/GlobalConfig.h"
#include "server/prepared/Commanders.h"
#include "support/Fights.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

// Eights are among the widest digits, so a field that holds this number at full size has room for
// other amounts of nine digits. expectAtFullSize looks for it with its separators.
constexpr std::int64_t nineDigits = 888'888'888;

// Runs every test once per screen size. The size goes to Game in the constructor, so the HUD is
// laid out for that screen from the start.
class ScreenShapes : public testing::TestWithParam<Size>, public Game {
protected:
    ScreenShapes() : Game(GetParam()) { startAsVeteran(); }

    void keepPicture(const std::string& name) {
        // The width alone tells the pictures of one name apart, for example hud_home_960, so two
        // sizes of equal width would overwrite each other.
        player.savePicture("hud_" + name + '_' + std::to_string(int(GetParam().width)));
    }

    /// All lie on the screen, have their shape and keep clear of each other. Gives the share of the screen covered.
    double expectTidy(const std::vector<const char*>& names) {
        const Rect screen{0, 0, GetParam().width, GetParam().height};
        std::vector<Rect> places;
        double covered = 0;
        for (const char* name : names) {
            SCOPED_TRACE(name);
            const DisplayObject& part = player.get(name);
            const Rect place = part.boundsIn(player.stage());
            // A part that reaches over an edge loses something to the intersection, and the two
            // rectangles then differ.
            EXPECT_EQ(place.intersection(screen).roundedOut(), place.roundedOut());
            // The world matrix includes the scaling of all parents, so a stretch anywhere above
            // the part is noticed as well.
            EXPECT_NEAR(part.worldMatrix().scale().x, part.worldMatrix().scale().y, 1e-9);
            // Comparing with the earlier parts only is enough to meet each pair once. Both
            // rectangles are shrunk by 3 first, so edges that merely touch do not count as an
            // overlap.
            for (std::size_t other = 0; other < places.size(); ++other)
                EXPECT_FALSE(place.grown(-3).intersects(places[other].grown(-3))) << "lies on " << names[other];
            places.push_back(place);
            covered += place.width * place.height;
        }
        // The areas are simply added up. That comes close to the true share because the parts
        // hardly overlap.
        return covered / (screen.width * screen.height);
    }

    void expectAtFullSize(const char* path) {
        const TextField& field = player.get<TextField>(path);
        EXPECT_THAT(field.text(), HasSubstr("888,888,888")) << path;
        // A field that had to shrink its text to make it fit shows a smaller size than its format
        // asks for.
        EXPECT_EQ(field.shownFontSize(), field.format().size) << path;
    }
};

TEST_P(ScreenShapes, AtHomeNothingOverlapsAndTheMapKeepsMostOfTheScreen) {
    // Everything that brings a further part onto the HUD is set before Setup and Update, so that
    // the check below meets as many parts at once as possible.
    BASE::_isProtected = GLOBAL::Timestamp() + 100'000;
    BASE::_resources.r1 = BASE::_credits = nineDigits;
    BASE::friendGiftNum = 1;
    GLOBAL::_openNewStore = GlobalReference::isVipFuncOn = NoticeData::getInstance().isNew = true;
    GLOBAL::_displayAlwaysVIPLv = 0;
    GlobalReference::setOnlineAwardInfo(nullptr); // it would take the gift's place
    MainUIs::Setup();
    MainUIs::Update();
    BroadcastData::getInstance().addMessage({12, {"Reinholt", "500"}});
    player.wait(3s);
    // Made visible by hand, so that the places kept for these buttons are checked too.
    for (const char* rare : {"newYearBtn", "INVITATION_ICON_ACTIVITY", "freshBtn"})
        MainUIs::_asset->getChidByNameAdapt(rare)->setVisible(true);
    keepPicture("home");

    const double covered =
        expectTidy({"headBar", "announceIcon", "laba", "protectTime", "strip", "resourceBar", "newShopIcon",
                    "InneractivityIcon", "giftIcon", "newYearBtn", "INVITATION_ICON_ACTIVITY", "pvpBtn", "pveBtn",
                    "missionBtn", "chatBtn", "freshBtn", "mainMenuBtn", "setBtn", "fangdaBtn"});
    EXPECT_LT(covered, 0.25);
    expectAtFullSize("r1.num");
    expectAtFullSize("cash.num5");
    const Rect corner = player.get("mainMenuBtn").boundsIn(player.stage());
    // The button must reach into the last fiftieth of each side: on 960 by 640 its right edge lies
    // beyond 940.8 and its lower edge beyond 627.2.
    EXPECT_GT(corner.right(), GetParam().width * 0.98);
    EXPECT_GT(corner.bottom(), GetParam().height * 0.98);
    EXPECT_NEAR(player.centerOf("protectTime").x, GetParam().width / 2, 1);

    // Set before the menu opens, since the hero button is expected in it.
    GlobalConfig::SuperHeroSwtich = true;
    Wnd_UI::show();
    keepPicture("menu");
    expectTidy({"tab0", "tab1", "tab2", "shop", "build", "hero"});
    const Rect menu = player.get("uiwindow.bg").boundsIn(player.stage());
    // A button that began above the menu's upper edge would stick out half covered, so each must
    // begin below that edge.
    for (const char* button : {"chatBtn", "freshBtn", "fangdaBtn"})
        EXPECT_GT(player.get(button).boundsIn(player.stage()).y, menu.y) << "the menu cuts " << button;
}

TEST_P(ScreenShapes, InABattleAndInADrillNothingOverlaps) {
    MainUIs::beginWarning();
    MainUIs::UIWarning_->Update("The drill begins in 5 seconds", [] {});
    keepPicture("drill");
    expectTidy({"xs_tf", "stopButton", "fangdaBtn", "btn_changeAI"});
    // The warning has to go before the HUD is set up for another mode, or its parts would stay for
    // the next checks.
    MainUIs::endWarning();

    // The mode is written directly, without a journey to a battle. Setup then builds the HUD anew
    // for it.
    GLOBAL::_mode = Mode::WmView;
    MainUIs::Setup();
    player.wait(1100ms);
    keepPicture("view");
    expectTidy({"headBar", "loot", "fangdaBtn", "btn_changeAI"});

    GLOBAL::_mode = Mode::WmAttack;
    meet(ATTACK::Kind::Campaign);
    // Metal and its limit both have nine digits, because the amount and the limit stand in
    // separate fields that are each checked at full size.
    GLOBAL::_resources = {nineDigits, 4'000'000, nineDigits, 9'000'000};
    ATTACK::_countdown = 252;
    MainUIs::UITop_->setAllAiPanelVisible();
    MainUIs::UITop_->setTimeTickVisible();
    player.wait(1100ms);
    keepPicture("attack");
    expectTidy({"headBar", "loot", "own", "clock", "returnBtn", "fangdaBtn", "btn_changeAI"});
    expectAtFullSize("tR1.num");
    expectAtFullSize("tR1.max");
}

TEST_P(ScreenShapes, AtAnotherCommandersBaseNothingOverlaps) {
    const std::string enemy = std::to_string(server::commanderId(70));
    CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, enemy, enemy);
    player.waitFor("attackPanel.attackBtn", 5s);
    // The panel can be there before the base is, so both are waited for.
    waitForBase();
    player.wait(1100ms);
    keepPicture("scouting");
    EXPECT_LT(
        expectTidy({"headBar", "loot", "attackPanel.attackBtn", "attackPanel.returnBtn", "fangdaBtn", "btn_changeAI"}),
        0.25);

    player.tap("attackPanel.attackBtn");
    // Confirms whatever boxes stand between the panel and the battle, however many there are. The
    // loop also ends when no box is left, so the assertion below stops the test if the battle did
    // not begin.
    while (GLOBAL::_mode == Mode::View && player.sees("rightBtn"))
        player.tap("rightBtn");
    ASSERT_EQ(GLOBAL::_mode, Mode::Attack);
    player.wait(1200ms);
    keepPicture("landing");
    expectTidy({"headBar", "loot", "own", "clock", "AttackUI.returnBtn", "fangdaBtn", "btn_changeAI", "areadyMc",
                "destoryMc", "selectMc.maskMc", "selectMc.attackBtn", "comparePanel.plateL", "comparePanel.plateR"});

    const Point landingGround = toIso({0, GLOBAL::_mapHeight * 0.55});
    // The camera must have come to rest before the tap, because mapToStage gives the place on the
    // screen for the camera's present position.
    MAP::FocusTo(landingGround, {.target = Glide::MapPointToCentre});
    player.wait(1s);
    player.tapAt(GMainDisplay::mapToStage(landingGround));
    player.tap("selectMc.attackBtn");
    player.wait(1200ms);
    EXPECT_EQ(Units::AttackerCount(Side::Attacker), 1);
    player.waitFor("resultPanel", 5s);
    TextTipManager::getInstance().addTip("The battle is won!");
    player.wait(1700ms);
    keepPicture("battle");
    expectTidy({"headBar", "loot", "own", "clock", "AttackUI.returnBtn", "fangdaBtn", "btn_changeAI", "resultPanel"});
    // The tip is compared with the result panel alone, and without the margin of 3. It is not in
    // the list above, so it may lie over other parts.
    EXPECT_FALSE(
        player.get("resultPanel").boundsIn(player.stage()).intersects(player.get("tipBag").boundsIn(player.stage())));
}

// The shapes range from 4:3 (2048 by 1536) over 3:2 (960 by 640) to about 16:9. The width also
// names the test, so each must occur once.
INSTANTIATE_TEST_SUITE_P(Hud, ScreenShapes,
                         testing::Values(Size{960, 640}, Size{1136, 640}, Size{1280, 720}, Size{2048, 1536}),
                         [](const auto& row) { return std::to_string(int(row.param.width)); });

} // namespace
