// Training units, scrapping them, and keeping where they stand.

#include "base.pb.h"
#include "battle.pb.h"
#include "battle/rules/Training.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Numbers.h"
#include "server/answers/Answers.h"
#include "server/answers/Operations.h"
#include "server/army/Army.h"
#include "server/army/Queues.h"
#include "server/army/Remains.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"

#include <set>

namespace server {
namespace {

// ---- Queues ----

Refusal refusalFor(production::Refusal refusal) {
    using enum production::Refusal;
    // Meant for a real refusal only: whatever is not named here, None included, comes out as
    // NoRoom.
    return refusal == NotResearched ? Refusal::NotPermitted
           : refusal == CannotPay   ? Refusal::NoResources
                                    : Refusal::NoRoom;
}

Refusal queueUnit(const Operation& operation, Building& producer) {
    Player& player = operation.player;
    const UnitKind* kind = UnitCatalogue::find(operation.request.armytype());
    if (!kind || kind->availability != Availability::Trained ||
        kind->group != BuildingRules::unitGroupOf(typeOf(producer)))
        return Refusal::NoSuchThing;
    if (isBeingBuilt(producer))
        return Refusal::NotNow;

    const Goods price = priceOf(player, *kind);
    // This only looks whether the player could pay. The charge follows when all other checks have
    // passed, so a refused unit costs nothing.
    const production::Means means{.researchLevel = researchLevel(player, kind->id),
                                  .canPay = lackFor(player, price) == Lack::Nothing,
                                  .freeHousing = freeHousing(player, *kind)};
    if (const auto refusal = production::whyNotQueue(*kind, waitingAt(producer), means);
        refusal != production::Refusal::None)
        return refusalFor(refusal);
    if (const Refusal refusal = pay(operation.session, price); isRefused(refusal))
        return refusal;
    // The price goes along into the queue, since the research level that it depends on may change
    // while the unit waits. unqueueUnit gives back what takeFromQueue returns and computes no new
    // price.
    addToQueue(player, producer, kind->id, price);
    return Refusal::None;
}

Refusal unqueueUnit(const Operation& operation, Building& producer) {
    const std::optional<Goods> paid = takeFromQueue(operation.player, producer, operation.request.armytype());
    if (!paid)
        return Refusal::NoSuchThing;
    grant(operation.session, whatFits(operation.player, *paid), Tell::InAnswer);
    return Refusal::None;
}

Refusal finishQueue(const Operation& operation, Building& producer) {
    if (producer.production().queue().empty())
        return Refusal::NotNow;
    // One payment covers the whole queue. The loop below then counts on finishUnit to take a unit
    // off the queue at each call.
    if (const Refusal refusal = payForTime(operation, secondsOfQueue(operation.player, producer)); isRefused(refusal))
        return refusal;
    while (!producer.production().queue().empty())
        *operation.answer.add_army() = describe(operation.player, finishUnit(operation.player, producer));
    return Refusal::None;
}

/// The seconds of production that are done in one.
int productionPace(const Player& player) {
    // At least 1, because secondsToNextUnit divides by it and runQueues would make no progress at
    // 0.
    return std::max(1, storeEffects(player).productionPower);
}

// Rounds up, so that the unit is surely done when the span ends: 10 seconds of production at pace
// 3 take 1 + 9 / 3 = 4, as three would cover only 9. The result is at least 1 even if nothing is
// left, and `never` if no building produces.
std::int64_t secondsToNextUnit(const Player& player) {
    std::int64_t seconds = Hooks::never;
    for (const Building& building : player.base().buildings())
        if (isProducing(player, building))
            seconds = std::min<std::int64_t>(seconds, 1 + std::max(0, building.production().seconds_left() - 1) /
                                                              productionPace(player));
    return seconds;
}

void runQueues(Server& server, Player& player, std::int64_t seconds) {
    for (Building& producer : *player.mutable_base()->mutable_buildings()) {
        if (!isProducing(player, producer))
            continue;
        // Finishes at most one unit for each building, however long the span is. That is enough
        // because secondsToNextUnit limits the spans to the next completion. What the pace
        // overshoots, such as 2 seconds when 10 are left and 4 pass at pace 3, is not handed to
        // finishUnit.
        const std::int64_t left = producer.production().seconds_left() - seconds * productionPace(player);
        if (left > 0) {
            producer.mutable_production()->set_seconds_left(int(left));
            continue;
        }
        // The unit is finished before the building is described, so the push shows the producer as
        // it is afterwards.
        wire::RseBuildingUpdate update;
        update.set_type(CommunicateTypeList::BUILDINGUPDATE_UNIT_PRODUCED);
        *update.mutable_army() = describe(player, finishUnit(player, producer));
        *update.mutable_building() = describe(player, producer);
        pushUpdate(server, player, update);
    }
}

// ---- The army ----

Refusal scrapUnits(const Operation& operation, Building& junkyard) {
    Player& player = operation.player;
    // A set, so that an id listed twice is refunded only once.
    const std::set<int> ids(operation.request.armylst().begin(), operation.request.armylst().end());
    if (typeOf(junkyard) != BuildingType::Junkyard || ids.empty())
        return Refusal::NoSuchThing;
    if (!isAvailable(player, junkyard))
        return Refusal::NotNow;

    Goods refund;
    // All units are checked before the first is removed: one wrong id refuses the whole request
    // and leaves the army as it was.
    for (const int id : ids) {
        const Soldier* unit = findUnit(player, id);
        const UnitKind* kind = unit ? UnitCatalogue::find(unit->type()) : nullptr;
        if (!kind || !training::isScrappable(*kind))
            return kind ? Refusal::NotPermitted : Refusal::NoSuchThing;
        // Based on the price at today's research level, not on what was once paid. Each unit's
        // share is made whole before it is added, so the sum can differ from a share of the total.
        const Goods price = priceOf(player, *kind);
        refund.metal += platform::wholePart(double(price.metal) * training::REFUND_PERCENT);
        refund.oil += platform::wholePart(double(price.oil) * training::REFUND_PERCENT);
    }
    for (const int id : ids)
        removeUnit(player, id);
    grant(operation.session, refund, Tell::InAnswer);
    return Refusal::None;
}

// Units in a bunker are left out of this list. Health is worked out for the owner, who need not be
// the viewer.
void loadArmy(const Load& load, wire::RseLoad& answer) {
    for (const Soldier& unit : load.owner.army().units())
        if (!unit.has_bunker())
            *answer.add_army() = describe(load.owner, unit);
    answer.set_effects(describeRemains(load.owner.base()));
}

void takeArmyReport(Player& player, const wire::RceBaseBattleModify& report) {
    for (const wire::Army& told : report.army()) {
        // The remains come first, because updateUnit removes the fallen soldier from whom they are
        // made. If the same loss is reported again, the soldier is no longer found and leaves
        // nothing more.
        if (const Soldier* unit = findUnit(player, told.id()); unit && hasFallen(told))
            leaveRemains(*player.mutable_base(), *unit, told);
        updateUnit(player, told);
    }
}

} // namespace

void addArmyAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_ADD_QUEUE, queueUnit);
    answers.addOperation(BUILDINGMODIFY_DEL_QUEUE, unqueueUnit);
    answers.addOperation(BUILDINGMODIFY_ADD_ARMY_ACC_COSTCREDIT, finishQueue);
    answers.addOperation(BUILDINGMODIFY_RECYCLE, scrapUnits);
    // The last two belong together: runQueues relies on spans that end no later than
    // secondsToNextUnit says.
    answers.hook({.load = loadArmy, .report = takeArmyReport, .passTime = runQueues, .nextChange = secondsToNextUnit});
}

} // namespace server
