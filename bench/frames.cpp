// How many small messages a second the client takes in: socket, frames, cipher, strict decoding, handler.

#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "game/session/PlayerOnLine.h"
#include "net/ProtocolMgr.h"
#include "net/Transport.h"
#include "platform/network/Listener.h"
#include "platform/time/Clock.h"
#include "session.pb.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace {

constexpr int messagesInABatch = 10'000;

/// It begins with the cipher switch, so that the same bytes can be sent again and again.
std::string makeBatch(const PkgMap& registry, const wire::Message& message) {
    FrameStream line(FrameStream::End::Server);
    wire::RseDummy cipher;
    cipher.set_enable(true);
    cipher.set_some("bench");
    std::string bytes = *line.pack(registry.frameOf(cipher));
    line.startCipher(BASE::_loginID, cipher.some());
    Frame frame = registry.frameOf(message);
    for (frame.index = 1; frame.index <= messagesInABatch; ++frame.index)
        bytes += *line.pack(frame);
    return bytes;
}

void receiveSmallMessages(benchmark::State& state) {
    std::unique_ptr<Socket> toClient;
    const Listener door(Listener::anyFreePort, [&](std::unique_ptr<Socket> client) { toClient = std::move(client); });
    const ProtocolMgr protocol;
    wire::RseUserInfo balances;
    balances.set_credit(250);
    balances.set_metal(1'200'000);
    balances.set_oil(800'000);
    balances.set_prestige(4000);

    std::int64_t handled = 0;
    Transport::Init(protocol.GetPkgMap(), PlayerOnLine::getInstance());
    Transport::RegisterHandler<wire::RseDummy>(
        [](const auto& cipher) { Transport::setInitEncryptData(cipher.enable(), cipher.some()); });
    Transport::RegisterHandler<wire::RseUserInfo>([&](const auto& info) { handled += info.oil() == balances.oil(); });
    BASE::_loginID = "10000000001";
    GLOBAL::_port = door.port();
    Transport::Connect("127.0.0.1");
    Clock::advance(0s);

    const std::string batch = makeBatch(protocol.GetPkgMap(), balances);
    for (auto _ : state) {
        toClient->send(batch);
        Clock::advance(0s);
    }
    if (handled != state.iterations() * messagesInABatch)
        state.SkipWithError("messages were lost");
    state.SetItemsProcessed(handled);
}

} // namespace

// A fixed count, since the transport is static and connects once.
BENCHMARK(receiveSmallMessages)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
