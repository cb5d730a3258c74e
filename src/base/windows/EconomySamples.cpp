/*
 * Defines named samples that bring up the catalogue, building pop-ups and upgrade details on a
 * veteran's base. Two small factories make the variants that differ merely in the type of
 * building, and the other entries open their windows directly. The buildings are looked up inside
 * the callbacks, when a sample runs, and not when the table is built.
 */
#include "base/BuildingOptions.h"
#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

constexpr platform::Point abovePopUp{0, 140};

BuildingBase& veterans(BuildingType type) {
    // The first building of the type stands for the rest. The base must have one, as an empty list
    // has no fallback here.
    return *BASE::getBuildingsByType(type).at(0);
}

Sample popUpOf(std::string name, BuildingType type) {
    return Sample::onVeteran(std::move(name), [type] {
        const platform::Point onScreen = GMainDisplay::mapToStage(veterans(type).position());
        // Moves the ground so that the building lands 140 above the centre. With the centre at y
        // 400 and the building at 650, the ground shifts by 400 - 650 - 140 = -390, which brings
        // the building to 260.
        MAP::Focus(GMainDisplay::GROUND_->position() + GLOBAL::_gameTargetSize.center() - onScreen - abovePopUp);
        BASE::BuildingSelect(veterans(type));
    });
}

Sample upgradeOf(std::string name, BuildingType type) {
    return Sample::onVeteran(std::move(name), [type] {
        BuildingBase& building = veterans(type);
        // The details describe a next level, so the building must be below its top one. With a top
        // level of 10, a building at 10 is set to 9 and one at 4 stays. This changes the building
        // itself.
        building._lvl = std::min(building._lvl, building._buildingProps.topLevel() - 1);
        BuildingOptions::Show(building);
    });
}

void openPopUpAsWindow() {
    WindowManager::getInstance().openWindow(WindowManager::BuildingInfoPopUpWindow,
                                            platform::Weak(&veterans(BuildingType::MetalFactory)));
}

const Samples economySamples{
    Sample::onVeteran("BuildingInfoPopUpWindow", openPopUpAsWindow),
    Sample::onVeteran("BuildingWindow", [] { Buildings::Show(); }),
    Sample::onVeteran("BuildingWindow.defence", [] { Buildings::Show(BuildingType::GunTurret); }),
    popUpOf("buildingInfo", BuildingType::MetalFactory),
    popUpOf("buildingInfo.barracks", BuildingType::Barracks),
    popUpOf("buildingInfo.mineFactory", BuildingType::MineFactory),
    popUpOf("buildingInfo.prismTower", BuildingType::PrismTower),
    popUpOf("buildingInfo.wall", BuildingType::Wall),
    upgradeOf("upgradeDetails", BuildingType::CommandCentre),
    upgradeOf("upgradeDetails.prismTower", BuildingType::PrismTower),
};

} // namespace
