// Drills. The server keeps their energy and the wave that was put together, and hears nothing of the fight.

#include "base.pb.h"
#include "battle/rules/Drill.h"
#include "battle/rules/UnitTypes.h"
#include "server/answers/Answers.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"

namespace server {
namespace {

/// So far the client's count of the energy may be ahead.
constexpr int energyLeeway = leewaySeconds * drill::energyPerSecond;

int energyLimitOf(const Building& bar) {
    return propsOf(bar).capacity.at(bar.level());
}

bool isDrillBar(const Building& building) {
    return typeOf(building) == BuildingType::DrillBar && !isBeingBuilt(building);
}

drill::Queue queueOf(const wire::Monsterbaiter& told) {
    drill::Queue queue;
    for (int at = 0; at + 1 < told.queue_size(); at += 2)
        queue[told.queue(at)] = told.queue(at + 1);
    return drill::soundPartOf(queue);
}

void keepWave(Player& player, const drill::Queue& queue, int angle) {
    wire::Monsterbaiter& kept = *player.mutable_drill();
    kept.clear_queue();
    for (const auto& [type, count] : queue) {
        kept.add_queue(type);
        kept.add_queue(count);
    }
    kept.set_angle(angle);
}

/// The request tells the energy that is left.
Refusal beginDrill(const Operation& operation, Building& bar) {
    const wire::Monsterbaiter& told = operation.request.monster();
    const drill::Queue queue = queueOf(told);
    if (!isDrillBar(bar) || queue.empty())
        return Refusal::NoSuchThing;
    const std::int64_t mostLeft = operation.player.drill().musk() + energyLeeway - drill::energyFor(queue);
    if (mostLeft < 0 || told.musk() < 0)
        return Refusal::NoResources;
    keepWave(operation.player, queue, told.angle());
    operation.player.mutable_drill()->set_musk(static_cast<int>(std::min<std::int64_t>(told.musk(), mostLeft)));
    return Refusal::None;
}

/// The price falls while the request is under way, so any from the present one up to that of an empty bar is fair.
Refusal fillEnergy(const Operation& operation, Building& bar) {
    if (!isDrillBar(bar))
        return Refusal::NoSuchThing;
    const auto priceOf = [&](int energy) {
        return drill::fillPrice(energy, propsOf(bar).produce.at(bar.level()), creditTermsOf(operation.player));
    };
    const int limit = energyLimitOf(bar), offer = operation.request.credit();
    if (offer < priceOf(limit - operation.player.drill().musk() - energyLeeway) || offer > priceOf(limit))
        return Refusal::WrongPrice;
    if (const Refusal refusal = pay(operation.session, {.credits = offer}); isRefused(refusal))
        return refusal;
    operation.player.mutable_drill()->set_musk(limit);
    return Refusal::None;
}

void regainEnergy(Server&, Player& player, std::int64_t seconds) {
    if (const Building* bar = findBuilding(player, BuildingType::DrillBar)) {
        const std::int64_t energy = player.drill().musk() + seconds * drill::energyPerSecond;
        player.mutable_drill()->set_musk(static_cast<int>(std::min<std::int64_t>(energy, energyLimitOf(*bar))));
    }
}

/// The viewer's on any base, since the client has only one.
void describeDrill(const Load& load, wire::RseLoad& answer) {
    *answer.mutable_monsterbaiter() = load.viewer.drill();
}

void keepSavedWave(Player& player, const wire::RceSave& save) {
    if (save.selfinfo().has_monsterbaiter() && findBuilding(player, BuildingType::DrillBar))
        keepWave(player, queueOf(save.selfinfo().monsterbaiter()), save.selfinfo().monsterbaiter().angle());
}

} // namespace

void giveVeteranDrill(Player& veteran) {
    using enum UnitTypes::Type;
    constexpr int energy = 1150, fromTheRight = 315;
    keepWave(veteran, {{UNIT_FOOT_RIFLE, 20}, {UNIT_FOOT_RPG, 12}, {UNIT_FOOT_FLAME, 6}, {UNIT_VEHICLE_TANK2, 4}},
             fromTheRight);
    veteran.mutable_drill()->set_musk(energy);
}

void addDrillAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_GOGOBAR_BEGIN, beginDrill);
    answers.addOperation(BUILDINGMODIFY_GOGOBAR_FILL_COSTCREDIT, fillEnergy);
    answers.hook({.load = describeDrill, .save = keepSavedWave, .passTime = regainEnergy});
}

} // namespace server
