#pragma once

#include "platform/foundation/Geometry.h"

#include <optional>

class ServerProcess;
namespace server {
class Server;
}

/// Offers the game module of this build to outer launchers, and sets the key by which they are to know it.
void releaseModule(server::Server& server);

/// Starts the outer launcher as a process of its own and waits for its end. Returns its exit code, or nothing if the
/// server has broken down, which ends the launcher too. Without a server of our own it goes by the launch parameters
/// alone.
std::optional<int> playThroughOuterLauncher(const ServerProcess* server, std::optional<platform::Size> size);
