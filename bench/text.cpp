// A screen full of text fields, a few of which change on every frame.

#include "platform/display/Stage.h"
#include "platform/graphics/Window.h"
#include "platform/text/TextField.h"

#include "Stopwatch.h"

using namespace platform;

namespace {

constexpr int columns = 20;
constexpr int rows = 25;
constexpr Size cell{64, 28};

/// The argument is how many of the 500 fields get a number that none has shown before.
void textFields(benchmark::State& state) {
    Window window("Benchmark", {1280, 720}, Window::Mode::Offscreen);
    const auto stage = std::make_shared<Stage>(window.size());
    std::vector<TextField*> fields;
    int number = 10000;
    for (int i = 0; i < columns * rows; ++i) {
        TextField& field = stage->add<TextField>(cell);
        field.setPosition({i % columns * cell.width, i / columns * cell.height});
        field.setText(std::to_string(++number));
        fields.push_back(&field);
    }
    stage->drawFrame();
    finishFrame(window.renderer());

    Stopwatch frame;
    for (auto _ : state)
        frame.measure([&] {
            for (int change = 0; change < state.range(); ++change, ++number)
                fields[number % fields.size()]->setText(std::to_string(number + 1));
            stage->drawFrame();
            finishFrame(window.renderer());
        });
    frame.report(state, "frame");
}
BENCHMARK(textFields)->Arg(0)->Arg(10)->Iterations(200)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
