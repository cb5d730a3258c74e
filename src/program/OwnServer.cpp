#include "program/OwnServer.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/network/Network.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"
#include "platform/time/RealTime.h"
#include "server/records/OpenRecords.h"

#include <csignal>

using namespace platform;

namespace {

/// Cached files go by their addresses, so the port of the last run is the first choice.
std::unique_ptr<server::Server> onFamiliarPort(const std::filesystem::path& folder) {
    StoredRecord& lastRun = StoredRecord::named("ownServer");
    server::Server::Options options{.folder = folder};
    if (const Json port = lastRun.get("webPort"); port.is_number_integer())
        options.webPort = port;

    std::unique_ptr<server::Server> server;
    try {
        server = std::make_unique<server::Server>(options);
    } catch (const server::RecordsUnavailable&) {
        throw;
    } catch (const std::runtime_error&) {
        options.webPort = Listener::anyFreePort;
        server = std::make_unique<server::Server>(options);
    }
    lastRun.set("webPort", server->webPort());
    return server;
}

} // namespace

bool hasOwnServer() {
    return !Device::launchParameters().contains(Deployment::operatorAddress);
}

std::unique_ptr<server::Server> startOwnServer() {
    if (!hasOwnServer())
        return nullptr;
    auto server = onFamiliarPort(Folders::storage() / "server");
    Deployment::replace(server->settingsForClient());
    return server;
}

void serveUntil(const std::function<bool()>& isOver) {
    constexpr Duration longestNap = 50ms; // so soon it sees that it is over
    Clock::setFrameRate(1);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) // they are meant for the game, which may still have to save
        std::signal(signal, SIG_IGN);
    for (const RealTime time; !isOver(); Clock::jumpTo(time.now())) {
        Network::wait(std::clamp(Clock::nextDue() - time.now(), Duration::zero(), longestNap));
        Network::poll();
    }
    Network::settle();
}
