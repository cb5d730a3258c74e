// The health of buildings: repairs, and the overdrive that wears a power plant down.

#include "battle.pb.h"
#include "buildings/rules/BuildingRules.h"
#include "server/Server.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"

namespace server {
namespace {

/// A plant in overdrive is left to wear down.
bool needsRepair(const Building& building) {
    // A building without the health field counts as undamaged, as repairSecondsLeft also reads it.
    return building.has_health() && !building.is_overdriven();
}

int repairRate(const Player& player, const Building& building) {
    // The rate is in health per second. untilRepairTells divides by it, so it must not be zero for
    // a building under repair.
    return BuildingRules::repairPerSecond(propsOf(building), building.level(), fullHealth(player, building));
}

int repairSecondsLeft(const Player& player, const Building& building) {
    // No health field means nothing to repair, so isFairForAllRepairs can sum over the whole base
    // without filtering first.
    if (!building.has_health())
        return 0;
    return BuildingRules::repairSeconds(propsOf(building), building.level(), building.health(),
                                        fullHealth(player, building));
}

// ---- What the client says and asks ----

/// Repairs begin on the client, which tells of them only here. A record of another level is from before an upgrade.
void takeHealth(Player& player, const wire::RceBaseBattleModify& report) {
    for (const wire::BuildingData& told : report.bld()) {
        Building* building = findBuilding(player, told.id());
        if (!building || !told.has_hp() || told.t() != building->type() || told.l() != building->level())
            continue;
        // The flag follows the report both ways: a report can start a repair here, and it can also
        // stop one.
        building->set_is_repairing(told.re() > 0);
        setHealth(player, *building, told.hp());
        // isInRuins has to look at the new health, so this comes after setHealth. A resource
        // building reduced to ruins loses what it had stored.
        if (isInRuins(*building) && propsOf(*building).type == BuildingKind::Resource)
            building->set_stored(0);
    }
}

Refusal startRepair(const Operation&, Building& building) {
    // startAllRepairs and toggleOverdrive call this too and ignore the refusal, so it must leave
    // the building untouched when it refuses.
    if (!needsRepair(building))
        return Refusal::NotNow;
    building.set_is_repairing(true);
    return Refusal::None;
}

Refusal startAllRepairs(const Operation& operation) {
    // Refusals are dropped: undamaged buildings and overdriven plants are passed over, and the
    // request succeeds even if no repair was started.
    for (Building& building : *operation.player.mutable_base()->mutable_buildings())
        startRepair(operation, building);
    return Refusal::None;
}

Refusal finishRepair(const Operation& operation, Building& building) {
    if (!needsRepair(building))
        return Refusal::NotNow;
    // The price comes from the server's own reckoning of the time left, and payment comes first,
    // so a refused payment leaves the building as it was.
    if (const Refusal refusal = payForTime(operation, repairSecondsLeft(operation.player, building));
        isRefused(refusal))
        return refusal;
    makeWhole(building);
    return Refusal::None;
}

/// Short repairs add nothing to the time, and that time is never free.
bool isFairForAllRepairs(const Player& player, const TimeOffer& offer) {
    std::int64_t leastSeconds = 0;
    // The leeway comes off building by building, before the sum, because the client's clock may
    // run a little ahead of or behind the server's for each repair. The sum is a lower bound on
    // the time, not the expected time.
    for (const Building& building : player.base().buildings())
        leastSeconds += BuildingRules::pricedRepairSeconds(repairSecondsLeft(player, building) - int{leewaySeconds});
    const auto priceOfTime = [terms = creditTermsOf(player)](std::int64_t seconds) {
        return CreditPrices::ofTime(seconds, terms, CreditPrices::ShortTimes::Priced);
    };
    // The offer must match the price of the time it states, and must not fall below the price of
    // the least time. If the least time costs 8 credits, an offer of 10 passes when its own
    // seconds cost exactly 10; an offer of 7 fails even if its seconds cost 7.
    return offer.credits >= priceOfTime(leastSeconds) && offer.credits == priceOfTime(offer.seconds);
}

Refusal finishAllRepairs(const Operation& operation) {
    auto& buildings = *operation.player.mutable_base()->mutable_buildings();
    // With nothing to repair the request ends here, before a price is judged or credits are taken.
    if (std::ranges::none_of(buildings, needsRepair))
        return Refusal::NotNow;
    const TimeOffer offer{operation.request.time(), operation.request.credit()};
    if (!isFairForAllRepairs(operation.player, offer))
        return Refusal::WrongPrice;
    // One payment covers the whole base, and it must succeed before the first building is made
    // whole.
    if (const Refusal refusal = pay(operation.session, {.credits = offer.credits}); isRefused(refusal))
        return refusal;
    for (Building& building : buildings) {
        // The list still holds undamaged buildings and overdriven plants, and the price did not
        // cover making an overdriven plant whole.
        if (needsRepair(building))
            makeWhole(building);
    }
    return Refusal::None;
}

Refusal toggleOverdrive(const Operation& operation, Building& plant) {
    if (typeOf(plant) != BuildingType::PowerPlant)
        return Refusal::NotPermitted;
    if (plant.is_overdriven()) {
        // The flag must go before startRepair is called, since needsRepair turns down a plant in
        // overdrive. If the plant has lost no health yet, startRepair refuses and that is ignored:
        // the overdrive still ends.
        plant.clear_is_overdriven();
        startRepair(operation, plant);
        return Refusal::None;
    }
    // Overdrive starts from an undamaged plant with no work pending. Turning it off is possible at
    // any health, as that branch returns earlier.
    if (plant.has_health() || plant.work_left() > 0)
        return Refusal::NotNow;
    plant.set_is_overdriven(true);
    return Refusal::None;
}

// ---- Time ----

bool isWearingDown(const Building& building) {
    // Work on the plant suspends the wear without ending the overdrive, and the wear resumes when
    // no work is left.
    return building.is_overdriven() && building.work_left() == 0;
}

int drainOf(const Building& plant) {
    // This is the health lost in one drain period, not in one second. untilWornOut divides by it,
    // so it must be above zero for a plant in overdrive.
    return BuildingRules::overdriveDrain(propsOf(plant), plant.level());
}

/// At half of its health a building takes up its work again, and at all of it the worker does.
std::int64_t untilRepairTells(const Player& player, const Building& building) {
    const int full = fullHealth(player, building), health = healthOf(player, building);
    // The half is rounded up: for a full health of 101 the first goal is 51. Once the building is
    // sound, the goal moves to full health.
    const int goal = BuildingRules::isSound(health, full) ? full : (full + 1) / 2;
    // This is a division rounded up. With a goal of 50, health 20 and a rate of 7, (50 - 20 - 1) /
    // 7 + 1 gives 5 seconds: four would bring 28 of the 30 points needed.
    return (goal - health - 1) / repairRate(player, building) + 1;
}

std::int64_t untilWornOut(const Player& player, const Building& plant) {
    // Rounded up as well: health 50 with a drain of 20 needs 49 / 20 + 1 = 3 drains.
    const std::int64_t drains = (healthOf(player, plant) - 1) / drainOf(plant) + 1;
    // Drains fall on multiples of the period on the player's clock, so the part of the current
    // period already gone is taken off. With a period of 60, a clock at 130 and 3 drains, that is
    // 180 - 10 = 170 seconds, which ends on the drain at 300.
    return drains * BuildingRules::overdriveDrainPeriod - player.clock() % BuildingRules::overdriveDrainPeriod;
}

std::int64_t untilHealthTells(const Player& player) {
    std::int64_t seconds = Hooks::never;
    for (const Building& building : player.base().buildings()) {
        // The branches stand in the same order as in repairAndWear, so the moment foretold here
        // belongs to the change that will be made there. If no building is repairing or wearing
        // down, the answer stays Hooks::never.
        if (building.is_repairing())
            seconds = std::min(seconds, untilRepairTells(player, building));
        else if (isWearingDown(building))
            seconds = std::min(seconds, untilWornOut(player, building));
    }
    return seconds;
}

void wearDown(const Player& player, Building& plant, std::int64_t seconds) {
    constexpr int period = BuildingRules::overdriveDrainPeriod;
    // Counting the period boundaries crossed gives the same total however the time is cut into
    // steps. With a period of 60, going from 50 to 70 makes one drain, and from 70 to 110 none.
    // The clock must still show the start of the step.
    const std::int64_t drains = (player.clock() + seconds) / period - player.clock() / period;
    setHealth(player, plant, healthOf(player, plant) - drains * drainOf(plant));
    // A plant worn down to ruins drops out of overdrive by itself. needsRepair then no longer
    // passes it over on that account, so it can be repaired.
    if (isInRuins(plant))
        plant.clear_is_overdriven();
}

void repairAndWear(Server&, Player& player, std::int64_t seconds) {
    for (Building& building : *player.mutable_base()->mutable_buildings()) {
        // A building under repair does not wear, since repair is tested first. Health is read
        // afresh for each step, so the gain adds to what earlier steps left.
        if (building.is_repairing())
            setHealth(player, building, healthOf(player, building) + seconds * repairRate(player, building));
        else if (isWearingDown(building))
            wearDown(player, building, seconds);
    }
}

} // namespace

void addRepairAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_BUILD_REPAIR, startRepair);
    answers.addOperation(BUILDINGMODIFY_REPAIR_ALL, startAllRepairs);
    answers.addOperation(BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT, finishRepair);
    answers.addOperation(BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT, finishAllRepairs);
    answers.addOperation(BUILDINGMODIFY_BUILD_POWEROVERFLOW, toggleOverdrive);
    // The last two hooks must agree: untilHealthTells says when something will change, and
    // repairAndWear makes the change once that time has passed. A new rule for repair or wear has
    // to go into both.
    answers.hook({.report = takeHealth, .passTime = repairAndWear, .nextChange = untilHealthTells});
}

} // namespace server
