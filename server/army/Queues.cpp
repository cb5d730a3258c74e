/*
 * Keeps the production queue of a building, where place 0 is the unit being made and the later
 * places wait. It is stored flat, one entry per unit with what was paid for it, and waitingAt
 * works out the slots from that on demand. Only the unit at place 0 has a clock, seconds_left,
 * which beginFirstUnit sets anew when that place changes hands, whether by finishing or by
 * cancelling.
 */
#include "server/army/Queues.h"

#include "battle/rules/Training.h"
#include "buildings/rules/BuildingRules.h"
#include "server/army/Army.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/tutorial/Targets.h"
#include "server/weapons/Arsenal.h"

namespace server {
namespace {

int plainSeconds(const Player& player, int type) {
    const UnitKind* kind = UnitCatalogue::find(type);
    return kind ? training::productionCost(*kind, researchLevel(player, type)).seconds : 0;
}

void beginFirstUnit(const Player& player, Building& producer) {
    // Clearing the whole record also drops seconds_left, so an idle producer reports 0 seconds.
    if (producer.production().queue().empty())
        return producer.clear_production();
    const int type = producer.production().queue(0).type();
    producer.mutable_production()->set_seconds_left(training::productionSeconds(
        plainSeconds(player, type), producer.level(), productionTech(player, type).secondsSaved));
}

} // namespace

std::vector<QueuedUnits> waitingAt(const Building& producer) {
    std::vector<QueuedUnits> slots;
    for (int place = 1; place < producer.production().queue_size(); ++place) {
        const int type = producer.production().queue(place).type();
        // Only neighbours share a slot: types 7, 7, 9, 7 waiting in this order give three slots, 7
        // twice, 9 once and 7 once. A full slot is followed by a new one of the same type.
        if (slots.empty() || slots.back().type != type || slots.back().count == production::unitsInASlot)
            slots.push_back({.type = type});
        ++slots.back().count;
    }
    return slots;
}

wire::ProduceArmy describeQueue(const Building& producer) {
    const Production& production = producer.production();
    wire::ProduceArmy record;
    record.set_inproducearmy(production.queue().empty() ? 0 : production.queue(0).type());
    record.set_lefttime(production.seconds_left());
    for (const auto [type, count] : waitingAt(producer)) {
        record.add_armytype(type);
        record.add_armycnt(count);
    }
    return record;
}

bool isProducing(const Player& player, const Building& producer) {
    return !producer.production().queue().empty() && isAvailable(player, producer);
}

std::int64_t secondsOfQueue(const Player& player, const Building& producer) {
    std::int64_t seconds = producer.production().seconds_left();
    for (const auto [type, count] : waitingAt(producer))
        seconds += std::int64_t{count} * plainSeconds(player, type);
    return seconds;
}

void addToQueue(const Player& player, Building& producer, int type, const Goods& paid) {
    const std::vector<QueuedUnits> slots = waitingAt(producer);
    auto& queue = *producer.mutable_production()->mutable_queue();
    // It goes to the end of its slot, ahead of all later slots.
    int overtaken = 0;
    // If A, A, B, B, B wait and slotFor gives slot 0 for another A, the three Bs are overtaken.
    // The unit in production is in no slot, so it is never overtaken.
    for (int slot = production::slotFor(type, slots).value() + 1; slot < std::ssize(slots); ++slot)
        overtaken += slots[slot].count;

    Trainee& trainee = *queue.Add();
    trainee.set_type(type);
    trainee.set_metal(paid.metal);
    trainee.set_oil(paid.oil);
    // Moves the last entry forward past those overtaken. The entry must be filled in before this,
    // as the reference may hold another unit afterwards.
    std::rotate(queue.end() - 1 - overtaken, queue.end() - 1, queue.end());
    if (queue.size() == 1)
        beginFirstUnit(player, producer);
}

std::optional<Goods> takeFromQueue(const Player& player, Building& producer, int type) {
    auto& queue = *producer.mutable_production()->mutable_queue();
    int place = queue.size() - 1;
    while (place > 0 && queue[place].type() != type)
        --place;
    // The search stops at place 0 without comparing types there. With 7, 9, 7 queued, a first call
    // for 7 takes the last one, and a second finds nothing, although a 7 is in production. An
    // empty queue starts at -1.
    if (place < 0 || (place == 0 && type != 0))
        return std::nullopt;

    const Goods paid{.metal = queue[place].metal(), .oil = queue[place].oil()};
    queue.DeleteSubrange(place, 1);
    if (place == 0)
        beginFirstUnit(player, producer);
    return paid;
}

Soldier& finishUnit(Player& player, Building& producer) {
    // Read before the removal, which puts the next unit at place 0. The queue must not be empty
    // here.
    const int type = producer.production().queue(0).type();
    takeFromQueue(player, producer, 0);
    countForTargets(player, TargetType::UnitsProduced);
    const platform::Point flag{double(producer.rally_x()), double(producer.rally_y())};
    return enlistAround(player, type, producer.has_rally_x() ? flag : BuildingRules::firstRallyPoint);
}

} // namespace server
