// What is saved before the program ends; `GameExitPlatform` waits for it.
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "game/session/SessionExchanges.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"
#include "ui/GameExitPlatform.h"

using namespace platform;

namespace {

/// Keeps a server that refuses the save from being asked in every frame.
constexpr Duration pauseBetweenSaves = 200ms;

bool mayStillSave() {
    return Transport::isLive() || !CommunicateWatcher::hasGivenUp();
}

const bool knowsHowToSave = [] {
    GameExitPlatform::lastSave = {
        .isPossible = [] { return !BASE::_loading && mayStillSave(); },
        .begin =
            [] {
                BASE::BuildingDeselect(); // while a building is being moved, nothing is saved
                BASE::Save();
            },
        .isOver =
            [] {
                static Duration nextSave{};
                if (BASE::isSaved() || !mayStillSave())
                    return true;
                if (Transport::isLive() && !BASE::_saving && Clock::now() >= nextSave && BASE::SaveB())
                    nextSave = Clock::now() + pauseBetweenSaves;
                return false;
            },
    };
    return true;
}();

} // namespace
