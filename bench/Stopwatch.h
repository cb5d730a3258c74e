#pragma once

#include "platform/graphics/Renderer.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <vector>

/// The CPU time of this thread since its start. The threads of a software driver do what is otherwise the GPU's work.
inline double threadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

/// Times one part of each round of a benchmark.
class Stopwatch {
public:
    void measure(const auto& work) {
        const auto start = std::chrono::steady_clock::now();
        const std::clock_t cpuStart = std::clock();
        work();
        _cpu.push_back(1000.0 * (std::clock() - cpuStart) / CLOCKS_PER_SEC);
        _wall.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }

    /// The medians in milliseconds: by the clock on the wall, and as CPU time of all threads, the driver's included.
    void report(benchmark::State& state, const std::string& name) const {
        state.counters[name] = median(_wall);
        state.counters[name + "_cpu"] = median(_cpu);
    }

private:
    static double median(std::vector<double> times) {
        std::ranges::sort(times);
        return times[times.size() / 2];
    }

    std::vector<double> _wall;
    std::vector<double> _cpu;
};

/// What the open window's renderer draws with.
inline SDL_Renderer* sdlRenderer() {
    platform::Renderer::current().driverName(); // a window has no driver before it is drawn on
    return SDL_GetRenderer(SDL_GL_GetCurrentWindow());
}

/// How the game lays a picture over what is there: its colours are already multiplied by their alpha.
inline SDL_BlendMode premultipliedBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

/// Presents, and waits until the driver has really drawn everything: it must, to tell the colour of a pixel.
inline void finishFrame(platform::Renderer& renderer) {
    renderer.present();
    const SDL_Rect corner{0, 0, 1, 1};
    platform::Pixel pixel = 0;
    SDL_RenderReadPixels(sdlRenderer(), &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, sizeof pixel);
}
