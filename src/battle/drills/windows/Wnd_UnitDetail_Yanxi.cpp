/*
 * Fills the window with the figures of the unit type it was opened with.
 */
#include "battle/drills/windows/Wnd_UnitDetail_Yanxi.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/UnitSheet.h"

void Wnd_UnitDetail_Yanxi::excuteBeforeOpen() {
    const Obj_unitData* unit = Units::dataOf(arguments<int>());
    // The sheet takes the data by reference, so a number without data has to end here.
    if (!unit)
        return closeWindow();
    showUnitSheet(
        *this, *unit,
        {.barsGrowIn = std::chrono::milliseconds(300), .marksBonuses = false, .portrait = UnitIcon::Portrait::Plain});
    onClick("closeBtn", &Wnd_UnitDetail_Yanxi::closeByPlayer);
}
