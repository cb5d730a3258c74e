#include "program/OwnServer.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

using namespace platform;

namespace {

bool isFree(int port) {
    try {
        const Listener probe(port, [](const auto&) {});
        return true;
    } catch (const std::runtime_error&) {
        return false;
    }
}

/// Cached files go by their addresses, and players who have joined from another window come back to the same game port.
/// So the ports of the last run are the first choice.
std::unique_ptr<server::Server> onFamiliarPorts(const std::filesystem::path& folder) {
    StoredRecord& lastRun = StoredRecord::named("ownServer");
    const auto familiar = [&](const char* which) {
        const Json port = lastRun.get(which);
        return port.is_number_integer() && isFree(port) ? port.get<int>() : Listener::anyFreePort;
    };
    auto server = std::make_unique<server::Server>(
        server::Server::Options{.folder = folder, .webPort = familiar("webPort"), .gamePort = familiar("gamePort")});
    lastRun.setAll({{"webPort", server->webPort()}, {"gamePort", server->gamePort()}});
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
    auto server = onFamiliarPorts(Folders::storage() / "server");
    closeUnusedRealms(*server);
    Deployment::replace(server->settingsForClient());
    return server;
}
