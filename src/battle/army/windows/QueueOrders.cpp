/*
 * Answers whether a producer may take one more unit, and tells the player why not. The price, the
 * housing and the research level are gathered from the base and handed to the rules in
 * production::whyNotQueue, which give a Refusal. explainRefusal turns that into a sound and a
 * message, whose button may close the production window and lead on to the store or the command
 * centre. The counts and prices also serve the windows, so what is shown and what is tested come
 * from the same functions.
 */
#include "battle/army/windows/QueueOrders.h"

#include "base/BuildingOptions.h"
#include "base/yard/Buildings.h"
#include "base/yard/Housing.h"
#include "base/yard/Stock.h"
#include "battle/army/Academy.h"
#include "battle/army/windows/UnitParts.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/Bunker.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StorePurchases.h"
#include "platform/foundation/Numbers.h"
#include "ui/Blockers.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

namespace {

void closeProductionWindow() {
    WindowManager::getInstance().closeWindow(WindowManager::ZaobingWindow);
}

void goToStore() {
    POPUPS::Next();
    closeProductionWindow();
    // Show returns a callable for the tab, and the second pair of parentheses runs it.
    STORE::Show(STORE::Tab::Metal)();
}

void offerCommandCentre() {
    closeProductionWindow();
    GLOBAL::BlockerCallback([] {
        // The centre is looked up inside the callback, so it is the one that stands when the
        // callback runs. If there is none by then, nothing opens.
        BuildingBase* centre = GLOBAL::_bTownhall.get();
        // A centre that is being repaired or upgraded is offered a speedup; otherwise its options
        // are shown.
        if (centre && (centre->_repairing || centre->isUpgrading()))
            STORE::QuickSpeedup(*centre);
        else if (centre)
            BuildingOptions::Show(*centre);
    });
}

void explainLackOfHousing() {
    SOUNDS::Play("ui_voice_notenoughroom");
    // The button needs a command centre that still has an upgrade cost. Without one the message
    // stands alone.
    if (GLOBAL::_bTownhall && GLOBAL::_bTownhall->UpgradeCost())
        GLOBAL::Message(Locales::getMsg("not_enough_storage_msg1"),
                        {.button = Locales::Get("upgrade_command_center_title"), .action = offerCommandCentre});
    else
        GLOBAL::Message(Locales::getMsg("not_enough_storage_msg2"));
}

} // namespace

MetalAndOil priceOfUnit(int unitType) {
    return {platform::wholePart(Units::GetProperty(unitType, UnitStat::ProductionCostR1)),
            platform::wholePart(Units::GetProperty(unitType, UnitStat::ProductionCostR2))};
}

// Units in bunkers are kept as troop records apart from the units on the map, so both are counted:
// 5 on the map with 3 and 2 in two bunkers make 10.
int ownedUnits(int unitType) {
    int count = int(std::ranges::count(Units::_units, unitType, &Unit::_type));
    for (const BuildingBase* bunker : BASE::getBuildingsByType(BuildingType::Bunker))
        count += int(std::ranges::count(bunker->as<Building22>()->troops(), unitType, &TroopRecord::id));
    return count;
}

int queuedUnits(const BuildingProducer& producer, int unitType) {
    // The comparison counts as 1 or 0. With type 3 in production and slots of 5 of type 3 and 2 of
    // type 7, the answer for type 3 is 1 + 5 = 6.
    int count = producer._inProduction == unitType;
    for (const QueuedUnits& slot : producer._monsterQueue)
        count += slot.type == unitType ? slot.count : 0;
    return count;
}

HousingFigures housingFor(const BuildingProducer& producer) {
    const BASE::Housing kind = producer._unitGroup == Units::GROUP_AIR ? BASE::Housing::Air : BASE::Housing::Ground;
    HousingFigures housing{.used = BASE::GetHousingUsed(kind), .capacity = BASE::GetHousingCapacity(kind)};
    for (const auto& [id, building] : BASE::_buildingsMain)
        if (const auto* other = building->as<BuildingProducer>(); other && other->_class == producer._class)
            housing.queued += production::housingOf(other->_inProduction, other->_monsterQueue);
    return housing;
}

production::Refusal whyNotQueue(const BuildingProducer& producer, const Obj_unitData& unit) {
    const MetalAndOil price = priceOfUnit(unit.id);
    const HousingFigures housing = housingFor(producer);
    // Nothing is charged here, as TestOnly just asks. Room already promised to queues is taken
    // off: a capacity of 200 with 150 used and 30 queued leaves 20.
    return production::whyNotQueue(unit, producer._monsterQueue,
                                   {.researchLevel = Academy::levelOf(unit.id),
                                    .canPay = BASE::ChargeEach(price.r1, price.r2, BASE::Charging::TestOnly),
                                    .freeHousing = housing.capacity - housing.used - housing.queued});
}

// The sound plays for whatever refusal is passed; one that matches none of the branches gets no
// message.
void explainRefusal(production::Refusal refusal, const Obj_unitData& unit) {
    SOUNDS::Play("ui_error");
    if (refusal == production::Refusal::NotResearched)
        GLOBAL::Message(Locales::Get("unlock_before_produce", positional(unit.name, researchBuildingName(unit.group))));
    else if (refusal == production::Refusal::CannotPay)
        GLOBAL::Message(Locales::getMsg("more_resource_msg"), {.button = Locales::Get("btn_visit_the_store"),
                                                               .action = goToStore,
                                                               .title = Locales::Get("need_resources_title")});
    else if (refusal == production::Refusal::NoHousing)
        explainLackOfHousing();
}
