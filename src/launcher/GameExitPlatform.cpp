#include "launcher/GameExitPlatform.h"

#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/time/Clock.h"

using namespace platform;

namespace {

constexpr Duration patience = 5s;
/// Keeps a server that refuses the save from being asked in every frame.
constexpr Duration pauseBetweenSaves = 1s;

void leaveOnceSaved() {
    static Duration nextSave{};
    if (BASE::isSaved() || !Transport::isLive())
        return Device::exit();
    if (!BASE::_saving && Clock::now() >= nextSave && BASE::SaveB())
        nextSave = Clock::now() + pauseBetweenSaves;
}

} // namespace

void GameExitPlatform::exitGame() {
    static Timer deadline;
    if (!needSave || BASE::_loading || !Transport::isLive())
        return Device::exit();
    if (deadline.isRunning())
        return;
    deadline.once(patience, [] { Device::exit(); });
    Clock::events().addEventListener(Clock::frame, leaveOnceSaved);
    BASE::BuildingDeselect(); // while a building is being moved, nothing is saved
    BASE::Save(0, BASE::Urgency::AtOnce);
}
