#include "base/yard/LostAnswers.h"

#include "base/yard/Switching.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr Duration betweenLooksAtLine = 1s;
Timer reloadTimer;

void tellOnceReloaded() {
    if (BASE::_loadBase || BASE::_loading)
        return;
    reloadTimer.stop();
    TextTipManager::getInstance().addTip(Locales::Get("building_base_reloaded"));
}

/// Away from home there is nothing to do: the way back is a load.
void reloadIfLineIsBack() {
    if (GLOBAL::_mode != Mode::Build)
        return reloadTimer.stop();
    if (!Transport::isLive() || BASE::_loading)
        return;
    if (!BASE::_loadBase)
        BASE::LoadBase();
    reloadTimer.every(betweenLooksAtLine, tellOnceReloaded);
}

} // namespace

void reloadWhenLineIsBack() {
    reloadTimer.every(betweenLooksAtLine, reloadIfLineIsBack);
}
