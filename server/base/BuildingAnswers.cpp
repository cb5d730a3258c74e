// Placing, upgrading and moving buildings, and the work that this takes.

#include "base/rules/Permits.h"
#include "buildings/rules/BuildingRules.h"
#include "features/store/rules/StoreCode.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/answers/Operations.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"
#include "server/ranks/Career.h"

using namespace platform;

namespace server {
namespace {

// The coordinates are those of the client's view. The rally point is put through fromIso before it
// is compared with the map.
Point pointOf(const wire::RceBuildingModify& request) {
    return {static_cast<double>(request.x()), static_cast<double>(request.y())};
}

// The time in a cost is not part of these goods. Work is charged in seconds on the building, or in
// credits by payToSkip.
Goods priceOf(const BuildingCost& cost) {
    return {.metal = cost.r1, .oil = cost.r2, .exploit = cost.exploit};
}

/// Credits stand in for metal, oil and time, but not for exploit.
Refusal payToSkip(const Operation& operation, const BuildingCost& cost) {
    // This test comes before the payment, so a building that costs exploit can't be had for
    // credits at all, and the refusal takes nothing.
    if (cost.exploit > 0)
        return Refusal::NotPermitted;
    // The price is worked out from the server's own cost table. The figure in the request only
    // goes along as the client's offer.
    const int price = BuildingRules::instantPrice(cost, creditTermsOf(operation.player));
    return payCredits(operation.session, operation.request.credit(), price);
}

// There is one worker for the whole base. A building with work left keeps him, even while damage
// makes that work rest, because only the seconds are looked at here. Types marked noworker neither
// wait for him nor keep him: with 30 seconds left on such a building, another one can still be
// started.
bool mustWaitForWorker(const Player& player, const BuildingProps& props) {
    const auto keepsHimBusy = [](const Building& other) { return other.work_left() > 0 && !propsOf(other).noworker; };
    return !props.noworker && std::ranges::any_of(player.base().buildings(), keepsHimBusy);
}

// ---- Placing ----

bool isInBuildLists(const BuildingProps& props) {
    return props.canStand() && !props.block && props.group != BuildingGroup::None;
}

// Only the rank shop has this limit. Buildings still under construction count as well, so with a
// limit of 2 and one standing beside one in work, a third is refused.
bool isBeyondRank(const Player& player, const BuildingProps& props) {
    return props.group == BuildingGroup::RankShop &&
           std::ranges::count(player.base().buildings(), props.id, typeOf) >= rankPrivileges(player).limitOf(props.id);
}

// The null test comes first because the later steps read through props. Callers count on this too:
// after Refusal::None they use props without another test.
Refusal whyNotPlace(const Operation& operation, const BuildingProps* props) {
    const Player& player = operation.player;
    if (!props || !isInBuildLists(*props))
        return Refusal::NoSuchThing;
    if (whyNotBuild(*props, yardOf(player), extraLimit(player, props->id)) || isBeyondRank(player, *props))
        return Refusal::NotPermitted;
    return Ground(player).hasRoomFor(props->id, pointOf(operation.request)) ? Refusal::None : Refusal::NoRoom;
}

Refusal place(const Operation& operation) {
    const BuildingProps* props = BuildingCatalogue::find(BuildingType{operation.request.bldtype()});
    if (const Refusal refusal = whyNotPlace(operation, props); isRefused(refusal))
        return refusal;
    if (mustWaitForWorker(operation.player, *props))
        return Refusal::WorkerBusy;
    // Payment is the last step that can refuse. Up to here nothing has changed, so a request that
    // is turned down costs nothing and leaves no building behind.
    if (const Refusal refusal = pay(operation.session, priceOf(props->costs.front())); isRefused(refusal))
        return refusal;

    using BuildingRules::Boost;
    // Only whether the store shortens building matters here, not by how much: factors of 0.9 and
    // 0.5 both give Boost::Yes. An upgrade uses the factor itself.
    const Boost boost = storeEffects(operation.player).buildTimeFactor < 1 ? Boost::Yes : Boost::No;
    Building& building = addBuilding(operation.player, props->id, pointOf(operation.request), 0);
    // With 0 seconds left carryOnWork would pass the building over, and it would stay at level 0
    // for good. One second is enough for it to be finished in the usual way.
    building.set_work_left(std::max(BuildingRules::buildSeconds(*props, boost), 1));
    *operation.answer.mutable_building() = describe(operation.player, building);
    return Refusal::None;
}

// Nobody has to work on this building, so the worker is not asked for.
Refusal placeAtOnce(const Operation& operation) {
    const BuildingProps* props = BuildingCatalogue::find(BuildingType{operation.request.bldtype()});
    if (const Refusal refusal = whyNotPlace(operation, props); isRefused(refusal))
        return refusal;
    if (const Refusal refusal = payToSkip(operation, props->costs.front()); isRefused(refusal))
        return refusal;

    Building& building = addBuilding(operation.player, props->id, pointOf(operation.request), 0);
    // The new building stands at level 0, and this lifts it to 1. The credits are handed on
    // because raiseLevel gives no points for what was bought with them.
    raiseLevel(operation.player, building, operation.request.credit());
    *operation.answer.mutable_building() = describe(operation.player, building);
    return Refusal::None;
}

// ---- Upgrading ----

/// A mine takes its level from the mine factory.
bool mayUpgrade(const Player& player, const Building& building) {
    const Research research = isResearching(player, building) ? Research::Running : Research::Idle;
    return typeOf(building) != BuildingType::Mine && !whyNotUpgrade(standingOf(building), yardOf(player), research);
}

Refusal upgrade(const Operation& operation, Building& building) {
    const BuildingProps& props = propsOf(building);
    if (!mayUpgrade(operation.player, building))
        return Refusal::NotPermitted;
    if (mustWaitForWorker(operation.player, props))
        return Refusal::WorkerBusy;
    // The cost is read through a pointer that is not tested, so mayUpgrade has to have agreed
    // before this line is reached.
    if (const Refusal refusal = pay(operation.session, priceOf(*props.costFrom(building.level()))); isRefused(refusal))
        return refusal;

    const double timeFactor = storeEffects(operation.player).buildTimeFactor;
    building.set_work_left(BuildingRules::upgradeSeconds(props, building.level(), timeFactor));
    // Walls are done at once, whatever time was set above; raiseLevel clears it again. An upgrade
    // that takes 0 seconds must end here too, since carryOnWork only looks at buildings with work
    // left.
    if (props.type == BuildingKind::Wall || building.work_left() == 0)
        raiseLevel(operation.player, building);
    return Refusal::None;
}

// As with placeAtOnce, a busy worker is no hindrance, and the credits paid mean that no points are
// scored.
Refusal upgradeAtOnce(const Operation& operation, Building& building) {
    if (!mayUpgrade(operation.player, building))
        return Refusal::NotPermitted;
    if (const Refusal refusal = payToSkip(operation, *propsOf(building).costFrom(building.level())); isRefused(refusal))
        return refusal;
    raiseLevel(operation.player, building, operation.request.credit());
    return Refusal::None;
}

/// The metal and oil that a price lacks, as far as the storages hold them.
Refusal sellMissingResources(const Purchase& purchase) {
    const Goods wanted{.metal = purchase.request.r1(), .oil = purchase.request.r2()};
    // Each amount is tested by itself, so 500 metal with -100 oil is refused and can't lower the
    // price through the sum. After that the sum is 0 only if both are.
    if (wanted.metal < 0 || wanted.oil < 0 || wanted.metal + wanted.oil == 0)
        return Refusal::NoSuchThing;
    // It is all or nothing: with room for 300 metal, a wish for 500 is refused instead of being
    // sold in part.
    const Goods fitting = whatFits(purchase.player, wanted);
    if (fitting.metal < wanted.metal || fitting.oil < wanted.oil)
        return Refusal::NoRoom;
    // A credit text that is no number becomes an offer of -1, which differs from an offer of 0.
    const std::int64_t offered = parseInteger(purchase.request.credit()).value_or(-1);
    const int price = CreditPrices::ofResources(wanted.metal + wanted.oil);
    if (const Refusal refusal = payCredits(purchase.session, offered, price); isRefused(refusal))
        return refusal;
    grant(purchase.session, wanted, Tell::InAnswer);
    return Refusal::None;
}

// ---- Ending work early ----

void refundWork(const Operation& operation, const Building& building) {
    // The level rises only when work ends, so the current level still leads to the price that was
    // paid. Metal and oil come back as far as the storages have room: of 1000 metal with room for
    // 400, 600 are lost. Exploit passes through whatFits uncut.
    const Goods paid = priceOf(*propsOf(building).costFrom(building.level()));
    grant(operation.session, whatFits(operation.player, paid), Tell::InAnswer);
}

Refusal cancelConstruction(const Operation& operation, Building& building) {
    if (!isBeingBuilt(building))
        return Refusal::NotNow;
    // The refund has to come first, because removeBuilding deletes the very entry that building
    // refers to.
    refundWork(operation, building);
    removeBuilding(operation.player, building.id());
    return Refusal::None;
}

Refusal cancelUpgrade(const Operation& operation, Building& building) {
    if (!isBeingUpgraded(building))
        return Refusal::NotNow;
    refundWork(operation, building);
    // The level was not touched when the upgrade began, so dropping the remaining work is all it
    // takes to go back.
    building.clear_work_left();
    return Refusal::None;
}

// Only the seconds still left are paid for, not the whole price of the work. Both ways of
// finishing early come here once they have checked that the building is in the state that the
// request speaks of.
Refusal buyRestOfWork(const Operation& operation, Building& building) {
    if (const Refusal refusal = payForTime(operation, building.work_left()); isRefused(refusal))
        return refusal;
    raiseLevel(operation.player, building, operation.request.credit());
    return Refusal::None;
}

Refusal finishConstruction(const Operation& operation, Building& building) {
    return isBeingBuilt(building) ? buyRestOfWork(operation, building) : Refusal::NotNow;
}

Refusal finishUpgrade(const Operation& operation, Building& building) {
    return isBeingUpgraded(building) ? buyRestOfWork(operation, building) : Refusal::NotNow;
}

// ---- Moving ----

/// A row of walls is moved piece by piece, so a wall may go where another one still stands.
Refusal move(const Operation& operation, Building& building) {
    // The function names the buildings that are not in the way. The building itself is one of
    // them, so it can be shifted by less than its own size. It is recognised by its address, so
    // the reference must be to the player's record and not to a copy.
    const Ground ground(operation.player, [&](const Building& other) {
        return &other == &building || (typeOf(other) == BuildingType::Wall && typeOf(building) == BuildingType::Wall);
    });
    if (!ground.hasRoomFor(typeOf(building), pointOf(operation.request)))
        return Refusal::NoRoom;
    building.set_x(operation.request.x());
    building.set_y(operation.request.y());
    return Refusal::None;
}

Refusal setRallyPoint(const Operation& operation, Building& building) {
    if (BuildingRules::unitGroupOf(typeOf(building)) == 0)
        return Refusal::NotPermitted;
    // The grid position serves only for this test. What is stored is the point as the client sent
    // it, and describe sends it back in the same form. The grid has its origin in the middle, so
    // each coordinate may reach half the map either way.
    const Point onGrid = fromIso(pointOf(operation.request));
    if (std::abs(onGrid.x) > Occupancy::MAP_WIDTH / 2 || std::abs(onGrid.y) > Occupancy::MAP_HEIGHT / 2)
        return Refusal::NoRoom;
    building.set_rally_x(operation.request.x());
    building.set_rally_y(operation.request.y());
    return Refusal::None;
}

// ---- Time ----

/// Work rests while the building is damaged.
bool isWorkedOn(const Building& building) {
    return building.work_left() > 0 && !building.has_health();
}

// The shortest remaining work decides: with 40 and 90 seconds left the answer is 40. Resting work
// does not count, and without any work the result is Hooks::never.
std::int64_t untilWorkEnds(const Player& player) {
    std::int64_t seconds = Hooks::never;
    for (const Building& building : player.base().buildings()) {
        if (isWorkedOn(building))
            seconds = std::min<std::int64_t>(seconds, building.work_left());
    }
    return seconds;
}

void carryOnWork(Server& server, Player& player, std::int64_t seconds) {
    for (Building& building : *player.mutable_base()->mutable_buildings()) {
        if (!isWorkedOn(building))
            continue;
        // With 30 seconds left, 10 passing seconds leave 20, while 30 or more finish the work.
        // Seconds beyond the end are not carried over to anything else.
        if (seconds < building.work_left()) {
            building.set_work_left(static_cast<int>(building.work_left() - seconds));
            continue;
        }
        raiseLevel(player, building);
        wire::RseBuildingUpdate update;
        update.set_type(CommunicateTypeList::BUILDINGUPDATE_WORK_DONE);
        *update.mutable_building() = describe(player, building);
        // The building is described after raiseLevel, so the client gets the new level and no
        // remaining work.
        pushUpdate(server, player, std::move(update));
    }
}

} // namespace

void addBuildingAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_BUILD_COSTRES, place);
    answers.addOperation(BUILDINGMODIFY_BUILD_COSTCREDIT, placeAtOnce);
    answers.addOperation(BUILDINGMODIFY_BUILD_CANCEL, cancelConstruction);
    answers.addOperation(BUILDINGMODIFY_BUILD_ACC_COSTCREDIT, finishConstruction);
    answers.addOperation(BUILDINGMODIFY_BUILD_UPGRADE, upgrade);
    answers.addOperation(BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT, upgradeAtOnce);
    answers.addOperation(BUILDINGMODIFY_BUILD_UPGRADE_CANCEL, cancelUpgrade);
    answers.addOperation(BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, finishUpgrade);
    answers.addOperation(BUILDINGMODIFY_BUILD_MOVE, move);
    answers.addOperation(BUILDINGMODIFY_BUILD_RALLY, setRallyPoint);
    answers.addPurchase(StoreCode::missingResources, sellMissingResources);
    // The two hooks belong together and share isWorkedOn: one tells how long it is until the next
    // work ends, the other takes the time that has passed off the work. If they disagreed on which
    // buildings count, an end would be announced that never comes.
    answers.hook({.passTime = carryOnWork, .nextChange = untilWorkEnds});
}

} // namespace server
