#include "game/session/NewDay.h"

#include "features/ranks/GemExchanges.h"
#include "features/ranks/rules/Gems.h"
#include "features/weapons/WeaponExchanges.h"
#include "ui/WindowManager.h"

void showNewDay() {
    if (WindowManager::getInstance().getWindowLabel(WindowManager::ShiLianYingWindow))
        CommunicateWatcher::requestGemOp(GemOperation::OpenTrial);
    CommunicateWatcher::renewWCBaseData(); // the weapon centre is a sheet of its building's window
}
