// What it costs to open each window, box, wait and tip, its pictures aside: building it, and painting and uploading all
// of it for its first frame. Arguments of its own: the size of the screen, as in "bench_windows 2048 1536".

#include "Stopwatch.h"
#include "WholeGame.h"
#include "base/BuildingInfo.h"
#include "platform/layout/Artwork.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"
#include "ui/samples/Samples.h"

#include <benchmark/benchmark.h>
#include <set>
#include <sys/wait.h>

using namespace platform;

namespace {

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
void sweep(Stage& stage, std::size_t childrenBefore) {
    BuildingInfo::Hide();
    WindowManager::getInstance().clear();
    PLEASEWAIT::Hide();
    PLEASEWAIT::SmallWaitingHide();
    POPUPS::Setup();
    GLOBAL::BlockerRemoveAll();
    GLOBAL::_layerTop->removeChildren();
    while (stage.children().size() > childrenBefore)
        stage.children().back()->removeFromParent();
    Clock::advance(3s);
}

/// The time is the mean of all openings; "first" is the one that may meet fonts and letters for the first time.
void openSample(benchmark::State& state, Runtime* runtime, const std::string& name) {
    Stage& stage = runtime->stage();
    const std::size_t children = stage.children().size();
    open(name);
    setPicturesAside(stage);
    Clock::advance(Samples::timeToSettle); // some samples tap on what they have opened
    sweep(stage, children);

    std::vector<double> times;
    for (auto _ : state) {
        const double start = threadMilliseconds();
        open(name);
        const double built = threadMilliseconds();
        setPicturesAside(stage);
        const double ready = threadMilliseconds();
        stage.drawFrame();
        times.push_back(built - start + threadMilliseconds() - ready);
        state.SetIterationTime(times.back() / 1000);
        runtime->picture();
        Clock::advance(Samples::timeToSettle);
        sweep(stage, children);
    }
    state.counters["first"] = times.front();
    state.counters["slowest"] = std::ranges::max(times);
}

void openSamples(Runtime& runtime, bool onVeteran) {
    // The driver compiles its shaders for the first frame, which in the game is long past.
    const std::size_t children = runtime.stage().children().size();
    open("tip");
    runtime.picture();
    sweep(runtime.stage(), children);

    for (const std::string& name : Samples::names()) {
        const Sample& sample = Samples::named(name);
        if (sample.needsVeteran == onVeteran && !(onVeteran && sample.isFinal))
            benchmark::RegisterBenchmark(name.c_str(), openSample, &runtime, name)
                ->UseManualTime()
                ->Iterations(10)
                ->Unit(benchmark::kMillisecond);
    }
    benchmark::RunSpecifiedBenchmarks();
}

} // namespace

/// Managers are static, so the bare stage and the running game get a process each.
int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    const Size screen = argc == 3 ? Size{std::stod(argv[1]), std::stod(argv[2])} : Size{1280, 720};
    if (fork() == 0) {
        Runtime runtime({.title = "bench", .size = screen});
        Samples::setStage();
        openSamples(runtime, false);
        return EXIT_SUCCESS;
    }
    wait(nullptr);
    WholeGame game(WholeGame::As::Veteran, screen);
    openSamples(*game.runtime, true);
}
