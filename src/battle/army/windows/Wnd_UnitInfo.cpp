/*
 * Shows the sheet of one unit type and what one unit costs at a given producer. Everything is
 * filled in once on opening, from the unit data and the producer passed in the arguments.
 */
#include "battle/army/windows/Wnd_UnitInfo.h"

#include "battle/army/windows/QueueOrders.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/UnitSheet.h"
#include "buildings/kinds/BuildingProducer.h"
#include "ui/TextManager.h"

using namespace platform;

void Wnd_UnitInfo::excuteBeforeOpen() {
    const auto [unitId, producer] = arguments<UnitInfoArguments>();
    const Obj_unitData* unit = Units::dataOf(unitId);
    // The producer comes as a weak reference and may be gone by now.
    if (!unit || !producer)
        return closeWindow();

    showUnitSheet(*this, *unit);
    showCosts(*unit, *producer);
    // The callback outlives this method, so it captures the pointer to the unit data by value.
    offerStrengthTips(*this, [unit]() -> const UnitKind& { return *unit; });
    onClick("closeBtn", &Wnd_UnitInfo::closeByPlayer);
}

void Wnd_UnitInfo::showCosts(const Obj_unitData& unit, const BuildingProducer& producer) {
    using enum TextManager::Kind;
    const MetalAndOil price = priceOfUnit(unit.id);
    TextManager::setResource(field("resource.t_gold"), Metal, price.r1);
    TextManager::setResource(field("resource.t_oil"), Oil, price.r2);
    // At least one second is shown, even if the producer's figure is lower.
    TextManager::setResource(field("resource.t_time"), Seconds, std::max(1, producer.productionSeconds(unit.id)));
    TextManager::setResource(field("resource.t_people"), Number, unit.storage);
}
