#include "launcher/GameExitPlatform.h"

#include "base/BASE.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/time/Clock.h"

using namespace platform;

namespace {

constexpr Duration patience = 5s;

void leaveOnceSaved() {
    const bool isSaved = !BASE::_saving && BASE::_saveCounterA == BASE::_saveCounterB;
    if (isSaved || !Transport::isLive())
        Device::exit();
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
    BASE::Save(0, BASE::Urgency::AtOnce);
}
