// What the game holds in memory in a large battle, and over an hour of battles, visits and open windows. A software
// driver's textures are counted too, which otherwise lie on the GPU.

#include "LargeBattle.h"
#include "Stopwatch.h"
#include "WholeGame.h"
#include "platform/device/Device.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

double megabytes() {
    return double(Device::memoryInUse()) / (1 << 20);
}

/// The most that was held after any of the frames.
double play(Duration time) {
    double most = 0;
    for (const Duration end = Clock::now() + time; Clock::now() < end;) {
        Clock::advance(500ms);
        Stage::current().drawFrame();
        finishFrame(Renderer::current());
        most = std::max(most, megabytes());
    }
    return most;
}

void lookThroughWindows() {
    for (const char* name : {"BagWindow", "ShopWindow", "GuildMainWindow", "FriendWindow"}) {
        Samples::named(name).open();
        play(5s);
        WindowManager::getInstance().clear();
    }
}

/// A battle, a visit, and some time at home.
double playTenMinutes(server::Server& server) {
    startLargeBattle(server);
    const double inBattle = play(2min);
    loadAndWait(std::to_string(server::commanderId(40)), Mode::View);
    play(1min);
    loadAndWait(BASE::home, Mode::Build);
    lookThroughWindows();
    play(6min);
    return inBattle;
}

} // namespace

int main() {
    const WholeGame game(WholeGame::As::Veteran);
    play(10s);
    std::printf("The veteran's base: %.0f MB\n", megabytes());
    for (int minutes = 10; minutes <= 60; minutes += 10) {
        const double inBattle = playTenMinutes(*game.server);
        std::printf("After %d minutes: %.0f MB, and %.0f in the last battle\n", minutes, megabytes(), inBattle);
    }
}
