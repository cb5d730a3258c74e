// A large battle as the player has it: the whole game with its map, HUD and reports, and our own server behind it.

#include "LargeBattle.h"
#include "Stopwatch.h"
#include "WholeGame.h"
#include "base/yard/Damage.h"
#include "battle/units/Units.h"

#include <numeric>

using namespace platform;

namespace {

/// One round is one frame. The server's share of the reports is counted too.
void wholeBattle(benchmark::State& state) {
    std::vector<double> frames;
    double units = 0;
    for (auto _ : state) {
        const double start = threadMilliseconds();
        Clock::advance(fromSeconds(1 / Clock::frameRate()));
        Stage::current().drawFrame();
        frames.push_back(threadMilliseconds() - start);
        finishFrame(Renderer::current());
        units += Units::_units.size();
    }
    state.counters["mean_ms"] = std::reduce(frames.begin(), frames.end()) / frames.size();
    state.counters["slowest_ms"] = std::ranges::max(frames);
    state.counters["units"] = units / frames.size();
    state.counters["destroyed"] = BASE::GetPercentDamaged();
}
BENCHMARK(wholeBattle)->Iterations(20 * 60)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    WholeGame game(WholeGame::As::Veteran);
    startLargeBattle(*game.server);
    game.runtime->picture();
    benchmark::RunSpecifiedBenchmarks();
}
