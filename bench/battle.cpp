// What a step of a large battle costs, drawing and path searches aside, and how long a path across its base takes.

#include "../tests/units/Battlefield.h"
#include "battle/Reports.h"
#include "battle/paths/Floods.h"
#include "battle/paths/PathCosts.h"
#include "battle/units/Units.h"
#include "core/global/Modes.h"
#include "platform/foundation/Random.h"
#include "platform/runtime/Runtime.h"

#include <benchmark/benchmark.h>
#include <ctime>

namespace {

double cpuMilliseconds(const auto& work) {
    const std::clock_t start = std::clock();
    work();
    return 1000.0 * (std::clock() - start) / CLOCKS_PER_SEC;
}

void prepare(int units) {
    platform::Random::shared() = platform::Random(1);
    Battlefield::clear();
    GLOBAL::_render = false;
    Battlefield().besiege(units);
}

/// Ten seconds of the fight. Nobody is let die of many small wounds, so that the armies keep their size.
void step(benchmark::State& state) {
    constexpr int steps = 600, stepsBetweenReports = 300;
    double total = 0, slowest = 0, standing = 0, shots = 0;
    for (auto _ : state) {
        prepare(state.range(0));
        for (int n = 0; n < steps; ++n) {
            if (n % stepsBetweenReports == 0)
                GLOBAL::forgetChanges();
            for (const auto& unit : Units::_units)
                if (unit->isAlive())
                    unit->setHP(unit->_maxHealth - 1);
            const double time = cpuMilliseconds(Battlefield::fight);
            PATHING::Tick();
            total += time;
            slowest = std::max(slowest, time);
            standing += Units::_units.size();
            shots += Projectiles::count();
        }
    }
    const double all = double(steps) * state.iterations();
    state.counters["mean_ms"] = total / all;
    state.counters["slowest_ms"] = slowest;
    state.counters["units"] = standing / all;
    state.counters["shots_in_the_air"] = shots / all;
}

/// From outside the walls on one side to outside them on the other.
void path(benchmark::State& state) {
    const platform::Tracked asker;
    double total = 0;
    for (auto _ : state) {
        prepare(0);
        bool isAnswered = false;
        PATHING::GetPath({.from = PATHING::ToISO({-650, -600}),
                          .to = PATHING::ToISO({650, 600}),
                          .defender = true,
                          .unit = &asker,
                          .callback = [&](const PathAnswer&) { isAnswered = true; }});
        while (!isAnswered)
            total += cpuMilliseconds(PATHING::Tick);
    }
    state.counters["search_ms"] = total / state.iterations();
}

BENCHMARK(step)->Arg(500)->Arg(1000)->Iterations(2)->Unit(benchmark::kMillisecond);
BENCHMARK(path)->Iterations(10)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    platform::Runtime runtime({.title = "Benchmark", .size = {960, 640}});
    Battlefield::setStage();
    benchmark::RunSpecifiedBenchmarks();
}
