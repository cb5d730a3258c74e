// What it costs to open each window, box, wait and tip, its pictures aside: building it, and painting and uploading all
// of it for its first frame. Arguments of its own: the size of the screen, as in "bench_windows 2048 1536".

#include "core/GLOBAL.h"
#include "platform/layout/Artwork.h"
#include "platform/runtime/Runtime.h"
#include "ui/POPUPS.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/samples/Samples.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <set>

using namespace platform;

namespace {

/// Of the game's thread. The threads of a software driver do what is otherwise the GPU's work.
double cpuMilliseconds(const std::function<void()>& work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    };
    const double start = now();
    work();
    return now() - start;
}

/// Pictures are not painted; and a layout does not decode again what is still held.
void setPicturesAside(DisplayObject& object) {
    static std::set<ImagePtr> held;
    if (auto* picture = dynamic_cast<Picture*>(&object)) {
        held.insert(picture->image());
        picture->setVisible(false);
    } else if (auto* sprite = dynamic_cast<Sprite*>(&object)) {
        for (const DisplayObjectPtr& child : sprite->children())
            setPicturesAside(*child);
    }
}

void open(const std::string& name) {
    Samples::named(name).open();
    Clock::advance({});
}

/// With the last of its kind goes a drawing's shared picture, so that each opening paints everything anew.
void sweep(Stage& stage) {
    WindowManager::getInstance().clear();
    PLEASEWAIT::Hide();
    POPUPS::Setup();
    GLOBAL::BlockerRemoveAll();
    GLOBAL::_layerTop->removeChildren();
    while (stage.children().back().get() != GLOBAL::ROOT_->parent())
        stage.children().back()->removeFromParent();
    Clock::advance(3s);
}

/// The time is the mean of all openings; "first" is the one that may meet fonts and letters for the first time.
void openSample(benchmark::State& state, Runtime* runtime, const std::string& name) {
    Stage& stage = runtime->stage();
    open(name);
    setPicturesAside(stage);
    sweep(stage);

    std::vector<double> times;
    for (auto _ : state) {
        const double building = cpuMilliseconds([&] { open(name); });
        setPicturesAside(stage);
        times.push_back(building + cpuMilliseconds([&] { stage.drawFrame(); }));
        state.SetIterationTime(times.back() / 1000);
        runtime->picture();
        sweep(stage);
    }
    state.counters["first"] = times.front();
    state.counters["slowest"] = std::ranges::max(times);
}

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    const Size screen = argc == 3 ? Size{std::stod(argv[1]), std::stod(argv[2])} : Size{1280, 720};
    Runtime runtime({.title = "bench", .size = screen});
    Samples::setStage();

    // The driver compiles its shaders for the first frame, which in the game is long past.
    open("tip");
    runtime.picture();
    sweep(runtime.stage());

    for (const std::string& name : Samples::names())
        benchmark::RegisterBenchmark(name.c_str(), openSample, &runtime, name)
            ->UseManualTime()
            ->Iterations(10)
            ->Unit(benchmark::kMillisecond);
    benchmark::RunSpecifiedBenchmarks();
}
