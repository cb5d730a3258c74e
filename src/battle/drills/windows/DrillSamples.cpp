// The drill's windows, on the veteran's base.

#include "battle/drills/GOGOBAR.h"
#include "battle/rules/UnitTypes.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

// Clear comes before Show, so that the window opens on a drill that is already emptied.
void openEmptyDrill() {
    GOGOBAR::Clear();
    GOGOBAR::Show();
}

void openDetailOfTank() {
    // The braces make a plain int of the enumerator, because the window reads its argument as an
    // int.
    WindowManager::getInstance().openWindow(WindowManager::UnitDetail_Yanxi, int{UnitTypes::UNIT_VEHICLE_TANK1});
}

const Samples drillSamples{
    Sample::onVeteran("YanxiWindow", GOGOBAR::Show),
    Sample::onVeteran("YanxiWindow.empty", openEmptyDrill),
    Sample::onVeteran("UnitDetail_Yanxi", openDetailOfTank),
};

} // namespace
