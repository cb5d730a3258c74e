// What it costs to open each window, box, wait and tip: building it, and painting all of it for its first frame.

#include "core/GLOBAL.h"
#include "platform/runtime/Runtime.h"
#include "ui/POPUPS.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/samples/Samples.h"

#include <benchmark/benchmark.h>

#include <ctime>

using namespace platform;

namespace {

/// Of this thread alone, so without the work of the software driver's other threads.
double cpuSeconds(const std::function<void()>& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    work();
    return now() - start;
}

/// With the last of its kind goes a drawing's shared picture, so that each opening paints everything anew.
void sweep(Stage& stage) {
    WindowManager::getInstance().clear();
    PLEASEWAIT::Hide();
    POPUPS::Setup();
    GLOBAL::BlockerRemoveAll();
    for (const GLOBAL::Layer& layer : {GLOBAL::_layerMessages, GLOBAL::_layerTop})
        layer->removeChildren();
    while (stage.children().back().get() != GLOBAL::ROOT_->parent())
        stage.children().back()->removeFromParent();
    Clock::advance(3s);
}

void openSample(benchmark::State& state, Runtime* runtime, const std::string& name) {
    Stage& stage = runtime->stage();
    for (auto _ : state) {
        const double building = cpuSeconds([&] {
            Samples::named(name).open();
            Clock::advance({});
        });
        const double firstFrame = cpuSeconds([&] { stage.drawFrame(); });
        runtime->picture();
        state.SetIterationTime(building + firstFrame);
        state.counters["building_ms"] = building * 1000;
        sweep(stage);
    }
}

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    Runtime runtime({.title = "bench", .size = {1280, 720}});
    Samples::setStage();
    runtime.picture();
    for (const std::string& name : Samples::names())
        benchmark::RegisterBenchmark(name.c_str(), openSample, &runtime, name)
            ->UseManualTime()
            ->Iterations(10)
            ->Unit(benchmark::kMillisecond);
    benchmark::RunSpecifiedBenchmarks();
}
