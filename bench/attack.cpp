// A large battle as the player has it: the whole game with its map, HUD and reports, and our own server behind it.

#include "../tests/attacks/Landing.h"
#include "Stopwatch.h"
#include "WholeGame.h"
#include "base/BASE.h"
#include "battle/attacks/UIManager.h"
#include "battle/attacks/panel/UI_SendTroops.h"
#include "battle/units/Units.h"
#include "display/MAP.h"
#include "launcher/LOGIN.h"
#include "platform/display/InputEvents.h"
#include "server/Server.h"
#include "server/prepared/Commanders.h"

#include <numeric>

using namespace platform;

namespace {

void loadAndWait(const std::string& baseId, Mode mode) {
    BASE::LoadBase(baseId, mode);
    Clock::advance(2s);
}

void startLargeBattle(server::Server& server) {
    replaceArmy(*server.players().find(LOGIN::_playerID), largeArmy);
    loadAndWait(BASE::home, Mode::Build);
    loadAndWait(std::to_string(server::commanderId(80)), Mode::View);
    BASE::BeginAttack(Mode::Attack);
    landWholeArmy();
    Clock::advance(2s);
    UIManager::sendTroops()->attackButton().dispatchEvent(MouseEvent::click);
    MAP::FocusTo(toIso({0, GLOBAL::_mapHeight / 4.0}), {.target = Glide::MapPointToCentre});
}

/// Of this thread alone: the driver draws on others.
double ownMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return now.tv_sec * 1e3 + now.tv_nsec / 1e6;
}

/// One round is one frame. The server's share of the reports is counted too.
void wholeBattle(benchmark::State& state) {
    std::vector<double> frames;
    double units = 0;
    for (auto _ : state) {
        const double start = ownMilliseconds();
        Clock::advance(fromSeconds(1 / Clock::frameRate()));
        Stage::current().drawFrame();
        frames.push_back(ownMilliseconds() - start);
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
