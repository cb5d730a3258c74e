/*
 * Shows one building's upgrade details as a centred window with a blocker, and takes both away
 * again. The weak window reference doubles as the open state, so a second Show or Hide changes
 * nothing.
 */
#include "base/BuildingOptions.h"

#include "base/windows/InfoBuildingPopup.h"
#include "base/yard/Selecting.h"
#include "buildings/BuildingBase.h"
#include "core/sound/SOUNDS.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

Weak<InfoBuildingPopup> upgradeDetails;
Blocker upgradeDetailsBlocker;

} // namespace

void BuildingOptions::Show(BuildingBase& building) {
    if (isOpen() || !building.UpgradeCost())
        return;
    // The handle is kept because Hide must remove this same blocker.
    upgradeDetailsBlocker = GLOBAL::BlockerAdd();
    SOUNDS::Play("click1");
    // Deselects before the details window is added.
    BASE::BuildingDeselect();
    upgradeDetails = &GLOBAL::_layerWindows->add<InfoBuildingPopup>(building);
    ScaleManager::getInstance().centre(*upgradeDetails, upgradeDetails->size());
}

void BuildingOptions::Hide() {
    if (!isOpen())
        return;
    GLOBAL::BlockerRemove(upgradeDetailsBlocker);
    SOUNDS::Play("close");
    dismiss(std::exchange(upgradeDetails, {}).get());
}

bool BuildingOptions::isOpen() {
    return bool(upgradeDetails);
}
