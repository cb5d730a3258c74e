// A building request, from its fields to the completion of what the server has accepted.
#include "buildings/BuildingExchanges.h"

#include "base/BuildingInfo.h"
#include "base/yard/Balances.h"
#include "base/yard/Buildings.h"
#include "base/yard/RecordConverters.h"
#include "battle/army/Academy.h"
#include "battle/army/PRODUCTION.h"
#include "battle/units/Units.h"
#include "buildings.pb.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/PowerPlant.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "features/store/BUY.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "launcher/operator/NotificationManager.h"
#include "net/PendingRequests.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

using OperationCode = CommunicateTypeList::BuildingModify;
using OperationAnswer = wire::RseBuildingModify;
using enum CommunicateTypeList::BuildingModify;

// ---- What is sent ----

enum OrderField {
    // Each value is one bit, so a row can combine them: `Id | UnitType` is 9, and `fields & Id`
    // tests one of them. A new field needs the next free power of two.
    Id = 1,
    Type = 2,
    Place = 4,
    UnitType = 8,
    UnitIds = 16,
    Time = 32,
    Credit = 64,
    Drill = 128,
    Loot = 256
};

// Says which fields of an order go out with each code. A value that the caller fills in but the
// row does not name is left out of the request, so a new code needs a row here.
constexpr struct {
    OperationCode code;
    int fields;
} fieldsByCode[] = {
    {BUILDINGMODIFY_ADD_QUEUE, Id | UnitType},
    {BUILDINGMODIFY_DEL_QUEUE, Id | UnitType},
    {BUILDINGMODIFY_BUILD_COSTRES, Type | Place},
    {BUILDINGMODIFY_BUILD_CANCEL, Id},
    {BUILDINGMODIFY_BUILD_UPGRADE, Id},
    {BUILDINGMODIFY_BUILD_UPGRADE_CANCEL, Id},
    {BUILDINGMODIFY_TECH_UPGRADE, Id | UnitType},
    {BUILDINGMODIFY_TECH_UPGRADE_CANCEL, Id | UnitType},
    {BUILDINGMODIFY_BUILD_REPAIR, Id},
    {BUILDINGMODIFY_BUILD_IN, Id | UnitIds},
    {BUILDINGMODIFY_BUILD_POWEROVERFLOW, Id},
    {BUILDINGMODIFY_TACK_RES, Id | Time},
    {BUILDINGMODIFY_TACK_RES_ALL, Id},
    {BUILDINGMODIFY_BUILD_MOVE, Id | Place},
    {BUILDINGMODIFY_BUILD_RALLY, Id | Place},
    {BUILDINGMODIFY_RECYCLE, Id | UnitIds},
    {BUILDINGMODIFY_CREATECARS, Loot},
    {BUILDINGMODIFY_COLLECTCARS, Place},
    {BUILDINGMODIFY_GOGOBAR_BEGIN, Id | Drill},
    {BUILDINGMODIFY_BUILD_COSTCREDIT, Type | Place | Credit},
    {BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT, Id | Credit},
    {BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT, Id | UnitType | Credit},
    {BUILDINGMODIFY_BUILD_ACC_COSTCREDIT, Id | Time | Credit},
    {BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, Id | Time | Credit},
    {BUILDINGMODIFY_TECK_UPGRADE_ACC_COSTCREDIT, Id | UnitType | Time | Credit},
    {BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT, Id | Time | Credit},
    {BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT, Id | Time | Credit},
    {BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT, Time | Credit},
    {BUILDINGMODIFY_GOGOBAR_FILL_COSTCREDIT, Id | Credit},
};

wire::RceBuildingModify operationRequest(OperationCode code, const BuildingBase* building, const BuildingOrder& order) {
    const auto* row = std::ranges::find(fieldsByCode, code, [](const auto& candidate) { return candidate.code; });
    // A code without a row sends nothing but its type.
    const int fields = row == std::end(fieldsByCode) ? 0 : row->fields;

    wire::RceBuildingModify request;
    request.set_type(code);
    if (fields & Id && building)
        request.set_id(building->_id);
    // A building that is being placed has no id from the server yet, so the placement codes name
    // its type instead.
    if (fields & Type && building)
        request.set_bldtype(numberOf(building->_type));
    if (fields & Place) {
        // The wire takes whole coordinates, so fractions are cut here.
        request.set_x(wholePartInt(order.point.x));
        request.set_y(wholePartInt(order.point.y));
    }
    if (fields & UnitType)
        request.set_armytype(order.armyType);
    if (fields & UnitIds)
        request.mutable_armylst()->Add(order.armyList.begin(), order.armyList.end());
    if (fields & Time)
        request.set_time(order.time);
    // Narrowed to the 32 bits of the wire field, while `AskedOperation` keeps the price in 64.
    if (fields & Credit)
        request.set_credit(static_cast<std::int32_t>(order.credit));
    // The drill and the loot are pointers; when one is null, its field stays unset even if the row
    // names it.
    if (fields & Drill && order.drill)
        *request.mutable_monster() = *order.drill;
    if (fields & Loot && order.loot)
        *request.mutable_loot() = *order.loot;
    return request;
}

// ---- What an accepted answer completes ----

/// The record of one request: what was asked, and how things stood then.
struct AskedOperation {
    OperationCode code;
    // Held weakly, because the building can be gone before the answer arrives. Whoever uses it
    // tests it first.
    Weak<BuildingBase> building;
    // The level at the time of the request; a different one at the answer shows that the work has
    // ended meanwhile. `researchLevel` does the same for a unit's research.
    int buildingLevel = 0;
    int unitType = 0;
    int researchLevel = 0;
    std::int64_t price = 0;
    Afterwards afterwards;
};

/// The server has sold it.
void deliver(const StoreItemMd& item) {
    STORE::Purchase(item, {}, STORE::Check::No);
}

// The answer gives new totals, not the harvest, so the gain is the difference from the stock held
// here. This works only before `takeTotals` has taken those totals over; afterwards the difference
// would be 0.
void bankHarvest(BuildingResource& harvester, const OperationAnswer& answer) {
    const auto gainOver = [&](std::int64_t stock, int position) {
        // A stock of 5000 and an answer of 5600 bank 600. A missing balance falls back to the
        // stock and gives 0, and so does a total below the stock.
        return std::max<std::int64_t>(balanceAt(answer.resources(), position).value_or(stock) - stock, 0);
    };
    harvester.Bank({gainOver(BASE::_resources.r1, 0), gainOver(BASE::_resources.r2, 1)}, answer.building().st());
}

// The units come from the answer, with the ids that the server has given them, rather than from
// the local queue.
void finishQueue(const AskedOperation& asked, BuildingProducer& producer, const OperationAnswer& answer) {
    deliver(StoreItemMd::CreateProduceUnitInstant(asked.price));
    std::vector<BuildingProducer::FinishedUnit> units;
    for (const wire::Army& unit : answer.army())
        units.push_back({unit.type(), unit.id()});
    producer.FinishNow(units);
    producer.Update();
    PRODUCTION::Tick();
}

/// Work may have ended by itself while its speed-up was under way; it must not end twice.
void completeWork(const AskedOperation& asked, BuildingBase& building) {
    // If a speed-up was asked for at level 4 and the upgrade ended by itself at 5 before the
    // answer came, nothing is delivered; otherwise the purchase would act on work that is no
    // longer there.
    if (building._lvl != asked.buildingLevel)
        return;
    // An instant upgrade needs no running work, so its code decides. For the speed-ups the running
    // countdown decides, and with neither running nothing is delivered.
    if (asked.code == BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT)
        deliver(StoreItemMd::CreateUpgradeBuildingInstant(building, asked.price));
    else if (building._countdownBuild > 0)
        deliver(StoreItemMd::CreateSpeedupBuild(building, asked.price));
    else if (building.isUpgrading())
        deliver(StoreItemMd::CreateSpeedupUpgrade(building, asked.price));
}

void completeResearch(const AskedOperation& asked) {
    // The same guard as in `completeWork`: research that has reached its next level by itself is
    // not finished a second time.
    if (Academy::levelOf(asked.unitType) != asked.researchLevel)
        return;
    deliver(asked.code == BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT
                ? StoreItemMd::CreateUpgradeUnitInstant(asked.unitType, asked.price)
                : StoreItemMd::CreateUpgradeUnitFinish(asked.unitType, asked.price));
}

// Carries out locally what the server has accepted. Mostly it calls the B method that belongs to
// the request, while paid work goes through `deliver`. The caller has checked that the building
// still exists.
void completeOn(BuildingBase& building, const AskedOperation& asked, const OperationAnswer& answer) {
    switch (asked.code) {
    // Whether paid in resources or credits, a placement ends the same way, with the record that
    // the server has made for it.
    case BUILDINGMODIFY_BUILD_COSTRES:
    case BUILDINGMODIFY_BUILD_COSTCREDIT:
        return building.processBuildingPlace(BuildingRecord::fromWire(answer.building()));
    case BUILDINGMODIFY_BUILD_CANCEL:
        return building.BuildCancelB();
    case BUILDINGMODIFY_BUILD_UPGRADE:
        return building.UpgradeB();
    case BUILDINGMODIFY_BUILD_UPGRADE_CANCEL:
        return building.UpgradeCancelB();
    case BUILDINGMODIFY_BUILD_MOVE:
        return building.moveOkFanhui(BuildingRecord::fromWire(answer.building()));
    case BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT:
    case BUILDINGMODIFY_BUILD_ACC_COSTCREDIT:
    case BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT:
        return completeWork(asked, building);
    case BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT:
        return deliver(StoreItemMd::CreateSpeedupRepair(building, asked.price));
    // Research is kept by unit type in `Academy`, so these cases pass on the type and not the
    // building.
    case BUILDINGMODIFY_TECH_UPGRADE:
        return Academy::StartUpgrade(asked.unitType);
    case BUILDINGMODIFY_TECH_UPGRADE_CANCEL:
        return Academy::CancelUpgrade(asked.unitType);
    case BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT:
    case BUILDINGMODIFY_TECK_UPGRADE_ACC_COSTCREDIT:
        return completeResearch(asked);
    case BUILDINGMODIFY_BUILD_POWEROVERFLOW:
        // The kind is tested before use; on a building of another kind the answer has no effect
        // here.
        if (auto* plant = building.as<Building6>())
            plant->ToggleOverdrive(answer.building().pod());
        return;
    case BUILDINGMODIFY_TACK_RES:
        if (auto* harvester = building.as<BuildingResource>())
            bankHarvest(*harvester, answer);
        return;
    case BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT:
        if (auto* producer = building.as<BuildingProducer>())
            finishQueue(asked, *producer, answer);
        return;
    default:
        return; // it was done before it was sent, or is about a queue: see `takeQueueFrom`
    }
}

/// Offers the device a reminder for the end of the work; what was cancelled has 0 seconds left.
void remindOfWork(const AskedOperation& asked) {
    // Requires a living building, which `completeOperation` tests just before the call.
    const BuildingBase& building = *asked.building;
    const auto remind = [](NotificationManager::Type type, int seconds) {
        NotificationManager::getInstance().sendLocalNotification(type, std::chrono::seconds(seconds));
    };
    // Runs after `completeOn`, so the countdowns read below already include the accepted change.
    switch (asked.code) {
    case BUILDINGMODIFY_BUILD_COSTRES:
        return remind(NotificationManager::BuildingCreate, building._countdownBuild);
    case BUILDINGMODIFY_BUILD_CANCEL:
        return remind(NotificationManager::BuildingCreate, 0);
    case BUILDINGMODIFY_BUILD_UPGRADE:
    case BUILDINGMODIFY_BUILD_UPGRADE_CANCEL:
        // One line serves both cases: `UpgradeB` has started the countdown, or `UpgradeCancelC`
        // has set it to 0.
        return remind(NotificationManager::BuildingUpgrade, building._countdownUpgrade);
    case BUILDINGMODIFY_TECH_UPGRADE:
    case BUILDINGMODIFY_TECH_UPGRADE_CANCEL:
        return remind(NotificationManager::BuildingStudy, Academy::secondsLeft(asked.unitType));
    case BUILDINGMODIFY_ADD_QUEUE:
    case BUILDINGMODIFY_DEL_QUEUE:
        // Every change to the queue can shift its end, so the reminder is set anew from the
        // producer's current countdown.
        if (const auto* producer = asked.building->as<BuildingProducer>())
            remind(NotificationManager::UnitCreate, producer->_countdownProduce);
        return;
    default:
        return;
    }
}

void completeOperation(const AskedOperation& asked, const OperationAnswer& answer) {
    // Without a building only the repair of the whole base is left to complete, and only if the
    // player is still at home. For a building that has gone meanwhile, nothing is done.
    if (asked.building)
        completeOn(*asked.building, asked, answer);
    else if (asked.code == BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT && isHome())
        deliver(StoreItemMd::CreateRepairAll(asked.price));
    // Tested again, because completing the operation can remove the building.
    if (asked.building)
        remindOfWork(asked);
}

// ---- What a refusal or a lost answer takes back ----

bool isPlacement(OperationCode code) {
    // These two codes concern a building that the server does not know yet. That matters when an
    // answer is matched by id, and when a refusal has to take the building off the map.
    return code == BUILDINGMODIFY_BUILD_COSTRES || code == BUILDINGMODIFY_BUILD_COSTCREDIT;
}

// Serves refusals and lost answers alike. Only placements and moves show on the map before the
// server agrees, so only they are undone here.
void takeBackOperation(const AskedOperation& asked) {
    // Left in storage, it would make the next of its type cost credits as well.
    if (asked.building && asked.code == BUILDINGMODIFY_BUILD_COSTCREDIT)
        BASE::BuildingStorageRemove(asked.building->_type);
    if (asked.building && isPlacement(asked.code))
        asked.building->withdraw();
    if (asked.building && asked.code == BUILDINGMODIFY_BUILD_MOVE)
        asked.building->moveRefused();
    // Told in every case, even if the building is gone, so that whoever waits for the result is
    // not left waiting.
    asked.afterwards.tellFailed();
}

// ---- The answer ----

/// Accepted or not, it tells how the queue really stands. One that is finished by it has still to bring out its units.
void takeQueueFrom(const AskedOperation& asked, const OperationAnswer& answer) {
    // A speed-up of the queue counts only when refused. When accepted, `finishQueue` brings the
    // units out itself.
    const bool isAboutQueue = asked.code == BUILDINGMODIFY_ADD_QUEUE || asked.code == BUILDINGMODIFY_DEL_QUEUE ||
                              (asked.code == BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT && answer.error() != 0);
    auto* producer = asked.building ? asked.building->as<BuildingProducer>() : nullptr;
    // An answer without a queue leaves the local one as it is, instead of being read as an empty
    // queue.
    if (!isAboutQueue || !producer || !answer.building().has_prcarmy())
        return;
    producer->takeQueue(BuildingRecord::fromWire(answer.building()));
    // Nothing is in production after the queue was taken over, so the next entry has to be started
    // here.
    if (producer->_inProduction == 0)
        producer->StartProduction();
    PRODUCTION::Tick();
}

// The order matters. The standing and the queue are taken whether or not the request was accepted.
// Then a refusal corrects the totals, undoes the local change and returns. An accepted operation
// is completed first, and its totals are taken after that.
void rseBuildingModify_hd(const AskedOperation& asked, const OperationAnswer& answer) {
    noteStanding(answer);
    takeQueueFrom(asked, answer);
    if (answer.error() != 0) {
        // A refusal brings totals too, and they are taken first, so that the undoing and the
        // message about credits find the server's numbers.
        takeTotals(answer.resources(), answer.credit());
        takeBackOperation(asked);
        if (answer.error() == CommunicateTypeList::ERROR_NO_CREDITS)
            BUY::creditIsNotEnought();
        return;
    }

    guarded([&] { completeOperation(asked, answer); }); // the totals hold, whatever goes wrong here
    // Follows the completion, because `bankHarvest` needs the old stock for its difference. The
    // server's totals then replace whatever the completion has changed locally.
    takeTotals(answer.resources(), answer.credit());
    Units::Tick();
    takePoints();
    BuildingInfo::Tick();
    // Comes last, so that the caller finds the building, the totals and the points already up to
    // date.
    asked.afterwards.tellAccepted();
}

} // namespace

// Sends one building request and prepares both outcomes. `building` may be null for orders that
// concern the whole base. `order` is needed only during this call: what the answer requires later
// is copied into `asked`.
void CommunicateWatcher::requestBuildingModify(OperationCode code, BuildingBase* building, const BuildingOrder& order,
                                               Afterwards afterwards) {
    const wire::RceBuildingModify request = operationRequest(code, building, order);
    // Taken before sending, since the levels must be those at the time of the request.
    // `afterwards` is moved in here, so the code below reads it from `asked`.
    const AskedOperation asked{.code = code,
                               .building = building,
                               .buildingLevel = building ? building->_lvl : 0,
                               .unitType = order.armyType,
                               .researchLevel = Academy::levelOf(order.armyType),
                               .price = order.credit,
                               .afterwards = std::move(afterwards)};
    const auto fits = [code, id = request.id()](const OperationAnswer& answer) {
        // Several requests of one code can be under way, so the id tells them apart: with upgrades
        // of 12 and 15 pending, an answer for 15 fits only the second. A placement is matched by
        // code alone, because the answer carries an id that the request could not know. An answer
        // without an id also fits by code.
        return answer.type() == code && (!answer.has_id() || isPlacement(code) || answer.id() == id);
    };
    // Whatever the kind of failure, a lost answer is treated like a refusal, but without new
    // totals.
    const auto giveUp = [asked](PendingRequests::Failure) { takeBackOperation(asked); };
    // Most orders show on the building itself, and walls and soldiers are ordered several times in a row.
    const WaitIndicator* wait = asked.afterwards.wait ? asked.afterwards.wait : &WaitIndicator::none;
    // Both handlers hold their own copy of `asked`, so they do not depend on this call's variables
    // when the answer arrives.
    PendingRequests::order<OperationAnswer>(
        request,
        {.wait = wait, .fits = fits, .then = std::bind_front(rseBuildingModify_hd, asked), .otherwise = giveUp});
}
