// What it costs to open a window: making its symbol, and painting all of it for the first time.

#include "platform/layout/Layouts.h"
#include "platform/display/Stage.h"
#include "platform/graphics/Window.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

std::shared_ptr<MovieClip> windowOfCards() {
    auto window = Layouts::make("constructionWindow");
    for (int index = 0; index < 3; ++index)
        window->get<Sprite>("cards").addChild(Layouts::make("constructionCard")).setX(262 * index);
    return window;
}

void makeWindow(benchmark::State& state) {
    Layouts::showSamples();
    for (auto _ : state)
        benchmark::DoNotOptimize(windowOfCards());
}

/// `isNew` is 0 for the frames after the first: the difference is the cost of opening.
void drawWindow(benchmark::State& state) {
    const Size screen{1280, 720};
    Window window("bench", screen, Window::Mode::Offscreen);
    const auto stage = std::make_shared<Stage>(screen);
    stage->setScale(screen.height / 640);
    Layouts::showSamples();
    for (auto _ : state) {
        if (state.range() || stage->numChildren() == 0) {
            stage->removeChildren();
            stage->addChild(windowOfCards());
        }
        stage->drawFrame();
        window.renderer().present();
    }
}

BENCHMARK(makeWindow)->Unit(benchmark::kMillisecond);
BENCHMARK(drawWindow)->ArgName("isNew")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
