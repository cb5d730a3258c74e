#include "features/generals/AllTechLogic.h"

#include "base/yard/Saving.h"
#include "battle/Reports.h"
#include "battle/attacks/BattleExchanges.h"
#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"
#include "core/global/Modes.h"

void AllTechLogic::updateBufProperties() {
    // On any other base, whoever stands there keeps what he was made with. In an attack he would else take the
    // player's own research.
    if (!isHome())
        return;
    Units::processAllUnitsData();
    Buildings::updateBuildEffect();
    const bool hasNews = !GLOBAL::armyModify.empty() || !GLOBAL::buildingModify.empty();
    if (hasNews && BASE::reportsChanges())
        CommunicateWatcher::requestBaseBattleModify();
}
