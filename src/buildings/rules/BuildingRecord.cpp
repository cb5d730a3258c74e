/*
 * Turns a building's record into its wire message and back. fromWire copies the fields, lets the
 * production message fill the queue, and calls keepSound last, so that the limits apply to what
 * every earlier step has read. toWire leaves out a number of fields that are zero or unset, and
 * has writeLists mark the empty lists. Both directions go through passingNumbers, so a number
 * added there is read and written alike.
 */
#include "buildings/rules/BuildingRecord.h"

#include "buildings.pb.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "core/rules/Values.h"
#include "platform/foundation/Numbers.h"

namespace {

using wire::BuildingData;

/// The numbers that a report carries only while they are above 0.
constexpr struct {
    // Pointers to members tie each field to its getter and setter. Limits are separate: a new
    // field that needs one must also be named in keepSound.
    int BuildingRecord::*field;
    std::int32_t (BuildingData::*get)() const;
    void (BuildingData::*set)(std::int32_t);
} passingNumbers[] = {
    {&BuildingRecord::cB, &BuildingData::cb, &BuildingData::set_cb},
    {&BuildingRecord::prefab, &BuildingData::prefab, &BuildingData::set_prefab},
    {&BuildingRecord::cU, &BuildingData::cu, &BuildingData::set_cu},
    {&BuildingRecord::cR, &BuildingData::cr, &BuildingData::set_cr},
    {&BuildingRecord::cP, &BuildingData::cp, &BuildingData::set_cp},
    {&BuildingRecord::rCP, &BuildingData::rcp, &BuildingData::set_rcp},
    {&BuildingRecord::rIP, &BuildingData::rip, &BuildingData::set_rip},
};

std::vector<QueuedUnits> buildingDataMQ_Transfer(const wire::ProduceArmy& production) {
    std::vector<QueuedUnits> queue;
    // The types decide the length. With types 3 and 4 but a single count of 5, the queue is 3 with
    // 5 and 4 with 0.
    for (int n = 0; n < production.armytype_size(); ++n)
        queue.push_back({production.armytype(n), n < production.armycnt_size() ? production.armycnt(n) : 0});
    return queue;
}

// Values above 0 replace the rIP and rCP that passingNumbers has read before; otherwise those
// stay. The queue is replaced in any case.
void readProduction(BuildingRecord& record, const wire::ProduceArmy& production) {
    if (production.inproducearmy() > 0)
        record.rIP = production.inproducearmy();
    if (production.lefttime() > 0)
        record.rCP = production.lefttime();
    record.mq = buildingDataMQ_Transfer(production);
}

/// A list is never sent empty: one entry that stands for nothing tells the server that it is.
void writeLists(const BuildingRecord& record, BuildingData& data) {
    // Five units of type 3 are sent as "3:5".
    for (const QueuedUnits& units : record.mq)
        data.add_mq(std::to_string(units.type) + ":" + std::to_string(units.count));
    if (record.mq.empty())
        data.add_mq("");

    for (const TroopRecord& troop : record.troops) {
        wire::Troop& sent = *data.add_troops();
        sent.set_id(troop.id);
        sent.set_health(troop.health);
        if (troop.stance != 0)
            sent.set_stance(troop.stance);
    }
    if (record.troops.empty())
        data.add_troops()->set_id(-1);
}

} // namespace

BuildingRecord BuildingRecord::fromWire(const BuildingData& data) {
    BuildingRecord record{.t = BuildingType{data.t()},
                          .id = data.id(),
                          .X = data.x(),
                          .Y = data.y(),
                          .l = data.l(),
                          .rE = data.re() > 0,
                          .st = data.st(),
                          .pr = data.pr() != 0,
                          .pod = data.pod(),
                          .f = data.f(),
                          .changeLevel = data.superlv(),
                          .lightPower = data.lightpowerreactionslicecurrcnt()};
    for (const auto& number : passingNumbers)
        record.*number.field = (data.*number.get)();
    // Presence is tested, not the value: 0 hit points must stay distinct from none sent, which
    // means full health.
    if (data.has_hp())
        record.hp = data.hp();
    if (data.has_rallyx())
        record.rally = platform::Point{static_cast<double>(data.rallyx()), static_cast<double>(data.rallyy())};
    for (const wire::Troop& troop : data.troops())
        record.troops.push_back({troop.id(), troop.health(), troop.stance(), troop.armyid()});
    readProduction(record, data.prcarmy());
    record.keepSound();
    return record;
}

// A grid point of 250000 is cut to 100000, and a queue of 5000 units to 1000. Negative queue
// counts become 0. Hit points and rIP are not touched here.
void BuildingRecord::keepSound() {
    constexpr int farthest = 100'000, longestQueue = 1000;
    for (int* place : {&X, &Y})
        *place = std::clamp(*place, -farthest, farthest);
    for (int* amount : {&l, &cB, &prefab, &cU, &st, &cP, &rCP, &cR, &changeLevel, &lightPower})
        *amount = soundCount(*amount);
    for (QueuedUnits& units : mq)
        units.count = std::clamp(units.count, 0, longestQueue);
}

void BuildingRecord::toWire(BuildingData& data) const {
    data.set_t(numberOf(t));
    data.set_id(id);
    data.set_x(X);
    data.set_y(Y);
    data.set_l(l);
    // Numbers at 0 are left unset, and the reader gets 0 for them by default.
    for (const auto& number : passingNumbers)
        if (this->*number.field > 0)
            (data.*number.set)(this->*number.field);
    if (hp)
        data.set_hp(*hp);
    if (destroytime)
        data.set_destroytime(*destroytime);
    if (rE)
        data.set_re(1);
    if (pod)
        data.set_pod(true);
    if (f != 0)
        data.set_f(true);
    // Stock and production travel for resource buildings only. A type without a row gives null
    // here and skips them too.
    if (const BuildingProps* props = BuildingCatalogue::find(t); props && props->type == BuildingKind::Resource) {
        data.set_st(st);
        data.set_pr(pr);
    }
    if (rally) {
        data.set_rallyx(platform::wholePartInt(rally->x));
        data.set_rallyy(platform::wholePartInt(rally->y));
    }
    writeLists(*this, data);
}
