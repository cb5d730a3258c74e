#pragma once

#include "server/Server.h"

/// Starts a server whose records lie in the storage folder, and makes it the game's operator. Null if the launch
/// parameters name an operator already. Throws `server::RecordsUnavailable`, also while another start of the game has
/// them.
std::unique_ptr<server::Server> startOwnServer();
