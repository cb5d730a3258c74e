// What a slow disk costs the player: bench_disk [MILLISECONDS that each sync takes]. The veteran changes a setting and
// buys something four times a second, in real time, with the server in a process of its own. If the game's thread waits
// for another's sync, a frame is late.

#include "features/store/rules/ShopRules.h"
#include "game/GameModule.h"
#include "net/PendingRequests.h"
#include "platform/device/Device.h"
#include "platform/runtime/Runtime.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/time/RealTime.h"
#include "program/Newcomer.h"
#include "program/OwnServer.h"
#include "program/ServerProcess.h"
#include "store.pb.h"

#include <algorithm>
#include <atomic>
#include <thread>

using namespace platform;

namespace {

Duration timeOfSync{};
const auto gamesThread = std::this_thread::get_id();
std::atomic<int> syncs, syncsOfGamesThread;

std::unique_ptr<server::Server> serveVeterans() {
    auto server = startOwnServer();
    server->makesVeterans = server->skipsTutorial = true;
    return server;
}

/// The new shop sells any number of it.
void buyFromShop(std::function<void()> then) {
    wire::RceNewStoreOp request;
    request.set_optype(int(ShopOperation::Buy));
    request.set_index(2);
    request.set_itemid(30128);
    request.set_itemcnt(1);
    request.set_res(10);
    request.set_pricetype(1);
    PendingRequests::order<wire::RseNewStoreOp>(
        request, {.wait = &WaitIndicator::none, .then = [then = std::move(then)](const auto& answer) {
                      if (answer.ret() != 0)
                          throw std::runtime_error("the shop refuses");
                      then();
                  }});
}

double median(std::vector<Duration> times) {
    std::ranges::sort(times);
    return toMilliseconds(times[times.size() / 2]);
}

} // namespace

/// In place of the system's.
extern "C" int fdatasync(int) {
    ++syncs;
    syncsOfGamesThread += std::this_thread::get_id() == gamesThread;
    std::this_thread::sleep_for(timeOfSync);
    return 0;
}
extern "C" int fsync(int file) {
    return fdatasync(file);
}

int main(int argc, char** argv) {
    timeOfSync = std::chrono::milliseconds(argc > 1 ? std::stoi(argv[1]) : 0);
    const TemporaryFolder storage;
    Folders::setStorage(storage.path());
    const ServerProcess server(serveVeterans);
    Runtime runtime({.title = "bench", .size = {1280, 720}});
    const RealTime time;
    Clock::beforeEachTurn([&] { std::this_thread::sleep_for(Clock::nextDue() - time.now()); });
    startTavelk(&runtime.stage(), nullptr);
    playAsNewcomer();

    runtime.picture(); // the first one uploads all pictures of the base

    syncs = syncsOfGamesThread = 0;
    const Tracked here;
    int frames = 0, late = 0;
    Clock::events().addEventListener(Clock::frame, &here, [&, last = time.now()]() mutable {
        ++frames;
        late += time.now() - std::exchange(last, time.now()) > 25ms;
    });
    std::vector<Duration> answers;
    int given = 0;
    Timer orders;
    orders.every(250ms, [&] {
        StoredRecord::named("bench").set("orders", ++given);
        buyFromShop([&, asked = time.now()] { answers.push_back(time.now() - asked); });
    });
    Clock::after(20s, &here, [] { Device::exit(); });
    runtime.run();

    if (answers.empty() || std::ssize(answers) < given - 1) // the last may be under way
        throw std::runtime_error("not every purchase was answered in time");
    std::printf(
        "With %.0f ms a sync: an answer after %.1f ms, %d of %d frames late, and %d of the game's %d syncs on its "
        "own thread\n",
        toMilliseconds(timeOfSync), median(answers), late, frames, int(syncsOfGamesThread), int(syncs));
}
