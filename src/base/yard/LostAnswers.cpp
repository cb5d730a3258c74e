#include "base/yard/LostAnswers.h"

#include "base/yard/Switching.h"
#include "battle/Reports.h"
#include "battle/drills/DrillRun.h"
#include "battle/drills/WMATTACK.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "core/global/LineState.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

constexpr Duration betweenLooks = 100ms;
Timer looks;

/// A bonus may have been granted of which nobody here has heard. To the server, whoever is whole without it would be
/// wounded.
void reportOnlyWhatHasFallen() {
    for (const auto& unit : GLOBAL::takeArmyModify()) {
        if (unit->_health <= 0)
            GLOBAL::addArmyModify(*unit);
    }
    for (const auto& building : GLOBAL::takeBuildingModify()) {
        if (building && building->_hp <= 0)
            GLOBAL::addBuildingModify(*building);
    }
}

/// Whoever closes a message closes the pop-up below it too, so the news that the base has brought comes first.
void tellOnceLoaded() {
    if (BASE::_loadBase || BASE::_loading || !POPUPS::Done())
        return;
    looks.stop();
    GLOBAL::Message(Locales::Get("building_base_reloaded"));
}

/// Looks on until the line is there and nobody fights at home.
void loadOnceThatIsPossible(const Action& whenAsked) {
    looks.every(betweenLooks, [whenAsked] {
        if (!isHome() || CommunicateWatcher::hasGivenUp())
            return looks.stop();
        if (!Transport::isLive() || BASE::_loading || isFightAtHome())
            return;
        if (!BASE::_loadBase) {
            reportOnlyWhatHasFallen();
            BASE::LoadBase();
        }
        whenAsked();
    });
}

} // namespace

bool isFightAtHome() {
    return GOGOBAR::isDrilling() || WMATTACK::_inProgress || DefenceClass::isInDenfece;
}

bool loadAfreshOnceLineIsBack() {
    if (!isHome() || CommunicateWatcher::hasGivenUp())
        return false;
    loadOnceThatIsPossible([] { looks.every(betweenLooks, tellOnceLoaded); });
    return !isFightAtHome();
}

void loadChangedBase() {
    if (isHome() && !looks.isRunning())
        loadOnceThatIsPossible([] { looks.stop(); });
}
