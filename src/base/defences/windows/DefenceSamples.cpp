// The windows of the defences, on the veteran's base.

#include "base/defences/MineAndTowerExchanges.h"
#include "base/defences/MineFactory.h"
#include "base/yard/Buildings.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PrismTower.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

// The base must have a building of this type, and `Kind` must be its class: neither an empty list
// nor a failed cast is caught.
template <class Kind>
Kind& firstDefence(BuildingType type) {
    return *BASE::getBuildingsByType(type).front()->as<Kind>();
}

void openAutomaticRemake() {
    // The window's argument is passed as exactly `Weak<Building20>`, not as a plain pointer.
    WindowManager::getInstance().openWindow(
        WindowManager::AigoChangeAutoUpgradeWindow,
        platform::Weak<Building20>(&firstDefence<Building20>(BuildingType::Mortar)));
}

// Opens no window itself: that happens when the server grants the `Open` request.
void openFeedingOfPrismTower() {
    CommunicateWatcher::requestLightPower(firstDefence<Building46>(BuildingType::PrismTower), LightPowerOp::Open);
}

// Built at program start, before a base is loaded, so each entry holds a function that looks up
// its building only when it is run.
const Samples defenceSamples{
    Sample::onVeteran("MineWindow", MineFactory::Show),
    Sample::onVeteran("BunkerPopupWindow", [] { firstDefence<Building22>(BuildingType::Bunker).showWindow(); }),
    Sample::onVeteran("LightTowerWindow", openFeedingOfPrismTower),
    Sample::onVeteran("aigo_change_window", [] { firstDefence<Building20>(BuildingType::Mortar).showChangeWindow(); }),
    Sample::onVeteran("AigoChangeAutoUpgradeWindow", openAutomaticRemake),
};

} // namespace
