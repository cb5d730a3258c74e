/*
 * Ends the program, after a last save where one is possible. While that save is under way, a check
 * in every frame and a five second deadline race to end the program.
 */
#include "ui/GameExitPlatform.h"

#include "core/text/Locales.h"
#include "platform/device/Device.h"
#include "platform/display/Sprite.h"
#include "platform/time/Clock.h"
#include "ui/dialogs/Confirm.h"

using namespace platform;

namespace {

constexpr Duration patience = 5s;

} // namespace

void GameExitPlatform::askToExit() {
    static Weak<Sprite> question;
    if (question && question->isShowing())
        return;
    question = &Confirm::Show(Locales::Get("exit_info"),
                              {.ok = Locales::Get("btn_ok"), .cancel = Locales::Get("btn_quxiao"), .action = exitGame});
}

void GameExitPlatform::exitGame() {
    static Timer deadline;
    // `lastSave` is null until a base has set it, so `needSave` has to be asked first.
    if (!needSave() || !lastSave->isPossible())
        return Device::exit();
    // A second call during the wait neither begins another save nor pushes the deadline back.
    if (deadline.isRunning())
        return;
    deadline.once(patience, [] { Device::exit(); });
    Clock::events().addEventListener(Clock::frame, leaveOnceSaved);
    lastSave->begin();
    leaveOnceSaved();
}

void GameExitPlatform::leaveOnceSaved() {
    if (lastSave->isOver())
        Device::exit();
}
