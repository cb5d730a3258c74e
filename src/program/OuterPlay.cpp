#include "program/OuterPlay.h"

#include "launcher/rules/ClientKey.h"
#include "launcher/rules/ReconnectSecrets.h"
#include "outer/GameLoader.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/storage/Files.h"
#include "program/OwnServer.h"
#include "server/Server.h"
#include "server/web/ModuleEndpoints.h"

#include <cstring>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace platform;

namespace {

std::filesystem::path besideProgram(const char* name) {
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
}

/// Returns the key that the launcher is to trust.
std::string releaseModule(server::Server& server) {
    const auto module = Files::read(besideProgram("libgame.so"));
    if (!module)
        throw std::runtime_error("there is no libgame.so beside this program");
    server::ModuleRelease release(server.options().folder, *module);
    const std::string publicKey = release.publicKey();
    addModuleEndpoints(server.endpoints(), std::move(release));
    return publicKey;
}

pid_t startLauncher(Size size, const Device::Parameters& parameters) {
    std::vector<std::string> words{besideProgram("tavelk_outer"), "--size",
                                   toText(size.width) + "x" + toText(size.height), "--"};
    for (const auto& [name, value] : parameters)
        words.push_back(name + "=" + value);
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);

    pid_t child = 0;
    if (const int error = posix_spawn(&child, arguments[0], nullptr, nullptr, arguments.data(), environ))
        throw std::system_error(error, std::generic_category(), "cannot start " + words[0]);
    return child;
}

int serveUntilEndOf(pid_t child) {
    int status = 0;
    serveUntil([&] { return waitpid(child, &status, WNOHANG) != 0; });
    if (WIFSIGNALED(status))
        throw std::runtime_error(std::string("the outer launcher was ended: ") + strsignal(WTERMSIG(status)));
    return WEXITSTATUS(status);
}

} // namespace

int playThroughOuterLauncher(server::Server* server, Size size) {
    Device::Parameters parameters = Device::launchParameters();
    if (server) {
        // Everybody on the machine can read a command line. The launcher's game reconnects without them.
        parameters.erase(ReconnectSecrets::usualSetting);
        parameters.erase(ReconnectSecrets::byHandSetting);
        parameters.erase(ClientKey::name);
        parameters.emplace(GameLoader::keySetting, releaseModule(*server));
    }
    return serveUntilEndOf(startLauncher(size, parameters));
}
