#include "base/yard/LostAnswers.h"

#include "base/yard/Loading.h"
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
constexpr std::string_view changedByOthers = "own_base_has_changed";
Timer looks;
std::string_view reasonKey; ///< what the player is told once the base has come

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

/// Whoever closes a message closes the pop-up below it too, so the news that the base has brought comes first. If it is
/// the report of an attack, it says who has been there.
void tellOnceLoaded() {
    if (BASE::_loadBase || BASE::_loading || !POPUPS::Done())
        return;
    looks.stop();
    if (reasonKey != changedByOthers || BASE::_attackerArray.empty())
        GLOBAL::Message(Locales::Get(reasonKey));
}

void loadIfPossible() {
    if (!isHome() || CommunicateWatcher::hasGivenUp())
        return looks.stop();
    if (!Transport::isLive() || BASE::_loading || isFightAtHome())
        return;
    if (!BASE::_loadBase) {
        reportOnlyWhatHasFallen();
        BASE::LoadBase();
    }
    looks.every(betweenLooks, tellOnceLoaded);
}

} // namespace

bool isFightAtHome() {
    return GOGOBAR::isDrilling() || WMATTACK::_inProgress || DefenceClass::isInDenfece;
}

bool loadAfreshOnceLineIsBack() {
    if (!isHome() || CommunicateWatcher::hasGivenUp())
        return false;
    reasonKey = "building_base_reloaded";
    looks.every(betweenLooks, loadIfPossible);
    return !isFightAtHome();
}

void loadChangedBase() {
    if (!isHome() || looks.isRunning())
        return;
    reasonKey = changedByOthers;
    looks.every(betweenLooks, loadIfPossible);
}
