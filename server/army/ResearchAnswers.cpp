// Unit research in the academy and the tech centre, and the veteran's share of it.

#include "base.pb.h"
#include "battle/rules/Training.h"
#include "server/Server.h"
#include "server/answers/Operations.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/tutorial/Targets.h"

namespace server {
namespace {

// The type is sent as text, so unit 12 becomes "u12".
wire::Academy academyRecordOf(const UnitResearch& research) {
    wire::Academy record;
    record.set_type("u" + std::to_string(research.unit()));
    record.set_l(research.level());
    record.set_t(research.time_left());
    return record;
}

void describeResearch(const Load& load, wire::RseLoad& answer) {
    for (const UnitResearch& research : load.owner.research())
        *answer.add_academy() = academyRecordOf(research);
}

// All ways of completing a research end here. The level must be looked at before it is raised,
// since only the step from 0 to 1 counts as unlocking. Clearing the time is what marks the
// research as no longer running.
void raiseLevel(Player& player, UnitResearch& research) {
    if (research.level() == 0)
        countForTargets(player, TargetType::UnitsUnlocked);
    research.set_level(research.level() + 1);
    research.clear_time_left();
}

// ---- Operations ----

training::Cost nextResearchCost(const Player& player, int unit) {
    // The unit must be in the catalogue, as the result of the lookup is used unchecked. Starting
    // operations make sure of that through whyNotStartResearch.
    return training::researchCost(*UnitCatalogue::find(unit), researchLevel(player, unit) + 1);
}

Refusal whyNotStartResearch(const Operation& operation, const Building& building) {
    const UnitKind* kind = UnitCatalogue::find(operation.request.armytype());
    if (!kind || researchBuildingFor(*kind) != typeOf(building))
        return Refusal::NoSuchThing;
    // Looks at any unit researched in this type of building, not just the one asked for, so a
    // second research has to wait for the first.
    if (isBeingBuilt(building) || isResearching(operation.player, building))
        return Refusal::NotNow;
    const auto reason = training::whyNotResearch(*kind, researchLevels(operation.player), building.level());
    return reason == training::ResearchRefusal::None ? Refusal::None : Refusal::NotPermitted;
}

Refusal startResearch(const Operation& operation, Building& building) {
    if (const Refusal refusal = whyNotStartResearch(operation, building); isRefused(refusal))
        return refusal;
    const int unit = operation.request.armytype();
    const training::Cost cost = nextResearchCost(operation.player, unit);
    if (const Refusal refusal = pay(operation.session, {.metal = cost.r1, .oil = cost.r2}); isRefused(refusal))
        return refusal;
    // Set only after the payment, so a refused one leaves no trace. At least one second is needed
    // because a time of 0 means that nothing is running, and the research would be paid for but
    // never end.
    researchOf(operation.player, unit).set_time_left(std::max(cost.seconds, 1));
    return Refusal::None;
}

Refusal researchAtOnce(const Operation& operation, Building& building) {
    if (const Refusal refusal = whyNotStartResearch(operation, building); isRefused(refusal))
        return refusal;
    const int unit = operation.request.armytype();
    const training::Cost cost = nextResearchCost(operation.player, unit);
    // Both resources are added into one amount, and the waiting time is priced along with them.
    const int price =
        CreditPrices::ofResourcesAndTime(cost.r1 + cost.r2, cost.seconds, creditTermsOf(operation.player));
    if (const Refusal refusal = payCredits(operation.session, operation.request.credit(), price); isRefused(refusal))
        return refusal;
    // The level rises without time_left ever being set, so carryOnResearch has nothing to finish
    // or push for it.
    raiseLevel(operation.player, researchOf(operation.player, unit));
    return Refusal::None;
}

UnitResearch* runningResearch(const Operation& operation) {
    for (UnitResearch& research : *operation.player.mutable_research()) {
        if (research.unit() == operation.request.armytype() && research.time_left() > 0)
            return &research;
    }
    return nullptr;
}

Refusal cancelResearch(const Operation& operation) {
    UnitResearch* research = runningResearch(operation);
    if (!research)
        return Refusal::NotNow;
    // The level rises only when the research ends, so while it runs the next level is still the
    // one that was started, and its cost is worked out again instead of being stored.
    const training::Cost paid = nextResearchCost(operation.player, research->unit());
    grant(operation.session, whatFits(operation.player, {.metal = paid.r1, .oil = paid.r2}), Tell::InAnswer);
    research->clear_time_left();
    return Refusal::None;
}

Refusal finishResearch(const Operation& operation) {
    UnitResearch* research = runningResearch(operation);
    if (!research)
        return Refusal::NotNow;
    // The price follows the time still left, and a refused payment leaves the research running.
    if (const Refusal refusal = payForTime(operation, research->time_left()); isRefused(refusal))
        return refusal;
    raiseLevel(operation.player, *research);
    return Refusal::None;
}

// ---- Time ----

/// Null while the research rests, as it does when its building has less than half of its health.
const Building* buildingAtWorkOn(const Player& player, const UnitResearch& research) {
    // Null also stands for a research without time left, an unknown unit or a building that the
    // player does not have. Both time hooks below rely on this one test, so they agree on what is
    // moving.
    const UnitKind* kind = research.time_left() > 0 ? UnitCatalogue::find(research.unit()) : nullptr;
    const Building* building = kind ? findBuilding(player, researchBuildingFor(*kind)) : nullptr;
    return building && isSound(player, *building) ? building : nullptr;
}

std::int64_t untilResearchEnds(const Player& player) {
    // With 90 and 40 seconds left on two researches at work, the answer is 40. If the building of
    // the second is not sound, it is 90, and if nothing moves it stays at never.
    std::int64_t seconds = Hooks::never;
    for (const UnitResearch& research : player.research()) {
        if (buildingAtWorkOn(player, research))
            seconds = std::min<std::int64_t>(seconds, research.time_left());
    }
    return seconds;
}

void carryOnResearch(Server& server, Player& player, std::int64_t seconds) {
    for (UnitResearch& research : *player.mutable_research()) {
        const Building* building = buildingAtWorkOn(player, research);
        if (!building)
            continue;
        // With 100 seconds left, 30 passing leave 70, while 100 or more complete the research.
        // Seconds beyond the end are not carried over to anything else.
        if (seconds < research.time_left()) {
            research.set_time_left(static_cast<int>(research.time_left() - seconds));
            continue;
        }
        raiseLevel(player, research);
        wire::RseBuildingUpdate update;
        update.set_type(CommunicateTypeList::BUILDINGUPDATE_RESEARCH_DONE);
        *update.mutable_building() = describe(player, *building);
        // Taken after raiseLevel, so it shows the new level.
        wire::Academy& finished = *update.add_academy() = academyRecordOf(research);
        finished.set_t(research.unit()); // this push has the unit type where others have the time
        pushUpdate(server, player, std::move(update));
    }
}

} // namespace

// The two credit operations differ in their starting point: one buys a level that is not yet being
// researched, the other pays off the time left of a running one.
void addResearchAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_TECH_UPGRADE, startResearch);
    answers.addOperation(BUILDINGMODIFY_TECK_UPGRADE_COSTCREDIT, researchAtOnce);
    answers.addOperation(BUILDINGMODIFY_TECH_UPGRADE_CANCEL, cancelResearch);
    answers.addOperation(BUILDINGMODIFY_TECK_UPGRADE_ACC_COSTCREDIT, finishResearch);
    answers.hook({.load = describeResearch, .passTime = carryOnResearch, .nextChange = untilResearchEnds});
}

/// Every type is unlocked, and most have a level or two still to go.
void giveVeteranResearch(Player& player) {
    constexpr int levelsInTurn[] = {6, 5, 7, 6, 8, 5};
    for (const UnitKind& kind : UnitCatalogue::all()) {
        // The unit's number picks the level by its remainder: with six entries, unit 8 gets entry
        // 2, which is 7. The level is set directly, not through raiseLevel, so it does not count
        // towards targets.
        if (kind.availability == Availability::Trained)
            researchOf(player, kind.id).set_level(levelsInTurn[kind.id % std::size(levelsInTurn)]);
    }
}

} // namespace server
