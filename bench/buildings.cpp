// One second of 300 buildings: a crowded base, and 50 more that are being built, repaired or drained.

#include "CrowdedMap.h"
#include "base/yard/Buildings.h"
#include "base/yard/Stock.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "platform/runtime/Runtime.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

/// Short enough for none of the work to end and no store to fill.
constexpr int secondsMeasured = 500;

void putBusyBuildings() {
    using enum BuildingType;
    constexpr int longTime = 1'000'000;
    const BuildingRecord busy[] = {{.t = GunTurret, .cB = longTime, .prefab = 5},
                                   {.t = Mortar, .l = 10, .hp = 1, .rE = true},
                                   {.t = Barracks, .l = 5, .rIP = 2, .rCP = longTime},
                                   {.t = PowerPlant, .l = 10, .pod = true},
                                   {.t = OilPump, .l = 10}};
    // The five kinds take turns, ten of each, in five rows of ten. Building 23 is a PowerPlant in
    // column 3 of row 2, at X = 3 * 170 - 850 = -340 and Y = 2 * 170 + 600 = 940.
    for (int i = 0; i < 50; ++i) {
        BuildingRecord record = busy[i % std::size(busy)];
        record.X = i % 10 * 170 - 850;
        record.Y = i / 10 * 170 + 600;
        putBuilding(record);
    }
}

void secondOfAllBuildings(benchmark::State& state) {
    for (auto _ : state) {
        // The second is counted up by hand. Without Clock::advance, nothing but the buildings'
        // ticks falls into the round.
        ++GLOBAL::t;
        BASE::tickEach(BASE::_buildingsAll, &BuildingBase::Tick);
    }
    state.counters["buildings"] = double(BASE::_buildingsAll.size());
}

// A fixed count, since the buildings' progress carries over from round to round and the library
// would otherwise choose how many there are.
BENCHMARK(secondOfAllBuildings)->Iterations(secondsMeasured)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    constexpr Size screen{1280, 720};
    Runtime runtime({.title = "bench", .size = screen});
    setUpCrowdedMap(runtime.stage(), screen);
    GLOBAL::_mode = Mode::Build;
    putBusyBuildings();
    BASE::CalcResources();
    benchmark::RunSpecifiedBenchmarks();
}
