/*
 * Plays the server and the user around the launcher. release() turns a module into a version, a
 * key and a map of files; start() opens the server, passes its address and the key to the launcher
 * and puts that on the stage. From then on requests come in through serve(), which records them
 * and answers from the map or from the installed assets. release() has to come before start(),
 * because the key is passed on only there, while the map may change at any time.
 */
#include "outer/WithModule.h"

#include "launcher/rules/Deployment.h"
#include "launcher/rules/ModuleFiles.h"
#include "outer/GameLoader.h"
#include "platform/device/Device.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

using namespace platform;

namespace {

namespace fs = std::filesystem;

constexpr std::string_view assetPrefix = "/assets/";

// The modules lie beside the test program. Going by its real path makes this independent of the
// working directory; value() throws if the file was not built.
std::string builtFile(const char* name) {
    return Files::read(fs::read_symlink("/proc/self/exe").replace_filename(name)).value();
}

} // namespace

std::string WithModule::smallGame() {
    return builtFile("libsmall_game.so");
}

std::string WithModule::realGame() {
    return builtFile("libgame.so");
}

void WithModule::release(const std::string& module, int parts) {
    const server::ModuleRelease release(Folders::storage() / "server", module, parts);
    version = release.version();
    publicKey = release.publicKey();
    files = release.files();
    // Must follow the assignment above, which replaces the whole map.
    files[ModuleFiles::configXmlUrl] = release.announceIn(Folders::readInstalled("assets/config.xml").value());
}

void WithModule::start() {
    // The port is known only once the server listens, so the launch parameters come after it, and
    // both come before the launcher is created.
    web.emplace(Listener::anyFreePort, std::bind_front(&WithModule::serve, this));
    Device::setLaunchParameters({{Deployment::operatorAddress, web->address()},
                                 {GameLoader::keySetting, publicKey},
                                 {"campaignAddress", "https://example.org/campaign"},
                                 {"offerWallKey", "k3y"}});
    player.emplace(Size{1280, 720});
    player->stage().add<GameLoader>();
    player->waitFrames();
}

void WithModule::startAndDownload() {
    start();
    player->tap("bAction");
    // The time passes whether or not the download succeeds, so callers check the result
    // themselves.
    player->wait(2s);
}

bool WithModule::wasLoaded() {
    // The module sets this variable while it is being loaded, so it betrays code that ran even if
    // the entry point was never called.
    return std::getenv("SMALL_GAME_WAS_LOADED") != nullptr;
}

std::string WithModule::text(std::string_view field) {
    return player->textOf(field);
}

std::string WithModule::modulePath() const {
    return ModuleFiles::module(version);
}

std::string WithModule::partPath(int number) const {
    return ModuleFiles::part(modulePath(), number);
}

std::set<std::string> WithModule::storedFiles() {
    std::set<std::string> names;
    // With an error code a missing folder gives an empty set instead of an exception.
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(Folders::storage() / "modules", none)) {
        if (entry.is_regular_file())
            names.insert(entry.path().filename());
    }
    return names;
}

std::vector<std::string> WithModule::downloads() const {
    std::vector<std::string> names;
    for (const auto& request : requests) {
        // Repeated requests stay in the list, which lets tests count tries.
        if (request.path.starts_with("/assets/modules/"))
            names.push_back(fs::path(request.path).filename());
    }
    return names;
}

void WithModule::serve(const server::HttpServer::Request& request, server::HttpServer::Reply reply) {
    // Recorded before anything is decided, so unanswered and failed requests count as well.
    requests.push_back(request);
    if (!request.path.starts_with(assetPrefix))
        return reply.send({.status = 404});
    const std::string path = request.path.substr(assetPrefix.size());
    if (silentPaths.contains(path))
        return;
    // contains() comes first because operator[] alone would insert an empty entry, which would
    // then hide an installed file.
    const auto content = files.contains(path) ? files[path] : Folders::readInstalled(request.path.substr(1));
    reply.send({.status = content ? 200 : 404, .body = content.value_or("")});
}
