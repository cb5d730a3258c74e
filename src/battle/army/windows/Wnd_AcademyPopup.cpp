/*
 * Lists the unit types of one research building as cards in a paged strip. On opening, the bool
 * argument picks the groups, and the strip is given callbacks that fill and connect a card by its
 * index. From then on Academy::changed leads to Update, which refreshes the cards and the stock
 * figures. A tap either opens the details of a type or finishes its running research, depending on
 * the state at that moment.
 */
#include "battle/army/windows/Wnd_AcademyPopup.h"

#include "base/yard/Figures.h"
#include "battle/army/Academy.h"
#include "battle/army/windows/UnitIconBase.h"
#include "battle/army/windows/UnitParts.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Modes.h"
#include "platform/display/Button.h"
#include "ui/WindowManager.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

Wnd_AcademyPopup::Wnd_AcademyPopup()
    : Wnd_Base({.windowClassName = "academyWindow"}),
      _cards(PagedStrip::Init(part("unitmask"), {.turnsAfter = 20, .slideTime = 0.3s})) {}

void Wnd_AcademyPopup::excuteBeforeOpen() {
    const Units::Group group = arguments<bool>() ? Units::GROUP_FOOT : Units::GROUP_VEHICLE;
    field("title_tf").setText(researchBuildingName(group));
    _units = Units::listed(group);
    // The tech centre also researches aircraft, which are listed after the vehicles.
    if (group == Units::GROUP_VEHICLE)
        std::ranges::copy(Units::listed(Units::GROUP_AIR), std::back_inserter(_units));

    // Both callbacks index into _units, so the list must be complete before this call and keep its
    // order while the window is open.
    _cards.setCards({.symbol = "academyWindow_unit",
                     .count = int(_units.size()),
                     .fill = [this](MovieClip& card, int index) { UnitIconBase::Setup(card, *_units[index]); },
                     .connect = [this](MovieClip& card, int index) { connectCard(card, _units[index]->id); }});
    _cards.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));
    _cards.showPageIn(field("pageNum_txt"));
    showStock();
    addTargetEvent(Academy::events, Academy::changed, &Wnd_AcademyPopup::Update);
    GLOBAL::_render = false;
}

// The Academy is told here, so whoever closes the window need not do it.
void Wnd_AcademyPopup::excuteBeforeClose() {
    Academy::Hide();
}

void Wnd_AcademyPopup::Update() {
    _cards.refresh();
    showStock();
}

/// A card under research has nothing to offer but its button.
void Wnd_AcademyPopup::connectCard(MovieClip& card, int unitType) {
    // The handler sits on the whole card and asks for the time left at the tap, so the same
    // connection serves before, during and after research. The target tells a tap on the finish
    // button from one elsewhere on the card.
    addTargetEvent(card, MouseEvent::click, [&card, unitType](MouseEvent& tap) {
        if (Academy::secondsLeft(unitType) == 0)
            WindowManager::getInstance().openWindow(WindowManager::AcademySelectedWindow, unitType);
        else if (&tap.targetObject() == &card.get("complete_bt"))
            Academy::FinishUpgrade(unitType);
    });
}

void Wnd_AcademyPopup::showStock() {
    BASE::showFigures(*this, {.metal = "gold_tf",
                              .oil = "oil_tf",
                              .power = "electricity_tf",
                              .housing = "people_tf",
                              .credits = "credit_tf"});
}
