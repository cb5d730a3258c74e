/*
 * Reads the command line, puts the launch parameters and the storage folder in place, and only
 * then opens the desktop stage with a GameLoader on it. A request for help prints the usage and
 * succeeds; options that do not apply here print it too, but fail. An exception from any of these
 * steps is logged and becomes a failing exit code.
 */
#include "outer/GameLoader.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Folders.h"
#include "program/CommandLine.h"
#include "program/Desktop.h"

#include <iostream>

using namespace platform;

namespace {

constexpr std::string_view usage = R"(Usage: tavelk_outer [--size WxH] [-- NAME=VALUE...]

Fetches the game from the setting operatorAddress and starts it, if the owner of the setting moduleKey has signed it.
The settings stand in assets/deployment.json; those after -- replace them.
)";

} // namespace

int main(int argc, char** argv) try {
    const CommandLine line = CommandLine::parse({argv + 1, argv + argc});
    if (line.help || line.outer || !line.shot.empty()) {
        std::cout << usage;
        return line.help ? EXIT_SUCCESS : EXIT_FAILURE;
    }
    Device::setLaunchParameters(line.launchParameters);
    Folders::setStorage(Folders::storage().parent_path() / "tavelk"); // one player, however the game is started
    return playOnDesktop(line.size, [](Stage& stage) { stage.add<GameLoader>(); });
} catch (const std::exception& error) {
    warn(error.what());
    return EXIT_FAILURE;
}
