/*
 * Scraps units in two stages: a pop-up shows the refund, and its action button orders the units to
 * the junkyard. Each unit that arrives is reported to the server and removed, with a callback that
 * restores it on refusal.
 */
#include "base/JUNKYARD.h"

#include "base/yard/Buildings.h"
#include "battle/rules/Training.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "platform/display/InputEvents.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/PopupQueue.h"

using namespace platform;

void JUNKYARD::ConfirmPopup(const Units::ScrapSummary& summary, int junkyardId) {
    if (summary.count < 1)
        return;
    const auto popup = Layouts::make("scrapWindow");
    popup->get<TextField>("tA").setHtmlText(Locales::Get("scrap_vehicles_des", positional(summary.count)));
    // The factor multiplies directly, with no division by 100: a factor of 0.5 would turn 300 into
    // 150.
    popup->get<TextField>("r1").setText(GLOBAL::FormatNumber(double(summary.r1) * training::REFUND_PERCENT));
    popup->get<TextField>("r2").setText(GLOBAL::FormatNumber(double(summary.r2) * training::REFUND_PERCENT));
    popup->get("bCancel").addEventListener(MouseEvent::click, POPUPS::Next);
    // The junkyard is looked up when the pop-up is made, not on the click. The weak reference
    // covers its loss while the pop-up waits or the units travel.
    popup->get("bAction").addEventListener(MouseEvent::click, [junkyard = Weak(BASE::getBuilding(junkyardId))] {
        const auto onArrival = [junkyard](Unit& unit) {
            if (junkyard)
                Scrap(unit, *junkyard);
        };
        if (junkyard)
            Units::OrderJunkyard(*junkyard, onArrival);
        Units::Deselect();
        POPUPS::Next();
    });
    POPUPS::Push(popup);
}

/// The unit vanishes at once, and comes back if the server will not have it scrapped.
void JUNKYARD::Scrap(Unit& unit, BuildingBase& junkyard) {
    // Copies the values, since the unit itself is removed below and cannot be read when a refusal
    // arrives.
    const auto bringBack = [place = unit.position(), type = unit._type, id = unit._id, health = unit._health] {
        Units::Spawn(place, type, id)->setHP(health);
    };
    sendRecycel({unit._id}, junkyard, bringBack);
    unit.Remove();
}

void JUNKYARD::sendRecycel(const std::vector<int>& unitIds, BuildingBase& junkyard, Action ifRefused) {
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_RECYCLE, &junkyard,
                                              {.armyList = unitIds},
                                              {.owner = &junkyard, .failed = std::move(ifRefused)});
}
