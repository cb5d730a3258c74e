#include "base/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "support/WithGame.h"
#include "ui/WindowManager.h"

TEST_F(WithGame, ASecondWindowLetsTheMapRunOnBehindTheAcademy) {
    startAsVeteran();
    WindowManager& windows = WindowManager::getInstance();
    Academy::Show(*GLOBAL::_bAcademy);
    player.waitFrames();
    EXPECT_FALSE(GLOBAL::_render) << "the academy stops the map";
    windows.openWindow(WindowManager::AcademySelectedWindow, int{Units::UNIT_FOOT_FLAME});
    player.waitFrames();
    windows.closeWindow(WindowManager::AcademySelectedWindow);
    player.waitFrames();
    ASSERT_TRUE(windows.getWindowLabel(WindowManager::AcademyPopupWindow));
    EXPECT_FALSE(GLOBAL::_render) << "and is still open";
}
