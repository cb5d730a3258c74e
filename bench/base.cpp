// A base of 250 buildings on its way onto the screen: from the server's answer to the first drawn frame, through a
// catch-up, and a hundred times over.

#include "../tests/display/PreparedBase.h"
#include "Stopwatch.h"
#include "WholeGame.h"
#include "base.pb.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/EnterMode.h"
#include "base/yard/Switching.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "platform/time/Budget.h"
#include "server/Server.h"

#include <malloc.h>

using namespace platform;

namespace {

using RealTime = std::chrono::steady_clock;

// Set by the server's handler just before it sends the base, so that answerToFirstFrame leaves out
// the reset and the request.
RealTime::time_point lastAnswer;

double millisecondsSince(RealTime::time_point moment) {
    return std::chrono::duration<double, std::milli>(RealTime::now() - moment).count();
}

/// From now on every load brings the crowded base, on as much ground as it needs.
void serveCrowdedBase(server::Server& server) {
    wire::RseLoad answer;
    answer.set_basename("Crowded");
    answer.set_baseseed("1");
    answer.set_userid(BASE::_loginID);
    answer.set_baseid(BASE::home);
    answer.set_currenttime(int(GLOBAL::Timestamp()));
    answer.set_tutorialstage("120");
    wire::StoreData& expansions = *answer.add_storedata();
    expansions.set_type("ENL");
    expansions.set_q(4);

    // The crowded base is put up in the running game only to be exported. The old base goes first,
    // as every building in _buildingsAll ends up in the answer.
    BASE::Cleanup();
    putCrowdedBase();
    for (const auto& [id, building] : BASE::_buildingsAll)
        building->Export().toWire(*answer.add_buildingdata());
    for (wire::BuildingData& building : *answer.mutable_buildingdata())
        building.clear_troops();

    // The handler outlives this function, so it holds its own copy of the answer and sends the
    // same one for each load.
    server.answers().set<wire::RceLoad>([answer](server::Session& line, const wire::RceLoad&) {
        lastAnswer = RealTime::now();
        line.send(answer);
    });
}

void nextFrame() {
    Clock::advance(fromSeconds(1 / Clock::frameRate()));
}

void loadAndDraw() {
    GLOBAL::Setup();
    BASE::Load();
    // Load returns before the answer is there, and advancing the clock lets it arrive.
    while (BASE::_loading)
        nextFrame();
    Stage::current().drawFrame();
    finishFrame(Renderer::current());
}

void answerToFirstFrame(benchmark::State& state) {
    for (auto _ : state) {
        loadAndDraw();
        // The library wants seconds: 85 ms are passed as 0.085.
        state.SetIterationTime(millisecondsSince(lastAnswer) / 1000);
    }
    state.counters["buildings"] = double(BASE::_buildingsAll.size());
}

/// Every building has work to do. The last frame also hands the base to the player, and is left out.
void catchUpOfAnHour(benchmark::State& state) {
    Budget::measure(Budget::Measure::RealTime);
    // The zero keeps back() valid if no frame is recorded.
    std::vector<double> frames{0};
    for (auto _ : state) {
        loadAndDraw();
        // The assignment yields the list that is then walked. An upgrade of 7200 seconds outlasts
        // the 3600 to be caught up, so none ends on the way.
        for (const auto& [id, building] : BASE::_buildingsCatchup = BASE::_buildingsAll)
            building->_countdownUpgrade = 7200;
        GLOBAL::_render = false;
        // loadAndDraw has left _loading false; it is raised again so that the loop below runs
        // until the catch-up clears it.
        GLOBAL::_catchup = BASE::_loading = true;
        BASE::_lastProcessed = BASE::_currentTime - 3600;
        BASE::Process();
        while (BASE::_loading) {
            const auto start = RealTime::now();
            nextFrame();
            if (BASE::_loading)
                frames.push_back(millisecondsSince(start));
        }
    }
    // The setting is shared, and hundredLoads runs next.
    Budget::measure(Budget::Measure::Steps);
    std::ranges::sort(frames);
    // Takes off the zero from the start and adds each round's unrecorded last frame: 200 recorded
    // over 5 rounds give 200 / 5 + 1 = 41.
    state.counters["frames"] = double(frames.size() - 1) / double(state.iterations()) + 1;
    state.counters["median_frame"] = frames[frames.size() / 2];
    state.counters["longest_frame"] = frames.back();
}

/// Each base stays for a second, so that all its pictures come.
void hundredLoads(benchmark::State& state) {
    const auto kilobytesAfter = [](int loads) {
        for (int i = 0; i < loads; ++i) {
            loadAndDraw();
            Clock::advance(1s);
        }
        return double(mallinfo2().uordblks + mallinfo2().hblkhd) / 1024;
    };
    // What the first loads set up once and keep belongs to the baseline, not to the growth.
    const double before = kilobytesAfter(25);
    for (auto _ : state)
        state.counters["grown_kB"] = kilobytesAfter(100) - before;
    state.counters["heap_kB"] = before;
}

BENCHMARK(answerToFirstFrame)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK(catchUpOfAnHour)->Iterations(5)->Unit(benchmark::kMillisecond);
// One round only: the baseline is not taken anew, so a second would report the growth of 200
// loads.
BENCHMARK(hundredLoads)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    WholeGame game(WholeGame::As::Newcomer);
    game.runtime->picture();
    serveCrowdedBase(*game.server);
    benchmark::RunSpecifiedBenchmarks();
}
