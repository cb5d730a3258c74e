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

/// Who plays at home is not asked for a realm at every start. One on which somebody has begun stays open.
void closeUnusedRealms(server::Server& server) {
    const auto isUnused = [&](const server::Realm& realm) {
        const auto playsThere = [&](const server::Account& account) { return account.players.contains(realm.id); };
        return !realm.isRecommended && std::ranges::none_of(server.accounts().all(), playsThere);
    };
    std::erase_if(server.realms, isUnused);
}

} // namespace

bool hasOwnServer() {
    return !Device::launchParameters().contains(Deployment::operatorAddress);
}

std::unique_ptr<server::Server> startOwnServer() {
    if (!hasOwnServer())
        return nullptr;
    auto server = onFamiliarPort(Folders::storage() / "server");
    closeUnusedRealms(*server);
    Deployment::replace(server->settingsForClient());
    return server;
}
