/*
 * Answers the research windows' questions and sends their orders to the server, in the name of the
 * building that Show noted last. Nothing here changes levels or times; the methods in Academy.cpp
 * do so once the server has accepted. InstantUpgrade and FinishUpgrade work out the price and pass
 * it to the senders, which take it as given.
 */
#include "battle/army/Academy.h"

#include "base/yard/Selecting.h"
#include "battle/rules/Training.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "features/store/StorePrices.h"
#include "ui/WindowManager.h"

namespace {

void sendResearchOrder(CommunicateTypeList::BuildingModify code, const BuildingOrder& order) {
    // Without a building, as before the first Show, the order is dropped silently.
    if (Academy::_building)
        CommunicateWatcher::requestBuildingModify(code, Academy::_building.get(), order);
}

} // namespace

void Academy::Show(BuildingBase& building) {
    _building = &building;
    WindowManager::getInstance().openWindow(WindowManager::AcademyPopupWindow, building._type == BuildingType::Academy);
}

void Academy::Hide() {
    BASE::BuildingDeselect();
}

bool Academy::CanUpgrade(int unitType) {
    const UnitKind* kind = UnitCatalogue::find(unitType);
    training::ResearchLevels levels;
    // A type whose first research is running goes in with level 0, while a locked one is left out,
    // so the rules can tell the two apart.
    for (const auto& [type, research] : _upgrades)
        if (hasBegun(type))
            levels[type] = research.level;
    return kind && _building &&
           training::whyNotResearch(*kind, levels, _building->_lvl) == training::ResearchRefusal::None;
}

int Academy::CreditCost(int unitType) {
    const UnitKind* kind = UnitCatalogue::find(unitType);
    // Metal and oil are priced as one sum: 300 and 200 count as 500. An unknown type is priced as
    // a cost of nothing.
    const training::Cost cost = kind ? training::researchCost(*kind, levelOf(unitType) + 1) : training::Cost{};
    return STORE::ResourcesAndTimeToCredits(cost.r1 + cost.r2, cost.seconds);
}

void Academy::sendStartUpgrade(int unitType) {
    sendResearchOrder(CommunicateTypeList::BUILDINGMODIFY_TECH_UPGRADE, {.armyType = unitType});
}

void Academy::sendCancelUpgrade(int unitType) {
    sendResearchOrder(CommunicateTypeList::BUILDINGMODIFY_TECH_UPGRADE_CANCEL, {.armyType = unitType});
}

void Academy::InstantUpgrade(int unitType) {
    // CanUpgrade ignores whether the building is busy, hence the second test. It also makes sure
    // that _building is set before that test reads it.
    if (CanUpgrade(unitType) && !_building->_upgrading)
        sendInstantUpgrade(unitType, CreditCost(unitType));
}

void Academy::sendInstantUpgrade(int unitType, int credits) {
    sendResearchOrder(CommunicateTypeList::BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT,
                      {.armyType = unitType, .credit = credits});
}

void Academy::FinishUpgrade(int unitType) {
    // Read once, so that the price and the seconds in the order belong together.
    const int left = secondsLeft(unitType);
    sendUpgradeSpeedUp(unitType, STORE::TimeToCredits(left), left);
}

void Academy::sendUpgradeSpeedUp(int unitType, int credits, int seconds) {
    sendResearchOrder(CommunicateTypeList::BUILDINGMODIFY_TECK_UPGRADE_ACC_COSTCREDIT,
                      {.armyType = unitType, .time = seconds, .credit = credits});
}
