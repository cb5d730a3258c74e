#include "program/OwnServer.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"
#include "server/records/OpenRecords.h"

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
