#pragma once

#include "platform/foundation/Geometry.h"

namespace server {
class Server;
}

/// Releases the game module of this build on the server, starts the outer launcher as a process of its own, and serves
/// it until it ends. Returns its exit code. Without a server of our own it goes by the launch parameters alone.
int playThroughOuterLauncher(server::Server* server, platform::Size size);
