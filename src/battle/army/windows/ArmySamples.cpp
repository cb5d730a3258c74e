// The windows about units, on the veteran's base.

#include "base/JUNKYARD.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/army/windows/Wnd_UnitInfo.h"
#include "battle/rules/UnitTypes.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/global/SingleBuildings.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

// The building must stand on the base and be a producer, as neither pointer is tested before it is
// followed.
BuildingProducer& asProducer(const GLOBAL::BuildingRef& building) {
    return *building->as<BuildingProducer>();
}

void openUnitInfo() {
    // The window takes its argument back as UnitInfoArguments, so the unit type and the producer
    // travel together in that struct.
    WindowManager::getInstance().openWindow(
        WindowManager::UnitInfoWindow, UnitInfoArguments{Units::UNIT_VEHICLE_TANK2, &asProducer(GLOBAL::_bWarFactory)});
}

void openResearchOfFlamethrowers() {
    // The window reads this building to tell whether research is under way, so it is set before
    // the window opens.
    Academy::_building = GLOBAL::_bAcademy;
    WindowManager::getInstance().openWindow(WindowManager::AcademySelectedWindow, int{Units::UNIT_FOOT_FLAME});
}

// The callbacks capture nothing and look their building up when they run, so this table can be
// built before there is a base.
const Samples armySamples{
    Sample::onVeteran("ZaobingWindow", [] { PRODUCTION::Show(asProducer(GLOBAL::_bWarFactory)); }),
    Sample::onVeteran("ZaobingWindow.airfield", [] { PRODUCTION::Show(asProducer(GLOBAL::_bAirfield)); }),
    Sample::onVeteran("ZaobingWindow.barracks", [] { PRODUCTION::Show(asProducer(GLOBAL::_bBarracks)); }),
    Sample::onVeteran("UnitInfoWindow", openUnitInfo),
    Sample::onVeteran("AcademyPopupWindow", [] { Academy::Show(*GLOBAL::_bAcademy); }),
    Sample::onVeteran("AcademyPopupWindow.techCentre", [] { Academy::Show(*GLOBAL::_bTechCenter); }),
    Sample::onVeteran("AcademySelectedWindow", openResearchOfFlamethrowers),
    Sample::onVeteran(
        "scrapWindow",
        [] { JUNKYARD::ConfirmPopup({.count = 3, .r1 = 18'400, .r2 = 26'500}, GLOBAL::_bJunkyard->_id); }),
};

} // namespace
