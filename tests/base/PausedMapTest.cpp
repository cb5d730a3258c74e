/*
 * Checks when the map runs and when it stands still, as read from GLOBAL::_render. The academy
 * stops it, closing a window starts it again, and a rise in level that comes while it stands is
 * held back until then.
 */
#include "base/yard/PlayerLevel.h"
#include "battle/army/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace std::chrono_literals;

TEST_F(WithGame, TheAcademyStopsTheMapUntilAnyWindowCloses) {
    startAsVeteran();
    WindowManager& windows = WindowManager::getInstance();
    Academy::Show(*GLOBAL::_bAcademy);
    player.waitFrames();
    EXPECT_FALSE(GLOBAL::_render) << "the academy stops the map";
    windows.openWindow(WindowManager::AcademySelectedWindow, int{Units::UNIT_FOOT_FLAME});
    player.waitFrames();
    // Only the second window closes here. The academy's is still open, as the ASSERT below shows,
    // and the map runs all the same.
    windows.closeWindow(WindowManager::AcademySelectedWindow);
    player.waitFrames();
    ASSERT_TRUE(windows.getWindowLabel(WindowManager::AcademyPopupWindow));
    EXPECT_TRUE(GLOBAL::_render);
}

TEST_F(WithGame, ALevelReachedBehindAWindowThatStopsTheMapIsToldOnceItCloses) {
    startAsVeteran();
    const int level = BASE::_baseLevel;
    Academy::Show(*GLOBAL::_bAcademy);
    player.wait(1s);
    // The points are there at once, but _baseLevel and its popup wait for the map, while
    // BASE::levelNow already works out the higher level.
    BASE::_basePoints += 1'000'000'000;
    player.wait(3s);
    EXPECT_EQ(BASE::_baseLevel, level);
    EXPECT_EQ(POPUPS::QueueCount(), 0);
    EXPECT_GT(BASE::levelNow().level, level) << "whoever asks hears of it, and nothing follows from asking";

    WindowManager::getInstance().closeWindow(WindowManager::AcademyPopupWindow);
    player.wait(3s);
    EXPECT_EQ(BASE::_baseLevel, BASE::levelNow().level);
    EXPECT_EQ(LOGIN::_playerLevel, BASE::_baseLevel);
    EXPECT_TRUE(player.sees("sharebtn") || player.sees("rightBtn"));
}
