/*
 * Shows what a unit can do and what it costs at the producer that would build it. Both come in as
 * the window's arguments and are checked before anything is filled in. The sheet, the costs and
 * the tips on the strengths are then set up once for this unit.
 */
#include "battle/windows/Wnd_UnitInfo.h"

#include "battle/units/Units.h"
#include "battle/windows/QueueOrders.h"
#include "battle/windows/UnitParts.h"
#include "battle/windows/UnitSheet.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/text/Locales.h"
#include "ui/TextManager.h"

using namespace platform;

namespace {

/// From 0, useless, to 5, deadly.
int gradeOf(double strength) {
    // The index is the strength in full tenths, held between 0 and 10: 0.75 gives index 7 and
    // grade 3, and a negative strength gives 0.
    constexpr int gradeByTenths[] = {0, 1, 1, 2, 2, 2, 3, 3, 4, 4, 5};
    return gradeByTenths[std::clamp(int(10 * strength), 0, 10)];
}

} // namespace

void Wnd_UnitInfo::excuteBeforeOpen() {
    const auto [unitId, producer] = arguments<UnitInfoArguments>();
    const Obj_unitData* unit = Units::dataOf(unitId);
    // Without a known unit or a producer the window closes before any part is filled or any
    // handler is added.
    if (!unit || !producer)
        return closeWindow();

    showUnitSheet(*this, *unit);
    showCosts(*unit, *producer);
    offerStrengthTips(*unit);
    onClick("closeBtn", &Wnd_UnitInfo::closeByPlayer);
}

void Wnd_UnitInfo::showCosts(const Obj_unitData& unit, const BuildingProducer& producer) {
    using enum TextManager::Kind;
    const MetalAndOil price = priceOfUnit(unit.id);
    TextManager::setResource(field("resource.t_gold"), Metal, price.r1);
    TextManager::setResource(field("resource.t_oil"), Oil, price.r2);
    // The producer decides the time, so the same unit can show different times. At least one
    // second is shown.
    TextManager::setResource(field("resource.t_time"), Seconds, std::max(1, producer.productionSeconds(unit.id)));
    TextManager::setResource(field("resource.t_people"), Number, unit.storage);
}

/// The press that comes before each tap hides the tip, so a tap on another gauge moves it there.
void Wnd_UnitInfo::offerStrengthTips(const Obj_unitData& unit) {
    MovieClip& tip = part<MovieClip>("activityBg");
    addTargetEvent(material(), MouseEvent::mouseDown, [&tip] { tip.setVisible(false); });
    // The grade is worked out here and copied into the handler, so a later tap does not need the
    // unit's data.
    for (int target = 0; target < std::ssize(unit.strengths); ++target)
        onClick(strengthGaugeName(target), [&tip, target, grade = gradeOf(unit.strengths[target])] {
            tip.gotoAndStop(target + 1);
            tip.get<TextField>("txt").setText(Locales::Get("vs_label_" + std::to_string(target)) + ": " +
                                              Locales::Get("inverse_label_" + std::to_string(grade)));
            tip.setVisible(true);
        });
}
