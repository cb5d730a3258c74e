// What the server's work on the veteran's record takes.

#include "server/Server.h"
#include "platform/storage/TemporaryFolder.h"
#include "server/Time.h"
#include "server/prepared/Veteran.h"

#include <benchmark/benchmark.h>

namespace {

struct VeteranOnServer {
    VeteranOnServer() { server::makeVeteran(player); }

    // The order matters: the server keeps its records in folder, and player refers into server.
    // Destruction runs backwards, so the server is gone before its folder.
    platform::TemporaryFolder folder;
    server::Server server{{.folder = folder.path()}};
    server::Player& player = server.players().create("Veteran");
};

void secondsPass(benchmark::State& state) {
    VeteranOnServer veteran;
    const server::Player start = veteran.player;
    for (auto _ : state) {
        state.PauseTiming();
        // Each round starts from the same record, with only its clock set back. The longer absence
        // of 30 days is below the 100 at which catchUp cuts off, so all of it is worked through.
        veteran.player = start;
        veteran.player.set_clock(server::unixTime() - state.range());
        state.ResumeTiming();
        server::catchUp(veteran.server, veteran.player);
    }
}

/// As after each request.
void writeRecord(benchmark::State& state) {
    VeteranOnServer veteran;
    for (auto _ : state) {
        // The new count makes the record differ from the one written the round before.
        veteran.player.set_logins(veteran.player.logins() + 1);
        veteran.server.keep({&veteran.player});
    }
}

BENCHMARK(secondsPass)->Arg(1)->Arg(30 * server::secondsInADay)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK(writeRecord)->UseRealTime()->Iterations(200)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
