/*
 * Opens, closes and stacks windows through the window manager and checks what they do to the HUD,
 * the map, the sounds, and the taps that reach what lies beneath. Two small windows, laid out and
 * registered by the fixture, stand in for the game's own beside a few real ones. They write their
 * hooks and late calls into `steps`, while `story` takes warnings and clicks. The HUD counts as
 * showing when the UI layer is visible, and the map as still when the scene is paused.
 */
#include "core/ViewControl.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "platform/scene/Scene.h"
#include "platform/sound/Sound.h"
#include "platform/time/Tween.h"
#include "ui/BasePanel.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"

using namespace platform;

namespace {

// Outlives every window, so a call that comes after its window has gone can still be recorded.
std::vector<std::string> steps;

/// Its artwork juts out beyond the size that it states.
class Depot : public Wnd_Base {
public:
    Depot() : Wnd_Base({.windowClassName = "depot", .isNeedBlock = true}) {}
    using Wnd_Base::removeBlock;

private:
    // Ties the window to four things that outlive it: a dispatcher, the stage, the clock and a
    // tween. Each must let go when the window closes. An argument of another type than a string
    // throws here, in the middle of opening.
    void excuteBeforeOpen() override {
        field("sizeInfo").setText(arguments<std::string>());
        addTargetEvent(ViewControl::getInstance(), ViewControl::CREDITCHANGE, &Depot::onCredits);
        addTargetEvent(
            Stage::current(), MouseEvent::mouseUp, [] {}, Phase::Capture);
        Clock::after(1s, this, [] { steps.push_back("late call"); });
        Tween::to(this, 1s).onComplete([] { steps.push_back("late tween"); });
    }
    void excuteBeforeClose() override { steps.push_back("before close"); }
    void excuteAfterClose() override { steps.push_back("after close"); }
    void onCredits() { steps.push_back("credits"); }
};

/// Leaves the edges of the depot free.
class Invoice : public Wnd_Base {
public:
    Invoice() : Wnd_Base({.windowClassName = "invoice", .silences = "depot"}) {}

private:
    void excuteBeforeOpen() override {}
};

class Windows : public OnTheGlass {
protected:
    // The card reaches to 680 + 90 = 770, beyond the stated width of 700. Centring by the artwork
    // would put the window at 95 instead of 130, so the tests of its place tell the two apart.
    explicit Windows(Size screen = {960, 640}) : OnTheGlass(screen) {
        Layouts::add("test.xml", R"(<layouts><symbol name="depot" size="700 500">
            <use symbol="windowFrame"/><card at="680 100 90 90"/>
            <text name="sizeInfo" text="x=1;width=700.9;height=500"/></symbol>
            <symbol name="invoice" size="200 100"><use symbol="windowFrame"/></symbol></layouts>)");
        windows.addNewWidowPool("depot", WindowManager::make<Depot>);
        windows.addNewWidowPool("invoice", WindowManager::make<Invoice>);
    }

    static bool isHudShowing() { return GLOBAL::_layerUI->visible(); }
    static void changeCredits() { ViewControl::getInstance().dispatchEvent(ViewControl::CREDITCHANGE); }
};

TEST_F(Windows, OpenOnceForEachName) {
    Wnd_Base* depot = windows.openWindow("depot");
    ASSERT_TRUE(depot);
    // A name that is already open gives null, and registering a name again is refused.
    EXPECT_FALSE(windows.openWindow("depot"));
    EXPECT_EQ(windows.getCurrentWindowOpened<Depot>("depot"), depot);
    EXPECT_FALSE(windows.addNewWidowPool("depot", nullptr));
    EXPECT_FALSE(player.sees("sizeInfo"));

    depot->closeWindow();
    EXPECT_FALSE(windows.getWindowLabel("depot"));
    ASSERT_TRUE(windows.openWindow("depot"));
    // This is the first window, told to close a second time. It must neither take the new one of
    // the same name with it nor run its hooks again, so `steps` holds one pair.
    depot->closeWindow();
    EXPECT_TRUE(windows.getWindowLabel("depot")) << "the old window has closed the new one";
    EXPECT_THAT(steps, ElementsAre("before close", "after close"));
}

TEST_F(Windows, ANameWithoutAClassOpensNothingAndSaysSo) {
    watchWarnings([this](const std::string& warning) { story.push_back(warning); });
    EXPECT_FALSE(windows.openWindow(WindowManager::AgreementWindow));
    EXPECT_THAT(story, ElementsAre(HasSubstr("AgreementWindow")));
    EXPECT_TRUE(isHudShowing());
}

TEST_F(Windows, OneThatFailsToOpenLeavesNoCover) {
    // The number is no string, so the hook throws after opening has begun. The cover must go and
    // the name must be free to open again.
    EXPECT_THROW(windows.openWindow("depot", 7), std::bad_any_cast);
    EXPECT_FALSE(player.sees("popup_bg"));
    EXPECT_TRUE(windows.openWindow("depot"));
}

TEST_F(Windows, DimWhatLiesBeneathOnlyIfTheyBlockIt) {
    windows.openWindow(WindowManager::ConfirmWindow);
    EXPECT_FALSE(player.sees("popup_bg"));
    windows.openWindow(WindowManager::AlertWindow);
    EXPECT_TRUE(player.sees("popup_bg"));
}

TEST_F(Windows, HideTheHudUntilTheLastHasClosed) {
    windows.openWindow("depot");
    windows.openWindow(WindowManager::LONG_TEXT_WINDOW);
    EXPECT_FALSE(isHudShowing());
    EXPECT_TRUE(Scene::getInstance().isPaused());

    // The tap closes the upper window only. The map runs again from the first close on, while the
    // HUD waits for the last.
    player.tap("exit_bt");
    EXPECT_TRUE(windows.getWindowLabel("depot"));
    EXPECT_FALSE(isHudShowing());
    EXPECT_FALSE(Scene::getInstance().isPaused());
    EXPECT_TRUE(GLOBAL::_render);

    player.tap("exit_bt");
    EXPECT_TRUE(isHudShowing());
}

TEST_F(Windows, LeaveTheHudHiddenWhileABuildingIsMoved) {
    windows.openWindow("depot");
    GLOBAL::setMovingMode(true);
    player.tap("exit_bt");
    EXPECT_FALSE(isHudShowing());
}

TEST_F(Windows, LoginWindowsLeaveHudAndMapAlone) {
    windows.openWindow(WindowManager::AlertWindow);
    EXPECT_TRUE(isHudShowing());
    EXPECT_FALSE(Scene::getInstance().isPaused());
    player.tap("sharebtn");
    // Closing a login window does not switch rendering on, as closing a game window does.
    EXPECT_FALSE(GLOBAL::_render);

    windows.openWindow("depot");
    windows.openWindow(WindowManager::AlertWindow);
    // The game window goes first here, so the HUD has to return although an alert is the last to
    // close.
    windows.closeWindow("depot");
    player.tap("sharebtn");
    EXPECT_TRUE(isHudShowing()) << "an alert that outlasts a window has kept the HUD hidden";
}

TEST_F(Windows, OnlyGameWindowsAreHeardToOpenAndClose) {
    const auto playing = [] {
        std::vector<std::string> names;
        for (const auto& file : Sound::nowPlaying())
            names.push_back(file.stem());
        return names;
    };
    SOUNDS::Setup();
    // The sound list must be empty before the first check, so whatever Setup starts gets time to
    // end. The later wait does the same for the opening sound, which would otherwise be listed
    // beside the closing one.
    player.wait(5s);
    windows.openWindow(WindowManager::AlertWindow);
    windows.clear();
    EXPECT_THAT(playing(), IsEmpty());

    windows.openWindow("depot");
    EXPECT_THAT(playing(), ElementsAre("ui_open"));
    player.wait(5s);
    windows.clear();
    EXPECT_THAT(playing(), ElementsAre("ui_close"));
}

TEST_F(Windows, TheTutorialRefusesThePlayersCloseButNotTheGames) {
    TUTORIAL::_completed = false;
    windows.openWindow("depot");
    player.tap("exit_bt");
    EXPECT_TRUE(windows.getWindowLabel("depot"));

    // A stray sprite that belongs to no window: clearing empties the whole layer, and does so even
    // while the tutorial refuses the player's close.
    windows.windowLayer().add<Sprite>();
    windows.clear();
    EXPECT_FALSE(windows.getWindowLabel("depot"));
    EXPECT_EQ(windows.windowLayer().numChildren(), 0);
}

// Closing by name destroys the window at once and skips both hooks. The one "credits" comes from
// the change before it; the wait of 2 s gives the call and the tween set for 1 s their chance to
// fire wrongly. The HUD stays hidden and the map paused.
TEST_F(Windows, OneClosedByNameRunsNoHookAndHearsNothingMore) {
    const int stageListeners = player.stage().listenerCount();
    const Weak<Wnd_Base> depot = windows.openWindow("depot");
    changeCredits();

    windows.closeWindowByName("depot");
    changeCredits();
    EXPECT_FALSE(depot);
    EXPECT_EQ(player.stage().listenerCount(), stageListeners);
    player.wait(2s);

    EXPECT_THAT(steps, ElementsAre("credits"));
    EXPECT_FALSE(player.sees("depot"));
    EXPECT_FALSE(isHudShowing());
    EXPECT_TRUE(Scene::getInstance().isPaused());
}

TEST_F(Windows, ADimmerTakesTapsBesideTheWindowAndThePlateThoseOnIt) {
    // The ground fills the screen, while the window covers 130 to 830 by 70 to 570. So (30, 600)
    // lies beside it and (480, 320) on it.
    Sprite& ground = GLOBAL::_layerMap->addChild(Layouts::make("depot", Size{960, 640}));
    ground.addEventListener(MouseEvent::click, tell("ground"));
    auto& depot = dynamic_cast<Depot&>(*windows.openWindow("depot"));
    player.tapAt({30, 600});
    depot.removeBlock();
    // Removing the dimmer twice must be harmless.
    depot.removeBlock();
    player.tapAt({480, 320});
    EXPECT_THAT(story, IsEmpty());

    player.tapAt({30, 600});
    EXPECT_THAT(story, ElementsAre("ground"));
}

TEST_F(Windows, OneSilencesThatBeneathUntilItCloses) {
    windows.openWindow("depot");
    // Taken before the invoice opens. The invoice covers only 380 to 580 by 270 to 370, so it does
    // not lie over this button, and a tap here fails only because the depot is silenced.
    const Point exitOfDepot = player.centerOf("depot.exit_bt");
    windows.openWindow("invoice");
    player.tapAt(exitOfDepot);
    EXPECT_TRUE(windows.getWindowLabel("depot"));

    player.tap("invoice.exit_bt");
    player.tapAt(exitOfDepot);
    EXPECT_FALSE(windows.getWindowLabel("depot"));
}

TEST_F(Windows, APanelSetsItselfUpAndFallsSilentWhenCleared) {
    struct Page : BasePanel {
        Page() : BasePanel("depot") {}
        void initModule() override { steps.push_back("module"); }
        void setShow() override { steps.push_back("show"); }
        void registerEvent() override {
            addTargetEvent(ViewControl::getInstance(), ViewControl::CREDITCHANGE, [] { steps.push_back("credits"); });
            changeCredits();
        }
    };
    // The hooks run in the order module, events, show. They cannot run from the base constructor,
    // where a virtual call would not yet reach the overrides of Page. The change inside
    // registerEvent shows that the listener works at once, and the one after clear() that it is
    // gone.
    const auto page = BasePanel::make<Page>();
    page->clear();
    changeCredits();
    EXPECT_THAT(steps, ElementsAre("module", "credits", "show"));
}

struct Placing {
    Size screen;
    Point corner;
    double scale = 1;
};

struct WindowsOnScreens : testing::WithParamInterface<Placing>, Windows {
    WindowsOnScreens() : Windows(GetParam().screen) {}
};

TEST_P(WindowsOnScreens, KeepTheirShapeInTheMiddle) {
    const auto [screen, corner, scale] = GetParam();
    const Matrix place = windows.openWindow("depot")->material().worldMatrix();
    EXPECT_NEAR(place.tx, corner.x, 0.05);
    EXPECT_NEAR(place.ty, corner.y, 0.05);
    EXPECT_NEAR(place.a, scale, 1e-4);
    EXPECT_NEAR(place.d, scale, 1e-4);
    // The dimmer has to reach the outermost points, also where the screen is wider or higher than
    // the 960 by 640 layout.
    for (const Point far : {Point{0, 0}, Point{screen.width - 1, screen.height - 1}})
        EXPECT_EQ(player.stage().targetAt(far).name(), "popup_bg");
}

// The smaller ratio sets the scale: 2048 / 960 = 2.13333 against 1536 / 640 = 2.4. The depot is
// then 1493.3 wide, and (2048 - 1493.3) / 2 = 277.3. At 1136 by 640 the height keeps the scale at
// 1, and (1136 - 700) / 2 = 218.
INSTANTIATE_TEST_SUITE_P(Windows, WindowsOnScreens,
                         testing::Values(Placing{{960, 640}, {130, 70}}, Placing{{1136, 640}, {218, 70}},
                                         Placing{{2048, 1536}, {277.3, 234.7}, 2.13333}));

} // namespace
