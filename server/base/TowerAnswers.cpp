// Towers: a bunker's garrison, a prism tower's light power, and a mortar's remake.

#include "base.pb.h"
#include "base/defences/rules/Garrison.h"
#include "base/defences/rules/Remake.h"
#include "battle.pb.h"
#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/answers/Operations.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/base/Defences.h"
#include "server/prepared/Commanders.h"
#include "server/ranks/Career.h"

#include <set>

namespace server {
namespace {

/// Null for a building of another type.
Building* findTower(Player& player, int id, BuildingType type) {
    Building* tower = findBuilding(player, id);
    return tower && typeOf(*tower) == type ? tower : nullptr;
}

// ---- The bunker ----

/// The request lists all who are now inside.
Refusal manBunker(const Operation& operation, Building& bunker) {
    if (typeOf(bunker) != BuildingType::Bunker || isBeingBuilt(bunker))
        return Refusal::NoSuchThing;
    // The set drops repeated ids, so a soldier named twice takes up one place, and it serves for
    // the lookups below.
    const std::set<int> inside(operation.request.armylst().begin(), operation.request.armylst().end());
    // Capacity is listed by building level, so the table needs an entry for the level the bunker
    // has reached.
    if (std::ssize(inside) > propsOf(bunker).capacity.at(bunker.level()))
        return Refusal::NoRoom;
    // The whole list is vetted before a soldier is moved. One unknown id or one unit that a
    // garrison does not admit refuses the request, and the garrison stays as it was.
    for (const int id : inside) {
        const Soldier* soldier = findUnit(operation.player, id);
        if (!soldier || !garrison::admits(*UnitCatalogue::find(soldier->type())))
            return Refusal::NotPermitted;
    }

    // Soldiers on the list are assigned even if they were in another bunker, as set_bunker
    // overwrites the old one. Those in this bunker who are not on the list leave it, so an empty
    // list clears the bunker.
    for (Soldier& soldier : *operation.player.mutable_army()->mutable_units()) {
        if (inside.contains(soldier.id()))
            soldier.set_bunker(bunker.id());
        else if (isManning(soldier, bunker.id()))
            leaveBunker(soldier, bunker);
    }
    return Refusal::None;
}

void describeGarrisons(const Load& load, wire::RseLoad& answer) {
    // Garrisons are added to the building records already in the answer, so those must have been
    // written before this hook runs. A bunker missing from the answer gets no troops.
    for (wire::BuildingData& bunker : *answer.mutable_buildingdata()) {
        if (bunker.t() != numberOf(BuildingType::Bunker))
            continue;
        for (const Soldier& soldier : load.owner.army().units()) {
            if (!isManning(soldier, bunker.id()))
                continue;
            wire::Troop& troop = *bunker.add_troops();
            troop.set_armyid(soldier.id());
            troop.set_id(soldier.type());
            troop.set_health(describe(load.owner, soldier).health());
            troop.set_stance(soldier.stance());
        }
    }
}

void takeDefenceReport(Player& player, const wire::RceBaseBattleModify& report) {
    for (const wire::BuildingData& building : report.bld())
        updateDefence(player, building);
}

// ---- Light power ----

/// It takes what is asked for, as far as the stock reaches and the tower has room.
LightPowerResult feedTower(Session& session, Building& tower, int asked) {
    if (asked <= 0)
        return LightPowerResult::BadRequest;
    const int room = lightPowerDataOf(tower).uplimit - lightPowerOf(tower);
    if (room <= 0)
        return LightPowerResult::TowerFull;
    // With 50 asked, room for 30 and a stock of 20, the tower gets 20. The sum is done in 64 bits
    // because the stock is wider than the two other numbers.
    const std::int64_t amount = std::min<std::int64_t>({asked, room, session.player().light_power()});
    // The amount asked and the room are both above zero by now, so an amount of zero means an
    // empty stock. It gets the same result as a charge that fails. The new stock travels back in
    // the answer that answerLightPower builds.
    if (amount == 0 || charge(session, {.light = amount}, Tell::InAnswer) != Lack::Nothing)
        return LightPowerResult::NoStock;
    // This waits for the charge, so light never enters the tower unpaid. The cast loses nothing,
    // since the amount is at most the room left.
    tower.set_light_power(lightPowerOf(tower) + static_cast<int>(amount));
    return LightPowerResult::Done;
}

LightPowerResult carryOutLightPower(Session& session, Building* tower,
                                    const wire::RceLightPowerReactionSliceOp& request) {
    if (!tower)
        return LightPowerResult::NoSuchTower;
    switch (LightPowerOp{request.optype()}) {
    case LightPowerOp::Feed:
        return feedTower(session, *tower, request.costcnt());
    // Opening and querying change nothing. Returning Done is what makes answerLightPower fill in
    // the current amounts.
    case LightPowerOp::Open:
    case LightPowerOp::Query:
        return LightPowerResult::Done;
    }
    // An operation number outside the enumeration's handled cases matches no case and ends up
    // here.
    return LightPowerResult::BadRequest;
}

void answerLightPower(Session& session, const wire::RceLightPowerReactionSliceOp& request) {
    Building* tower = findTower(session.player(), request.buildingid(), BuildingType::PrismTower);
    const LightPowerResult result = carryOutLightPower(session, tower, request);
    wire::RseLightPowerReactionSliceOp answer;
    answer.set_optype(request.optype());
    answer.set_ret(static_cast<int>(result));
    // Done implies that the tower was found, so it may be dereferenced here. After a refusal the
    // answer carries the result without amounts.
    if (result == LightPowerResult::Done) {
        answer.set_cnt(lightPowerOf(*tower));
        answer.set_totalcnt(static_cast<std::int32_t>(session.player().light_power()));
    }
    session.send(answer);
}

/// The prepared commanders keep theirs filled.
void burnLightPower(Server&, Player& player, std::int64_t seconds) {
    // Minute boundaries crossed are counted, not seconds gathered: from 59 to 61 burns one minute,
    // from 61 to 91 burns none. Small steps therefore burn as much in total as one long step.
    const std::int64_t minutes = (player.clock() + seconds) / 60 - player.clock() / 60;
    if (minutes == 0 || isCommander(player.id()))
        return;
    for (Building& tower : *player.mutable_base()->mutable_buildings()) {
        if (typeOf(tower) != BuildingType::PrismTower || isBeingBuilt(tower))
            continue;
        // The subtraction is done in 64 bits, so a long absence cannot overflow it, and the result
        // stops at zero.
        const std::int64_t left = lightPowerOf(tower) - minutes * lightPowerDataOf(tower).cost;
        tower.set_light_power(static_cast<int>(std::max<std::int64_t>(left, 0)));
    }
}

// ---- The remake ----

remake::Refusal attemptRemake(Session& session, Building& mortar, remake::Currency currency) {
    const bool isForExploit = currency == remake::Currency::Exploit;
    // The currency is cast straight from the request's number, so values outside the two accepted
    // ones must be turned away before a price is looked up.
    if (!isForExploit && currency != remake::Currency::Credits)
        return remake::Refusal::UnknownCurrency;
    const AigoChangeData* next = remake::getSkillDataByLevel(table<AigoChangeData>(), mortar.remake_level() + 1);
    // The next level, the mortar's building level and the player's rank are judged before a
    // charge, and next is dereferenced only after this has passed.
    if (const auto refusal = remake::whyNot(next, mortar.level(), rankOf(session.player()));
        refusal != remake::Refusal::None)
        return refusal;
    const int price = remake::priceOf(*next, currency);
    // The price is taken before the draw, so an attempt that fails costs as much as one that
    // succeeds.
    if (charge(session, isForExploit ? Goods{.exploit = price} : Goods{.credits = price}) != Lack::Nothing)
        return isForExploit ? remake::Refusal::NoExploit : remake::Refusal::NoCredits;

    // The roll is out of 100, so sucess works as a percentage: at 30, rolls below 30 succeed. A
    // failure costs one level where canFail is set, but never goes below 0; otherwise the level
    // stays.
    if (platform::Random::shared().below(100) < next->sucess)
        mortar.set_remake_level(next->level);
    else if (next->canFail)
        mortar.set_remake_level(std::max(mortar.remake_level() - 1, 0));
    // A failed draw is not a refusal. The client learns how it went from the level that
    // answerRemake sends back.
    return remake::Refusal::None;
}

void answerRemake(Session& session, const wire::RceBuildRemake& request) {
    Building* mortar = findTower(session.player(), request.buildid(), BuildingType::Mortar);
    wire::RseBuildRemake answer;
    answer.set_buildid(request.buildid());
    answer.set_type(request.type());
    answer.set_err(static_cast<int>(mortar ? attemptRemake(session, *mortar, remake::Currency{request.type()})
                                           : remake::Refusal::NoSuchTower));
    // The level is read after the attempt and is sent even when the attempt was refused, so the
    // client can correct what it shows.
    if (mortar)
        answer.set_superlv(mortar->remake_level());
    session.send(answer);
}

} // namespace

void addTowerAnswers(Answers& answers) {
    answers.addOperation(CommunicateTypeList::BUILDINGMODIFY_BUILD_IN, manBunker);
    answers.add(answerLightPower, answerRemake);
    // The report and time hooks act on towers between requests, while the load hook adds garrisons
    // to an answer under construction.
    answers.hook({.load = describeGarrisons, .report = takeDefenceReport, .passTime = burnLightPower});
}

} // namespace server
