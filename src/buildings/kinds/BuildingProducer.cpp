/*
 * Keeps a queue of units and counts down the one in production, each tick taking a second or, in
 * overdrive, several. StartProduction moves a unit from the queue into production and sets its
 * time; reaching zero brings nothing out by itself, as that is left to Spawn and FinishNow. The
 * state goes to and from the building record, with the rally point for the kinds that have one.
 */
#include "buildings/kinds/BuildingProducer.h"

#include "battle/army/PRODUCTION.h"
#include "battle/rules/Training.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "core/global/GameClock.h"
#include "core/text/Locales.h"
#include "features/store/Boosts.h"
#include "features/store/StorePrices.h"
#include "features/weapons/TechSystem.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

using namespace platform;

namespace {

/// From the building's position.
constexpr Point barracksDoor{-34, 125}, hangarGate{74, 110};
/// Units stop up to so far beside the rally point, so that they do not stand on one another.
constexpr double rallyScatter = 25;

double plainProductionTime(int unitType) {
    return Units::GetProperty(unitType, UnitStat::ProductionTime);
}

int percentSavedAt(int level) {
    return wholePartInt(100 * (1 - training::ProductionMultiplier(level)) + 0.5);
}

} // namespace

BuildingProducer::BuildingProducer(BuildingType type)
    : BuildingBase(type), _unitGroup(BuildingRules::unitGroupOf(type)) {
    // Having a value marks the producer as one that uses a rally point, so this must be set before
    // readRecord, which takes a saved point only then.
    if (_class == BuildingKind::ProductionLand)
        _rallyPoint = BuildingRules::firstRallyPoint;
}

void BuildingProducer::readRecord(const BuildingRecord& record) {
    _inProduction = record.rIP;
    _countdownProduce = record.rCP;
    _monsterQueue = record.mq;
    // Ticks of the game clock before this moment do not lower the countdown.
    _timeStamp = record.saved;
    if (UsesRallyPoint() && record.rally)
        _rallyPoint = record.rally;
}

void BuildingProducer::writeRecord(BuildingRecord& record) const {
    record.rIP = _inProduction;
    // An overdrive step can pass zero: 2 seconds left less a step of 5 is -3, saved as 0.
    record.rCP = std::max(_countdownProduce, 0);
    record.mq = _monsterQueue;
    record.rally = _rallyPoint;
}

// ---- Production ----

void BuildingProducer::StartProduction() {
    if (_inProduction == 0)
        takeNextFromQueue();
    // Starts the full time anew, even for a unit that was already in production.
    _countdownProduce = _inProduction == 0 ? 0 : productionSeconds(_inProduction);
    // Counts the current second at once, so 60 becomes 59 without overdrive.
    if (_inProduction != 0)
        Tick();
    PRODUCTION::Tick();
}

// A group of 3 becomes 2 and stays in front, a group of 1 is erased. With an empty queue
// _inProduction stays 0.
void BuildingProducer::takeNextFromQueue() {
    if (_monsterQueue.empty())
        return;
    _inProduction = _monsterQueue.front().type;
    if (--_monsterQueue.front().count <= 0)
        _monsterQueue.erase(_monsterQueue.begin());
}

void BuildingProducer::Tick() {
    BuildingBase::Tick();
    if (isWorking() && _countdownProduce > 0 && _timeStamp <= GLOBAL::Timestamp())
        _countdownProduce -= GLOBAL::_hatcheryOverdrive != 0 ? GLOBAL::_hatcheryOverdrivePower : 1;
}

// Leaves out the time stamp test of Tick, so a countdown that is still waiting counts as timed
// work too.
bool BuildingProducer::hasTimedWork() const {
    return (isWorking() && _countdownProduce > 0) || BuildingBase::hasTimedWork();
}

void BuildingProducer::Spawn(int unitType, int unitId) {
    const Point door = _type == BuildingType::Barracks ? barracksDoor : hangarGate;
    SpawnOptions options{.fadeIn = true};
    if (_rallyPoint) {
        // Drawn for each axis on its own, so a unit can end up about 35 from the point on the
        // diagonal.
        const auto scatter = [] { return Random::shared().between(-rallyScatter, rallyScatter); };
        options.orderPoint = *_rallyPoint + Point{scatter(), scatter()};
    }
    if (Unit* unit = Units::Spawn(position() + door, unitType, unitId, options))
        unit->face(toDegrees(std::atan2(door.y - _middle, door.x)));
}

// With nothing in production this returns before any unit is spawned. The queue is emptied before
// the units come out.
void BuildingProducer::FinishNow(std::span<const FinishedUnit> units) {
    if (_inProduction == 0)
        return;
    _inProduction = 0;
    _monsterQueue.clear();
    for (const FinishedUnit& unit : units)
        Spawn(unit.type, unit.id);
}

// ---- Times and prices ----

int BuildingProducer::productionSeconds(int unitType) const {
    return training::productionSeconds(plainProductionTime(unitType), _lvl,
                                       TechSystem::getInstance().getProduceUnitTimeLess(unitType));
}

// With 40 seconds left and three units of 60 waiting, the result is 220. The fraction is cut after
// each group.
int BuildingProducer::getRemainingQueueTime() const {
    int seconds = _inProduction == 0 ? 0 : _countdownProduce;
    for (const QueuedUnits& waiting : _monsterQueue)
        seconds = wholePartInt(seconds + plainProductionTime(waiting.type) * waiting.count);
    return seconds;
}

std::int64_t BuildingProducer::CostToFinishQueue() const {
    return STORE::TimeToCredits(getRemainingQueueTime());
}

std::string BuildingProducer::Description() const {
    if (_lvl < 1 || isAtTopLevel())
        return BuildingBase::Description();
    // Both percentages are rounded before the subtraction, so the gain fits the totals shown: 10
    // now and 15 next gives 5.
    const int savedThen = percentSavedAt(_lvl + 1), gain = savedThen - percentSavedAt(_lvl);
    return _lvl == 1 ? Locales::Get("uprade_to_reduce_production_time_level1", positional(gain))
                     : Locales::Get("uprade_to_reduce_production_time_level2", positional(gain, savedThen));
}
