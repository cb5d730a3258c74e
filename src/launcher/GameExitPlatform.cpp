/*
 * Ends the program once the base is saved, or when saving is no longer possible or takes too long.
 * `exitGame` sends the first save, sets a deadline and has `leaveOnceSaved` check again in each
 * frame; whichever is done first calls `Device::exit`.
 */
#include "launcher/GameExitPlatform.h"

#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "core/text/Locales.h"
#include "game/session/SessionExchanges.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/display/Sprite.h"
#include "platform/time/Clock.h"
#include "ui/dialogs/Confirm.h"

using namespace platform;

namespace {

constexpr Duration patience = 5s;
/// Keeps a server that refuses the save from being asked in every frame.
constexpr Duration pauseBetweenSaves = 200ms;

bool mayStillSave() {
    // A line that is down still counts as long as the watcher has not given up on it.
    return Transport::isLive() || !CommunicateWatcher::hasGivenUp();
}

void leaveOnceSaved() {
    static Duration nextSave{};
    if (BASE::isSaved() || !mayStillSave())
        return Device::exit();
    // The pause starts only when `SaveB` returns true: after one at 1000 ms the next is due at
    // 1200 ms.
    if (Transport::isLive() && !BASE::_saving && Clock::now() >= nextSave && BASE::SaveB())
        nextSave = Clock::now() + pauseBetweenSaves;
}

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
    if (!needSave || BASE::_loading || !mayStillSave())
        return Device::exit();
    // A further request to leave neither extends the deadline nor adds a second listener.
    if (deadline.isRunning())
        return;
    deadline.once(patience, [] { Device::exit(); });
    Clock::events().addEventListener(Clock::frame, leaveOnceSaved);
    BASE::BuildingDeselect(); // while a building is being moved, nothing is saved
    BASE::Save();
    leaveOnceSaved();
}
