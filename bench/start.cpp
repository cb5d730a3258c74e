// The work from the program's start to the veteran's base. The hand-turned clock leaves out what the logos and the
// loading screen wait for.

#include "Stopwatch.h"
#include "WholeGame.h"

using namespace platform;

int main() {
    const auto start = std::chrono::steady_clock::now();
    const double linking = threadMilliseconds();
    const WholeGame game(WholeGame::As::Veteran);
    Stage::current().drawFrame();
    const double work = threadMilliseconds();
    finishFrame(Renderer::current());
    const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
    std::printf("From the program's start to the veteran's base: %.0f ms of the game's thread, %.0f ms by the wall\n",
                work, linking + passed.count());
}
