#include "program/OwnServer.h"

#include "launcher/rules/Deployment.h"
#include "platform/device/Device.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

#include <fcntl.h>
#include <sys/file.h>

using namespace platform;

namespace {

/// Two servers on one folder would write over each other's players. The lock lasts until this process ends.
void claim(const std::filesystem::path& folder) {
    std::error_code error;
    if (std::filesystem::create_directories(folder, error); error)
        throw RecordsUnavailable("cannot make " + folder.string() + ": " + error.message(), "start_no_storage");
    const int lock = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw RecordsUnavailable("the game is already running: its server is using " + folder.string(),
                                 "start_already_running");
}

/// Cached files go by their addresses, so the port of the last run is the first choice.
std::unique_ptr<server::Server> onFamiliarPort(const std::filesystem::path& folder) {
    StoredRecord& lastRun = StoredRecord::named("ownServer");
    server::Server::Options options{.folder = folder};
    if (const Json port = lastRun.get("webPort"); port.is_number_integer())
        options.webPort = port;

    std::unique_ptr<server::Server> server;
    try {
        server = std::make_unique<server::Server>(options);
    } catch (const std::runtime_error&) {
        options.webPort = Listener::anyFreePort;
        server = std::make_unique<server::Server>(options);
    }
    lastRun.set("webPort", server->webPort());
    return server;
}

} // namespace

std::unique_ptr<server::Server> startOwnServer() {
    if (Device::launchParameters().contains(Deployment::operatorAddress))
        return nullptr;
    const std::filesystem::path folder = Folders::storage() / "server";
    claim(folder);
    auto server = onFamiliarPort(folder);
    Deployment::replace(server->settingsForClient());
    return server;
}
