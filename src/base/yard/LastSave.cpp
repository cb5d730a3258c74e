#include "base/yard/LastSave.h"

#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "core/global/LineState.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"

using namespace platform;

namespace {

/// Keeps a server that refuses the save from being asked in every frame.
constexpr Duration pauseBetweenSaves = 200ms;

/// After a ban, no login is accepted any more.
bool canSaveLast() {
    return !BASE::_loading && (Transport::isLive() || CommunicateWatcher::_isverifypass);
}

void beginLastSave() {
    BASE::BuildingDeselect(); // while a building is being moved, nothing is saved
    BASE::Save();
    if (!Transport::isLive() && CommunicateWatcher::hasGivenUp())
        Transport::reConnect();
}

bool isLastSaveOver() {
    static Duration nextSave{};
    if (BASE::isSaved())
        return true;
    if (Transport::isLive() && !BASE::_saving && Clock::now() >= nextSave && BASE::SaveB())
        nextSave = Clock::now() + pauseBetweenSaves;
    return false;
}

} // namespace

const GameExitPlatform::LastSave BASE::lastSave{canSaveLast, beginLastSave, isLastSaveOver};
