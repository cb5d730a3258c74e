#include "game/session/NewDay.h"

#include "features/activities/InnerActivitySystem.h"
#include "features/defence/DefenceClass.h"
#include "features/festivals/FestivalExchanges.h"
#include "features/festivals/windows/Wnd_FestivalActivityWindow.h"
#include "features/festivals/windows/Wnd_Shengdan.h"
#include "features/ranks/GemExchanges.h"
#include "features/ranks/rules/Gems.h"
#include "features/weapons/WeaponExchanges.h"
#include "ui/WindowManager.h"

namespace {

/// Each day fills it up.
void askForStamina() {
    CommunicateWatcher::requestGemOp(GemOperation::OpenTrial);
}

/// The answer finds the window open, and fills it; or else it opens it anew.
constexpr struct {
    WindowManager::Name window;
    void (*renew)();
} windowsOfTheDay[] = {
    {WindowManager::DefenceMainWindow, DefenceClass::goOn},
    {WindowManager::DYInnerActivityWindow, InnerActivitySystem::showNewList},
    {WindowManager::FestivalActivityWindow, Wnd_FestivalActivityWindow::openAnew},
    {WindowManager::FestivalSnowRankWindow, CommunicateWatcher::requestSnowballRanking},
    {WindowManager::ShengdanWindow, Wnd_Shengdan::renew},
    {WindowManager::ShiLianYingWindow, askForStamina},
};

} // namespace

void showNewDay() {
    for (const auto& [window, renew] : windowsOfTheDay)
        if (WindowManager::getInstance().getWindowLabel(window))
            renew();
    CommunicateWatcher::renewWCBaseData(); // the weapon centre is a sheet of its building's window
}
