// Metal and oil: what factories and pumps produce, collecting it, and the scrap heaps that turn up overnight.

#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/answers/Operations.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"
#include "server/tutorial/Targets.h"
#include "server/weapons/Arsenal.h"

using namespace platform;

namespace server {
namespace {

// ---- Producing ----

/// How a factory or pump gets on, for as long as nothing changes on its base.
class HarvestPace {
public:
    // The pace is fixed here from productivity, level, buffs and store goods, so the object is
    // good only until one of them changes.
    HarvestPace(const Player& player, const Building& building, int productivity)
        : _step(BuildingRules::cycleStep(productivity)),
          _cycle(BuildingRules::cycleLength(propsOf(building), building.level())),
          _capacity(propsOf(building).capacity.at(building.level())),
          _batch(BuildingRules::batch(propsOf(building), building.level(), multiplier(player, building),
                                      std::max(storeEffects(player).harvestPower, 1))) {}

    std::int64_t untilFull(const Building& building) const {
        // With room for 250 and batches of 100 it takes 3 batches: the rest of the current cycle,
        // then two whole ones. The building must not be full already, or the count would be 0 and
        // a cycle would be taken off.
        const std::int64_t batches = roundedUp(_capacity - building.stored(), _batch);
        return untilNextBatch(building) + (batches - 1) * secondsPerBatch();
    }

    void run(Building& building, std::int64_t seconds) const {
        if (seconds < untilNextBatch(building))
            return building.set_cycle_done(static_cast<int>(building.cycle_done() + seconds * _step));
        // With a cycle of 100, a step of 30 and 40 done, the next batch is 2 seconds off and later
        // ones take 4 each. After 11 seconds, 9 are left over, so 1 + 9 / 4 = 3 batches are in,
        // and the 1 second beyond them leaves 30 done.
        const std::int64_t rest = seconds - untilNextBatch(building);
        const std::int64_t stored = building.stored() + (1 + rest / secondsPerBatch()) * _batch;
        building.set_stored(static_cast<int>(std::min<std::int64_t>(stored, _capacity)));
        // A full building stands still, and begins a new cycle from nothing once there is room
        // again.
        building.set_cycle_done(stored < _capacity ? static_cast<int>(rest % secondsPerBatch() * _step) : 0);
    }

private:
    /// A buff's type is that of the building which it speeds up.
    static double multiplier(const Player& player, const Building& building) {
        // Buffs add up and do not multiply: 2500 and 5000 give 1 + 0.25 + 0.5 = 1.75.
        constexpr double whole = 10'000;
        double sum = 1;
        for (const wire::AvailableBuff& buff : player.base().buffs()) {
            if (buff.type() == building.type() && player.clock() < buff.endtime())
                sum += buff.percent() / whole;
        }
        return sum;
    }

    static std::int64_t roundedUp(std::int64_t amount, std::int64_t share) { return (amount + share - 1) / share; }
    std::int64_t secondsPerBatch() const { return roundedUp(_cycle, _step); }
    std::int64_t untilNextBatch(const Building& building) const {
        return roundedUp(_cycle - building.cycle_done(), _step);
    }

    int _step, _cycle, _capacity, _batch;
};

/// One that is full draws no more power, which may speed up the others.
std::int64_t untilHarvestChanges(const Player& player) {
    const int productivity = productivityOf(player);
    // The shortest wait wins: a building that fills up, a buff that ends, or the end of the
    // store's harvest power. With none of these it stays at never.
    std::int64_t seconds = Hooks::never;
    for (const Building& building : player.base().buildings()) {
        if (isHarvesting(player, building))
            seconds = std::min(seconds, HarvestPace(player, building, productivity).untilFull(building));
    }
    for (const wire::AvailableBuff& buff : player.base().buffs())
        seconds = std::min(seconds, buff.endtime() - player.clock());
    if (const StoreEffects effects = storeEffects(player); effects.harvestPower > 0)
        seconds = std::min(seconds, effects.harvestEnd - player.clock());
    return seconds;
}

void harvest(Server&, Player& player, std::int64_t seconds) {
    // Worked out once before the loop, since a building that fills up in it could change the
    // figure for those after it.
    const int productivity = productivityOf(player);
    for (Building& building : *player.mutable_base()->mutable_buildings()) {
        if (isHarvesting(player, building))
            HarvestPace(player, building, productivity).run(building, seconds);
    }
    // Buffs go only after the producing, as they count for the whole stretch. The clock still
    // shows its start, so clock plus seconds is its end.
    auto& buffs = *player.mutable_base()->mutable_buffs();
    const auto hasEnded = [&](const wire::AvailableBuff& buff) { return buff.endtime() <= player.clock() + seconds; };
    buffs.erase(std::remove_if(buffs.begin(), buffs.end(), hasEnded), buffs.end());
}

// ---- Collecting ----

/// What the storages have no room for stays where it is.
Refusal collect(const Operation& operation, Building& building) {
    if (propsOf(building).type != BuildingKind::Resource)
        return Refusal::NotPermitted;
    if (!isSound(operation.player, building))
        return Refusal::NotNow;

    // A Resource building that is not a metal factory counts as one for oil.
    const bool isMetal = typeOf(building) == BuildingType::MetalFactory;
    const Goods stored = isMetal ? Goods{.metal = building.stored()} : Goods{.oil = building.stored()};
    const Goods taken = whatFits(operation.player, stored);
    grant(operation.session, taken, Tell::InAnswer);
    // The signets' share is an extra: it is cut to the room left after the first grant, is not
    // taken from the building and brings no points.
    grant(operation.session, whatFits(operation.player, signetShareOf(operation.player, taken)), Tell::InAnswer);
    // One of the two is 0, so with 500 in stock and room for 300, 200 stay.
    building.set_stored(static_cast<int>(building.stored() - taken.metal - taken.oil));
    countForTargets(operation.player, TargetType::ResourcesCollected, taken.metal + taken.oil);
    score(operation.player, BuildingRules::collectPoints(taken.metal + taken.oil));
    return Refusal::None;
}

Refusal collectAll(const Operation& operation) {
    // Refusals are passed over, so a building that yields nothing does not stop the rest.
    for (Building& building : *operation.player.mutable_base()->mutable_buildings())
        collect(operation, building);
    return Refusal::None;
}

// ---- Scrap heaps ----

Refusal pickUpScrap(const Operation& operation) {
    for (const Building& heap : operation.player.base().buildings()) {
        if (typeOf(heap) != BuildingType::ScrapHeap || heap.x() != operation.request.x() ||
            heap.y() != operation.request.y())
            continue;
        // Nothing of it could be left lying, so full stores take it too.
        grant(operation.session, {.metal = heap.stored()}, Tell::InAnswer);
        // Comes after the grant, which reads the heap, and is followed by the return, because the
        // loop must not go on over a list that has changed.
        removeBuilding(operation.player, heap.id());
        return Refusal::None;
    }
    return Refusal::NoSuchThing;
}

/// A client that could make heaps could make metal.
Refusal refuseScrapFromClient(const Operation&) {
    return Refusal::NotPermitted;
}

/// Free, also on its near side: a heap is low, and would not be seen behind a building.
bool liesOpen(const Ground& ground, Point place) {
    constexpr double sideOfHeap = 40, highestRoof = 120;
    // Tries the offsets 0, 40 and 80 on both axes; all three places have to be free and inside the
    // border.
    for (double nearer = 0; nearer < highestRoof; nearer += sideOfHeap) {
        if (!ground.hasRoomFor(BuildingType::ScrapHeap, place + Point{nearer, nearer}))
            return false;
    }
    return true;
}

/// One heap a day, worth a fiftieth of what the storages hold, at a place that chance finds open.
void scatterScrap(Server&, Player& player) {
    constexpr int mostHeaps = 3, tries = 100, shareOfCap = 50;
    const auto isHeap = [](const Building& building) { return typeOf(building) == BuildingType::ScrapHeap; };
    if (std::ranges::count_if(player.base().buildings(), isHeap) >= mostHeaps)
        return;

    const Ground ground(player);
    const auto anyTileOf = [](double side) {
        const int tiles = static_cast<int>(side) / Occupancy::TILE_FACTOR;
        // Puts the middle of the map at 0: of 80 tiles, a draw of 0 gives tile -40 and one of 79
        // gives tile 39.
        return static_cast<double>((Random::shared().below(tiles) - tiles / 2) * Occupancy::TILE_FACTOR);
    };
    // The first open place ends the search. If no try finds one, the day passes without a heap.
    for (int n = 0; n < tries; ++n) {
        const Point place{anyTileOf(ground.area().width), anyTileOf(ground.area().height)};
        if (!liesOpen(ground, place))
            continue;
        // Storages that hold 1,000,000 metal make a heap worth 20,000.
        const auto worth = static_cast<int>(storageCaps(player).metal / shareOfCap);
        return addBuilding(player, BuildingType::ScrapHeap, place, 1).set_stored(worth);
    }
}

} // namespace

void addHarvestAnswers(Answers& answers) {
    using enum CommunicateTypeList::BuildingModify;
    answers.addOperation(BUILDINGMODIFY_TACK_RES, collect);
    answers.addOperation(BUILDINGMODIFY_TACK_RES_ALL, collectAll);
    answers.addOperation(BUILDINGMODIFY_CREATECARS, refuseScrapFromClient);
    answers.addOperation(BUILDINGMODIFY_COLLECTCARS, pickUpScrap);
    // harvest reckons a whole stretch at one pace, so a stretch must not run past the moment that
    // untilHarvestChanges gives.
    answers.hook({.passTime = harvest, .nextChange = untilHarvestChanges, .newDay = scatterScrap});
}

} // namespace server
