// What the server says unasked about the own base: work that has ended, units that come and go, ground, limits, buffs.
#include "buildings/BuildingExchanges.h"

#include "base/GRID.h"
#include "base/QVBuffManager.h"
#include "base/defences/MineFactory.h"
#include "base/yard/Balances.h"
#include "base/yard/Buildings.h"
#include "battle/Reports.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsArmy.h"
#include "buildings.pb.h"
#include "buildings/ExtraBuildings.h"
#include "buildings/kinds/BuildingProducer.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "display/GMainDisplay.h"
#include "display/GMapSprite.h"
#include "display/MAP.h"
#include "net/ErrorManager.h"
#include "net/Transport.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/scene/SceneNode.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// ---- Work that has ended. The client counts down too, and whoever is first ends it. ----

void endPushedWork(BuildingBase& building, int level) {
    if (building._countdownBuild > 0)
        building.Constructed();
    else if (building.isUpgrading() && building._lvl < level)
        building.Upgraded();
}

/// Where it had ended here first, the server has measured the wounded by the level before.
void endPushedResearch(int unitType) {
    Academy::FinishUpgradeB(unitType);
    for (const auto& unit : Units::_units) {
        if (unit->_type == unitType && unit->_health < unit->_maxHealth)
            GLOBAL::addArmyModify(*unit);
    }
    for (BuildingBase* bunker : BASE::getBuildingsByType(BuildingType::Bunker))
        GLOBAL::addBuildingModify(*bunker);
    Units::isStartHeal = true;
}

void bringOutProducedUnit(BuildingProducer& producer, const wire::RseBuildingUpdate& push) {
    producer.takeQueue(BuildingRecord::fromWire(push.building()));
    if (producer._inProduction != 0)
        producer.StartProduction();
    if (push.has_army())
        producer.Spawn(push.army().type(), push.army().id());
    PRODUCTION::Tick();
}

// ---- Units that come and go ----

/// It walks in from somewhere near the point, and is selected.
void marchIn(const wire::Army& record, Point near) {
    constexpr double scatter = 50;
    constexpr Point firstSteps{100, -100};
    const auto around = [](double middle) { return double(wholePart(middle + Random::shared().next() * scatter)); };
    const Point start{around(near.x), around(near.y)};
    if (Unit* unit = Units::Spawn(start, record.type(), record.id())) {
        unit->Order(start + firstSteps);
        unit->Select();
    }
}

void lookAtGate() {
    constexpr double gateOnGrid = 650.538;
    if (GMainDisplay::GROUND_)
        MAP::FocusTo(GRID::ToISO({0, gateOnGrid * GMainDisplay::GROUND_->scaleX()}),
                     {.time = 1s, .target = Glide::MapPointToCentre});
}

/// A record without a place comes where the one before it did.
void addPushedUnits(const wire::RseBuildingUpdate& push) {
    Point place{-580, 460};
    const auto placeOf = [&place](const wire::Army& record) {
        return place = {record.has_x() ? record.x() : place.x, record.has_y() ? record.y() : place.y};
    };
    if (push.has_army())
        marchIn(push.army(), placeOf(push.army()));
    else
        ErrorManager::addError("UnitData is null!!!");

    bool hasSkullAppeared = false;
    for (const wire::Army& record : push.armylst()) {
        if (record.type() != Units::UNIT_VEHICLE_Skull) {
            marchIn(record, placeOf(record));
        } else if (!isHome()) {
            Units::Spawn(placeOf(record), record.type(), record.id());
            hasSkullAppeared = true;
        }
    }
    ViewControl::tell(ViewControl::STANDINGCHANGE);
    PRODUCTION::Tick();
    if (!hasSkullAppeared)
        lookAtGate();
}

// ---- The push that carries all of these ----

void applyBuildingUpdate(const wire::RseBuildingUpdate& push, BuildingBase* building) {
    using enum CommunicateTypeList::BuildingUpdate;
    auto* producer = building ? building->as<BuildingProducer>() : nullptr;
    switch (push.type()) {
    case BUILDINGUPDATE_WORK_DONE:
        if (building)
            endPushedWork(*building, push.building().l());
        return;
    case BUILDINGUPDATE_UNIT_PRODUCED:
        if (producer && isHome())
            bringOutProducedUnit(*producer, push);
        return;
    case BUILDINGUPDATE_RESEARCH_DONE:
        if (push.academy_size() > 0)
            endPushedResearch(push.academy(0).t()); // the unit type, in this push
        return;
    case BUILDINGUPDATE_MINE_ARMED:
        if (building)
            MineFactory::processMineArmed(*building);
        return;
    case BUILDINGUPDATE_UNITS_ADDED:
        return addPushedUnits(push);
    case BUILDINGUPDATE_UNITS_REMOVED:
        for (const wire::Army& record : push.armylst())
            Units::DellectUnit(record.id());
        return;
    case BUILDINGUPDATE_UNITS_HEALED:
        return Units::HealArmy();
    }
}

void rseBuildingUpdate_hd(const wire::RseBuildingUpdate& push) {
    noteStanding(push);
    const wire::BuildingData& named = push.building();
    BuildingBase* building = push.has_building() ? BASE::getBuilding(named.id()) : nullptr;
    if (!push.has_building())
        ErrorManager::addError("BuildingData is null!!!");
    else if (!building)
        return ErrorManager::addError("id:" + std::to_string(named.id()) + ",type:" + std::to_string(named.t()) +
                                      ",Building Not Found!!");
    applyBuildingUpdate(push, building);
    if (building)
        building->Update();
    takePoints();
}

// ---- What was bought or won for the base ----

/// While the store is closed, the map finds the ground by itself within a second.
void rseBaseground_hd(const wire::RseBaseGround& push) {
    if (WindowManager::getInstance().getWindowLabel(WindowManager::ShopWindow))
        GMapSprite::setNewground(push.baseground().type());
}

void rseExtraBld_hd(const wire::RseExtraBld& push) {
    for (const wire::ExtraBld& limit : push.extrabld())
        GlobalReference::setBldExtraLimit(limit.bid(), limit.num());
}

void rseAvailableBuff_hd(const wire::RseAvailableBuff& push) {
    QVBuffManager::self().addBuffs(push.availablebuff());
}

} // namespace

void CommunicateWatcher::bindBuildingHandlers() {
    Transport::RegisterHandlers(rseBuildingUpdate_hd, rseBaseground_hd, rseExtraBld_hd, rseAvailableBuff_hd);
}
