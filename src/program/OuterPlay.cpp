/*
 * Offers the game module through the server's endpoints, and starts the launcher that lies beside
 * this program and watches it to its end. While the launcher runs, its process and the server are
 * looked at in turn, so that neither can end unnoticed.
 */
#include "program/OuterPlay.h"

#include "launcher/rules/Deployment.h"
#include "launcher/rules/ReconnectSecrets.h"
#include "outer/GameLoader.h"
#include "platform/device/Device.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"
#include "program/ServerProcess.h"
#include "program/WindowSize.h"
#include "server/Server.h"
#include "server/web/ModuleEndpoints.h"

#include <csignal>
#include <cstring>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace platform;

namespace {

// The link leads to the executable itself, so the working directory does not matter: for
// /opt/game/tavelk the name libgame.so gives /opt/game/libgame.so.
std::filesystem::path besideProgram(const char* name) {
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
}

pid_t startLauncher(std::optional<Size> size, const Device::Parameters& parameters) {
    std::vector<std::string> words{besideProgram("tavelk_outer")};
    if (size)
        words.insert(words.end(), {"--size", WindowSize::toText(*size)});
    words.push_back("--");
    for (const auto& [name, value] : parameters)
        words.push_back(name + "=" + value);
    // These point into the strings of words, which must not change from here on. execv needs the
    // null at the end.
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);

    const pid_t starter = getpid(), child = fork();
    if (child < 0)
        throw std::system_error(errno, std::generic_category(), "cannot start " + words[0]);
    if (child == 0) {
        prctl(PR_SET_PDEATHSIG, SIGTERM); // however this program ends, its server goes with it
        // If the starter ended before the death signal was set, no signal will come. The child
        // then has another parent and does not start the launcher.
        if (getppid() == starter)
            execv(arguments[0], arguments.data());
        warn("cannot start " + words[0]);
        // Leaves without exit handlers or destructors, which belong to the process that was
        // copied.
        std::_Exit(EXIT_FAILURE);
    }
    return child;
}

} // namespace

void releaseModule(server::Server& server) {
    const auto module = Files::read(besideProgram("libgame.so"));
    if (!module)
        throw std::runtime_error("there is no libgame.so beside this program");
    server::ModuleRelease release(server.options().folder, *module);
    // The key has to be read before the release is moved away below.
    Deployment::replace({{GameLoader::keySetting, release.publicKey()}});
    addModuleEndpoints(server.endpoints(), std::move(release));
}

std::optional<int> playThroughOuterLauncher(const ServerProcess* server, std::optional<Size> size) {
    constexpr Duration betweenLooks = 50ms;
    Device::Parameters parameters = Device::launchParameters();
    if (server) { // everybody can read a command line; the launcher's game comes back with its own secret
        parameters.erase(ReconnectSecrets::usualSetting);
        parameters.erase(ReconnectSecrets::byHandSetting);
    }
    const pid_t launcher = startLauncher(size, parameters);
    // Has to come after the fork: ignored signals stay ignored through execv, and the launcher
    // would no longer end by SIGTERM.
    leaveSignalsToGame();
    int status = 0;
    // With WNOHANG a zero means that the launcher still runs.
    while (waitpid(launcher, &status, WNOHANG) == 0) {
        if (server && server->hasBrokenDown()) {
            kill(launcher, SIGKILL); // it has nobody left to save with
            waitpid(launcher, nullptr, 0);
            return std::nullopt;
        }
        std::this_thread::sleep_for(betweenLooks);
    }
    // An end by a signal has no exit code to return.
    if (WIFSIGNALED(status))
        throw std::runtime_error(std::string("the outer launcher was ended: ") + strsignal(WTERMSIG(status)));
    return WEXITSTATUS(status);
}
